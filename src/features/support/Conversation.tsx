import { getMessage } from '../../core/app';
import { QuenvoEnabled } from '../../core/event';
import { ChatContainer, useChat } from '../../subjects/chat/ChatContainer';
import { QueueBar } from '../../subjects/queues/QueueBar';
import { getRoom } from '../../subjects/rooms/TwilioRoomHelper';
import {
  cancelRequest,
  endVideoCall,
  getTitle,
  isAsking,
  requestVideoCall,
  supportChat,
  ticket,
} from './LiveSupportHelper';
import './supportPage.css';

interface Props {
  /** The attendee has ended it. */
  onEnd?(): void;
}

/** With the member of the support team who has taken the ticket. */
export function Conversation({ onEnd }: Props) {
  const chat = useChat(supportChat());

  function onEndTap() {
    cancelRequest({ isCompleted: true });
    onEnd?.();
  }

  return (
    <div id="liveSupportActive" class="supportPage">
      <ChatContainer chat={chat} id="liveSupportChat" title={getTitle()} />
      {QuenvoEnabled() && <VideoBar />}
      <QueueBar
        itemId="cancelLiveSupportActiveButton"
        text={getMessage('EndLiveSupport', 'End Live Support')}
        icon="fas fa-phone-slash"
        colour="red"
        onTap={onEndTap}
      />
    </div>
  );
}

function VideoBar() {
  const { call } = ticket.value;
  if (call === 'requested' || call === 'elsewhere') {
    return (
      <QueueBar
        key="cancel"
        itemId="cancelVideoCallButton"
        text={getMessage('CancelVideoCallRequest', 'Cancel Video Call Request')}
        icon="fas fa-video-slash"
        colour="red"
        onTap={() => endVideoCall()}
      />
    );
  }
  return (
    <QueueBar
      key="request"
      itemId="requestVideoCallButton"
      text={getMessage('RequestVideoCall', 'Request Video Call')}
      icon="fas fa-video"
      colour="green"
      disabled={isAsking.value || getRoom() !== null}
      onTap={requestVideoCall}
    />
  );
}
