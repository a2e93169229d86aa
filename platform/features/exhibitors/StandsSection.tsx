/*
 * Lists the stands with links to their desks, after a single query for those who wait at any of
 * them.
 */
import type { Stands } from './Stands';

/** Leads to the desk of each stand. */
export async function StandsSection({ stands }: { stands: Stands }) {
  const waiting = await stands.waiting();
  return (
    <section>
      <h2>The staff of a stand</h2>
      <p>Visitors ask them for a call or a chat. Accept, refuse, let people wait, or leave the stand.</p>
      {stands.exhibitors.map(({ Id, Organization }) => {
        // The list holds a stand's id once for each visitor waiting there, so ['a', 'a', 'b']
        // gives 2 for 'a'.
        const count = waiting.filter((standId) => standId === Id).length;
        return (
          <div key={Id}>
            <a href={`/organiser/stand/${Id}`}>{Organization}</a> {count > 0 && <strong>{`${count} waiting`}</strong>}
            {!stands.isStaffed(Id) && ' · nobody there'}
          </div>
        );
      })}
    </section>
  );
}
