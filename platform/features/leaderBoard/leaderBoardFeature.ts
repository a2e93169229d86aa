import type { SocialLeaderBoard } from '../../../src/data/records/social';
import type { Feature } from '../../Feature';

type Source = () => SocialLeaderBoard[] | Promise<SocialLeaderBoard[]>;

/** The one row that holds every ranking. Features add their sources; it is made anew whenever somebody reads it. */
export const leaderBoardFeature: Feature<{ sources: Source[] }> = ({ content, storage }) => {
  const sources: Source[] = [];
  storage.beforeReading('swlb', async () => {
    const boards = (await Promise.all(sources.map((source) => source()))).flat();
    const PartitionKey = content.configuration.MobileAppPreferences.EventId;
    const row = { PartitionKey, RowKey: 'LeaderBoard', LeaderBoard: JSON.stringify(boards) };
    await storage.putRow({ prefix: 'swlb', row });
  });
  return { state: { sources } };
};
