import { useSignal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { mayDiscard } from '../../../core/mayDiscard';
import type { TableAllocationAttendee } from '../../../data/records/tables';
import { PersonHeader } from '../../../subjects/people/Person';
import { Page } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { SeatLabel } from '../pieces/Label';
import { People } from '../pieces/people';
import { togetherWith } from '../seats';
import { defaultNote, Invite } from './Invite';
import { Join } from './Join';

interface Props {
  opened: OpenAllocation;
  registrant: TableAllocationAttendee;
}

/** Somebody who is registered for the same function. One of the two may have a table for both. */
export function RegistrantPage({ opened, registrant }: Props) {
  const together = opened.isOpen.value ? togetherWith(opened.allocation.value, registrant) : null;
  const isInvited = together?.way === 'invite';
  const notes = useSignal(defaultNote());
  const { IncludePhoto, ShowGuestNames } = opened.component;
  return (
    <Page
      title={getMessage('Details', 'Details')}
      mayLeave={() => mayDiscard(isInvited && !opened.isChanging.peek() && notes.peek() !== defaultNote())}
    >
      <div class="tableAllocationAttendee seatingPage">
        <PersonHeader person={registrant} photo={IncludePhoto === true} />
        {together?.way === 'invite' && (
          <Invite opened={opened} registrant={registrant} tables={together.tables} notes={notes} />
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
