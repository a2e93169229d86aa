import { getMessage } from '../../core/app';

/** The platform's words that an event may put in its own. Whatever else it sends is shown as it comes. */

const said = (keys: Record<string, string>) => (word: string | null | undefined) => {
  const key = keys[word ?? ''];
  return (key && getMessage(key)) || word;
};

export const nameText = said({ Free: 'Free', Blocked: 'Blocked' });

const REQUESTS = {
  'Mutual Request': 'MutualRequest',
  'Attendee Request': 'AttendeeRequest',
  'Exhibitor Request': 'ExhibitorRequest',
};

export const meetingTypeText = said({ ...REQUESTS, 'Other Attendee Request': 'OtherAttendeeRequest' });
export const missedTypeText = said({ ...REQUESTS, 'My Request': 'MyRequest' });

export const preScheduledText = () => getMessage('PreScheduledMeeting', 'Video meeting');
