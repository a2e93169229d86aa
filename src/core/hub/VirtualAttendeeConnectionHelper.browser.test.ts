/*
 * Runs `createConnection` over a faked `HubLine` and follows the alert that a failed opening
 * raises. The test plays the line's states by hand through `line.turn`: the box must survive every
 * state but 'connected', and go with that one.
 */
import { h, render } from 'preact';
import { expect, it, vi } from 'vitest';
import { LayersView } from '../../ui/layers/LayersView';
import { setAppConfiguration } from '../app';
import type { MobileAppConfiguration } from '../records';
import type { LineState } from './HubLine';
import { createConnection } from './VirtualAttendeeConnectionHelper';

/**
 * Hoisted because `vi.mock` runs before the imports, and its factory needs this object. The fake's
 * constructor replaces `turn` with the `onState` it receives.
 */
const line = vi.hoisted(() => ({ turn: (_state: LineState) => {} }));

vi.mock('./HubLine', () => ({
  HubLine: class {
    readonly opened = Promise.resolve(false);

    constructor({ onState }: { onState(state: LineState): void }) {
      line.turn = onState;
    }

    call = async () => {};
  },
}));

it('says that live updates are missing for as long as they are', async () => {
  const configuration = {
    MobileAppPreferences: { EventId: 'event' },
    MobileAppComponents: [],
    WebApiUri: location.origin,
  };
  // Must come before `createConnection`, which gives up without a `WebApiUri`.
  setAppConfiguration(configuration as unknown as MobileAppConfiguration);
  render(h(LayersView, {}), document.body);
  const boxes = () => document.querySelectorAll('.messageBox').length;
  await createConnection();
  await expect.poll(boxes).toBe(1);
  // 'connecting' still counts as missing, so the box may not even begin to close.
  line.turn('connecting');
  expect(document.querySelector('.messageBox--closing')).toBeNull();
  line.turn('connected');
  await expect.poll(boxes).toBe(0);
});
