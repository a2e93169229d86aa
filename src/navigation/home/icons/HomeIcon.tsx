/*
 * Draws one entry as a tile: a button with the icon, and the name beneath it. IconGrid and
 * IconPages both use it, and IconPages finds the tiles by their wrapper class to measure them, so
 * that class must stay on the outer element.
 */
import type { MobileAppConfiguration } from '../../../core/records';
import { Markup } from '../../../ui/Markup';
import type { Entry } from '../../entries/entries';
import { entryLabel } from '../../entries/entryLabel';
import { Glyph, groundOf, labelColourOf } from '../IconSquare';
import './HomeIcon.css';

interface Props {
  entry: Entry;
  configuration: MobileAppConfiguration;
  onOpen: (entry: Entry) => void;
}

/**
 * The app's own sign-in and sign-out entries have no component id to build an element id from.
 */
const OWN_IDS: Record<string, string> = { LogIn: 'loginMenuButton', LogOut: 'logoutMenuButton' };

export function HomeIcon({ entry, configuration, onOpen }: Props) {
  const { component, lock } = entry;
  // The button's spoken label already holds the name, so the visible name is hidden from screen
  // readers.
  return (
    // A label hands a tap anywhere on the tile to its button.
    <label
      id={component.Id ? `hc_${component.Id}` : OWN_IDS[component.Type]}
      class={lock === 'locked' ? 'desktop-button-wrapper desktop-button-wrapper--locked' : 'desktop-button-wrapper'}
    >
      <button
        type="button"
        class="desktop-button"
        style={groundOf(entry, configuration)}
        aria-label={entryLabel(entry)}
        onClick={() => onOpen(entry)}
      >
        <Glyph entry={entry} />
      </button>
      <span class="desktop-button-label" style={{ color: labelColourOf(entry, configuration) }} aria-hidden="true">
        <Markup as="span" html={component.Heading} />
      </span>
    </label>
  );
}
