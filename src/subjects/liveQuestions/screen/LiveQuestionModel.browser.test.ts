/*
 * Drives a LiveQuestionModel through its editor, its list and its disposal, with the hub
 * connection and the question table replaced by spies. The tests hold promises open or let calls
 * fail at chosen moments, then look at what was stored, what was told to the hub and whether the
 * connection was closed. They cover retries after an uncertain failure, the change between named
 * and anonymous, and work that outlasts the screen. The spies are shared by the tests, so the
 * setup before a test renews the answers that tests change.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import { NoAnswer } from '../../../core/hub/HubLine';
import { LiveConnection } from '../../../core/hub/LiveConnection';
import type { MobileAppConfiguration } from '../../../core/records';
import { QuestionTables } from '../data/QuestionTables';
import { toQuestion } from '../data/questions';
import { LiveQuestionModel } from './LiveQuestionModel';

// Vitest hoists these above the imports, so the model gets the empty functions when it loads.
vi.mock('../../rewards/GamificationHelper', () => ({ checkIfRewardAvailable() {} }));
vi.mock('../../../data/collectors/TrackingPointsCollector', () => ({ processTrackingPoint() {} }));

/**
 * The row key doesn't begin with "me_", so this question counts as somebody else's.
 */
const KEYS = { PartitionKey: 's_', RowKey: 'somebody_1' };
const call = vi.spyOn(LiveConnection.prototype, 'call');
const close = vi.spyOn(LiveConnection.prototype, 'close');
const add = vi.spyOn(QuestionTables.prototype, 'add');
const open = vi.spyOn(LiveConnection.prototype, 'open').mockResolvedValue(true);
const isConnected = vi.spyOn(LiveConnection.prototype, 'isConnected', 'get').mockReturnValue(true);

let topic: { id: string };
let model: LiveQuestionModel;

beforeEach(() => {
  setAppConfiguration({ UserDetails: { Id: 'me' } } as MobileAppConfiguration);
  // Forgets the recorded calls but not the lasting answers, so a rejection set for `call` or `add`
  // in one test would reach the next without the two lines below.
  vi.clearAllMocks();
  call.mockResolvedValue(false);
  add.mockResolvedValue(KEYS);
  // Drafts are held by topic id for as long as the module lives. A new id keeps the text and
  // question id of one test out of the next.
  topic = { id: crypto.randomUUID() };
});
afterEach(() => model.dispose());

/**
 * The promise also resolves when storing fails, so a test can await it and then look at what is
 * left in the field.
 */
function ask(text: string) {
  model.editor.type(text);
  return model.onPostQuestion();
}

// The hub's answer decides the Approved column: true stores the question as not yet approved.
// While there is no answer, nothing is stored and the text stays for another try.
it('stores no question before it is known whether the host moderates', async () => {
  call.mockRejectedValue(new Error('No answer'));
  model = new LiveQuestionModel(topic);
  await ask('Who pays?');
  expect([add.mock.calls, model.editor.text.value]).toEqual([[], 'Who pays?']);

  call.mockResolvedValue(true);
  await model.onPostQuestion();
  expect(add.mock.calls).toMatchObject([[expect.any(String), { Question: 'Who pays?', Approved: false }]]);
});

it('calls nobody offline whose screen is still connecting', async () => {
  const connected = Promise.withResolvers<boolean>();
  // Two calls of open get the same pending promise, so connecting ends for both at once.
  open.mockReturnValueOnce(connected.promise).mockReturnValueOnce(connected.promise);
  isConnected.mockReturnValue(false);
  model = new LiveQuestionModel(topic);
  const asked = ask('Who pays?');
  // The question was sent while the line was still down. Sending has to wait for the connection,
  // not give up on the first look at it.
  isConnected.mockReturnValue(true);
  connected.resolve(true);
  await asked;
  expect([add.mock.calls.length, model.editor.text.value]).toEqual([1, '']);
});

it('tries a question again under its key, but writes no other question over it', async () => {
  add.mockRejectedValue(new Error('Stored, perhaps'));
  model = new LiveQuestionModel(topic);
  await ask('Who pais?');
  await ask('Who pays?');
  // Emptying the field drops the question id, so the next question gets a new key. The correction
  // before it went from one full text to another and kept the id.
  model.editor.type('');
  await ask('Why limes?');
  const [first, corrected, other] = add.mock.calls.map(([rowKey]) => rowKey);
  expect([corrected === first, other === first]).toEqual([true, false]);
});

// The first add fails though the row may be stored. Once that row shows up in the list, the model
// sends the question again by itself, under the same key.
it('finishes a question that seemed to fail and stands in the list, and tells the others once they can hear it', async () => {
  vi.spyOn(QuestionTables.prototype, 'remove').mockResolvedValueOnce(false);
  add.mockRejectedValueOnce(new Error('Stored, perhaps'));
  model = new LiveQuestionModel(topic);
  await ask('Who pays?');
  const [RowKey] = add.mock.calls[0] ?? [];
  const stored = { ...toQuestion({ ...KEYS, RowKey }, 'up'), Question: 'Who pays?' };
  const apply = () => [stored];
  // NoAnswer leaves open whether the message arrived, so the model keeps the news to tell it
  // later.
  call.mockImplementation(async (method) => {
    if (method === 'postLiveQuestion') throw new NoAnswer('Line lost');
  });
  model.list.hear({ apply, waitsWhileScrolled: false });
  await expect.poll(() => model.editor.text.value).toBe('');
  expect(add.mock.calls.map(([rowKey]) => rowKey)).toEqual([RowKey, RowKey]);

  // Drops the failed attempts from the record, so that the count below covers only what is told
  // after the hub answers again.
  call.mockClear().mockResolvedValue(false);
  const told = () => call.mock.calls.filter(([method]) => method === 'postLiveQuestion').length;
  await expect.poll(told).toBe(1);
});

