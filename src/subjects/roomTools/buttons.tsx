import type { ComponentProps } from 'preact';
import { getMessage } from '../../core/app';
import type { ChatSettings } from '../chat/ChatSettings';
import { DiscussionForum } from '../chat/DiscussionForum';
import { LiveQuestionView } from '../liveQuestions/LiveQuestionView';
import type { Room } from '../rooms/Room';
import { RoomButton } from '../rooms/RoomButton';
import './buttons.css';

/**
 * What an attendee can do in a room with an audience, as buttons for the room's `parentButtons`. Its owner orders and
 * names them, and leaves out what is switched off: `parentButtons` follows the signals that it reads.
 */

interface ToolProps {
  room: Room;
  /** The button's caption. */
  name: string;
}

export const LiveQuestionButton = ({ room, name, ...asked }: ToolProps & ComponentProps<typeof LiveQuestionView>) => (
  <RoomButton
    name={name}
    itemId="twilioRoomLiveQuestionButton"
    icon="far fa-comment-alt-lines"
    onTap={() => room.showTool(getMessage('LiveQuestion', 'Live Question'), () => <LiveQuestionView {...asked} />)}
  />
);

export const ForumButton = ({ room, name, chat }: ToolProps & { chat: ChatSettings }) => (
  <RoomButton
    name={name}
    itemId="twilioRoomDiscussionForumButton"
    icon="far fa-comments-alt"
    onTap={() =>
      room.showTool(getMessage('DiscussionForum', 'Discussion Forum'), () => <DiscussionForum chat={chat} />)
    }
  />
);

interface HandProps extends Pick<ToolProps, 'name'> {
  isRaised: boolean | undefined;
  onTap(): unknown;
}

export const RaiseHandButton = ({ name, isRaised, onTap }: HandProps) => (
  <RoomButton
    name={name}
    itemId="twilioRoomRaiseHandButton"
    icon="far fa-hand-paper"
    class={isRaised ? 'greenBackground greenBorder' : undefined}
    isPressed={isRaised}
    onTap={onTap}
  />
);
