/*
 * Maps the names by which pages are opened to components that fetch their script when first drawn.
 * Each entry hands `lazily` a function that imports the module and picks the page from it, so
 * building the table downloads none of them. The type `PageTable` ties the names to those that
 * navigation knows.
 */
import type { PageTable } from '../navigation/pages';
import { lazily } from './lazily';

/**
 * Stands outside the table because `moments.ts` and `readAhead.ts` preload it. The table must use
 * this same constant: every call of `lazily` keeps its own loaded component, so a second one would
 * still begin with the waiting page after the first was preloaded.
 */
export const sessionPage = lazily(async () => (await import('../features/session/SessionPage')).SessionPage);
/**
 * Shared for the same reason. `readAhead` fetches it together with the attendee list, right after
 * the session page.
 */
export const forumPage = lazily(async () => (await import('../features/session/tools/ForumPage')).ForumPage);

/** The pages that any feature may open by name. */
export const pages: PageTable = {
  checkInContainer: lazily(async () => (await import('../subjects/checkIn/page/CheckInPage')).CheckInPage),
  agendaSessionContainer: sessionPage,
  kelmoraFunctionContainer: lazily(
    async () => (await import('../features/session/function/FunctionPage')).FunctionPage,
  ),
  agendaSessionLiveStreamContainer: lazily(
    async () => (await import('../features/session/player/LiveStreamPage')).LiveStreamPage,
  ),
  sessionInformation: lazily(
    async () => (await import('../features/session/information/SessionInformation')).SessionInformation,
  ),
  discussionForumContainer: forumPage,
  contactSponsorsContainer: lazily(async () => (await import('../features/session/tools/Sponsors')).ContactSponsors),
  sessionNotesContainer: lazily(async () => (await import('../features/session/tools/NotesPage')).NotesPage),
  handoutsContainer: lazily(async () => (await import('../features/session/tools/Handouts')).Handouts),
  speakersContainer: lazily(async () => (await import('../features/session/information/SpeakersPage')).SpeakersPage),
  meetingHubContact: lazily(async () => (await import('../features/meetingHub/person/PersonPage')).PersonPage),
  messageContainer: lazily(async () => (await import('../features/social/messages/MessagesPage')).MessagesPage),
  sessionNotes: lazily(async () => (await import('../subjects/notes/SessionNotes')).SessionNotesPage),
  meetingNotes: lazily(async () => (await import('../subjects/notes/MeetingNotes')).MeetingNotesPage),
  liveQuestion: lazily(async () => (await import('../subjects/liveQuestions/LiveQuestionPage')).LiveQuestionPage),
  liveQuestions: lazily(async () => (await import('../features/live/LiveQuestionsPage')).LiveQuestionsPage),
  livePollContainer: lazily(async () => (await import('../subjects/polls/LivePollPage')).LivePollPage),
  livePollingContainer: lazily(
    async () => (await import('../features/live/polling/LivePollingsPage')).LivePollingsPage,
  ),
  startSurvey: lazily(async () => (await import('../subjects/surveys/submission/StartSurveyPage')).StartSurveyPage),
};
