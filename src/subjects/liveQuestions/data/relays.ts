import { type Reader, withFields } from '../../../core/hub/messages';
import { membersOf } from '../../../core/outsideData';
import type { LiveQuestionVote } from '../../../data/records/live';
import { isMine } from './ownKeys';
import { askerOf, type Columns, shownText, standingOf, toQuestion } from './questions';

/** What the hub says of one question, as the change that it makes to a list. */
export interface Relay {
  apply(questions: readonly LiveQuestionVote[]): readonly LiveQuestionVote[];
  /** It would move rows under the finger of somebody who has scrolled down to read. */
  waitsWhileScrolled: boolean;
}

type Change = (held: LiveQuestionVote | undefined, row: Columns, message: Columns) => LiveQuestionVote | undefined;

/** Asking is a vote for one's own question. */
const asNew = (row: Columns) => toQuestion(row, isMine({ RowKey: String(row.RowKey) }) ? 'up' : null);

function relay(change: Change, waits: (row: Columns) => boolean = () => false): Reader<Relay> {
  return (received) => {
    const message = withFields({ Entity: 'json' })(received);
    const row = fromTyped(message?.Entity);
    if (!message || typeof row.RowKey !== 'string') return null;
    return {
      waitsWhileScrolled: waits(row),
      apply(questions) {
        const held = questions.find(({ RowKey }) => RowKey === row.RowKey);
        const changed = row.PartitionKey === (held ?? row).PartitionKey ? change(held, row, message) : held;
        if (changed === held) return questions;
        return [...questions.filter((other) => other !== held), ...(changed ? [changed] : [])];
      },
    };
  };
}

const always = () => true;

export const questionRelays = {
  relayLiveQuestion: relay(
    (held, row, { Approved }) => held ?? asNew({ ...row, Approved }),
    (row) => !isMine({ RowKey: String(row.RowKey) }),
  ),
  relayLiveQuestionRating: relay((held, row) => held && { ...held, ...standingOf(row) }, always),
  relayUpdateLiveQuestion: relay(
    (held, row, { Approved }) =>
      held && {
        ...held,
        Question: shownText(row.Question),
        Details: 'Details' in row ? askerOf(row.Details) : held.Details,
        Approved: Approved !== false,
      },
  ),
  // Who came in while the question waited for the host has never heard of it.
  relayApproveLiveQuestion: relay((held, row) => {
    if (held) return { ...held, Approved: row.Approved !== false };
    return row.Approved === true && row.Question ? asNew(row) : undefined;
  }),
  relayDeleteLiveQuestion: relay(() => undefined),
  relayAnswerLiveQuestion: relay((held, _row, { Answered, Answer }) => {
    if (Answered !== true) return held && { ...held, Answered: false };
    return held && { ...held, Answered, Answer: shownText(Answer) || null };
  }, always),
};

/** On the hub a column is either its value, or an object with the value as its member `_`. */
function fromTyped(entity: unknown): Columns {
  const plain = (column: unknown) => (column instanceof Object ? membersOf(column)._ : column);
  return Object.fromEntries(Object.entries(membersOf(entity)).map(([name, column]) => [name, plain(column)]));
}

export const toTyped = (row: object) =>
  JSON.stringify(Object.fromEntries(Object.entries(row).map(([name, _]) => [name, { _ }])));
