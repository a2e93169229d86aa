import type { MobileAppConfiguration, MobileAppPreferences } from '../../src/core/records';
import type { Answer } from '../webServer';

/**
 * The page that shows all styles in frames is on this host as well: browsers let a framed page keep data only where it
 * belongs to the same site as the page around it.
 */
export const STYLES_HOST = 'styles.localhost';

/**
 * The same event in every navigation style, each at an address of its own: `http://list.styles.localhost:8080`. A
 * browser keeps their data apart, so that all can be open at once.
 */
export const NAVIGATION_STYLES: Record<string, Partial<MobileAppPreferences>> = {
  icons: { NavigationOption: 'DesktopIcons', DesktopIconsType: 'Plain' },
  tiles: { NavigationOption: 'DesktopIcons', DesktopIconsType: 'Tiles' },
  cards: { NavigationOption: 'DesktopIcons', DesktopIconsType: 'Cards' },
  tabs: { NavigationOption: 'BottomNavigation' },
  list: { NavigationOption: 'List' },
  menu: { NavigationOption: 'SideBar' },
};

/** Answers as ever, and in the style that the request's address names. */
export function inAskedStyle(origin: string, answer: Answer): Answer {
  return async (request, path) => {
    const reply = await answer(request, path);
    const asked = new URL(request.url);
    const style = NAVIGATION_STYLES[asked.hostname.split(`.${STYLES_HOST}`, 1)[0] ?? ''];
    if (!style) return reply;
    const text = (await reply.text()).replaceAll(origin, asked.origin);
    return new Response(withStyle(text, style), { status: reply.status, headers: reply.headers });
  };
}

function withStyle(text: string, style: Partial<MobileAppPreferences>) {
  if (!text.includes('"MobileAppPreferences"')) return text;
  const blob: { Data: MobileAppConfiguration } = JSON.parse(text);
  Object.assign(blob.Data.MobileAppPreferences, style);
  return JSON.stringify(blob);
}
