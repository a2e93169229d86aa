/*
 * Decides which tools a session offers to the current attendee and how each one opens. Guests get
 * the session information alone; for others, event preferences, the session's own data and the
 * attendee's block lists choose the rest. A tool pairs its list entry with an open function that
 * pushes a named page and its props onto a place. The type additions below make those page names
 * and block lists known to the modules that declare them.
 */
import { getMessage } from '../../../core/app';
import { getUserDetails, loggedIn } from '../../../core/attendee';
import { getMobileAppPreferences } from '../../../core/event';
import type { Agenda } from '../../../data/records/agenda';
import type { Place } from '../../../navigation/Place';
import { getCheckinTool } from '../../../subjects/checkIn/CheckInHelper';
import type { ToolEntry } from '../../../subjects/tools/ToolsList';
import type { ToolProps } from '../SessionContext';

declare module '../../../core/records' {
  interface UserDetails {
    NoLivePollAccessSessionIds?: string[];
    NoLiveQuestionAccessSessionIds?: string[];
  }
}

/** The tools that are the session's own. */
interface OwnPages {
  /**
   * These keys are also the names that own accepts, so a tool can't be built for a page that isn't
   * listed here.
   */
  discussionForumContainer: ToolProps;
  contactSponsorsContainer: ToolProps;
  sessionNotesContainer: ToolProps;
  handoutsContainer: ToolProps;
  sessionInformation: ToolProps;
}

declare module '../../../navigation/pages' {
  // Merging into NamedPages is what lets place.push take the containers above with ToolProps.
  interface NamedPages extends OwnPages {}
}

interface SessionTool extends ToolEntry {
  open(place: Place): void;
}

/** What can be opened from a session, in its order. Components that call this while drawing follow every change. */
export function getTools(item: Agenda, componentId: string, isPollLive = false): SessionTool[] {
  // Binds the item and component id into open, and uses the tool's name again as the title of its
  // page.
  const own = (type: string, container: keyof OwnPages, iconCssClass: string, name: string): SessionTool => {
    const open = (place: Place) => place.push(container, { item, componentId, title: name });
    return { type, container, iconCssClass, name, open };
  };
  const informationName = getMessage('SessionInformation', 'Session Information');
  // Built ahead of the login check because both results contain it.
  const information = own('Speakers', 'sessionInformation', 'fas fa-info-circle', informationName);
  if (!loggedIn()) return [information];

  // Without preferences the empty object leaves both switches undefined, so the forum and the
  // sponsor request drop out.
  const { EnableDiscussionForumForSessions, EnableSponsorRequestInfo } = getMobileAppPreferences() ?? {};
  const sponsors = item.ExhibitorSponsors?.length ?? 0;
  const hasHandouts = item.SessionSpeakers?.some((speaker) => speaker.PresentationAttachedDocuments?.length);
  // The order here is the order of the result. A condition that fails leaves a value such as false
  // or undefined in the array, and the filter at the end keeps objects only.
  return [
    getCheckinTool(item),
    hasLivePoll(item) && livePoll(item, isPollLive),
    hasLiveQuestions(item) && liveQuestion(item),
    EnableDiscussionForumForSessions &&
      own(
        'DiscussionForum',
        'discussionForumContainer',
        'far fa-comment',
        getMessage('DiscussionForum', 'Discussion Forum'),
      ),
    EnableSponsorRequestInfo &&
      sponsors > 0 &&
      own('ContactSponsors', 'contactSponsorsContainer', 'far fa-sticky-note', requestInfoName(sponsors)),
    own('SessionNotes', 'sessionNotesContainer', 'fas fa-pen', getMessage('MySessionNotes', 'My Session Notes')),
    hasHandouts && own('Handouts', 'handoutsContainer', 'far fa-file-alt', getMessage('Handouts', 'Handouts')),
    information,
  ].filter((tool) => tool instanceof Object);
}

/**
 * A missing block list, or missing user details, blocks nobody. With polling enabled and an
 * attendee logged in, session 's7' is refused once the list contains 's7'.
 */
export const hasLivePoll = ({ Id, EnableLivePolling }: Agenda) =>
  Boolean(EnableLivePolling) && loggedIn() && !getUserDetails()?.NoLivePollAccessSessionIds?.includes(Id);

/**
 * Doesn't test the login itself; getTools has already returned for guests before it asks.
 */
export const hasLiveQuestions = ({ Id, EnableLiveQuestions }: Agenda) =>
  Boolean(EnableLiveQuestions) && !getUserDetails()?.NoLiveQuestionAccessSessionIds?.includes(Id);

const livePoll = ({ Id, AgendaItemId }: Agenda, showIndicator: boolean): SessionTool => ({
  type: 'LivePoll',
  name: getMessage('Poll', 'Poll'),
  iconCssClass: 'fas fa-poll',
  container: 'livePollContainer',
  showIndicator,
  // AgendaItemId takes precedence, and Id stands in when it is null or undefined. The block list
  // above is checked against Id in either case.
  open: (place) => place.push('livePollContainer', { itemId: AgendaItemId ?? Id }),
});

const liveQuestion = (session: Agenda): SessionTool => ({
  type: 'LiveQuestion',
  name: getMessage('LiveQuestion', 'Live Question'),
  iconCssClass: 'far fa-question-circle',
  container: 'liveQuestionContainer',
  open: (place) => place.push('liveQuestion', { session }),
});

/**
 * One sponsor gives the singular, two the plural. The caller has ruled out zero.
 */
const requestInfoName = (sponsors: number) =>
  sponsors === 1
    ? getMessage('RequestInfoFromSponsor', 'Request Info from Sponsor')
    : getMessage('RequestInfoFromSponsors', 'Request Info from Sponsors');
