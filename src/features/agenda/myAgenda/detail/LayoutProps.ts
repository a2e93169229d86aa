import type { MyAgenda } from '../../../../data/records/myAgenda';
import type { Card } from '../../../../navigation/cards/Card';

/** What the page of an entry hands to the layout for its kind. */
export interface LayoutProps {
  entry: MyAgenda;
  card: Card;
  /** The platform's own list doesn't have it, or no longer. */
  isGone: boolean;
}
