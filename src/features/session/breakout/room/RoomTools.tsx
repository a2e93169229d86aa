/*
 * Offers the session's tools as buttons inside a breakout room. Poll and live question appear only
 * if the session has them, while forum and raised hand are there regardless. The poll opens as a
 * panel in the room, and the hand works through the Stay, which arrives later than the room.
 */
import { getMessage } from '../../../../core/app';
import type { Agenda } from '../../../../data/records/agenda';
import { forumOf } from '../../../../subjects/chat/DiscussionForum';
import { useLivePoll } from '../../../../subjects/polls/LivePollHelper';
import { LivePollPanel } from '../../../../subjects/polls/LivePollPanel';
import { PollNews } from '../../../../subjects/polls/PollNews';
import type { Room } from '../../../../subjects/rooms/Room';
import { RoomButton } from '../../../../subjects/rooms/RoomButton';
import { ForumButton, LiveQuestionButton, RaiseHandButton } from '../../../../subjects/roomTools/buttons';
import { hasLivePoll, hasLiveQuestions } from '../../tools/getTools';
import type { Stay } from './Stay';

interface Props {
  room: Room;
  item: Agenda;
  /**
   * Undefined until the room has its token. The hand button is drawn by then, but a tap on it does
   * nothing.
   */
  stay: Stay | undefined;
}

/** The session's own tools go with the attendee into the room. They keep their places while it connects. */
export function RoomTools({ room, item, stay }: Props) {
  const itemId = item.AgendaItemId ?? '';
  // Hooks have to run in the same order at each rendering, so a session without a poll passes null
  // instead of skipping the call.
  const poll = useLivePoll(hasLivePoll(item) ? itemId : null);
  return (
    <>
      {hasLivePoll(item) && <PollNews itemId={itemId} />}
      {hasLivePoll(item) && (
        <RoomButton
          name={getMessage('Poll', 'Poll')}
          itemId="twilioRoomLivePollButton"
          icon="fas fa-chart-bar"
          class={poll?.isLive.value ? 'redBackground redBorder' : undefined}
          onTap={() => room.showTool(getMessage('LivePoll', 'Live Poll'), () => <LivePollPanel itemId={itemId} />)}
        />
      )}
      {hasLiveQuestions(item) && (
        <LiveQuestionButton room={room} name={getMessage('LiveQuestion', 'Live Question')} session={item} />
      )}
      <ForumButton room={room} name={getMessage('Forum', 'Forum')} chat={forumOf(item)} />
      <RaiseHandButton
        name={getMessage('RaiseHand', 'Raise Hand')}
        isRaised={stay?.hand.isUp.value}
        onTap={() => stay?.hand.toggle()}
      />
    </>
  );
}
