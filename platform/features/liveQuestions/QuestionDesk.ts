/*
 * Stands between the stored questions and the pages that show them. For an attendee's call it
 * reads the keys out of the message, checks them against the session, looks up the row and relays
 * what is stored; for the host it changes the row first and relays the result. Messages go to the
 * session named in the partition key. Whether a session is moderated is kept in the event's
 * memory, apart from the tables.
 */
import { jsonOf, membersOf, textOf } from '../../../src/core/outsideData';
import { where } from '../../../src/data/cloud/values';
import type { HubCall } from '../../hub/HubMethod';
import type { RunningEvent } from '../../RunningEvent';
import type { TableRow } from '../../storage/EventStorage';
import { isAskedBy } from '../../storage/rowRules';
import { Refusal } from '../../webServer';
import { sessionIdOf } from '../host/liveSessions';

export const QUESTION_HUB = 'liveQuestionHub';

export type QuestionRow = TableRow['row'];
type Keys = Pick<QuestionRow, 'PartitionKey' | 'RowKey'>;

/**
 * The underscore is there even without a PIN: session s1 with PIN 42 gives `s1_42`, and without
 * one `s1_`. The choice of table depends on it, since a key with no underscore counts as a
 * presentation's.
 */
export const partitionOf = ({ Id, SessionPin }: { Id: string; SessionPin?: string }) => `${Id}_${SessionPin ?? ''}`;

/** A presentation's questions lie under its bare id, in a table of their own. */
const tableOf = (partition: string) => (partition.includes('_') ? 'lq' : 'lepq');
/**
 * Takes what stands before the first underscore: `s1_42` gives s1, and a presentation's bare id
 * comes back whole.
 */
const sessionOf = ({ PartitionKey }: Keys) => PartitionKey.split('_', 1)[0] ?? '';

/** Passes on what attendees have done to the questions of a session, and does what its host does. */
export class QuestionDesk {
  private readonly moderated: Set<string>;

  constructor(private readonly event: RunningEvent) {
    this.moderated = event.memory.keep('liveQuestions', { moderated: new Set<string>() }).moderated;
  }

  isModerated(sessionId: string) {
    return this.moderated.has(sessionId);
  }

  moderate(sessionId: string, Moderate: boolean) {
    if (Moderate) this.moderated.add(sessionId);
    else this.moderated.delete(sessionId);
    // Tells the session's pages about the switch; rows already in the table keep their approval as
    // it is.
    this.event.hub.tell({ hub: QUESTION_HUB, query: { sessionId } }, 'relayChangeModeration', { Moderate });
  }

  questionsIn(partition: string) {
    return this.event.storage.rows(tableOf(partition), where`PartitionKey eq ${partition}`);
  }

  /** The others hear what the table holds, not what the caller says: no forged count, no name on an anonymous question. */
  async relayStored(call: HubCall, event: string, { ownOnly = false } = {}) {
    const keys = keysOf(call);
    // The row key alone decides who asked, so this refusal comes before the table is read.
    if (ownOnly && !(await isAskedBy(keys.RowKey, call.caller.contactId)))
      throw new Refusal(403, 'Somebody else asked this.');
    const row = await this.find(keys);
    if (!row) throw new Refusal(404, 'No such question.');
    // `Details` is written out as null when the row has no such column; a stored value comes later
    // in the spread and wins.
    this.tell(event, keys, { Entity: typed({ Details: null, ...row }), Approved: row.Approved });
  }

  async relayDeletion(call: HubCall) {
    const keys = keysOf(call);
    // The attendee deletes the row before calling, and the others hear of it just when it is
    // really gone.
    if (await this.find(keys)) throw new Refusal(409, 'The question is still there.');
    this.tell('relayDeleteLiveQuestion', keys, { Entity: typed(keys) });
  }

  /**
   * False withdraws a question that was already visible, which is how the host hides one. If the
   * row can't be found after the change, nobody is told.
   */
  async approve(keys: Keys, Approved: boolean) {
    const row = await this.change(keys, { Approved });
    if (row) this.tell('relayApproveLiveQuestion', keys, { Entity: JSON.stringify(row) });
  }

  async answer(keys: Keys, Answer: string) {
    const row = await this.change(keys, { Answered: true, Answer });
    if (row) this.tell('relayAnswerLiveQuestion', keys, { Entity: JSON.stringify(row), Answered: true, Answer });
  }

  async remove(keys: Keys) {
    await this.event.storage.deleteRow({ prefix: tableOf(keys.PartitionKey), row: keys });
    this.tell('relayDeleteLiveQuestion', keys, { Entity: typed(keys) });
  }

  /**
   * Merges the given columns and then reads the row back, so that the message carries the whole
   * question with its current votes and not just what the host changed.
   */
  private async change(keys: Keys, columns: object) {
    await this.event.storage.mergeRow({ prefix: tableOf(keys.PartitionKey), row: { ...keys, ...columns } });
    return this.find(keys);
  }

  private async find({ PartitionKey, RowKey }: Keys) {
    const condition = where`PartitionKey eq ${PartitionKey} and RowKey eq ${RowKey}`;
    return (await this.event.storage.rows(tableOf(PartitionKey), condition)).at(0);
  }

  private tell(event: string, keys: Keys, message: object) {
    this.event.hub.tell({ hub: QUESTION_HUB, query: { sessionId: sessionOf(keys) } }, event, message);
  }
}

/**
 * The entity arrives as JSON text in which each key is wrapped, as in `{"RowKey":{"_":"a"}}`.
 */
function keysOf(call: HubCall): Keys {
  const entity = membersOf(jsonOf(call.fields.Entity));
  const keys = { PartitionKey: textOf(membersOf(entity.PartitionKey)._), RowKey: textOf(membersOf(entity.RowKey)._) };
  // The message later goes to the session in the partition key, so without this check a call from
  // one session could send to another.
  if (sessionOf(keys) !== sessionIdOf(call)) throw new Refusal(403, 'This question belongs to another session.');
  return keys;
}

/**
 * Wraps each value the way `keysOf` unwraps it: `{ RowKey: 'a' }` becomes `{"RowKey":{"_":"a"}}`.
 */
const typed = (row: object) =>
  JSON.stringify(Object.fromEntries(Object.entries(row).map(([name, _]) => [name, { _ }])));
