import { useEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { ChatContainer, useChat } from '../../../subjects/chat/ChatContainer';
import { getToast } from '../../../subjects/notices/ToastHelper';
import { QueueBar } from '../../../subjects/queues/QueueBar';
import { layers } from '../../../ui/layers/layers';
import './LiveChat.css';

const getTitle = () => getMessage('LiveChat', 'Live Chat');

interface Props {
  /** The exhibitor's. */
  organization: string;
  staffId: string;
  /** Tells it from the next one with the same person. */
  conversation?: string;
  /** The staff have ended it: it can still be read. Follows signals. */
  isOver: () => boolean;
  onEnd: () => void;
}

/** A chat with somebody of a stand's staff, over whatever is on screen. Comes with `show`. */
export const getLiveChat = ({ organization, ...props }: Props) =>
  getToast({
    id: 'exhibitorLiveChatPopup',
    title: [getTitle(), organization].filter(Boolean).join(': '),
    headerIconClass: 'far fa-comments',
    hideCloseButton: true,
    tall: true,
    content: () => <LiveChat {...props} />,
  });

function LiveChat({ staffId, conversation, isOver, onEnd }: Omit<Props, 'organization'>) {
  // The blank belongs to it: the staff's own app looks for the chat under this name.
  const customGroupId = `${staffId} _${getMyContactId()}`;
  const chat = useChat({
    chatRoomName: 'ExhibitorAttendeeChat',
    itemId: customGroupId,
    customGroupId,
    conversation,
  });
  const wasEnded = useRef(false); // also while the sheet slides away
  wasEnded.current ||= isOver();
  const hasEnded = wasEnded.current;
  // While it runs, Back is left to the page, which asks.
  useEffect(() => (hasEnded ? layers.sheets.takeBack({ back }) : undefined), [hasEnded]);

  function back() {
    onEnd();
    return true;
  }

  return (
    <div class="liveChat">
      <ChatContainer chat={chat} title={getTitle()} hideMessage={hasEnded} />
      <p class="liveChat__news" role="status">
        {hasEnded && getMessage('StandHasEndedTheChat', 'The stand has ended the chat.')}
      </p>
      <QueueBar
        itemId="endLiveChatButton"
        text={hasEnded ? getMessage('Close', 'Close') : getMessage('EndLiveChat', 'End Live Chat')}
        icon={hasEnded ? 'fas fa-times' : 'fas fa-comment-slash'}
        colour="red"
        onTap={onEnd}
      />
    </div>
  );
}
