/*
 * Answers list requests from the event's content: an attendee's conversations, a document made for
 * one person, and the people who match a scanned or typed text. Letters are sorted and grouped by
 * partner before conversationOf shapes each group, and findPerson supplies the senders and the
 * person a document is for. A request that finds nothing gets an empty list, not an error.
 */
import type { DirectoryEntry, EventContent, Letter } from '../EventContent';
import type { SignedInAction } from './actions';

/** The lists that the app asks the platform for, rather than reading them from the event's files. */
export const listActions: Record<string, SignedInAction> = {
  /** The attendee's conversations; with `otherContactId` only the one with that contact. */
  'GET Component/GetMessages'({ content }, { account }, parameters) {
    const me = account.details.Id;
    const other = parameters.get('otherContactId');
    const conversations = new Map<string | null, Letter[]>();
    for (const letter of content.letters.toSorted((a, b) => a.posted - b.posted)) {
      if (letter.from !== me && letter.to !== me) continue;
      // The partner is the other side of the letter, or null for the organizer. When A asks, the
      // letters from A to B and from B to A both land under B.
      const partner = letter.from === me ? letter.to : letter.from;
      conversations.set(partner, [...(conversations.get(partner) ?? []), letter]);
    }
    return [...conversations]
      .filter(([partner]) => !other || partner === other)
      .map(([, letters]) => conversationOf(content, letters, me));
  },

  'GET Component/GetDynamicDocument'({ content }, { account }, parameters) {
    const id = parameters.get('dynamicDocumentId') ?? '';
    // An empty contactId counts as none, so the attendee's own id is taken.
    const person = findPerson(content, parameters.get('contactId') || account.details.Id);
    const Html = person && content.dynamicDocument(id, person);
    return Html ? [{ Id: id, Html }] : [];
  },

  /** Whose badge this is. Exhibitors may type a name where a code is damaged. */
  'GET Component/ScanLeads'({ content }, _caller, parameters) {
    const filter = parameters.get('filter')?.trim().toLowerCase();
    if (!filter) return [];
    return content.attendees.filter((person) => isMeant(person, filter)).map(leadOf);
  },
};

const findPerson = ({ attendees }: EventContent, id: string | null) =>
  attendees.find(({ ContactId }) => ContactId === id);

function conversationOf(content: EventContent, letters: Letter[], me: string) {
  const messages = letters.map((letter) => messageOf(content, letter, me));
  // The letters arrive sorted by time, so the last is the newest and lends its fields to the
  // conversation as a whole.
  return { ...messages.at(-1), Messages: messages };
}

function messageOf(content: EventContent, { id, from, text, posted }: Letter, me: string) {
  const sender = findPerson(content, from);
  return {
    Id: id,
    Subject: from ? 'Attendee App Message' : 'Organizer App Message',
    Message: text,
    From: sender?.DisplayName ?? 'Organizer',
    Photo: sender?.PhotoUri ?? null,
    Posted: new Date(posted).toISOString(),
    Me: from === me,
    OrganizerMessage: from === null,
  };
}

function isMeant({ ContactId, ContactIdentifier, DisplayName }: DirectoryEntry, filter: string) {
  const codes = [ContactId, ContactIdentifier].map((code) => code?.toLowerCase());
  // Codes and names are compared in opposite directions: the scanned text may hold more than the
  // code, as "x;contact-1" does for contact-1, while a typed "ad" is enough for Ada. Empty codes
  // are passed over, since every text includes an empty one.
  return codes.some((code) => code && filter.includes(code)) || DisplayName.toLowerCase().includes(filter);
}

const leadOf = (person: DirectoryEntry) => ({
  Id: person.ContactId,
  Name: person.DisplayName,
  Stand: null,
  ContactId: person.ContactId,
  FirstName: person.FirstName,
  LastName: person.LastName,
  Organization: person.Organization,
  State: person.State,
  Country: person.Country,
  Photo: person.PhotoUri,
});
