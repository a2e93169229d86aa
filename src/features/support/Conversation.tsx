/*
 * Shows the support chat with a bar to end or close it and, where `QuenvoEnabled` says so, a bar
 * to ask for a video call or take the request back. What is drawn follows from the signals of
 * `LiveSupportHelper`. Taps go back to its functions, which change the ticket and so cause the
 * next drawing.
 */
import { useRef } from 'preact/hooks';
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
  isOver,
  putAway,
  requestVideoCall,
  supportChat,
  ticket,
} from './LiveSupportHelper';
import './supportPage.css';

interface Props {
  /** The attendee has ended it. */
  onEnd?(): void;
}

/** With the member of the support team who has taken the ticket. Once they have closed it, it can only be read. */
export function Conversation({ onEnd }: Props) {
  const chat = useChat(supportChat());
  const wasClosed = useRef(false); // also while the sheet slides away
  // Once true it stays true for as long as the component is mounted. `putAway` sets `isOver` back
  // to false, and without the ref the bars of a running conversation would return for a moment.
  wasClosed.current ||= isOver.value;
  const isRunning = !wasClosed.current;

  function onEndTap() {
    cancelRequest({ isCompleted: true });
    onEnd?.();
  }

  return (
    <div id="liveSupportActive" class="supportPage">
      <ChatContainer chat={chat} id="liveSupportChat" title={getTitle()} hideMessage={!isRunning} />
      {isRunning && QuenvoEnabled() && <VideoBar />}
      <QueueBar
        itemId="cancelLiveSupportActiveButton"
        text={isRunning ? getMessage('EndLiveSupport', 'End Live Support') : getMessage('Close', 'Close')}
        icon={isRunning ? 'fas fa-phone-slash' : 'fas fa-times'}
        colour="red"
        onTap={isRunning ? onEndTap : putAway}
      />
    </div>
  );
}

function VideoBar() {
  const { call } = ticket.value;
  // A call that is 'running' falls through to the request bar below, where `requestVideoCall`
  // joins it again without asking the desk.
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
