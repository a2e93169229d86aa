import { anonymousKey } from '../../src/subjects/liveQuestions/data/anonymousKey';
import { contactTokenOf } from '../secrets';
import { Refusal } from '../webServer';
import { ADD, ADD_AND_DELETE, ADD_AND_UPDATE, READ, READ_AND_WRITE, tableToken, UPDATE } from './sharedAccess';

/** What is asked of a table. The keys are missing where it is about more than one row. */
export interface TableRequest {
  method: string;
  partition: unknown;
  row: unknown;
  /** What is written. */
  columns: Readonly<Record<string, unknown>>;
}

/** Who asks, and what their token is for. */
export interface Holder {
  contactId: string;
  table: string;
  /** The only partition that it opens. Empty for all. */
  within: string;
}

/** Answers the cloud's token for this request, or refuses. */
type Rule = (request: TableRequest, holder: Holder) => string | Promise<string>;

/** Access that the cloud's own signatures can't give, to tables whose rows belong to several attendees. */
export const RULES = {
  /** Two attendees exchange something: each gets a row in the other's partition, which they may write and take back. */
  pair({ method, partition = '', row }, { table, contactId }) {
    if (!partition || partition === contactId) return tableToken(table, READ_AND_WRITE, contactId);
    if (row !== contactId || !['POST', 'DELETE'].includes(method)) refuse();
    return tableToken(table, ADD_AND_DELETE);
  },
  ownRows: shared({}),
  /** The same, where nobody may see whose the other rows are: `underAlias` hides it. */
  hiddenRows: shared({}),
  /** Who sits in a presentation, and who holds it. */
  seats: shared({ flags: ['IsHost', 'IsPresenter'] }),
  /** What attendees write, and may take back. */
  written: shared({ isOwn: beginsWith, own: READ_AND_WRITE }),
  /** What they send in, for the organiser's eyes only. */
  sentIn: shared({ isOwn: beginsWith, own: ADD, all: '' }),
  /** What has been said stays. */
  lines: shared({ isOwn: beginsWith, own: ADD }),
  posts: shared({ isOwn: beginsWith, own: READ_AND_WRITE, counts: ['Likes', 'Comments'] }),
  /** Under the key of an anonymous question anybody could give any name. */
  questions: shared({
    isOwn: isAskedBy,
    own: READ_AND_WRITE,
    counts: ['ThumbsUp', 'ThumbsDown'],
    signature: 'Details',
  }),
} satisfies Record<string, Rule>;

export type RuleName = keyof typeof RULES;

interface Sharing {
  /** Whether the row with this key is the attendee's. Left out: whether it is called like them, one in each partition. */
  isOwn?(row: string, contactId: string): boolean | Promise<boolean>;
  /** What they may do with their own rows. */
  own?: string;
  /** What they may do with all. */
  all?: string;
  /** Columns that attendees count up and down in each other's rows. */
  counts?: string[];
  /** What only the platform says of somebody. */
  flags?: string[];
  /** The column with the writer's name: their id has to be in the key then. */
  signature?: string;
}

function isCalledLike(row: string, contactId: string) {
  return row === contactId;
}

/** Attendees read all rows, as where people wait in one queue, and write their own. */
function shared(sharing: Sharing): Rule {
  const { isOwn = isCalledLike, own = ADD_AND_UPDATE, all = READ, counts = [], flags = [], signature = '' } = sharing;
  return async ({ method, row, columns }, { table, contactId, within }) => {
    if (method === 'GET') return all ? tableToken(table, all, within) : refuse();
    if (typeof row === 'string' && (await isOwn(row, contactId))) {
      const { ContactId = contactId } = columns;
      if (ContactId !== contactId || flags.some((name) => columns[name])) refuse();
      if (columns[signature] && !beginsWith(row, contactId)) refuse();
      return tableToken(table, own, within);
    }
    const open = ['PartitionKey', 'RowKey', ...counts];
    const isCount = Object.keys(columns).every((name) => open.includes(name.replace('@odata.type', '')));
    if (method !== 'MERGE' || !isCount || counts.length === 0) refuse();
    return tableToken(table, UPDATE, within);
  };
}

/** The key of a post has its time before the id. */
function beginsWith(row: string, contactId: string) {
  return row.replace(/^\d+_/, '').startsWith(`${contactId}_`);
}

/** The key of an anonymous question doesn't tell whose it is, except to the asker and the platform. */
export async function isAskedBy(row: string, contactId: string) {
  const questionId = row.slice(row.indexOf('_') + 1);
  return beginsWith(row, contactId) || row === (await anonymousKey(questionId, contactTokenOf(contactId)));
}

export function refuse(): never {
  throw new Refusal(403, 'The token does not open this.');
}
