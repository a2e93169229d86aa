import type { RunningEvent } from '../../RunningEvent';
import { peopleFeature } from '../people/peopleFeature';
import { phonesFeature } from './phonesFeature';

/** What one attendee's app asks to be shown on another's phone. */
interface AttendeePush {
  from: string | null;
  to: unknown;
  message: unknown;
  title: string;
  componentId: string;
  itemId: string;
}

/**
 * A phone shows a push as the event's own word. So it passes only to one attendee, and only with what the sender's app
 * itself would say: one of these texts, and then the sender's name. Answers whether it has passed.
 */
export function pushToAttendee(event: RunningEvent, { from, to, message, ...about }: AttendeePush, texts: string[]) {
  const { accounts, attendees } = event.content;
  const sender = accounts.find(({ details }) => details.Id === from);
  const receiver = attendees.find(({ ContactId }) => ContactId === to);
  if (!sender || !receiver) return false;
  const { FirstName, LastName } = sender.details;
  const names = [
    [FirstName, LastName].filter(Boolean).join(' '),
    event.stateOf(peopleFeature).nameShown(sender.details.Id),
  ];
  const said = texts.flatMap((text) => names.map((name) => text + name)).find((allowed) => allowed === message);
  if (said) event.stateOf(phonesFeature).push(receiver.ContactId, { ...about, message: said });
  return said !== undefined;
}