it('leaves nothing of a try with the name once the question is anonymous, and names nobody who never gave it', async () => {
  // The first removal finds a row, later ones find none. Only a row that was there is worth a
  // deletion message.
  const remove = vi.spyOn(QuestionTables.prototype, 'remove').mockResolvedValueOnce(true).mockResolvedValue(false);
  const deletionsTold = () => call.mock.calls.filter(([method]) => method === 'deleteLiveQuestion').length;
  add.mockRejectedValueOnce(new Error('Stored, perhaps'));
  model = new LiveQuestionModel(topic);
  await ask('Who pays?');
  model.editor.toggleAnonymous();
  await model.onPostQuestion();
  const [named, anonymous] = add.mock.calls.map(([rowKey]) => rowKey);
  expect(named).toMatch(/^me_/);
  // A GUID stands where the contact id would be, followed by the question id.
  expect(anonymous).toMatch(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}_/);
  expect(remove.mock.calls).toMatchObject([[{ RowKey: named }]]);
  expect(deletionsTold()).toBe(1);

  // This question is anonymous from its first try. Its retry still looks for a named row, which
  // makes two removals in all, but finds none and tells no further deletion.
  add.mockRejectedValueOnce(new Error('No connection'));
  await ask('Who is paid?');
  await model.onPostQuestion();
  expect([remove.mock.calls.length, deletionsTold()]).toEqual([2, 1]);
  // The choice is shared by all topics in the module, so left on it would make the questions of
  // the tests below anonymous.
  model.editor.toggleAnonymous();
});

it('keeps the field shut for who comes back while their question is on its way', async () => {
  const stored = Promise.withResolvers<typeof KEYS>();
  add.mockReturnValue(stored.promise);
  model = new LiveQuestionModel(topic);
  const asked = ask('Who pays?');
  model.dispose();
  // The second model has the same topic and so shares the draft, including its isSending, with the
  // one that was disposed of.
  model = new LiveQuestionModel(topic);
  expect(model.editor.isSending.value).toBe(true);
  stored.resolve(KEYS);
  await asked;
  expect([model.editor.isSending.value, model.editor.text.value]).toEqual([false, '']);
});

it('tells the others of a vote that is counted after the screen was left', async () => {
  const counted = Promise.withResolvers<typeof KEYS>();
  vi.spyOn(QuestionTables.prototype, 'vote').mockReturnValue(counted.promise);
  model = new LiveQuestionModel(topic);
  model.rateQuestion(toQuestion(KEYS, null), 'up');
  const left = model.dispose();
  // A timer runs after the promise callbacks that are already due, so a close that didn't wait for
  // the vote would have shown by now.
  await new Promise((resolve) => setTimeout(resolve));
  expect(close).not.toHaveBeenCalled();
  counted.resolve(KEYS);
  await left;
  expect(call).toHaveBeenLastCalledWith('postLiveQuestionRating', expect.anything());
  expect(close).toHaveBeenCalled();
});

it('tells the others of a question that is stored after the screen was left', async () => {
  // Storing and telling are held open separately: `asked` resolves once the row is stored, while
  // disposal also waits until the hub has been told.
  const [stored, told] = [Promise.withResolvers<typeof KEYS>(), Promise.withResolvers<void>()];
  add.mockReturnValue(stored.promise);
  call.mockImplementation((method) => (method === 'postLiveQuestion' ? told.promise : Promise.resolve(false)));
  model = new LiveQuestionModel(topic);
  const asked = ask('Who pays?');
  const left = model.dispose();
  stored.resolve(KEYS);
  await asked;
  await new Promise((resolve) => setTimeout(resolve));
  expect(close).not.toHaveBeenCalled();
  told.resolve();
  await left;
  expect(close).toHaveBeenCalled();
});

// A plain error is a refusal, unlike NoAnswer. The news is given up, so disposal has nothing to
// wait for and closes the connection.
it('holds no connection for news that the hub refuses', async () => {
  call.mockImplementation(async (method) => {
    if (method === 'postLiveQuestion') throw new Error('Nobody is signed in');
    return false;
  });
  model = new LiveQuestionModel(topic);
  await ask('Who pays?');
  await model.dispose();
  expect(close).toHaveBeenCalled();
});

it('gives nobody a name that was taken off the question before they could hear of it', async () => {
  const asked = toQuestion({ ...KEYS, Question: 'Who pays?', Details: '{"Name":"Ida"}' }, 'up');
  // The copy has a key of its own, by which its message can be told from one about the row that
  // add stored.
  vi.spyOn(QuestionTables.prototype, 'copy').mockResolvedValue({ ...KEYS, RowKey: 'nobody_1' } as never);
  vi.spyOn(QuestionTables.prototype, 'remove').mockResolvedValue(true);
  call.mockImplementation(async (method) => {
    if (method === 'postLiveQuestion') throw new NoAnswer('Line lost');
    return false;
  });
  model = new LiveQuestionModel(topic);
  await ask('Who pays?');
  model.editor.edit(asked);
  model.editor.toggleAnonymous();
  await model.onPostQuestion();
  // The hub answers from here on, so disposal can deliver what is still waiting.
  call.mockClear().mockResolvedValue(false);
  await model.dispose();
  const told = call.mock.calls.flatMap(([method, fields]) => (method === 'postLiveQuestion' ? [fields] : []));
  // The array must match in length too: one message goes out, and it carries the key of the copy.
  expect(told).toMatchObject([{ Entity: expect.stringContaining('nobody_1') }]);
});
