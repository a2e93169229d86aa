/*
 * Lets attendees read the two news tables, fills these with welcome items, and turns the
 * organiser's form into further rows.
 */
import { randomUUID } from 'node:crypto';
import type { Feature } from '../../Feature';
import { READ } from '../../storage/sharedAccess';
import { PersonalNewsSection } from './PersonalNewsSection';
import { type PersonalNews, personalNewsRows, welcomeRows } from './rows';

export const personalNewsFeature: Feature = ({ content, madeAt, storage, tokens }) => ({
  attendeeStorage: {
    AppCommunicationsSasToken: tokens.table('ac', READ),
    AppCommunicationContactsSasToken: tokens.ownTable('acc', READ),
  },
  rows: welcomeRows(content.accounts, madeAt),
  section: () => <PersonalNewsSection accounts={content.accounts} />,
  forms: {
    personalNews(form) {
      // One submitted form makes one news item with one id, however many attendees are chosen;
      // getAll collects them all.
      const rows = personalNewsRows(newsOf(form), form.getAll('attendee'));
      return Promise.all(rows.map((row) => storage.putRow(row)));
    },
  },
});

const newsOf = (form: URLSearchParams): PersonalNews => ({
  id: randomUUID(),
  kind: form.get('kind') === 'News' ? 'News' : 'Alert',
  headline: form.get('headline') ?? '',
  text: form.get('text') ?? '',
  published: Date.now(),
});
