import type { GamificationRanking } from '../../../src/data/records/gamification';
import type { SocialLeaderBoard } from '../../../src/data/records/social';
import type { DirectoryEntry } from '../../EventContent';
import { earlierPointsOf } from '../../event/pages/leafHunt';
import type { RunningEvent } from '../../RunningEvent';
import type { Game } from './Game';

export type Ranked = GamificationRanking & { attendee: DirectoryEntry };

const LEADERS = 10;
/** An app reads the row first and the file a moment later, by when there may be newer ones. */
const FILES_KEPT = 20;

/** Who leads the game. Worked out from the rewards whenever somebody asks. */
export class Rankings {
  private readonly files = new Set<string>();
  /** Nobody can sign in as the other attendees: they have played before. */
  private readonly earlierPoints: Map<string, number>;

  constructor(
    private readonly event: RunningEvent,
    private readonly game: Game,
  ) {
    const { attendees, accounts } = event.content;
    this.earlierPoints = new Map(attendees.map(({ ContactId }) => [ContactId, earlierPointsOf(ContactId)]));
    for (const { details } of accounts) this.earlierPoints.delete(details.Id);
  }

  /** Everybody with points, the best first. Equal points share a rank, and no rank is left out after them. */
  async all(): Promise<Ranked[]> {
    const earned = await this.game.pointsIn('gr');
    const pointsOf = (id: string) => (earned.get(id) ?? 0) + (this.earlierPoints.get(id) ?? 0);
    const players = this.event.publication.attendees
      .map((attendee) => ({ attendee, ContactId: attendee.ContactId, Points: pointsOf(attendee.ContactId) }))
      .filter(({ Points }) => Points > 0)
      .sort((a, b) => b.Points - a.Points);
    const levels = [...new Set(players.map(({ Points }) => Points))];
    return players.map((player) => ({ ...player, Rank: levels.indexOf(player.Points) + 1 }));
  }

  async boards(): Promise<SocialLeaderBoard[]> {
    if (!this.game.component) return [];
    const Attendees = (await this.all()).slice(0, LEADERS).map(({ attendee, Points }) => {
      const { ContactId, FirstName, LastName, Organization, PhotoUri } = attendee;
      return { Id: ContactId, FirstName, LastName, Organization, Photo: PhotoUri, Count: Points };
    });
    return [{ Id: 'points', Name: 'Most points', Order: 0, Type: 'Top10Points', TimeSpan: 'Overall', Attendees }];
  }

  async publish() {
    const { publication, storage, content } = this.event;
    const ranking = (await this.all()).map(({ ContactId, Rank, Points }) => ({ ContactId, Rank, Points }));
    const name = publication.store('rankings', ranking);
    this.files.delete(name); // so that it is the latest again
    this.files.add(name);
    for (const old of [...this.files].slice(0, -FILES_KEPT)) {
      this.files.delete(old);
      publication.remove(old);
    }
    const PartitionKey = content.configuration.MobileAppPreferences.EventId;
    await storage.putRow({ prefix: 'grl', row: { PartitionKey, RowKey: 'rankings', Rankings: name } });
  }
}
