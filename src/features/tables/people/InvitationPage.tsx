/*
 * Shows one invitation and, while it is pending and the allocation is open, the ways to answer it.
 * The invitation is looked up afresh in the allocation on every draw, so an answer from the other
 * side turns the buttons into a status. Each answer goes through opened.change and then note.send,
 * which carries the optional message along.
 */
import { getMessage } from '../../../core/app';
import type { TableInvitation } from '../../../data/records/tables';
import { Page } from '../../../ui/pages/Pages';
import { InvitationStatus } from '../allocation/InvitationStatus';
import type { OpenAllocation } from '../OpenAllocation';
import { ActionButton } from '../pieces/ActionButton';
import { ClosedNote } from '../pieces/ChoicePage';
import { Label } from '../pieces/Label';
import { NoteField } from '../pieces/NoteField';
import { PersonText } from '../pieces/people';
import { type Unsent, useUnsent } from '../pieces/useUnsent';
import { isReceived, latestOf } from '../seats';
import { acceptInvitation, cancelInvitation, declineInvitation } from '../TableAllocationHelper';
import { placeLabel } from '../tableNames';

interface Props {
  opened: OpenAllocation;
  invitation: TableInvitation;
}

/** An invitation, for as long as it waits for an answer. The other side may be faster. */
export function InvitationPage({ opened, invitation: first }: Props) {
  // The prop stays as it was when the page was pushed; everything below must use this newer one,
  // or an invitation already answered would still offer its buttons.
  const invitation = latestOf(opened.allocation.value, first);
  const { TableName, Notes, Status } = invitation;
  // Both must hold. Pending in a closed allocation shows the closed note without buttons or
  // status; any other status shows the status, open or not.
  const isAsked = Status === 'Pending' && opened.isOpen.value;
  // Held here and not in Answers, because mayLeave needs it and Answers disappears once the
  // invitation is no longer asked. The draft's key uses the Id of the invitation first passed in,
  // so it stays the same across updates.
  const note = useUnsent(`tableAnswer-${first.Id}`, '');
  return (
    <Page
      title={getMessage('Invitation', 'Invitation')}
      mayLeave={() => note.mayLeave(isAsked && !opened.isChanging.peek())}
    >
      <div class="invitationDetail seatingPage">
        <PersonText person={invitation}>
          {TableName && <Label>{placeLabel(TableName)}</Label>}
          {Notes && (
            <p class="invitationDetail__notes" dir="auto">
              {Notes}
            </p>
          )}
        </PersonText>
        {isAsked && <Answers opened={opened} invitation={invitation} note={note} />}
        {Status !== 'Pending' && <InvitationStatus opened={opened} invitation={invitation} />}
        {!opened.isOpen.value && <ClosedNote />}
      </div>
    </Page>
  );
}

/** Whoever received it says yes or no. Whoever sent it can take it back. */
function Answers({ opened, invitation, note }: Props & { note: Unsent<string> }) {
  // Makes a tap handler out of one of the three sending functions, which therefore have to accept
  // the same reply. The note is read at the tap, not when the button was drawn. Returning the
  // promise lets the caller wait for the change.
  const answer = (send: typeof acceptInvitation) => () => {
    const reply = { opened, invitation, componentId: opened.component.Id, notes: note.typed.peek() };
    return opened.change(() => note.send(() => send(reply)));
  };
  // The message field stands above both cases, so a note can go with a cancellation as well as
  // with a yes or no. isReceived decides which side the attendee is on.
  return (
    <>
      <NoteField placeholder={getMessage('OptionalMessage', 'Optional Message')} text={note.typed} />
      {isReceived(opened.allocation.value, invitation) ? (
        <>
          <ActionButton opened={opened} onTap={answer(acceptInvitation)}>
            {getMessage('AcceptInvitation', 'Accept Invitation')}
          </ActionButton>
          <ActionButton opened={opened} isMinor onTap={answer(declineInvitation)}>
            {getMessage('DeclineInvitation', 'Decline Invitation')}
          </ActionButton>
        </>
      ) : (
        <ActionButton opened={opened} onTap={answer(cancelInvitation)}>
          {getMessage('CancelInvitation', 'Cancel Invitation')}
        </ActionButton>
      )}
    </>
  );
}
