import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Icon } from '../../../ui/Icon';
import { getDayOptions, getDurationOptions, getTimeOptions, type Option, type Proposal } from './meetingTimes';
import './ProposalForm.css';

interface Props {
  /** What stands in the fields at first. It is no proposal until something is changed. */
  values: Proposal;
  onRequest(proposal: Proposal): void;
}

/** When the attendee would like to meet. */
export function ProposalForm({ values, onRequest }: Props) {
  const [chosen, setChosen] = useState(values);
  const isComplete = Boolean(chosen.date && chosen.time && chosen.duration);
  const field = (name: keyof Proposal, label: string, options: Option[]) => (
    <label class="proposalForm__field">
      {label}
      <select
        name={name}
        value={chosen[name]}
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
        onRequest(chosen);
      }}
    >
      {field('date', getMessage('PleaseSelectADateToMeet', 'Please select a date to meet'), getDayOptions())}
      {field('time', getMessage('PleaseSelectATimeToMeet', 'Please select a time to meet'), getTimeOptions())}
      {field(
        'duration',
        getMessage('HowLongWouldYouLikeToMeet', 'How long would you like to meet?'),
        getDurationOptions(),
      )}
      <button type="submit" class="nicButtonMajor" disabled={!isComplete || chosen === values}>
        {getMessage('RequestMeeting', 'Request Meeting')} <Icon css="fas fa-arrow-right" />
      </button>
    </form>
  );
}
