import type { EventContent } from '../../EventContent';

export interface Letter {
  id: string;
  /** A contact id, or null for the organiser. */
  from: string | null;
  to: string;
  text: string;
  /** Milliseconds since 1970. */
  posted: number;
}

/** The attendee's conversations; with `other` only the one with that contact. */
export function conversationsOf(content: EventContent, letters: Letter[], me: string, other: string | null) {
  const conversations = new Map<string | null, Letter[]>();
  for (const letter of letters.toSorted((a, b) => a.posted - b.posted)) {
    if (letter.from !== me && letter.to !== me) continue;
    const partner = letter.from === me ? letter.to : letter.from;
    conversations.set(partner, [...(conversations.get(partner) ?? []), letter]);
  }
  return [...conversations]
    .filter(([partner]) => !other || partner === other)
    .map(([, exchanged]) => conversationOf(content, exchanged, me));
}

function conversationOf(content: EventContent, letters: Letter[], me: string) {
  const messages = letters.map((letter) => messageOf(content, letter, me));
  return { ...messages.at(-1), Messages: messages };
}

function messageOf(content: EventContent, { id, from, text, posted }: Letter, me: string) {
  const sender = content.attendees.find(({ ContactId }) => ContactId === from);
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
