import { computed, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { CatchUp } from '../../core/hub/CatchUp';
import * as MessageBox from '../../core/MessageBox';
import { whenBackOnline } from '../../core/offline/connection';
import { carryOut, type Duty } from '../../core/waiting/duties';
import { repeat } from '../../core/waiting/repeat';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import { homeBar } from '../../navigation/home/homeBar';
import { updateBadge } from '../../navigation/MenuHelper';
import type { Room } from '../../subjects/rooms/Room';
import { REASON_MS } from '../../subjects/rooms/RoomSettings';
import { getRoom, openRoom, removeRoom } from '../../subjects/rooms/TwilioRoomHelper';
import { showBox } from '../../ui/layers/boxes';
import { chatSheet } from './chatSheet';
import { followNews } from './followNews';
import { LiveSupportDetails } from './LiveSupportDetails';
import {
  cancelRequest,
  Endings,
  endVideoCall,
  getComponent,
  getTitle,
  hasConversation,
  isActive,
  leaveCall,
  noteOpening,
  onScreen,
  pollQueue,
  pollTicket,
  positionInQueue,
  putAway,
  screens,
  ticket,
} from './LiveSupportHelper';

const POLL_MS = 1000;

const catchUp = new CatchUp(pollTicket);

/** Another device may have asked, or an earlier run of the app. */
export const lookForTicket = () => catchUp.run();

export function checkForLiveSupportTicket() {
  for (const duty of DUTIES) carryOut(duty);
  Endings.start();
  whenBackOnline(lookForTicket);
  return lookForTicket();
}

/** The attendee has accepted, and hasn't put the conversation aside. */
const isChatOpen = signal(false);

const isWaiting = () => ticket.value.stage === 'waiting';
const isPutAside = () => ticket.value.seen === 'here' && screens.value === 0 && !isChatOpen.value;

const room = signal<Room | null>(null);
/** In somebody else's call, which the help desk's doesn't end. */
const isElsewhere = computed(() => getRoom() !== null && getRoom() !== room.value);
const hasCall = () => ticket.value.call === 'inRoom';
const isInCall = () => hasCall() && !isElsewhere.value;

/** What goes on for as long as the ticket stands so, wherever the attendee is in the app. */
const DUTIES: Duty[] = [
  {
    while: () => isWaiting() || isActive(),
    run: () =>
      repeat('Reading the support ticket', POLL_MS, async () => {
        await pollTicket();
        if (isWaiting()) await pollQueue();
      }),
  },
  {
    while: isWaiting,
    run() {
      const id = getComponent()?.Id ?? '';
      homeBar.value = QueueOnHomeScreen;
      updateBadge(id, ' ');
      return () => {
        homeBar.value = null;
        updateBadge(id, 0);
      };
    },
  },
  {
    while: hasConversation,
    run: () => () => {
      isChatOpen.value = false;
    },
  },
  { while: () => isActive() && screens.value > 0, run: noteOpening },
  { while: () => isActive() && ticket.value.seen === 'no' && !isChatOpen.value, run: showAlert },
  { while: isPutAside, run: () => followNews(openChat) },
  // The sheet would lie over the room of a call.
  { while: () => isChatOpen.value && !isInCall(), run: showLiveSupportChat },
  { while: isInCall, run: showLiveSupportRoom },
  { while: () => hasCall() && isElsewhere.value, run: tellWhoWaits },
];

const QueueOnHomeScreen = () => (
  <LiveSupportDetails
    icon={getComponent()?.Icon}
    positionInQueue={positionInQueue.value}
    onCancel={() => cancelRequest()}
  />
);

const READY = 'You have requested Live Support. A team member is ready to chat with you now.';

/**
 * Cancel gives up what the attendee has waited for, so Back doesn't mean it. Returns the function that takes the question
 * back: an old one would end the next conversation.
 */
function showAlert() {
  const box = showBox({
    title: getTitle(),
    message: getMessage('LiveSupportTeamMemberReadyText', READY),
    icon: 'fas fa-user',
    buttons: [
      { id: 'cancel', text: getMessage('Cancel', 'Cancel') },
      { id: 'accept', text: getMessage('Accept', 'Accept'), bold: true },
    ],
  });
  box.answered.then((answer) => {
    if (answer === 'cancel') return cancelRequest();
    openChat();
  });
  return () => box.hide();
}

function openChat() {
  isChatOpen.value = isActive();
}

function showLiveSupportChat() {
  const sheet = chatSheet(() => {
    isChatOpen.value = false;
    putAway();
  });
  sheet.show();
  const leaveScreen = onScreen();
  return () => {
    sheet.hide();
    leaveScreen();
  };
}

function showLiveSupportRoom() {
  const { roomToken } = ticket.peek();
  const opened = openRoom({
    roomToken,
    roomName: 'LiveSupport',
    roomType: 'call',
    roomTitle: getTitle(),
    context: QuenvoCollector.quenvoContexts.liveSupportVideo,
    contextId: 'Attendee',
    onHangupButtonTap: () => endVideoCall(roomToken),
    // The next looks at the ticket tell that the desk has hung up. If not, the attendee came in on another device.
    onOver: () => setTimeout(() => room.peek() === opened && leaveCall(), REASON_MS),
  });
  room.value = opened;
  return () => removeRoom(opened);
}

function tellWhoWaits() {
  const text = 'The support team is ready for your video call, and waits until this one is over.';
  const box = MessageBox.alert(getTitle(), getMessage('SupportWaitsForYou', text));
  return () => box.hide();
}
