/*
 * Draws the home screen from the entries that main holds: the event's name for screen readers, a
 * bar if some feature has set one, the banner, and the entries in the form that the preferences
 * choose. A tap on an entry goes back to main, which opens it.
 */
import { useComputed } from '@preact/signals';
import { getAppConfiguration, isNative } from '../../core/app';
import type { MobileAppConfiguration, MobileAppPreferences } from '../../core/records';
import { blockTaps } from '../../ui/screen';
import type { Entry } from '../entries/entries';
import type { Main } from '../Main';
import { HomeList } from './HomeList';
import { homeBar } from './homeBar';
import { InfoBanner } from './InfoBanner';
import { IconGrid } from './icons/IconGrid';
import { IconPages } from './icons/IconPages';
import './HomeCard.css';

/** The home screen of the navigation styles that have one. */
export function HomeCard({ main }: { main: Main }) {
  // No active card means that the home screen itself is showing. IconPages watches its size only
  // while this is true.
  const shown = useComputed(() => main.active.value === null);
  const configuration = getAppConfiguration();
  if (!configuration) return null;
  const { MobileAppPreferences: preferences } = configuration;
  const entries = main.entries.value.filter((entry) => isOnHomeScreen(entry, configuration));

  function open(entry: Entry) {
    blockTaps();
    main.open(entry);
  }

  // Capitalised, like Bar below, because JSX takes a lower-case name for an HTML tag.
  const Entries = formOf(preferences);
  const Bar = homeBar.value;
  return (
    <div class="homeScreenContainer noticeFloor">
      <h1 class="onlyReadAloud" tabIndex={-1}>
        {preferences.ApplicationName}
      </h1>
      {Bar && (
        <div class={Entries === IconPages ? 'homeBar homeBar--over' : 'homeBar'}>
          <Bar />
        </div>
      )}
      <InfoBanner preferences={preferences} />
      <Entries entries={entries} configuration={configuration} onOpen={open} shown={shown} />
    </div>
  );
}

/**
 * The list style wins over DesktopIconsType. Without 'Cards', also when the type is not set, the
 * icons stand in one grid.
 */
function formOf({ NavigationOption, DesktopIconsType }: MobileAppPreferences) {
  if (NavigationOption === 'List') return HomeList;
  return DesktopIconsType === 'Cards' ? IconPages : IconGrid;
}

/**
 * A sign-out entry that the organiser has placed exists for guests too. With 'Tiles' in a browser
 * a guest doesn't see it; with 'Cards' or in the native app it stays.
 */
function isOnHomeScreen({ component, lock }: Entry, { MobileAppPreferences, UserDetails }: MobileAppConfiguration) {
  if (lock === 'hidden') return false;
  const waitsForSignIn = component.Type === 'LogOut' && !UserDetails;
  return !waitsForSignIn || MobileAppPreferences.DesktopIconsType === 'Cards' || isNative();
}
