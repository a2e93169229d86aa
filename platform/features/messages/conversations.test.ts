/*
 * Runs four letters through `conversationsOf` as Ida would see them.
 */
import { expect, it } from 'vitest';
import { conversationsOf } from './conversations';

it('names each conversation after the other side, so that a reply reaches it', () => {
  // Posted 0 and 1 form the conversation with Mateo. Posted 3 doesn't concern Ida, so the
  // organiser's conversation holds just posted 2.
  const letters = [
    { from: 'mateo', to: 'ida' },
    { from: 'ida', to: 'mateo' },
    { from: 'ida', to: null },
    { from: 'mateo', to: null },
  ].map((letter, posted) => ({ ...letter, id: `${posted}`, text: `${posted}`, posted }));
  expect(conversationsOf([], letters, 'ida', null)).toMatchObject([
    { Id: 'mateo', Message: '1', Messages: [{ Me: false }, { Me: true }] },
    { Id: '', From: 'Organizer', Messages: [{ Message: '2' }] },
  ]);
});
