import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import type { TableInvitation } from '../../../data/records/tables';
import { Page } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { ActionButton, Label, NoteField, PersonText } from '../pieces';
import { isReceived } from '../seats';
import { acceptInvitation, cancelInvitation, declineInvitation } from '../TableAllocationHelper';
import { placeLabel } from '../tableNames';

/** An invitation that waits for its answer. Whoever sent it can take it back. */
export function InvitationPage({ opened, invitation }: { opened: OpenAllocation; invitation: TableInvitation }) {
  const [notes, setNotes] = useState('');
  const answer = (send: typeof acceptInvitation) => () =>
    opened.change(() => send(invitation, { componentId: opened.component.Id, notes }));
  return (
    <Page title={getMessage('Invitation', 'Invitation')}>
      <div class="invitationDetail seatingPage">
        <PersonText person={invitation}>
          {invitation.TableName && <Label>{placeLabel(invitation.TableName)}</Label>}
          {invitation.Notes && (
            <p class="invitationDetail__notes" dir="auto">
              {invitation.Notes}
            </p>
          )}
        </PersonText>
        <NoteField placeholder={getMessage('OptionalMessage', 'Optional Message')} text={notes} onInput={setNotes} />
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
      </div>
    </Page>
  );
}
