import { afterEach, describe, expect, it } from 'vitest';
import { browserShell } from '../../shell/browserShell';
import type { Device, DeviceFiles } from '../../shell/Device';
import { useShell } from '../../shell/shell';
import { masked } from '../../ui/screen';
import { openLinksBeside, openWindow } from './documents';

let opened: string[] = [];
/**
 * The prefix tells the two ways of opening apart: "file" for a saved document, "window" for an
 * address.
 */
const record = (what: string) => async (address: string) => {
  opened.push(`${what} ${address}`);
};

/** A device that writes down what it is asked to open. */
function use(platform: Device['platform'], download: DeviceFiles['download'] = async () => 'saved.pdf') {
  // Just these two members exist, hence the cast; another one called here would be undefined.
  const files = { download, open: record('file') } as Partial<DeviceFiles> as DeviceFiles;
  const isNative = platform !== 'browser';
  useShell({ ...browserShell, platform, isNative, files: isNative ? files : null, openWindow: record('window') });
}

afterEach(() => {
  useShell(browserShell);
  opened = [];
});

describe('openWindow', () => {
  // The ending counts with its case: ".pdf" is downloaded on Android and opened as a file, ".PDF"
  // goes to a window. In the viewer's address the document's own is encoded once more, so "%2B"
  // becomes "%252B" and its "&" doesn't end the parameter.
  it.each([
    ['browser', 'https://a.example/plan.pdf', 'window https://a.example/plan.pdf'],
    ['Android', 'https://a.example/plan.pdf', 'file saved.pdf'],
    ['Android', 'https://a.example/plan.PDF', 'window https://a.example/plan.PDF'],
    ['iOS', 'https://a.example/plan.docx', 'window https://a.example/plan.docx'],
    [
      'Android',
      'https://a.example/plan?sig=a%2Bb&name=x.docx',
      'window https://docs.google.com/gview?url=https%3A%2F%2Fa.example%2Fplan%3Fsig%3Da%252Bb%26name%3Dx.docx',
    ],
  ] as const)('on %s shows %s', async (platform, address, shown) => {
    use(platform);
    await openWindow(address);
    expect(opened).toEqual([shown]);
  });

  it.each(['javascript:alert(1)', ' java\nscript:alert(1)', 'data:text/html,x', 'file:///etc/passwd', 'http://', ''])(
    'refuses %j',
    async (address) => {
      use('iOS');
      await openWindow(address, false, true);
      expect(opened).toEqual([]);
    },
  );

  it.each([
    ['<map name="m"><area href="https://a.example/"></map>', ['https://a.example/']],
    ['<svg><a xlink:href="https://a.example/"><text>Hall</text></a></svg>', ['https://a.example/']],
    ['<a href="">Nowhere</a>', []],
    ['<a href="#">Nowhere</a>', []],
  ])('keeps the app in its place at a tap on %s', (markup, expected) => {
    use('browser');
    const page = new DOMParser().parseFromString(markup, 'text/html');
    openLinksBeside(page);
    // Without `cancelable`, `preventDefault` would have no effect and `defaultPrevented` would
    // stay false.
    const tap = new MouseEvent('click', { bubbles: true, cancelable: true });
    page.querySelector('a, area')?.dispatchEvent(tap);
    // Holds for the empty links too: they open nothing, yet the tap must not navigate.
    expect(tap.defaultPrevented).toBe(true);
    expect(opened).toEqual(expected.map((address) => expect.stringContaining(address)));
  });

  it('leaves a telephone number to the device', async () => {
    use('browser');
    await openWindow('tel:+4930123');
    expect(opened).toEqual([]);
  });

  it('frees the screen when a document cannot be had', async () => {
    // The download rejects, but `openWindow` has to resolve and take the mask away, or the app
    // would stay covered.
    use('iOS', () => Promise.reject(new Error('offline')));
    await openWindow('https://a.example/plan.pdf');
    expect(masked.value).toBe(false);
    expect(opened).toEqual([]);
  });
});
