import { getEventId } from '../../../core/event';
import type { MobileAppComponent } from '../../../core/records';
import { getBareBlob } from '../../../data/blobs';
import type { GamificationRanking } from '../../../data/records/gamification';
import { gameTable } from '../../../subjects/rewards/tables';

/** The attendee's place between the next better and the next worse one. 0 stands for no such rank. */
export interface Place {
  rank: number;
  previousRank: number;
  nextRank: number;
  /** How far the attendee's points have come from the worse place towards the better one. */
  fraction: number;
}

export const UNRANKED: Place = { rank: 0, previousRank: 0, nextRank: 0, fraction: 0 };
const NOBODY = { Rank: 0, Points: 0 };

export function placeOf(contactId: string, ranking: readonly GamificationRanking[]): Place {
  const [me, twin] = ranking.filter(({ ContactId }) => ContactId === contactId);
  if (!me?.Rank || twin) return UNRANKED;
  if (me.Rank === 1) return { ...UNRANKED, rank: 1, fraction: 1 };

  const at = (rank: number) => ranking.find(({ Rank }) => Rank === rank) ?? NOBODY;
  const previous = at(me.Rank - 1);
  const next = at(me.Rank + 1);
  const way = (next.Points - me.Points) / (next.Points - previous.Points);
  // Ties leave ranks out, and a missing neighbour would put the attendee beyond the bar's ends.
  const fraction = Number.isFinite(way) ? Math.min(1, Math.max(0, way)) : 1;
  return { rank: me.Rank, previousRank: previous.Rank, nextRank: next.Rank, fraction };
}

/** A row names the file that is the latest ranking. */
export async function getRankings(game: MobileAppComponent): Promise<GamificationRanking[]> {
  const table = gameTable<{ Rankings: string }>(game, 'grl', game.gamificationRankingSasToken);
  const row = await table.get({ PartitionKey: getEventId(), RowKey: 'rankings' });
  const ranking = row?.Rankings ? await getBareBlob(row.Rankings) : [];
  if (!Array.isArray(ranking)) throw new Error('A ranking that is no list');
  return ranking;
}
