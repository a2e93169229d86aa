/*
 * Connects the seating of virtual functions to an event: the app's REST calls, its storage keys,
 * the queue of requests, the organiser's forms and the worker's rounds share one `Functions`
 * object. An app gets a token for its own row here and asks for a conversation through the queue;
 * the worker's round later writes the room's token into that row.
 */
import type { Feature } from '../../Feature';
import type { SignedInCall } from '../../rest/actions';
import { Refusal } from '../../webServer';
import { roomsFeature } from '../rooms/roomsFeature';
import { makeRounds, paceOf } from '../rooms/ushers';
import { Functions, SINGLE_GROUP, TABLES } from './Functions';
import { FunctionsSection } from './FunctionsSection';

/** Long enough to see the last ten seconds counted. */
const NOTICE_MS = 15_000;

/** Functions that are held as video conversations. */
export const functionsFeature: Feature<Functions> = (event) => {
  const { tokens } = event;
  const functions = new Functions(event, event.stateOf(roomsFeature));
  // A row holds an e-mail address, and the key to a room in its attendee's name.
  const rowToken = tokens.rows(TABLES.participants, 'rau');

  // An unknown function is refused with 404 before the ticket is looked at, and a ticket without a
  // list of sessions counts as leaving it out.
  function askedFor({ parameters, account }: SignedInCall) {
    const item = functions.find(parameters.get('functionId'));
    if (!account.details.AllowedToJoinSessionIds?.includes(item.Id))
      throw new Refusal(403, 'The ticket leaves it out.');
    return item;
  }

  // The partition has to be built as `request` builds it, table first and number otherwise, or the
  // worker would look for the row elsewhere. For function f, table T and number 999 it is f_T;
  // without a table it is f_999.
  const tokenInfo = (FunctionId: string, ConversationNumber: number, contactId: string, table = '') => ({
    FunctionId,
    ConversationNumber,
    TableStorageUri: tokens.tableUri,
    TableName: tokens.nameOf(TABLES.participants),
    TableSasToken: rowToken(`${FunctionId}_${table || ConversationNumber}`, contactId),
  });

  return {
    state: functions,
    rest: {
      'GET Component/GetTableData'(call) {
        const [item, contactId] = [askedFor(call), call.account.details.Id];
        const Table = functions.tableOf(item, contactId);
        return { Table, SasTokenInfo: tokenInfo(item.Id, SINGLE_GROUP, contactId, Table) };
      },
      'GET Component/FetchFunctionParticipantTokenInfo'(call) {
        const number = Number(call.parameters.get('conversationNumber'));
        if (!Number.isInteger(number)) throw new Refusal(400, 'Conversations have whole numbers.');
        return { FunctionParticipantTokenInfo: tokenInfo(askedFor(call).Id, number, call.account.details.Id) };
      },
    },
    attendeeStorage: {
      FunctionConversationTableName: tokens.nameOf(TABLES.conversations),
      FunctionConversationSasToken: tokens.table(TABLES.conversations, 'ra'),
      ...tokens.queue('FunctionConversation', 'function-conversations'),
    },
    queues: { 'function-conversations': (message) => functions.request(message) },
    section: () => <FunctionsSection functions={functions} />,
    forms: { runFunction: (form) => carryOut(functions, form) },
    start: () => makeRounds('Seating people in conversations', () => functions.work()),
  };
};

function carryOut(functions: Functions, form: URLSearchParams) {
  const id = form.get('item') ?? '';
  switch (form.get('do')) {
    case 'begin':
      return functions.beginIn(id, NOTICE_MS);
    case 'rotate':
      return functions.rotateIn(id, NOTICE_MS);
    case 'end':
      return functions.endIn(id, NOTICE_MS);
    // A button other than the three above, such as Change, ends here and stores the pace.
    default:
      return functions.setPace(id, paceOf(form));
  }
}
