import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { ChatContainer, useChat } from '../../../subjects/chat/ChatContainer';
import { getToast } from '../../../subjects/notices/ToastHelper';
import { QueueBar } from '../../../subjects/queues/QueueBar';
import './LiveChat.css';

const getTitle = () => getMessage('LiveChat', 'Live Chat');

interface Props {
  /** The exhibitor's. */
  organization: string;
  staffId: string;
  /** Tells it from the next one with the same person. */
  conversation?: string;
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

function LiveChat({ staffId, conversation, onEnd }: Omit<Props, 'organization'>) {
  // The blank belongs to it: the staff's own app looks for the chat under this name.
  const customGroupId = `${staffId} _${getMyContactId()}`;
  const chat = useChat({
    chatRoomName: 'ExhibitorAttendeeChat',
    itemId: customGroupId,
    customGroupId,
    conversation,
  });
  return (
    <div class="liveChat">
      <ChatContainer chat={chat} title={getTitle()} />
      <QueueBar
        itemId="endLiveChatButton"
        text={getMessage('EndLiveChat', 'End Live Chat')}
        icon="fas fa-comment-slash"
        colour="red"
        onTap={onEnd}
      />
    </div>
  );
}
