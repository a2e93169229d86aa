import type { ComponentChildren } from 'preact';
import './styles/LeaderRow.css';

interface Props {
  /** From 1. */
  place: number;
  points?: ComponentChildren;
  /** Who or what stands there, such as a `<PersonRow>`. */
  children: ComponentChildren;
}

/** One place on a board of the best. */
export const LeaderRow = ({ place, points, children }: Props) => (
  <div class="leaderRow">
    <b class={`leaderRow__place ${place === 1 ? 'leaderRow__place--first' : ''}`}>{place}</b>
    {children}
    {points !== undefined && <b class="leaderRow__points defaultColor">{points}</b>}
  </div>
);
