/*
 * Draws a tab for each entry that is not hidden, in one line that can scroll, with arrows for the
 * tabs out of sight. A tap goes to `main.open`; the change of `main.active` then marks the new tab
 * and scrolls it to the middle. Colours come from the entry first, then from the app's
 * preferences, and text is fitted to the bar's background.
 */
import { useEffect, useRef } from 'preact/hooks';
import { getAppConfiguration } from '../../core/app';
import { readableOn } from '../../core/theme/contrast';
import * as IconHelper from '../../core/theme/IconHelper';
import { Icon } from '../../ui/Icon';
import { Markup } from '../../ui/Markup';
import { MoreTabsArrows } from '../../ui/tabs/MoreTabsArrows';
import { EntryBadge, EntryLock } from '../entries/EntryMarks';
import type { Entry } from '../entries/entries';
import { entryLabel } from '../entries/entryLabel';
import type { Main } from '../Main';
import './TabBar.css';

const DEFAULT_BACKGROUND = '#F9F9F9';

/** The tabs at the bottom. */
export function TabBar({ main }: { main: Main }) {
  // `||` rather than `??`, so that an empty colour also gives way to the default.
  const ground = getAppConfiguration()?.MobileAppPreferences.BackgroundColor || DEFAULT_BACKGROUND;
  const line = useRef<HTMLDivElement>(null);
  // Filtered before drawing, so that the count given to the arrows matches the tabs in the line.
  const entries = main.entries.value.filter(({ lock }) => lock !== 'hidden');
  return (
    <nav class="tabBar" style={{ background: ground, color: readableOn(ground, undefined) }}>
      <div ref={line} class="tabLine">
        {entries.map((entry) => (
          <Tab key={entry.id} entry={entry} main={main} ground={ground} />
        ))}
      </div>
      <MoreTabsArrows line={line} count={entries.length} />
    </nav>
  );
}

function Tab({ entry, main, ground }: { entry: Entry; main: Main; ground: string }) {
  const tab = useRef<HTMLButtonElement>(null);
  const active = main.active.value?.id === entry.id;
  const { component, colours } = entry;
  const icon = IconHelper.getIconCss(component.Icon);

  // `block: 'nearest'` keeps the vertical scrolling to the least needed, while `inline` centres
  // the tab in its line.
  const bringIntoSight = () => tab.current?.scrollIntoView({ inline: 'center', block: 'nearest', behavior: 'smooth' });
  // Runs on mounting and whenever the tab becomes active or stops being so, also when the card was
  // opened from elsewhere than this bar.
  useEffect(() => {
    if (active) bringIntoSight();
  }, [active]);

  // Only icons with the class "fa" get a background.
  const hasBackground = icon?.split(' ').includes('fa');
  // An active tab without a selected background gets none; it does not fall back to the ordinary
  // one.
  const background = active ? colours.selectedBackground : colours.background;
  const accent = getAppConfiguration()?.MobileAppPreferences.PrimaryTextColor;
  const ownColour = (active && colours.selectedIcon) || colours.icon;
  // The first colour that is set wins: the entry's text colour, its icon colour, then the accent
  // for the active tab. With none of the first two, the icon takes this result as well, so both
  // look alike.
  const textColour = readableOn(ground, colours.text || ownColour || (active ? accent : undefined));
  return (
    <button
      ref={tab}
      type="button"
      class={active ? 'tabBar__tab tabBar__tab--active' : 'tabBar__tab'}
      style={{ color: ownColour || textColour }}
      aria-current={active ? 'page' : undefined}
      aria-label={entryLabel(entry)}
      // By the keyboard. Under a mouse the tab would move away between press and click.
      onFocus={({ currentTarget }) => currentTarget.matches(':focus-visible') && bringIntoSight()}
      onClick={() => main.open(entry)}
    >
      <span class="tabBar__icon" style={{ background: hasBackground ? background : undefined }}>
        <Icon css={icon} />
        <EntryBadge entry={entry} />
      </span>
      <span class="tabBar__label" style={{ color: textColour }}>
        <Markup as="span" html={component.Heading} />
        <EntryLock entry={entry} place="BottomNavigation" />
      </span>
    </button>
  );
}
