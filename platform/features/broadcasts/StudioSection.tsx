/*
 * Draws one desk per streamed session, with its state, its viewers and the buttons that
 * Studio.carryOut() understands. The page is a snapshot: the audience is passed in, the rest is
 * asked of the studio while drawing, and a press posts a form. Captions have a form of their own,
 * which goes to another address.
 */
import type { AgendaItem } from '../../event/programme/agenda';
import type { Studio, Viewer } from './Studio';

const HOUR = 3_600_000;

/** The control room of the streamed sessions: those around this hour, and the others behind a fold. */
export function StudioSection({ studio, audience }: { studio: Studio; audience: Viewer[] }) {
  const now = Date.now();
  // Reaches an hour to both sides, limits excluded. At 12:00 a session from 12:50 is near, and so
  // is one that ended at 11:10, but one that starts at 13:00 sharp is not.
  const isNear = (item: AgendaItem) =>
    item.EventTimeZoneStartDate < now + HOUR && now < item.EventTimeZoneEndDate + HOUR;
  const desksOf = (sessions: AgendaItem[]) =>
    sessions.map((session) => {
      const viewers = audience.filter(({ sessionId }) => sessionId === session.Id);
      return <Desk key={session.Id} studio={studio} session={session} viewers={viewers} />;
    });
  return (
    <section id="studio">
      <h2>Broadcasts</h2>
      <p>Attendees who have a session open see all of this at once. Load this page again to see new hands.</p>
      {desksOf(studio.sessions.filter(isNear))}
      <details>
        <summary>Earlier and later sessions</summary>
        {desksOf(studio.sessions.filter((session) => !isNear(session)))}
      </details>
    </section>
  );
}

function Desk({ studio, session, viewers }: { studio: Studio; session: AgendaItem; viewers: Viewer[] }) {
  const { onAir, reactions } = studio.stateOf(session);
  const hands = viewers.filter(({ raisedHand }) => raisedHand);
  // Both forms need these hidden fields, since the session's id is what tells the handlers which
  // desk was used.
  const about = (
    <>
      <input type="hidden" name="item" value={session.Id} />
      <input type="hidden" name="page" value="#studio" />
    </>
  );
  // Desks whose session somebody has open start unfolded.
  return (
    <details open={studio.isVisited(session)} aria-label={session.Name}>
      <summary>
        <strong>{session.Name}</strong> · {phaseOf(session, onAir)}
        {viewers.length > 0 && ` · ${viewers.length} watching`}
      </summary>
      <form class="row" method="post" action="/organiser/studio">
        {about}
        <Button name="onAir" value={!onAir} text={onAir ? 'Stop the broadcast' : 'Start the broadcast'} />
        <Button name="reactions" value={!reactions} text={reactions ? 'Close reactions' : 'Open reactions'} />
        <Button name="beginIn" value={120} text="Begin in two minutes" />
        <Button name="beginIn" value={20} text="Begin in 20 seconds" />
        <Button name="endNow" value={true} text="End now" />
        {hands.map(({ contactId, name }) => (
          <Button key={contactId} name="lowerHand" value={contactId} text={`Lower the hand of ${name}`} />
        ))}
        {hands.length > 1 && <Button name="lowerHand" value="" text="Lower all hands" />}
      </form>
      {'EnableClosedCaptioning' in session && (
        <form class="row" method="post" action="/organiser/writeCaption">
          {about}
          <label style="flex: 1">
            Caption
            <input name="text" required />
          </label>
          <button type="submit">Write</button>
        </form>
      )}
    </details>
  );
}

/**
 * A browser sends the name and value of the pressed button alone, which is how one form can hold
 * many actions. String() matters for false: it must arrive as the text "false" to switch something
 * off.
 */
const Button = ({ name, value, text }: { name: string; value: string | number | boolean; text: string }) => (
  <button type="submit" name={name} value={String(value)}>
    {text}
  </button>
);

function phaseOf({ EventTimeZoneStartDate: start, EventTimeZoneEndDate: end }: AgendaItem, onAir: boolean) {
  // Rounds up, so 90 seconds before the start reads as "in 2 min", and the count is zero or less
  // once the start has come.
  const minutes = Math.ceil((start - Date.now()) / 60_000);
  if (end < Date.now()) return 'over';
  // Above 120 minutes it changes to rounded hours: 121 minutes become "in 2 hours", 150 become "in
  // 3 hours".
  if (minutes > 0) return minutes > 120 ? `in ${Math.round(minutes / 60)} hours` : `in ${minutes} min`;
  return onAir ? 'on air' : 'waiting for its presenter';
}
