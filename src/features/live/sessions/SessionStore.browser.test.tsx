/*
 * Shows that rows and headers follow the programme once it arrives, and that the time filter does
 * too. The lists' own copies say 10:00 for both sessions; the programme then moves only one of
 * them to 15:00.
 */
import { render } from 'preact';
import { expect, it, onTestFinished } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { agendaOf } from '../../../data/programme/programme';
import { LiveQuestions } from '../../../data/stores/stores';
import { SessionHeader, SessionRow } from './SessionFacts';
import { SessionStore } from './SessionStore';
import { isInProgress } from './timeWindows';

it('lists a session when and where the programme has it, not by the list’s own copy', async () => {
  const MobileAppComponents = [{ Id: 'a', Type: 'Agenda' }];
  setAppConfiguration({ MobileAppComponents, MobileAppPreferences: {} } as MobileAppConfiguration);
  // Gives the clock texts and the timestamps for the same hour, since the texts are shown and the
  // timestamps are filtered by.
  const at = (hour: number) => ({
    StartTime: `${hour}00`,
    EndTime: `${hour}45`,
    EventTimeZoneStartDate: Date.UTC(2030, 4, 14, hour),
    EventTimeZoneEndDate: Date.UTC(2030, 4, 14, hour, 45),
  });
  const published = ['roots', 'leaves'].map((Id) => ({ Id, Name: Id, Details: 'Hall', ...at(10) }));
  const store = new SessionStore(LiveQuestions, 'questions');
  store.replace(published);
  // At 15:00 a session that ended at 10:45 is out, as its hour of grace ends at 11:45. Moved to
  // 15:00, it is in.
  store.filter('time', (session) => isInProgress(session, Date.UTC(2030, 4, 14, 15)));

  const place = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => render(null, place));
  const Page = () => (
    <>
      {store.groups.value.flatMap(({ items }) => items.map((item) => <SessionRow key={item.Id} item={item} />))}
      {published.map((session) => (
        <SessionHeader key={session.Id} session={session} />
      ))}
    </>
  );
  render(<Page />, place);
  // Comes after the first drawing, so the row has to appear by itself. The "<" must survive being
  // escaped and read back as plain text.
  agendaOf('a').replace([{ Id: 'roots', Location: 'Garden <3', ...at(15) }]);
  const shown = () => Array.from(place.children, ({ textContent }) => textContent?.replace(/\s+/g, ' '));
  const moved = expect.stringMatching(/roots.*3:00pm - 3:45pm.*Garden <3/);
  await expect.poll(shown).toEqual([moved, moved, expect.stringMatching(/leaves.*10:00am - 10:45am.*Hall/)]);
});
