/*
 * Shows an invitation in a browser page and checks that the inviter appears under the name in the
 * stored attendee data, not the one sent along.
 */
import { render } from 'preact';
import { expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { storeComponentData } from '../../data/ComponentDataHelper';
import { LayersView } from '../../ui/layers/LayersView';
import { showRoomInvitation } from './InvitationToast';
import { invitationFor } from './RoomInvitationData';

it('says who invites, whatever name they claim', async () => {
  await storeComponentData('AttendeeData', JSON.stringify([{ ContactId: 'ida', FirstName: 'Ida', LastName: 'Bruun' }]));
  render(<LayersView />, document.body);
  const requestingContact = { contactId: 'ida', displayName: 'Maren Holt' };
  const invitation = invitationFor('me', { contactIds: ['me'], requestingContact });
  if (invitation) showRoomInvitation(invitation);
  await expect.element(page.getByText('Ida Bruun')).toBeVisible();
  // `query` looks once and doesn't wait, so this must follow the visible name: on a page still
  // empty it would pass without proving anything.
  expect(page.getByText('Maren Holt').query()).toBeNull();
});
