import { personalNewsRows } from '../personalNews';
import { push, tellPhone } from '../phones/phoneActions';
import type { RunningEvent } from '../RunningEvent';

type Action = (event: RunningEvent, form: URLSearchParams) => unknown;

const dropConnections: Action = ({ hub }) => hub.dropAll();

const personalNews: Action = ({ storage }, form) => {
  const text = (name: string) => form.get(name) ?? '';
  const letter = {
    kind: text('kind') === 'News' ? 'News' : 'Alert',
    headline: text('headline'),
    text: text('text'),
  } as const;
  return Promise.all(personalNewsRows(letter, form.getAll('attendee')).map((row) => storage.putRow(row)));
};

const pushToPhones: Action = (event, form) => push(event, Object.fromEntries(form));

/** What the organiser's buttons do beside publishing, by the address that their forms are sent to. */
export const actions = new Map(Object.entries({ dropConnections, personalNews, pushToPhones, tellPhone }));
