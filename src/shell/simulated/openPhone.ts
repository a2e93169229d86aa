import { effect } from '@preact/signals';
import type { PhoneCommand, PhoneState } from './PhoneCommand';
import { showFrame } from './phoneFrame';
import { SimulatedPhone } from './SimulatedPhone';

const FRAME_FROM_PX = 700;

/** Each tab of the browser is one phone, and stays the same one when its page loads again. */
const ID_KEY = 'simulatedPhone';

/** Never resolves in a window wide enough for a frame: the phone is the page within it. */
export async function openPhone(platform: 'Android' | 'iOS'): Promise<SimulatedPhone> {
  if (window === parent && innerWidth >= FRAME_FROM_PX) {
    showFrame(platform);
    return new Promise(() => {});
  }
  const id = sessionStorage.getItem(ID_KEY) ?? crypto.randomUUID();
  sessionStorage.setItem(ID_KEY, id);
  const phone = new SimulatedPhone(platform, id);
  window.addEventListener('message', ({ source, data }) => {
    if (source === parent && source !== window) phone.obey(data);
  });
  followPlatform(phone, id);
  await phone.startApp();
  return phone;
}

const RETRY_MS = 2000;

/** Tells the platform how the phone is, and does what comes from there. */
function followPlatform(phone: SimulatedPhone, id: string) {
  const socket = new WebSocket(`${location.origin.replace('http', 'ws')}/phones?id=${id}`);
  let stop = () => {};
  socket.addEventListener('open', () => {
    stop = effect(() => socket.send(JSON.stringify(stateOf(phone))));
  });
  socket.addEventListener('message', ({ data }) => phone.obey(JSON.parse(data) as PhoneCommand));
  socket.addEventListener('close', () => {
    stop();
    setTimeout(() => followPlatform(phone, id), RETRY_MS);
  });
}

const stateOf = (phone: SimulatedPhone): PhoneState => ({
  platform: phone.platform,
  isInBackground: phone.isInBackground.value,
  isOnline: phone.isConnected.value,
  isScanning: phone.isScanning.value,
  beacons: phone.rangedBeacons.value,
});
