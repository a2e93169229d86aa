/*
 * Shows a session's poll panel as a page with a title, and adds `livePollContainer` with its
 * `itemId` to the named pages' types.
 */
import { getMessage } from '../../core/app';
import { Page } from '../../ui/pages/Pages';
import { LivePollPanel } from './LivePollPanel';

declare module '../../navigation/pages' {
  interface NamedPages {
    livePollContainer: { itemId: string };
  }
}

export function LivePollPage({ itemId }: { itemId: string }) {
  return (
    <Page title={getMessage('Poll', 'Poll')}>
      <LivePollPanel itemId={itemId} />
    </Page>
  );
}
