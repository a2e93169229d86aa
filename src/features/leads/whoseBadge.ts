import { logFailure } from '../../core/log';
import { endsInTime } from '../../core/waiting/patience';
import { underMask } from '../../core/waiting/underMask';
import { getAttendeeList } from '../../data/attendeeList';
import { isAnswer } from '../../data/cloud/untilAnswered';
import type { Person } from '../../data/records/people';
import { RestFailure } from '../../data/rest';
import { RecordStore } from '../../data/stores/RecordStore';
import { ScanLeads } from '../../data/stores/stores';
import { toContact } from '../../subjects/contacts/contacts';

/** Answers the one attendee whom the platform finds by the text of a badge, or null. Throws when it doesn't answer. */
export async function findByBadge(text: string, componentId: string) {
  const store = new RecordStore(ScanLeads, componentId);
  await store.load({ filter: text });
  return onlyOne(store.records);
}

/** A badge that fits several people is nobody's: a lead in another's name is worse than none. */
const onlyOne = <Someone>([person, ...others]: readonly Someone[]) => (person && others.length === 0 ? person : null);

/** The same among those whom the device knows. A code holds the number on the badge, the contact id, or both. */
async function findOnDevice(text: string): Promise<Person | null> {
  const codes = text.toLowerCase().split(',');
  const isMeant = (code: string | null | undefined) => Boolean(code) && codes.includes(String(code).toLowerCase());
  const attendees = Array.from((await getAttendeeList()).values());
  const attendee = onlyOne(attendees.filter((each) => isMeant(each.ContactId) || isMeant(each.ContactIdentifier)));
  return attendee && toContact(attendee);
}

/**
 * Answers null for a badge that is nobody's. Where the platform can't be asked, or takes longer than somebody at a busy
 * stand waits, a badge that the device doesn't know either is a person without an id: that is found out later.
 */
export async function findLead(text: string, componentId: string): Promise<Person | null> {
  const answer = findByBadge(text, componentId);
  try {
    if (await underMask(() => endsInTime(answer))) return await answer;
  } catch (error) {
    logFailure('Asking whose badge this is', error);
    if (error instanceof RestFailure && isAnswer(error)) return null;
  }
  return (await findOnDevice(text)) ?? { FirstName: text };
}
