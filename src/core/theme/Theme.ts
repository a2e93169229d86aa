import { shell } from '../../shell/shell';
import { getQueryString } from '../app';
import { endsInTime } from '../patience';
import type { MobileAppConfiguration, MobileAppPreferences } from '../records';
import { loadFontStyles } from './fonts';
import { themeRules } from './themeRules';

/** How long the first screen waits for the font. One that comes later is applied when it arrives. */
const FONT_WAIT_MS = 1000;

let prepared: { font: string | undefined; styles: Promise<string>; arrival: Promise<unknown> } | undefined;

/** Fetches the font of the event that the device remembers, while the start still waits for other things. */
export function prepareFont({ MobileAppPreferences: { FontOne: font } }: MobileAppConfiguration) {
  if (prepared && prepared.font === font) return prepared;
  const styles = loadFontStyles(font);
  prepared = { font, styles, arrival: endsInTime(styles, FONT_WAIT_MS) };
  return prepared;
}

/**
 * Dresses the app in the event's colours, corners, pictures, font and own styles. Resolves when the
 * first screen may show. The look stays for the whole run.
 */
export async function overrideCss(configuration: MobileAppConfiguration) {
  const preferences = configuration.MobileAppPreferences;
  addStyles(preferences.OverrideCss);
  addStyles(themeRules(preferences));
  if (getQueryString('virtualContext')) addStyles('.toolbar, #pageBannerToolbar { display: none; }');
  styleStatusBar(preferences);

  const { styles, arrival } = prepareFont(configuration);
  styles.then(addStyles);
  await arrival;
}

/**
 * Each text has an element of its own, so that a bracket forgotten in one can't swallow the next. They
 * stand after the page's content: styles that load with a later screen go into the head, and must not
 * win over the event's.
 */
function addStyles(text: string | undefined) {
  if (!text) return;
  const style = document.createElement('style');
  style.textContent = text;
  document.body.append(style);
}

function styleStatusBar({ StatusBarTextStyle, StatusBarBackGroundColor }: MobileAppPreferences) {
  const { platform, statusBar } = shell;
  if (!statusBar) return;
  if (platform === 'iOS') statusBar.overlaysWebView(false);
  statusBar.style(StatusBarTextStyle === 'Dark' ? 'dark' : 'light');
  if (StatusBarBackGroundColor) statusBar.backgroundColor(StatusBarBackGroundColor);
}
