/*
 * Gives a session's questions a page with a title, and merges the `liveQuestion` page and its
 * parameters into the shared NamedPages type.
 */
import { getMessage } from '../../core/app';
import { Page } from '../../ui/pages/Pages';
import { type AskedSession, LiveQuestionView } from './LiveQuestionView';

declare module '../../navigation/pages' {
  interface NamedPages {
    liveQuestion: { session: AskedSession };
  }
}

export function LiveQuestionPage({ session }: { session: AskedSession }) {
  return (
    <Page title={getMessage('LiveQuestion', 'Live Question')}>
      <LiveQuestionView session={session} />
    </Page>
  );
}
