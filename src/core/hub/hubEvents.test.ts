/*
 * Feeds raw messages to the readers in `hubEvents` and compares what comes out. A needed field
 * that is absent or of the wrong kind turns the whole message into null, while a bad further field
 * is only dropped.
 */
import { expect, test } from 'vitest';
import { type HubEvent, hubEvents } from './hubEvents';

// Each row holds the title, the event, what arrives and what is read.
test.each<[string, HubEvent, unknown, unknown]>([
  ['nested data decoded', 'roomMessage', { GroupId: 'g', Data: '{"a":1}' }, { GroupId: 'g', Data: { a: 1 } }],
  ['malformed nested data', 'roomMessage', { GroupId: 'g', Data: '{"a"' }, null],
  ['a missing field', 'sessionsUpdated', { Name: 'Opening' }, null],
  ['a flag that is none', 'liveFeedChanged', { LiveFeedOn: 'yes' }, null],
  ['fields beyond the known ones', 'sessionsUpdated', { ItemId: 'i', Name: null }, { ItemId: 'i', Name: null }],
  [
    'needed and further fields',
    'exhibitionPresentationUpdated',
    { RowKey: 'p', Format: 1 },
    { RowKey: 'p', Format: 1 },
  ],
  ['a further field of another kind', 'exhibitionPresentationUpdated', { RowKey: 'p', Topic: 3 }, { RowKey: 'p' }],
  ['ids among other things', 'lowerHandForPresentation', { Contacts: ['a', {}] }, { Contacts: ['a'] }],
  ['no fields, where none are needed', 'exhibitionPresentationDeleted', undefined, {}],
  ['no fields, where some are', 'sessionsUpdated', undefined, null],
])('a message with %s', (_what, event, message, read) => {
  // `toEqual` treats an undefined member as absent. `Topic: 3` is read as undefined, so the result
  // still equals `{ RowKey: 'p' }`.
  expect(hubEvents[event](message)).toEqual(read);
});
