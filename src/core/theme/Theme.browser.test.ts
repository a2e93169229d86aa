/*
 * Dresses a real page with overrideCss and reads the result back as computed styles, since only
 * the browser tells which rule wins and where a broken one ends. The second half loads web fonts,
 * with the test server or a data address in the place of the font service. The font address lives
 * in the shared settings object and the styles in the page's body, so both are put back around
 * each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { browserShell } from '../../shell/browserShell';
import type { DeviceFiles } from '../../shell/Device';
import { useShell } from '../../shell/shell';
import type { MobileAppConfiguration, MobileAppPreferences } from '../records';
import { settings } from '../settings';
import { loadFontStyles, loadFonts } from './fonts';
import { overrideCss } from './Theme';

/**
 * Loading from this address has to fail: several tests rest on fonts that can't be had.
 */
const NO_SERVICE = 'http://fonts.demo.localhost:1';

beforeEach(() => {
  settings.FontServiceUri = NO_SERVICE;
  vi.spyOn(console, 'error').mockReturnValue();
});

// The theme's style elements are appended to the body, so emptying it also takes away the look of
// the test before.
afterEach(() => {
  document.body.replaceChildren();
  vi.restoreAllMocks();
});

const dress = (preferences: Partial<MobileAppPreferences>) =>
  overrideCss({ MobileAppPreferences: preferences } as MobileAppConfiguration);

/**
 * The element must be in the document, or no style sheet applies to it. It stays there until the
 * body is emptied.
 */
function styleOf(css: string) {
  const element = document.createElement('div');
  element.className = css;
  document.body.append(element);
  return getComputedStyle(element);
}

describe('the theme', () => {
  // Each row holds the preferences, the class of the element, the property and its computed value.
  // The browser reports colours as rgb(), so #ff0000 is expected as rgb(255, 0, 0).
  it.each<[Partial<MobileAppPreferences>, string, keyof CSSStyleDeclaration, string]>([
    [{ BackgroundColor: '' }, 'loginForm', 'backgroundColor', 'rgb(255, 255, 255)'],
    [
      { BackgroundColor: '', PageBackGroundColor: '#000000' },
      'homeScreenContainer',
      'backgroundImage',
      'linear-gradient(rgb(255, 255, 255), rgb(0, 0, 0))',
    ],
    [{ SecondaryButtonTextColor: '#ff0000' }, 'nicButtonMinor', 'borderTopColor', 'rgb(255, 0, 0)'],
    [{ PrimaryTextColor: '#fff' }, 'defaultColor', 'color', 'rgb(102, 102, 102)'],
    [{ PrimaryButtonBackGroundColor: '#fff' }, 'nicButtonMajor', 'color', 'rgb(115, 115, 115)'],
    [{ Angles: 'Sharp' }, 'iconBadgeItem', 'borderTopLeftRadius', '8px'],
    [{ Angles: 'Sharp' }, 'nicButtonMajor', 'borderTopLeftRadius', '0px'],
    [{ Angles: 'Round' }, 'avatar', 'borderTopLeftRadius', '50%'],
    [{ Angles: 'Round' }, 'nicButtonMajor', 'borderTopLeftRadius', '45px'],
  ])('turns %o into the look of %s', async (preferences, role, property, value) => {
    await dress(preferences);
    expect(styleOf(role)[property]).toBe(value);
  });

  // The event's styles go in before the theme's rules, so the blue background wins over the red
  // one, while the opacity, which the theme leaves alone, stays 0.5. The open ".a {" ends with its
  // own style element.
  it('wins over the event’s own styles, even over unfinished ones', async () => {
    const PrimaryButtonBackGroundColor = '#0000ff';
    await dress({
      PrimaryButtonBackGroundColor,
      OverrideCss: '.nicButtonMajor { background: red; opacity: 0.5 } .a {',
    });
    const { backgroundColor, opacity } = styleOf('nicButtonMajor');
    expect({ backgroundColor, opacity }).toEqual({ backgroundColor: 'rgb(0, 0, 255)', opacity: '0.5' });
  });

  // These values leave a comment, a bracket or a string open. The avatar's corners come from the
  // same text of rules, so 50% shows that the open end didn't swallow them.
  it.each(['red /*', 'rgb(255, 0, 0', 'red; } a { color: "'])('reads no further than %s', async (PrimaryTextColor) => {
    await dress({ PrimaryTextColor, Angles: 'Round' });
    expect(styleOf('avatar').borderTopLeftRadius).toBe('50%');
  });

  // Each value tries to end its rule and hide the body; an opacity of 1 means that none got out.
  // The closing tag in OverrideCss is set as text, so it isn't read as markup, and as part of a
  // selector it makes that rule invalid.
  it.each<Partial<MobileAppPreferences>>([
    { PrimaryTextColor: 'red; } body { opacity: 0; } a { color: red' },
    { BackgroundColor: 'red} body {opacity: 0' },
    { BackgroundImage: 'a.png") } body { opacity: 0 } a { b: url("' },
    { FontOne: 'a"; } body { opacity: 0; } /*' },
    { OverrideCss: '</style><style>body { opacity: 0 }' },
  ])('keeps %o inside its own rule', async (preferences) => {
    await dress(preferences);
    expect(getComputedStyle(document.body).opacity).toBe('1');
  });
});

describe('web fonts', () => {
  const service = `http://fonts.demo.localhost:${location.port}`;
  const file = `${service}/node_modules/@fortawesome/fontawesome-free/webfonts/fa-regular-400.woff2`;
  // The query gives each face an address of its own, though all of them lead to the same file.
  const face = (number: number) => `@font-face { font-family: F${number}; src: url(${file}?${number}x); }`;

  it('writes all files but the last into the style text', async () => {
    // Of seven addresses six become data, and the seventh stays as it was. A single face is also
    // the last one, so its text comes back unchanged.
    const styles = await loadFonts([1, 2, 3, 4, 5, 6, 7].map(face).join('\n'));
    expect(styles.match(/url\(data:font\/woff2;base64,[^)]+\)/g)).toHaveLength(6);
    expect(styles.match(/http[^)]+/g)).toEqual([`${file}?7x`]);
    expect(await loadFonts(face(1))).toBe(face(1));
  });

  it('keeps the address of a file that can’t be had', async () => {
    // The address that fails stands first, because the last one is kept in any case and would
    // prove nothing.
    const styles = `url(${NO_SERVICE}/a.woff2) ${face(1)}`;
    expect(await loadFonts(styles)).toBe(styles);
  });

  it('keeps a font on a phone, once it is complete', async () => {
    // Stands in for the device's files. One that was never written reads as an empty text.
    const kept = new Map<string, string>();
    const files = {
      read: async (folder: string, name: string) => kept.get(folder + name) ?? '',
      write: async (folder: string, name: string, text: string) => void kept.set(folder + name, text),
    } as DeviceFiles;
    useShell({ ...browserShell, files });

    // The failed attempt must not be kept, or the next call would answer with this blank text.
    expect((await loadFontStyles('Lato')).trim()).toBe('');
    // The path that is added becomes the content of the data address, so each reply is the very
    // request: one for the plain, the bold and the italic font.
    settings.FontServiceUri = 'data:text/css,';
    const styles = await loadFontStyles('Lato');
    expect(styles.split('\n')).toEqual(['/css?family=Lato', '/css?family=Lato:bold', '/css?family=Lato:italic']);
    settings.FontServiceUri = NO_SERVICE;
    // The service is gone again, so the same styles can only come from what was kept.
    expect(await loadFontStyles('Lato')).toBe(styles);
    useShell(browserShell);
  });
});
