/*
 * Turns the flat list of letters into one attendee's conversations, gathered by the other side,
 * with null for the organiser. Names and photos are looked up in the directory at each call, and
 * the list passed in keeps its order.
 */
import type { DirectoryEntry } from '../../EventContent';

export interface Letter {
  id: string;
  /** Contact ids, or null for the organiser. */
  from: string | null;
  to: string | null;
  text: string;
  /** Milliseconds since 1970. */
  posted: number;
}

/** The attendee's conversations; with `other` only the one with that contact. */
export function conversationsOf(people: DirectoryEntry[], letters: Letter[], me: string, other: string | null) {
  // A map keeps the order of first insertion, so conversations are ordered by their first letter,
  // not their latest.
  const conversations = new Map<string | null, Letter[]>();
  for (const letter of letters.toSorted((a, b) => a.posted - b.posted)) {
    if (letter.from !== me && letter.to !== me) continue;
    const partner = letter.from === me ? letter.to : letter.from;
    conversations.set(partner, [...(conversations.get(partner) ?? []), letter]);
  }
  return [...conversations]
    .filter(([partner]) => !other || partner === other)
    .map(([partner, exchanged]) => {
      // The order of the spreads below matters: the last letter gives text and time, then the
      // partner's name, photo and id replace the sender's. Otherwise a conversation that ends with
      // my own letter would bear my name.
      const Messages = exchanged.map((letter) => messageOf(people, letter, me));
      // A reply is addressed to the conversation's id.
      return { ...Messages.at(-1), ...personOf(people, partner), Id: partner ?? '', Messages };
    });
}

export const nameOf = (people: DirectoryEntry[], contactId: string | null) => personOf(people, contactId).From;

function personOf(people: DirectoryEntry[], contactId: string | null) {
  const contact = people.find(({ ContactId }) => ContactId === contactId);
  return { From: contact?.DisplayName ?? 'Organizer', Photo: contact?.PhotoUri ?? null };
}

const messageOf = (people: DirectoryEntry[], { id, from, text, posted }: Letter, me: string) => ({
  Id: id,
  Subject: from ? 'Attendee App Message' : 'Organizer App Message',
  Message: text,
  ...personOf(people, from),
  Posted: new Date(posted).toISOString(),
  Me: from === me,
  OrganizerMessage: from === null,
});
