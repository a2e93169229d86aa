/*
 * Shows one registrant and, if the allocation is open, what the attendee can do to sit with them.
 * togetherWith decides between inviting them and joining them, and gives the tables for it; with
 * no result the page merely informs.
 */
import { getMessage } from '../../../core/app';
import type { TableAllocationAttendee } from '../../../data/records/tables';
import { PersonHeader } from '../../../subjects/people/Person';
import { Page } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { SeatLabel } from '../pieces/Label';
import { People } from '../pieces/people';
import { useUnsent } from '../pieces/useUnsent';
import { togetherWith } from '../seats';
import { defaultNote, Invite } from './Invite';
import { Join } from './Join';

interface Props {
  opened: OpenAllocation;
  registrant: TableAllocationAttendee;
}

/** Somebody who is registered for the same function. One of the two may have a table for both. */
export function RegistrantPage({ opened, registrant }: Props) {
  // Worked out on every draw, so after a change of seats the form can switch or vanish while the
  // page stays open.
  const together = opened.isOpen.value ? togetherWith(opened.allocation.value, registrant) : null;
  // Passed to mayLeave below, so the note counts just while its field is on the page and no change
  // is on its way.
  const isInvited = together?.way === 'invite';
  // Called even when there is nothing to invite to, as hooks must run on every draw in the same
  // order. The registrant's Id keeps each person's draft separate.
  const note = useUnsent<string>(`tableInvitation-${registrant.Id}`, defaultNote());
  const { IncludePhoto, ShowGuestNames } = opened.component;
  return (
    <Page
      title={getMessage('Details', 'Details')}
      mayLeave={() => note.mayLeave(isInvited && !opened.isChanging.peek())}
    >
      <div class="tableAllocationAttendee seatingPage">
        <PersonHeader person={registrant} photo={IncludePhoto === true} />
        {together?.way === 'invite' && (
          <Invite opened={opened} registrant={registrant} tables={together.tables} note={note} />
        )}
        {together?.way === 'join' && <Join opened={opened} registrant={registrant} tables={together.tables} />}
        {ShowGuestNames === true && (
          <People
            title={getMessage('Guests', 'Guests')}
            people={registrant.Guests ?? []}
            label={({ TableName }) => <SeatLabel place={TableName} />}
          />
        )}
      </div>
    </Page>
  );
}
