/*
 * Lists the invitations of a registration, sent and received, followed by a row for inviting
 * somebody else. The list and that row appear independently: the first needs invitations, the
 * second needs seats. Both lead to further pages by way of `whenOnline`, each with its own text
 * for a device that is offline.
 */
import { getMessage } from '../../../core/app';
import type { TableInvitation } from '../../../data/records/tables';
import { initialsOf } from '../../../subjects/people/appearance';
import { Portrait } from '../../../subjects/people/Portrait';
import type { OpenAllocation } from '../OpenAllocation';
import { AttendeeSearchPage } from '../people/AttendeeSearchPage';
import { InvitationPage } from '../people/InvitationPage';
import { Label } from '../pieces/Label';
import { Row, Section } from '../pieces/Row';
import { whenOnline } from '../pieces/whenOnline';
import { fullNameOf, hasSeats } from '../seats';
import { placeLabel } from '../tableNames';
import { InvitationStatus } from './InvitationStatus';
import './Invitations.css';

/** Whom the attendee has invited to their table, and who wants them at another. */
export function Invitations({ opened }: { opened: OpenAllocation }) {
  const allocation = opened.allocation.value;
  const invitations = allocation.TableInvitations ?? [];
  // There has to be a table to invite somebody to, so without seats only the existing invitations
  // are listed.
  const mayInvite = hasSeats(allocation);
  // With seats but no invitations the section stays for the sake of the invite row, and its title
  // is then false instead of a heading.
  if (invitations.length === 0 && !mayInvite) return null;
  return (
    <Section title={invitations.length > 0 && getMessage('InvitationsCaps', 'INVITATIONS')}>
      {invitations.map((invitation) => (
        <InvitationRow key={invitation.Id} invitation={invitation} opened={opened} />
      ))}
      {mayInvite && (
        <Row onTap={() => invite(opened)}>{getMessage('InviteGuestToMyTable', 'Invite guest to my table')}</Row>
      )}
    </Section>
  );
}

function invite(opened: OpenAllocation) {
  const refusal = getMessage('UnableToSendInvitationsWhileOffline', 'You need to be online to send invitations');
  whenOnline(refusal, () => opened.push(() => <AttendeeSearchPage opened={opened} type="invite" />));
}

/**
 * Only a pending invitation can be opened, in line with `settledText`, which treats every other
 * status as settled. An invitation with two guests shows the name followed by " + 2"; a missing or
 * empty guest list adds nothing.
 */
function InvitationRow({ invitation, opened }: { invitation: TableInvitation; opened: OpenAllocation }) {
  const { Photo, Guests: guests, TableName } = invitation;
  const refusal = getMessage('UnableToViewInvitationsWhileOffline', 'You need to be online to view invitations');
  // The page gets the invitation as it was drawn. It may be settled while the page is open, which
  // is why `answer` looks it up again in the latest allocation with `latestOf`.
  const view = () =>
    whenOnline(refusal, () => opened.push(() => <InvitationPage opened={opened} invitation={invitation} />));
  return (
    <Row onTap={invitation.Status === 'Pending' ? view : undefined}>
      {opened.component.ShowPhotos === true && (
        <Portrait class="avatarIcon" size={45} photo={Photo} initials={initialsOf(invitation)} />
      )}
      <span class="invitationRow__text">
        <bdi class="attendeeHeading">
          {fullNameOf(invitation)}
          {guests && guests.length > 0 && ` + ${guests.length}`}
        </bdi>
        {TableName && <Label>{placeLabel(TableName)}</Label>}
        <InvitationStatus opened={opened} invitation={invitation} />
      </span>
    </Row>
  );
}
