/*
 * Keeps the letters between attendees, exhibitors and the organiser, and answers the app and the
 * organiser's page from them. New letters from either side go through `deliver`, which appends to
 * one shared array. Conversations and counts are worked out from that array at each request, so
 * they need no updating.
 */
import { randomUUID } from 'node:crypto';
import type { Account } from '../../EventContent';
import type { Feature } from '../../Feature';
import { Refusal } from '../../webServer';
import { phonesFeature } from '../phones/phonesFeature';
import { conversationsOf, type Letter, nameOf } from './conversations';
import { demoLetters } from './demoLetters';
import { MessagesSection } from './MessagesSection';

/** What people have written to each other, and to the organiser. */
export const messagesFeature: Feature<{ letters: Letter[] }> = (event) => {
  const { content, madeAt, memory, publication } = event;
  // The state, the section and the handlers hold this same array, so letters must be pushed into
  // it; a new array would leave them with the old one.
  const { letters } = memory.keep('messages', { letters: demoLetters(madeAt) });
  // Counts conversations, not letters: Ida's four demo letters, three with Mateo and one from the
  // organiser, make 2.
  const countFor = ({ details }: Account) => conversationsOf(content.attendees, letters, details.Id, null).length;

  // Both checks come before the push, so a refused message leaves no trace. Null as recipient is
  // the organiser, who has no phone to notify.
  function deliver(from: string | null, to: string | null, text: string | null) {
    if (!text) throw new Refusal(400, 'The message is empty.');
    if (to && !content.attendees.some(({ ContactId }) => ContactId === to)) throw new Refusal(404, 'No such contact.');
    letters.push({ id: randomUUID(), from, to, text, posted: Date.now() });
    const push = { title: nameOf(publication.attendees, from), message: text, componentId: 'Messages', itemId: '' };
    if (to) event.stateOf(phonesFeature).push(to, push);
  }

  return {
    state: { letters },
    detailsOf: (account) => ({ Messages: countFor(account) }),
    rest: {
      'GET Component/GetMessages': ({ account, parameters }) =>
        conversationsOf(publication.attendees, letters, account.details.Id, parameters.get('otherContactId')),
      'GET Component/GetMessageCount': ({ account }) => countFor(account),
      'POST Component/SendMessage': ({ account, parameters }) =>
        deliver(account.details.Id, parameters.get('recipientId') || null, parameters.get('message')),
    },
    section: () => <MessagesSection event={content} letters={letters} />,
    forms: { writeMessage: (form) => deliver(form.get('from') || null, form.get('to'), form.get('text')) },
  };
};
