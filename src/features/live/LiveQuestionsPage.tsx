/*
 * Fits the general list of sessions in progress to live questions, by giving it the store, the
 * keys and the view to draw for a session.
 */
import { LiveQuestions } from '../../data/stores/stores';
import type { Place } from '../../navigation/Place';
import { LiveQuestionView } from '../../subjects/liveQuestions/LiveQuestionView';
import { SessionsInProgress } from './sessions/SessionsInProgress';

/**
 * Adds the page to the names known to navigation, together with the parameter it needs.
 */
declare module '../../navigation/pages' {
  interface NamedPages {
    liveQuestions: { componentId: string };
  }
}

/** A "LiveQuestions" component: the sessions that take questions now. */
export function LiveQuestionsPage(props: { componentId: string; place: Place }) {
  return (
    <SessionsInProgress
      {...props}
      entry={LiveQuestions}
      storageKey="liveQuestionSession"
      noneKey="NoLiveQuestionSessionsAvailable"
      rowClass="liveQuestionSession"
      draw={(session) => <LiveQuestionView session={session} />}
    />
  );
}
