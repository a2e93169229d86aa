import { getMessage } from '../../core/app';
import type { MobileAppComponent, MobileAppConfiguration, MobileAppPreferences } from '../../core/records';
import { escapeHtml } from '../../ui/Markup';
import { type Lock, lockOf } from './locks';

/** One thing that the navigation offers. Every navigation style draws the same entries. */
export interface Entry {
  /** The element id of its card. */
  id: string;
  /** For the app's own sign-in and sign-out entries a component without an id, made up here. */
  component: MobileAppComponent;
  /** Its card's place among the cards; the home card stands before all others. */
  position: number;
  lock: Lock;
  colours: IconColours;
}

export interface IconColours {
  icon?: string;
  text?: string;
  background?: string;
  border?: string;
  selectedIcon?: string;
  selectedBackground?: string;
}

const STYLES = ['BottomNavigation', 'DesktopIcons', 'List', 'SideBar'];

export const hasHomeCard = ({ NavigationOption }: MobileAppPreferences) =>
  NavigationOption === 'DesktopIcons' || NavigationOption === 'List';

/**
 * The entries in the order of their cards. A component whose type has no card is passed over; one
 * entry to sign in or out is added unless the organiser has placed it.
 */
export function entriesOf(configuration: MobileAppConfiguration, hasCard: (type: string) => boolean): Entry[] {
  const { MobileAppComponents: components, MobileAppPreferences: preferences, UserDetails: attendee } = configuration;
  // An event with a style that this version doesn't know gets plain tabs, without colours and locks.
  const styled = STYLES.includes(preferences.NavigationOption);
  const entries: Omit<Entry, 'position'>[] = components
    .filter(({ Type }) => (Type === 'LogIn' ? !attendee : Type === 'LogOut' || hasCard(Type)))
    .map((component) => ({
      id: `compx-${component.Id}`,
      component,
      lock: styled ? lockOf(component, attendee) : 'open',
      colours: styled ? coloursOf(component, preferences) : {},
    }));

  const session = attendee ? logOutComponent(preferences) : logInComponent(preferences);
  if (!components.some(({ Type }) => Type === session.Type)) {
    const { icon, text, background } = entries.at(-1)?.colours ?? {};
    entries.push({
      id: attendee ? 'logoutButton' : 'loginButton',
      component: session,
      lock: 'open',
      colours: { icon, text, background, border: icon },
    });
  }

  const first = hasHomeCard(preferences) ? 1 : 0;
  return entries.map((entry, index) => ({ ...entry, position: first + index }));
}

function logInComponent({ NavigationOption }: MobileAppPreferences): MobileAppComponent {
  const heading = getMessage(NavigationOption === 'BottomNavigation' ? 'Login' : 'LogIn', 'Login');
  return { Id: '', Type: 'LogIn', Heading: escapeHtml(heading), Icon: { CssClassPro: 'fas fa-unlock' } };
}

function logOutComponent({ NavigationOption }: MobileAppPreferences): MobileAppComponent {
  const heading = getMessage(NavigationOption === 'DesktopIcons' ? 'LogOut' : 'Logout', 'Logout');
  return { Id: '', Type: 'LogOut', Heading: escapeHtml(heading), Icon: { CssClassPro: 'fas fa-sign-out-alt' } };
}

/** Home screens may draw every icon in the event's colours; tabs and menu entries always have their own. */
function coloursOf(component: MobileAppComponent, preferences: MobileAppPreferences): IconColours {
  if (component.UseDefaultIconSettings && hasHomeCard(preferences)) {
    return {
      icon: preferences.IconColor,
      text: preferences.IconTextColor,
      background: preferences.IconBackGroundColor,
      border: preferences.IconBorderColor,
    };
  }
  return {
    icon: component.IconColor,
    text: component.IconTextColor,
    background: component.IconBackgroundColor,
    border: component.IconBorderColor,
    selectedIcon: component.SelectedIconColor,
    selectedBackground: component.SelectedIconBackgroundColor,
  };
}
