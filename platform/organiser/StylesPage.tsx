import { NAVIGATION_STYLES, STYLES_HOST } from '../publication/navigationStyles';
import type { RunningEvent } from '../RunningEvent';

/** The event on one phone for each navigation style, side by side. */
export function StylesPage({ event }: { event: RunningEvent }) {
  const { port } = new URL(event.origin);
  return (
    <section class="phones">
      {Object.keys(NAVIGATION_STYLES).map((name) => (
        <figure key={name}>
          <figcaption>{name}</figcaption>
          <iframe title={name} src={`http://${name}.${STYLES_HOST}:${port}/${event.content.eventSlug}`} />
        </figure>
      ))}
    </section>
  );
}
