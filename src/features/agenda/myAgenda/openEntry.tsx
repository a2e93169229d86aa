/*
 * Decides which page a tap on an agenda entry opens and pushes it on the card. The cases are tried
 * in order: a talk tapped within its session, then a hub meeting, then the rest. Only that rest
 * waits for the programme, which tells whether a session has a page of its own.
 */
import { findItem, readProgramme } from '../../../data/programme/programme';
import { inAttendeeTime } from './attendeeTime';
import { HubMeetingPage } from './detail/HubMeetingPage';
import { MyAgendaDetail } from './detail/MyAgendaDetail';
import { PresenterPage } from './detail/PresenterPage';
import { hasSessionPage, opens } from './kinds';
import type { MyAgendaModel } from './MyAgendaModel';

/** Each kind of entry has a page of its own. `part` is "favorite" for a talk within its session. */
export async function onmyAgendaTap(model: MyAgendaModel, id: string, part: string | undefined) {
  const { card } = model;
  const entry = model.find(id);
  if (!entry || !opens(entry)) return;
  // Only the talk is taken from the converted entry; the pages receive the entry as the model
  // holds it.
  const { PresentationDetails: talk } = inAttendeeTime(entry);
  if (part === 'favorite' && talk) {
    card.stack.push(() => <PresenterPage entry={entry} talk={talk} card={card} />);
    return;
  }
  if (entry.IsMeetingHubScheduledMeeting && entry.MeetingDetails) {
    card.stack.push(() => <HubMeetingPage entry={entry} model={model} />);
    return;
  }
  // Noted before the wait, since any page pushed meanwhile changes the top.
  const { top } = card.stack;
  await readProgramme();
  if (card.stack.top !== top) return; // A second tap came meanwhile.
  // Needs the programme read above. A session that isn't found there gets the general detail page,
  // as does one without a stream whose CheckInMethod and CheckOutMethod are both 'None'.
  const session = entry.AgendaType === 'Session' ? findItem(entry.AgendaItemId ?? '') : undefined;
  if (session && hasSessionPage(session.item)) card.push('agendaSessionContainer', session);
  else card.stack.push(() => <MyAgendaDetail entry={entry} model={model} />);
}
