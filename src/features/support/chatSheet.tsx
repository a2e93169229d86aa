import { getMessage } from '../../core/app';
import { Sheet } from '../../ui/layers/Sheet';
import { plainText } from '../../ui/Markup';
import { CloseButton } from '../../ui/pieces/CloseButton';
import { Conversation } from './Conversation';
import { getComponent, getTitle } from './LiveSupportHelper';
import './chatSheet.css';

const SLIDE_MS = 300;

/** The conversation over whatever is on screen. Put aside, it goes on in the component's own card. */
export function chatSheet(onPutAside: () => void) {
  const title = plainText(getComponent()?.Heading ?? getTitle());
  return new Sheet({
    id: 'showLiveSupportChatActionSheet',
    css: 'toast-window supportSheet',
    label: title,
    tall: true,
    slideInMs: SLIDE_MS,
    slideOutMs: SLIDE_MS,
    onBack: onPutAside,
    draw: (sheet) => (
      <>
        <h2 class="supportSheet__title">{title}</h2>
        <CloseButton label={getMessage('Close', 'Close')} top={4} right={4} onClick={onPutAside} />
        <Conversation isShown={sheet.state.value === 'shown'} />
      </>
    ),
  });
}
