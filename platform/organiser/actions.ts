/*
 * Holds what the organiser can set off without publishing content: messages to phones and
 * attendees, answers at the entrance, scans and dropped connections. Each action takes the running
 * event and the sent form, and picks the part of the event it needs.
 */
import type { EntranceAnswer } from '../checkIn/Entrance';
import { personalNewsRows } from '../personalNews';
import { push, tellPhone } from '../phones/phoneActions';
import { changeAgendaItem } from '../programme/changeItem';
import type { RunningEvent } from '../RunningEvent';

/**
 * The result may be a promise, for a caller to await.
 */
type Action = (event: RunningEvent, form: URLSearchParams) => unknown;

const dropConnections: Action = ({ hub }) => hub.dropAll();

const personalNews: Action = ({ storage }, form) => {
  const text = (name: string) => form.get(name) ?? '';
  const news = {
    kind: text('kind') === 'News' ? 'News' : 'Alert',
    headline: text('headline'),
    text: text('text'),
  } as const;
  // One row for the item and one for each chosen attendee, stored side by side; a single failure
  // rejects the whole.
  return Promise.all(personalNewsRows(news, form.getAll('attendee')).map((row) => storage.putRow(row)));
};

const pushToPhones: Action = (event, form) => push(event, Object.fromEntries(form));

const entranceAnswers: Action = ({ entrance }, form) => {
  // Every field of the form is taken for an attendee's id with its answer.
  for (const [contactId, answer] of form) entrance.answers.set(contactId, answer as EntranceAnswer);
};

/** The scanner at a session's door. */
const scanAttendee: Action = ({ checkIns }, form) => {
  const text = (name: string) => form.get(name) ?? '';
  // toISOString is in UTC, so the cut-off text can take a zero offset: 09:30:12.345Z becomes
  // 09:30+00:00.
  const now = `${new Date().toISOString().slice(0, 'YYYY-MM-DDTHH:mm'.length)}+00:00`;
  checkIns.record({ ContactId: text('ContactId'), AgendaId: text('AgendaId'), Date: now, Action: text('Action') });
};

/** What the organiser's buttons do beside publishing, by the address that their forms are sent to. */
export const actions = new Map(
  Object.entries({
    changeAgendaItem,
    entranceAnswers,
    scanAttendee,
    dropConnections,
    personalNews,
    pushToPhones,
    tellPhone,
  }),
);
