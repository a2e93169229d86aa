/*
 * Lists the presentations with links to their presenter desks, and words how far off each
 * beginning is.
 */
import { textOf } from '../../../src/core/outsideData';
import type { TableRow } from '../../storage/EventStorage';

/** The way to the desks of the presenters. */
export const PresentationsSection = ({ presentations }: { presentations: TableRow['row'][] }) => (
  <section>
    <h2>Present at a stand</h2>
    <p>Come late, let people in, lower their hands, answer them, and leave with or without a word.</p>
    {presentations.map(({ RowKey, Topic, StartDateTime }) => (
      <div key={RowKey}>
        <a href={`/organiser/presenter/${RowKey}`}>{textOf(Topic)}</a> <small>{startText(StartDateTime)}</small>
      </div>
    ))}
  </section>
);

const MINUTE = 60_000;

/**
 * Rounds to whole minutes first, then to hours from 120 minutes on: 119 gives "begins in 119 min",
 * 150 gives "begins in 3 hours", and a start 20 seconds away already reads "began 0 min ago".
 */
export function startText(start: unknown) {
  const minutes = Math.round((Date.parse(textOf(start)) - Date.now()) / MINUTE);
  if (minutes <= 0) return `began ${-minutes} min ago`;
  return minutes < 120 ? `begins in ${minutes} min` : `begins in ${Math.round(minutes / 60)} hours`;
}
