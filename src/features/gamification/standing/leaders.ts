import type { Attendee } from '../../../data/records/people';
import type { SocialLeaderBoard } from '../../../data/records/social';
import { listIn } from '../../../data/stores/componentList';

export interface Leaders {
  /** The best first. */
  attendees: readonly Attendee[];
  /** The points to beat. */
  currentLeader: number;
}

/** `text` holds all boards of the event, those of the social wall too. */
export function leadersIn(text: string | undefined): Leaders {
  const boards = listIn<SocialLeaderBoard>(text ? JSON.parse(text) : null).filter(
    ({ Type, TimeSpan }) => Type === 'Top10Points' && TimeSpan === 'Overall',
  );
  return {
    attendees: boards.flatMap(({ Attendees }) => Attendees ?? []),
    currentLeader: boards.at(-1)?.Attendees?.[0]?.Count ?? 0,
  };
}
