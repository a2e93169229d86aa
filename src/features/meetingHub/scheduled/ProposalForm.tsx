/*
 * Draws three dropdowns for a meeting's day, time and length, and sends the choice as a request.
 * What was picked is kept in state, and each render passes it through offered, so a value that is
 * no longer on offer shows as empty. The fields, the button and the request work from that
 * filtered copy.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import type { MeetingHubConnection } from '../../../data/records/meetings';
import { getOtherContactId, isBeingChanged } from '../../../subjects/meetingHub/MeetingHubHelper';
import { Icon } from '../../../ui/Icon';
import { requestScheduledMeeting } from './agree';
import { getDayOptions, getDurationOptions, getTimeOptions, type Option, offered, type Proposal } from './meetingTimes';
import './ProposalForm.css';

interface Props {
  connection: MeetingHubConnection;
  /** What stands in the fields at first. It is no proposal until something is changed. */
  values: Proposal;
}

/** When the attendee would like to meet. */
export function ProposalForm({ connection, values }: Props) {
  const [chosen, setChosen] = useState(values);
  // A dropped value stays in chosen: if 630 has passed on one day it shows as empty, but it comes
  // back when a day that still offers it is picked.
  const proposal = offered(chosen);
  // The comparison is by identity. A change makes a new object, so going back to the first value
  // still counts as one, and the caller has to pass the same values object on every render.
  const isReady = Object.values(proposal).every(Boolean) && chosen !== values;
  const field = (name: keyof Proposal, label: string, options: Option[]) => (
    <label class="proposalForm__field">
      {label}
      <select
        name={name}
        value={proposal[name]}
        onChange={({ currentTarget }) => setChosen({ ...chosen, [name]: currentTarget.value })}
      >
        <option value="" />
        {options.map(({ value, text }) => (
          <option key={value} value={value}>
            {text}
          </option>
        ))}
      </select>
    </label>
  );
  return (
    <form
      class="proposalForm"
      onSubmit={(event) => {
        event.preventDefault();
        requestScheduledMeeting(connection, proposal);
      }}
    >
      {field('date', getMessage('PleaseSelectADateToMeet', 'Please select a date to meet'), getDayOptions())}
      {field(
        'time',
        getMessage('PleaseSelectATimeToMeet', 'Please select a time to meet'),
        getTimeOptions(proposal.date),
      )}
      {field(
        'duration',
        getMessage('HowLongWouldYouLikeToMeet', 'How long would you like to meet?'),
        getDurationOptions(),
      )}
      <button type="submit" class="nicButtonMajor" disabled={!isReady || isBeingChanged(getOtherContactId(connection))}>
        {getMessage('RequestMeeting', 'Request Meeting')} <Icon css="fas fa-arrow-right" />
      </button>
    </form>
  );
}
