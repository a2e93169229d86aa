/*
 * Turns the status of an invitation into a coloured label. The allocation is needed as well, since
 * a pending invitation reads differently for the side that received it and the side that sent it.
 */
import { getMessage } from '../../../core/app';
import type { TableAllocation, TableInvitation } from '../../../data/records/tables';
import type { OpenAllocation } from '../OpenAllocation';
import { Label } from '../pieces/Label';
import { isReceived } from '../seats';

interface Props {
  opened: OpenAllocation;
  invitation: TableInvitation;
}

/** What has become of an invitation, or whose turn it is. */
export function InvitationStatus({ opened, invitation }: Props) {
  // The allocation is read from the signal, but the invitation is a prop: a new status shows once
  // the parent passes the new record.
  const { ground, text } = statusOf(invitation, opened.allocation.value);
  return <Label ground={ground}>{text}</Label>;
}

function statusOf(invitation: TableInvitation, allocation: TableAllocation) {
  switch (invitation.Status) {
    case 'Pending':
      // Both sides share the colour; only the text tells whether this attendee has to answer or is
      // waiting.
      return {
        ground: '#FF7F00',
        text: isReceived(allocation, invitation)
          ? getMessage('RespondNow', 'Respond Now')
          : getMessage('InvitationSent', 'Invitation Sent'),
      };
    case 'Accepted':
      return { ground: '#7EBF48', text: getMessage('Accepted', 'Accepted') };
    case 'Declined':
      return { ground: '#FF0000', text: getMessage('Declined', 'Declined') };
    case 'Canceled':
      return { ground: '#FF0000', text: getMessage('Canceled', 'Canceled') };
    default:
      // A status not listed above is shown untranslated, as it came. A missing one gives an empty
      // text.
      return { ground: '#7B7B7B', text: invitation.Status ?? '' };
  }
}
