/*
 * Serves the page on which a signed-in attendee asks somebody for a meeting. A GET shows a form
 * for the slot named by `mid`; a POST to the same address arranges the meeting and answers with a
 * page that makes the surrounding app refresh and close the frame. Token and slot are checked for
 * both methods, before the form is shown or the body is read.
 */
import type { Account } from '../../EventContent';
import type { RunningEvent } from '../../RunningEvent';
import { sitePage } from '../../sitePage';
import { Refusal } from '../../webServer';
import type { Diaries } from './Diaries';

const SITE = 'Ask for a meeting';

/** The organiser's own page, which the app shows in a frame: somebody is asked for a meeting in a free slot. */
export async function answerPortal({ content }: RunningEvent, diaries: Diaries, request: Request) {
  const query = new URL(request.url).searchParams;
  const account = content.accounts.find(({ details }) => details.Token === query.get('Token'));
  if (!account) return sitePage(SITE, <section>Log in to the app and come again.</section>, 403);
  // The POST looks the slot up again, so one that has stopped being Free since the form was shown
  // ends in the 404 page.
  const slot = diaries
    .diaryFor(account, null)
    .find(({ Name, MeetingScheduleTimeSlotId }) => Name === 'Free' && MeetingScheduleTimeSlotId === query.get('mid'));
  if (!slot) return sitePage(SITE, <section>This time is taken.</section>, 404);
  if (request.method !== 'POST')
    return sitePage(SITE, <Form account={account} event={content} time={slot.StartTime} />);

  const partner = new URLSearchParams(await request.text()).get('partner') ?? '';
  if (!content.attendees.some(({ ContactId }) => ContactId === partner)) throw new Refusal(404, 'Nobody of that name.');
  const [start, end] = [slot.StartDateTimeUtc, slot.EndDateTimeUtc].map((text) => Date.parse(String(text)));
  diaries.arrange({
    parties: [account.details.Id, partner],
    start: Number(start),
    end: Number(end),
    status: 'Requested',
    type: 'Attendee Request',
    table: 'Table 4',
  });
  return sitePage(SITE, <Sent />);
}

/** A second tap on a slow network would only hear that the time is taken. */
const ASK_ONCE = `document.forms[0].onsubmit = ({ submitter }) => { submitter.disabled = true; };`;

function Form({ account, event, time }: { account: Account; event: RunningEvent['content']; time?: string | null }) {
  // Without an action the form posts to its own address, so Token and mid travel in the query
  // again. The heading puts a colon after two leading digits: 0930 becomes 09:30.
  return (
    <form method="post">
      <h1>{`Whom would you like to meet at ${time?.replace(/^\d\d/, '$&:')}?`}</h1>
      <label>
        Who
        <select name="partner" style="width: 100%">
          {event.attendees
            .filter(({ ContactId }) => ContactId !== account.details.Id)
            .map(({ ContactId, DisplayName }) => (
              <option key={ContactId} value={ContactId}>
                {DisplayName}
              </option>
            ))}
        </select>
      </label>
      <button type="submit">Ask them</button>
      <script dangerouslySetInnerHTML={{ __html: ASK_ONCE }} />
    </form>
  );
}

/** Tells the app around the frame. */
const TELL = `for (const func of ['refreshRequestNewMeeting', 'closeRequestNewMeeting']) parent.postMessage({ func }, '*');`;

/**
 * The script runs as this page loads, and the page is sent after `arrange` has returned, so the
 * app refreshes when the request is already in the diaries.
 */
const Sent = () => (
  <section>
    <h1>We have asked them.</h1>
    <script dangerouslySetInnerHTML={{ __html: TELL }} />
  </section>
);
