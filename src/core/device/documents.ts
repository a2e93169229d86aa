import type { DeviceFiles } from '../../shell/Device';
import { shell } from '../../shell/shell';
import { decode, getMessage, getQueryString } from '../app';
import { logFailure } from '../log';
import { guid } from '../random';
import { settings } from '../settings';
import { underMask } from '../waiting/underMask';

/** The one way to open links and documents, whoever wrote their address. */

const OPENED_SCHEMES = ['http:', 'https:', 'mailto:', 'tel:', 'sms:'];
/** Also those of image maps, and in drawings. */
const LINKS = ':is(a, area)[*|href]';
const OFFICE_ENDINGS = ['ppt', 'pptx', 'doc', 'docx', 'xls', 'xlsx'];

/** Android shows no documents itself: there `viewer` opens one of any kind in the online viewer. */
export async function openWindow(address: string, viewer = false, isPdf = false) {
  const target = readAddress(address);
  if (!target) return;
  // Numbers and mail go to apps of their own; a window opened for them would stay behind, empty.
  if (!target.startsWith('http')) return location.assign(target);

  const ending = address.slice(address.lastIndexOf('.') + 1);
  if (shell.files && (isPdf || ending === 'pdf')) return openFile(target, shell.files);

  const needsViewer = shell.platform === 'Android' && (viewer || OFFICE_ENDINGS.includes(ending));
  await shell.openWindow(needsViewer ? viewerAddress(target) : target);
  if (shell.platform === 'iOS') layOutStatusBar();
}

export interface ReservedWindow {
  /** Answers false when there is no window to show it in. */
  show(address: string): boolean;
  /** Closes the window unless it shows something. */
  release(): void;
}

/** For an address that is yet to come: a browser opens windows only right after a tap. The phone app can at any time. */
export function reserveWindow(): ReservedWindow {
  if (shell.isNative) return { show: (address) => Boolean(openWindow(address)), release() {} };
  let waiting = window.open('', '_blank');
  if (waiting) {
    waiting.opener = null;
    waiting.document.body.style.cssText = 'margin: 40vh 0; font: 4vmin system-ui; text-align: center';
    waiting.document.body.textContent = getMessage('PleaseWait', 'Please Wait ...');
  }
  return {
    show(address) {
      const target = readAddress(address);
      if (!target || !waiting || waiting.closed) return false;
      waiting.location.replace(target);
      waiting = null;
      return true;
    },
    release: () => waiting?.close(),
  };
}

/** The whole address, or null for one that could run a script, reach into the device or, being empty, name the app. */
export function readAddress(address: string) {
  try {
    if (!address.trim()) throw new Error('No address');
    const { protocol, href } = new URL(address, location.href);
    if (OPENED_SCHEMES.includes(protocol)) return href;
    throw new Error(`"${protocol}" is not for links`);
  } catch (error) {
    logFailure('Opening a link', error);
    return null;
  }
}

/** Links in organisers' texts leave the app where it is: they open beside it. */
export function openLinksBeside(page: Document) {
  page.addEventListener('click', (event) => {
    const link = event.target instanceof Element ? event.target.closest(LINKS) : null;
    if (!link) return;
    event.preventDefault();
    const address = (link.getAttribute('href') ?? link.getAttribute('xlink:href'))?.trim();
    if (address?.startsWith('#')) scrollToAnchor(page, decode(address.slice(1)));
    else if (address) openWindow(address);
  });
}

/** The browser's own way there would add a step to its history, which the app counts as one of its pages. */
function scrollToAnchor(page: Document, name: string) {
  const anchor = page.getElementById(name) ?? page.getElementsByName(name)[0];
  anchor?.scrollIntoView({ block: 'start' });
}

export function viewerAddress(document: string) {
  return `${settings.DocumentViewerUri}/gview?url=${encodeURIComponent(document)}`;
}

/** The closed in-app browser leaves the page shifted; this puts it back under the bar. */
function layOutStatusBar() {
  shell.statusBar?.overlaysWebView(true);
  shell.statusBar?.overlaysWebView(false);
}

async function openFile(address: string, files: DeviceFiles) {
  const text = getMessage('UnableToViewDocument', 'Unable to view document at this time');
  const open = async () => {
    const path = await files.download(address, getQueryString('id'), `${guid()}.pdf`);
    await files.open(path, 'application/pdf');
  };
  await underMask(open, { what: 'Opening a document', text });
}
