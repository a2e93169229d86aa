import type { RunningEvent } from '../../RunningEvent';
import { READ } from '../../storage/sharedAccess';

const ONLINE_EVERY = 4;
const MOST_ONLINE = 25;
const PING_MS = 60_000;

export const PRESENCE = 'online';

export const portalIdOf = ({ content }: RunningEvent) => {
  const { KelmoraPortalId, Id, EventId } = content.configuration.MobileAppPreferences;
  return KelmoraPortalId || Id || EventId;
};

/** Everybody reads who is online, and writes only their own row. */
export function presenceAccess(event: RunningEvent) {
  const tokenFor = event.tokens.rows(PRESENCE);
  const WriteSasToken = (contactId: string) => tokenFor(portalIdOf(event), contactId);
  return { ...event.tokens.namedTable(PRESENCE, READ), WriteSasToken };
}

/** Some of the made-up people always have the app open. Their rows are written when somebody asks for them. */
export function simulatePresence(event: RunningEvent) {
  const { content, storage } = event;
  let pingedAt = 0;

  storage.beforeReading(PRESENCE, async () => {
    if (Date.now() - pingedAt < PING_MS) return;
    pingedAt = Date.now();
    const seen = { SeenOnline: new Date().toISOString(), 'SeenOnline@odata.type': 'Edm.DateTime' };
    const madeUp = content.attendees.filter(
      ({ ContactId }, index) =>
        index % ONLINE_EVERY === 1 && !content.accounts.some(({ details }) => details.Id === ContactId),
    );
    await Promise.all(
      madeUp.slice(0, MOST_ONLINE).map(({ ContactId }) =>
        storage.putRow({
          prefix: PRESENCE,
          row: { PartitionKey: portalIdOf(event), RowKey: ContactId, ...seen },
        }),
      ),
    );
  });
}
