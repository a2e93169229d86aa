import { shell } from '../../shell/shell';
import { getQueryString } from '../app';
import { isOnline } from '../offline/connection';
import type { MobileAppConfiguration, MobileAppPreferences } from '../records';
import { endsInTime } from '../waiting/patience';
import { loadFontStyles } from './fonts';
import { themeRules } from './themeRules';

/** How long the first screen waits for the font. One that comes later is applied when it arrives. */
const FONT_WAIT_MS = 1000;

/** Files that the device has are read by then. The first screen is laid out once, and not again when they come. */
const FILES_WAIT_MS = 40;

let prepared: { font: string | undefined; arrival: Promise<unknown> } | undefined;

/**
 * Fetches the pictures and the font of the first screen, while the start still waits for other things. Resolves when
 * that screen may show.
 */
export function prepare(configuration: MobileAppConfiguration) {
  askForPictures(configuration);
  return prepareFont(configuration);
}

function prepareFont({ MobileAppPreferences: { FontOne: font } }: MobileAppConfiguration) {
  if (!prepared || prepared.font !== font) prepared = { font, arrival: endsInTime(addFont(font), FONT_WAIT_MS) };
  return prepared.arrival;
}

async function addFont(font: string | undefined) {
  if (!font) return;
  addStyles(await loadFontStyles(font));
  await endsInTime(loadFaces(font, ['normal', 'bold'], ' '), FILES_WAIT_MS);
}

const loadFaces = (font: string, styles: string[], text: string) =>
  Promise.allSettled(styles.map((style) => document.fonts.load(`${style} 1em ${JSON.stringify(font)}`, text)));

/**
 * A font comes in files for each script and for rarer accents. One that arrives while a list is in sight has all of it
 * laid out again, so whoever knows the texts earlier says so. Not without a network: a page asks for each file once.
 */
export function loadLetters(text: string) {
  if (prepared?.font && isOnline()) loadFaces(prepared.font, ['normal', 'bold', 'italic'], text);
}

/**
 * Dresses the app in the event's colours, corners, pictures, font and own styles. Resolves when the
 * first screen may show. The look stays for the whole run.
 */
export async function overrideCss(configuration: MobileAppConfiguration) {
  const arrival = prepare(configuration);
  const preferences = configuration.MobileAppPreferences;
  addStyles(preferences.OverrideCss);
  addStyles(themeRules(preferences));
  if (getQueryString('virtualContext')) addStyles('.toolbar, #pageBannerToolbar { display: none; }');
  styleStatusBar(preferences);
  await arrival;
}

const askedFor = new Set<string>();

/** They travel and are unpacked while the start waits for the font, or shows the splash. */
function askForPictures({ MobileAppPreferences: preferences, MobileAppAds }: MobileAppConfiguration) {
  const firstAdvert = MobileAppAds?.find(({ ImageFile }) => ImageFile);
  for (const address of [preferences.BackgroundImage, preferences.PageBannerImage, firstAdvert?.ImageFile]) {
    if (!address || askedFor.has(address)) continue;
    askedFor.add(address);
    const picture = Object.assign(new Image(), { src: address });
    picture.decode().catch(() => {}); // one that fails is asked for again where it is shown
  }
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
