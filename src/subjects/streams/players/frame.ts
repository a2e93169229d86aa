/*
 * Puts a page into the host as an iframe; openFrame answers with controls that do nothing.
 */
import { getMessage } from '../../../core/app';
import type { FrameSource } from '../sources';
import type { Controls, Socket } from './contract';

export function addFrame(host: HTMLElement, src: string, allow: string) {
  const title = getMessage('Video', 'Video');
  // allow is assigned before src and before the frame is on the page, so it holds from the first
  // load.
  return host.appendChild(Object.assign(document.createElement('iframe'), { allow, title, src }));
}

/** Somebody else's page, which plays as it likes. */
export function openFrame({ host }: Socket, { address, allow }: FrameSource): Controls {
  addFrame(host, address, allow);
  return { play() {}, pause() {}, setVolume() {} };
}
