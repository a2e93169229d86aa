import type { RunningEvent } from '../../RunningEvent';

const PREFIX = 'online';
const ONLINE_EVERY = 4;
const MOST_ONLINE = 25;
const PING_MS = 60_000;

/** Some of the made-up people always have the app open. Their rows are written when somebody asks for them. */
export function simulatePresence({ content, storage }: RunningEvent) {
  const { KelmoraPortalId, Id } = content.configuration.MobileAppPreferences;
  let pingedAt = 0;

  storage.beforeReading(PREFIX, async () => {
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
          prefix: PREFIX,
          row: { PartitionKey: KelmoraPortalId || Id || '', RowKey: ContactId, ...seen },
        }),
      ),
    );
  });
}
