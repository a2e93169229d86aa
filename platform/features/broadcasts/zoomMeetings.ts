/*
 * Prepares one stored row per Zoom session and, for each account, a read token for every such
 * session it may join. The list of ids is fixed when the function is called.
 */
import type { Account } from '../../EventContent';
import type { AgendaItem } from '../../event/programme/agenda';
import type { RunningEvent } from '../../RunningEvent';
import { READ } from '../../storage/sharedAccess';

const TABLE = 'zoom';

/** The state of the sessions that take place in Zoom, for those who may join them. */
export function zoomMeetings({ tokens, content }: RunningEvent, sessions: AgendaItem[]) {
  const ids = sessions.filter((item) => 'Platform' in item && item.Platform === 'Zoom').map(({ Id }) => Id);
  const table = { TableStorageUri: tokens.tableUri, TableName: tokens.nameOf(TABLE) };
  const tokenFor = tokens.rows(TABLE, READ);
  // Rows and tokens must use the same partition and the session's id as row key, or a token would
  // point at a row that isn't there.
  const PartitionKey = content.configuration.MobileAppPreferences.EventId;
  const meeting = { MeetingStarted: true, Signature: 'a+demo/signature=', ApiKey: 'demo', Password: 'kerb & canopy' };
  return {
    rows: ids.map((RowKey) => ({ prefix: TABLE, row: { PartitionKey, RowKey, ...meeting } })),
    detailsOf({ details }: Account) {
      // An account without a list of sessions gets an empty SessionTokens array.
      const joinable = ids.filter((id) => details.AllowedToJoinSessionIds?.includes(id));
      const SessionTokens = joinable.map((SessionId) => ({
        SessionId,
        TableSasToken: tokenFor(PartitionKey, SessionId),
        ...table,
      }));
      return { KelmoraAppServiceSettings: { SessionTokens } };
    },
  };
}
