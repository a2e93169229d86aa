/*
 * Builds the list of tools for a session from its current item, the login, the event's preferences
 * and the attendee's block lists. Each tool is a list entry with an open function. Some push a
 * named page with its props onto the place; others go through withPage, which pushes a draw
 * function onto the place's stack. Guests get the session information and nothing else.
 */
import type { ComponentChild } from 'preact';
import { getMessage } from '../../../core/app';
import { getMobileAppPreferences, getUserDetails, loggedIn } from '../../../core/Helper';
import type { Agenda } from '../../../data/records/agenda';
import { upcomingPage } from '../../../navigation/cards/UpcomingPage';
import type { Place } from '../../../navigation/Place';
import { getCheckinTool } from '../../../subjects/checkIn/CheckInHelper';
import type { ToolEntry } from '../../../subjects/tools/ToolsList';
import { SessionInformation } from '../information/SessionInformation';
import type { SessionContext } from '../SessionContext';

/**
 * Adds the two block lists to the shared type by declaration merging, so the checks below can read
 * them from getUserDetails.
 */
declare module '../../../core/records' {
  interface UserDetails {
    NoLivePollAccessSessionIds?: string[];
    NoLiveQuestionAccessSessionIds?: string[];
  }
}

export interface SessionTool extends ToolEntry {
  open(place: Place): void;
}

/** What can be opened from a session, in its order. Components that call this while drawing follow every change. */
export function getTools(session: SessionContext): SessionTool[] {
  // Reading the value here, in the caller's own drawing, is what makes a component follow the
  // item. Taking it in a later callback would not.
  const item = session.item.value;
  // The checks for live questions, notes and handouts below don't test the login, so this return
  // has to come first.
  if (!loggedIn()) return [information(session)];
  const preferences = getMobileAppPreferences();
  // Conditions that fail leave false, undefined or the like in their position. The filter drops
  // these and keeps the order of the remaining tools.
  return [
    getCheckinTool(item),
    hasLivePoll(item) && livePoll(item),
    hasLiveQuestions(item) && liveQuestion(item),
    preferences?.EnableDiscussionForumForSessions && forum(),
    preferences?.EnableSponsorRequestInfo && Boolean(item.ExhibitorSponsors?.length) && sponsors(item),
    notes(item),
    item.SessionSpeakers?.some((speaker) => speaker.PresentationAttachedDocuments?.length) && handouts(),
    information(session),
  ].filter((tool) => tool instanceof Object);
}

/**
 * Optional chaining makes a missing list count as no block: includes is then never called, and
 * negating undefined gives true.
 */
export const hasLivePoll = ({ Id, EnableLivePolling }: Agenda) =>
  Boolean(EnableLivePolling) && loggedIn() && !getUserDetails()?.NoLivePollAccessSessionIds?.includes(Id);

const hasLiveQuestions = ({ Id, EnableLiveQuestions }: Agenda) =>
  Boolean(EnableLiveQuestions) && !getUserDetails()?.NoLiveQuestionAccessSessionIds?.includes(Id);

/** A tool whose page is the session's own. */
function withPage(tool: ToolEntry, draw: (title: string) => ComponentChild): SessionTool {
  // The name serves twice, as the entry's label and as the title handed to draw. Drawing waits
  // until the pushed function is called, so building the list draws no page.
  return { ...tool, open: (place) => place.stack.push(() => draw(tool.name)) };
}

/**
 * Wraps the title in the function that upcomingPage expects and calls the result at once, which
 * gives withPage its content.
 */
const upcoming = (title: string) => upcomingPage(() => title)();

const livePoll = ({ Id, AgendaItemId }: Agenda): SessionTool => ({
  type: 'LivePoll',
  name: getMessage('Poll', 'Poll'),
  iconCssClass: 'fas fa-poll',
  container: 'livePollContainer',
  // An item with Id 'a' and AgendaItemId 'b' opens the poll of 'b'; without an AgendaItemId it
  // opens that of 'a'.
  open: (place) => place.push('livePollContainer', { itemId: AgendaItemId ?? Id }),
});

const liveQuestion = (session: Agenda): SessionTool => ({
  type: 'LiveQuestion',
  name: getMessage('LiveQuestion', 'Live Question'),
  iconCssClass: 'far fa-question-circle',
  container: 'liveQuestionContainer',
  // The page is opened under the name 'liveQuestion', which differs from the container in the
  // entry. Changing one doesn't change the other.
  open: (place) => place.push('liveQuestion', { session }),
});

function forum() {
  const name = getMessage('DiscussionForum', 'Discussion Forum');
  const iconCssClass = 'far fa-comment';
  return withPage({ type: 'DiscussionForum', name, iconCssClass, container: 'discussionForumContainer' }, upcoming);
}

function sponsors({ ExhibitorSponsors }: Agenda) {
  // The plural also covers an empty or missing list, but getTools asks for this tool only when
  // there is a sponsor.
  const name =
    ExhibitorSponsors?.length === 1
      ? getMessage('RequestInfoFromSponsor', 'Request Info from Sponsor')
      : getMessage('RequestInfoFromSponsors', 'Request Info from Sponsors');
  const iconCssClass = 'far fa-sticky-note';
  return withPage({ type: 'ContactSponsors', name, iconCssClass, container: 'contactSponsorsContainer' }, upcoming);
}

const notes = (item: Agenda): SessionTool => ({
  type: 'SessionNotes',
  name: getMessage('MySessionNotes', 'My Session Notes'),
  iconCssClass: 'fas fa-pen',
  container: 'sessionNotesContainer',
  // Passes the item as it was when the list was built; a later list carries the newer one.
  open: (place) => place.push('sessionNotes', { item }),
});

function handouts() {
  const name = getMessage('Handouts', 'Handouts');
  return withPage(
    { type: 'Handouts', name, iconCssClass: 'far fa-file-alt', container: 'handoutsContainer' },
    upcoming,
  );
}

function information(session: SessionContext) {
  const name = getMessage('SessionInformation', 'Session Information');
  const tool = { type: 'Speakers', name, iconCssClass: 'fas fa-info-circle', container: 'speakersContainer' };
  // Hands on the whole session context, not just the item that getTools has read from it.
  return withPage(tool, (title) => <SessionInformation session={session} title={title} />);
}
