import { getMessage } from '../../core/app';
import { Sheet } from '../../ui/layers/Sheet';
import { ToolHead } from '../../ui/layers/ToolHead';
import { plainText } from '../../ui/Markup';
import { Conversation } from './Conversation';
import { getComponent, getTitle } from './LiveSupportHelper';

const SLIDE_MS = 300;

/** The conversation over whatever is on screen. Put aside, it goes on in the component's own card. */
export function chatSheet(onPutAside: () => void) {
  const title = plainText(getComponent()?.Heading ?? getTitle());
  return new Sheet({
    id: 'showLiveSupportChatActionSheet',
    css: 'toast-window',
    label: title,
    tall: true,
    slideInMs: SLIDE_MS,
    slideOutMs: SLIDE_MS,
    onBack: onPutAside,
    draw: () => (
      <>
        <ToolHead title={title} closeLabel={getMessage('Close', 'Close')} onClose={onPutAside} />
        <Conversation />
      </>
    ),
  });
}
