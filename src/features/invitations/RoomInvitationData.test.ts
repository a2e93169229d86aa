/*
 * Checks that an invitation for others or of the wrong shape gives null, and that unsuitable
 * values in a valid one are replaced or cut.
 */
import { expect, it } from 'vitest';
import { invitationFor } from './RoomInvitationData';

// In `{ contactIds: 'me' }` the text itself would pass `includes('me')`, so this case guards the
// test for an array.
it.each([null, 'me', {}, { contactIds: 'me' }, { contactIds: ['you'] }])('%o invites nobody here', (data) => {
  expect(invitationFor('me', data)).toBeNull();
});

it('takes nothing but texts and web addresses from the inviter', () => {
  const requestingContact = {
    displayName: { type: 'img' },
    organization: 'x'.repeat(1e6),
    photoUri: 'javascript:go()',
  };
  expect(invitationFor('me', { contactIds: ['you', 'me'], note: 7, requestingContact })).toMatchObject({
    note: '',
    requestingContact: { displayName: '', organization: 'x'.repeat(1000), photoUri: null },
  });
});
