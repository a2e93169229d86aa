/*
 * Draws the side menu from the entries of `Main`, and the button that opens it. Both work on the
 * signals in `menu.ts`: the button toggles `menuOpen`, the menu is inert while that is false, and
 * `menuCovers` tells whether the main view has been pushed aside. Choosing an entry goes to
 * `main.open`. When the menu starts or stops covering, the focus moves with it.
 */
import { useLayoutEffect, useRef } from 'preact/hooks';
import { getAppConfiguration, getMessage, returnToIndex } from '../../core/app';
import { readableOn } from '../../core/theme/contrast';
import * as IconHelper from '../../core/theme/IconHelper';
import { moveFocus } from '../../ui/focus';
import { Icon } from '../../ui/Icon';
import { Markup } from '../../ui/Markup';
import { EntryBadge, EntryLock } from '../entries/EntryMarks';
import type { Entry } from '../entries/entries';
import { entryLabel } from '../entries/entryLabel';
import type { Main } from '../Main';
import { hideMenu, menuCovers, menuOpen, toggleMenu } from './menu';
import './SideMenu.css';

const DEFAULT_BACKGROUND = '#FFFFFF';

/** Lies under the left edge of the main view, which slides aside to show it. */
export function SideMenu({ main }: { main: Main }) {
  const preferences = getAppConfiguration()?.MobileAppPreferences;
  const menu = useRef<HTMLElement>(null);
  const covers = menuCovers.value;
  // The value that the focus was last moved for. It starts as the current one, so mounting the
  // menu moves no focus.
  const covered = useRef(covers);
  // The card that was active when the menu began to cover, compared on closing to tell whether
  // another was chosen.
  const openedOver = useRef(main.active.peek());

  useLayoutEffect(() => {
    if (covers === covered.current) return;
    covered.current = covers;
    if (covers) openedOver.current = main.active.peek();
    // Opening takes the focus to the first entry. Closing takes it back to the menu button if the
    // card is still the same, otherwise to the new card.
    moveFocus(covers ? menu.current?.querySelector('button') : wayBack(openedOver.current === main.active.peek()));
  }, [covers]);

  function choose(entry: Entry) {
    // Cleared before the login entry opens, so an index set earlier does not outlast this choice.
    if (entry.id === 'loginButton') returnToIndex.value = null;
    main.open(entry);
  }

  return (
    <nav
      ref={menu}
      id="sideMenu"
      style={{ background: preferences?.BackgroundColor || DEFAULT_BACKGROUND }}
      aria-label={getMessage('Menu', 'Menu')}
      inert={!menuOpen.value}
      onKeyDown={(event) => {
        // Does nothing in a wide window, because `hideMenu` only closes a menu that covers the
        // main view.
        if (event.key === 'Escape') hideMenu();
      }}
    >
      {main.entries.value
        .filter(({ lock }) => lock !== 'hidden')
        .map((entry) => (
          <MenuEntry
            key={entry.id}
            entry={entry}
            active={main.active.value?.id === entry.id}
            onChoose={() => choose(entry)}
          />
        ))}
    </nav>
  );
}

/** The button that opened the menu, unless another card was chosen: that one says its name. */
function wayBack(isSameCard: boolean) {
  // Pages beneath the current one may have a menu button too, so inert pages are left out. A page
  // without that button leaves the card itself to take the focus.
  const card = document.querySelector<HTMLElement>('.card--shown');
  return (isSameCard && card?.querySelector<HTMLElement>('.page:not([inert]) .menuButton')) || card;
}

const ELEMENT_IDS: Record<string, string> = { loginButton: 'loginMenuButton', logoutButton: 'logoutMenuButton' };

function MenuEntry({ entry, active, onChoose }: { entry: Entry; active: boolean; onChoose: () => void }) {
  const { component, colours } = entry;
  // The text is judged against what lies behind it: the entry's own background, or else the
  // menu's.
  const ground = colours.background || getAppConfiguration()?.MobileAppPreferences.BackgroundColor;
  return (
    <button
      type="button"
      id={ELEMENT_IDS[entry.id]}
      class="sideMenu__entry"
      style={{
        borderColor: colours.icon,
        background: colours.background,
        color: readableOn(ground, colours.text),
      }}
      aria-current={active ? 'page' : undefined}
      aria-label={entryLabel(entry)}
      onClick={onChoose}
    >
      <span class="sideMenu__icon">
        <Icon css={IconHelper.getIconCss(component.Icon)} color={colours.icon} />
      </span>
      <span class="sideMenuLabel">
        <Markup as="span" html={component.Heading} />
      </span>
      <EntryLock entry={entry} place="SideBar" />
      <EntryBadge entry={entry} />
    </button>
  );
}

export function MenuButton() {
  return (
    <button
      type="button"
      class="menuButton"
      aria-label={getMessage('Menu', 'Menu')}
      aria-expanded={menuOpen.value}
      aria-controls="sideMenu"
      onClick={toggleMenu}
    >
      <Icon css="fas fa-bars" />
    </button>
  );
}
