import { shell } from '../../shell/shell';
import { getQueryString } from '../app';
import { toDataAddress } from '../device/toDataAddress';
import { logFailure } from '../log';
import { remember } from '../remember';
import { settings } from '../settings';

/**
 * The event's web font, whose style text the device keeps. A phone writes the font's files into that text, to draw it
 * without a network. A browser fetches only the files whose letters it draws, and the service worker keeps those.
 */

const VARIANTS = ['', ':bold', ':italic'];
const FONT_FILE = /https?:\/\/fonts\.[a-z\d][a-z\d-]+[a-z\d]\.\S*\w/gi;

/** The style text that declares a font, or nothing where it can't be had. */
export async function loadFontStyles(font: string | undefined): Promise<string> {
  if (!font) return '';
  const stored = await loadFontStylesFromStorage(font);
  if (stored) return stored;

  const variants = await Promise.all(VARIANTS.map((variant) => loadVariant(font, variant)));
  const styles = variants.join('\n');
  if (!variants.includes(null)) await storeFontStylesToStorage(font, styles);
  return styles;
}

async function loadVariant(font: string, variant: string) {
  try {
    const reply = await request(`${settings.FontServiceUri}/css?family=${encodeURIComponent(font)}${variant}`);
    const styles = await reply.text();
    return shell.files ? await loadFonts(styles) : styles;
  } catch (error) {
    logFailure(`Loading the font ${font}${variant}`, error);
    return null;
  }
}

/**
 * Writes font files into the style text that names them. The last one, by custom the letters that
 * most pages need, stays an address: the page fetches it only when it draws such a letter.
 */
export async function loadFonts(styles: string): Promise<string> {
  const addresses = styles.match(FONT_FILE)?.slice(0, -1) ?? [];
  const files = await Promise.all(addresses.map(loadFile));
  return styles.replace(FONT_FILE, (address) => files.shift() ?? address);
}

async function loadFile(address: string) {
  try {
    return await toDataAddress(await (await request(address)).blob());
  } catch (error) {
    logFailure('Loading a font file', error);
    return address;
  }
}

async function request(address: string) {
  const reply = await fetch(address);
  if (!reply.ok) throw new Error(`The font service answered ${reply.status}`);
  return reply;
}

const fileName = (font: string) => `font-${font}.txt`;

async function loadFontStylesFromStorage(font: string) {
  try {
    return shell.files
      ? await shell.files.read(getQueryString('id'), fileName(font))
      : localStorage.getItem(fileName(font));
  } catch (error) {
    logFailure(`Reading the kept font ${font}`, error);
    return '';
  }
}

async function storeFontStylesToStorage(font: string, styles: string) {
  try {
    if (shell.files) await shell.files.write(getQueryString('id'), fileName(font), styles);
    else remember(fileName(font), styles);
  } catch (error) {
    logFailure(`Keeping the font ${font}`, error);
  }
}
