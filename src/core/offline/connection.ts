import { batch, computed, signal } from '@preact/signals';
import { shell } from '../../shell/shell';
import { logFailure } from '../log';
import { connectionRegained } from '../moments';

/** The one truth about being offline: the device has no network, or the platform doesn't answer through it. */

const PROBE_TIMEOUT_MS = 10_000;
/** Between the questions to a silent platform; the last holds from then on. */
const PAUSES_MS = [2000, 5000, 10_000, 30_000];

/** The shell knows whether there is a network; this tells its readers to ask again. */
const networkChanges = signal(0);
const isSilent = signal(false);

/** Components that call this while drawing follow it. */
export function isOnline() {
  networkChanges.value;
  return shell.isOnline() && !isSilent.value;
}

/** Whenever the app was offline and is no longer, until the returned function is called. */
export function whenBackOnline(catchUp: () => unknown) {
  let wasOnline = true;
  return computed(isOnline).subscribe((online) => {
    if (online && !wasOnline) catchUp();
    wasOnline = online;
  });
}

type Probe = (timeout: number) => Promise<unknown>;

let probe: Probe | undefined;
let isProbing = false;
let nextProbe: ReturnType<typeof setTimeout> | undefined;
let failedProbes = 0;
let answers = 0;

/** From now on the app follows the network. `ask` is the smallest question that the platform answers. */
export function watchConnection(ask: Probe) {
  probe = ask;
  shell.on('offline', onNetworkChanged);
  shell.on('online', onNetworkChanged);
  whenBackOnline(() => connectionRegained.reach());
}

/** Another network deserves another try. */
function onNetworkChanged() {
  batch(() => {
    networkChanges.value += 1;
    platformAnswered();
  });
}

export function platformAnswered() {
  clearTimeout(nextProbe);
  answers += 1;
  failedProbes = 0;
  isSilent.value = false;
}

/** A request got no answer. One lost request says little, so the platform is asked before anybody is told. */
export function doubtPlatform() {
  if (!isSilent.peek()) askPlatform();
}

/** Offline, until the platform answers again. */
export function platformIsSilent() {
  isSilent.value = true;
  clearTimeout(nextProbe);
  nextProbe = setTimeout(askPlatform, PAUSES_MS[failedProbes] ?? PAUSES_MS.at(-1));
  failedProbes += 1;
}

async function askPlatform() {
  if (!probe || isProbing || !shell.isOnline()) return;
  isProbing = true;
  const answersBefore = answers;
  try {
    await probe(PROBE_TIMEOUT_MS);
    platformAnswered();
  } catch (error) {
    logFailure('Reaching the platform', error);
    if (answers === answersBefore) platformIsSilent();
  } finally {
    isProbing = false;
  }
}
