import type { ComponentChild } from 'preact';
import { getMessage } from '../../../../core/app';
import type { Agenda } from '../../../../data/records/agenda';
import { DiscussionForum } from '../../../../subjects/chat/DiscussionForum';
import { LiveQuestionView } from '../../../../subjects/liveQuestions/LiveQuestionView';
import { useLivePoll } from '../../../../subjects/polls/LivePollHelper';
import { LivePollPanel } from '../../../../subjects/polls/LivePollPanel';
import { getTwilioRoomPopup } from '../../../../subjects/rooms/getTwilioRoomPopup';
import { RoomButton } from '../../../../subjects/rooms/RoomButton';
import { hasLivePoll, hasLiveQuestions } from '../../tools/getTools';
import type { Stay } from './Stay';

/** The session's own tools go with the attendee into the room. They keep their places while it connects. */
export function RoomTools({ item, stay }: { item: Agenda; stay: Stay | undefined }) {
  const itemId = item.AgendaItemId ?? '';
  const poll = useLivePoll(hasLivePoll(item) ? itemId : null);
  const isRaised = stay?.handRaised.value;
  const show = (title: string, tool: ComponentChild) => stay?.showTool(getTwilioRoomPopup(title, () => tool));
  return (
    <>
      {hasLivePoll(item) && (
        <RoomButton
          name={getMessage('Poll', 'Poll')}
          itemId="twilioRoomLivePollButton"
          icon="fas fa-chart-bar"
          class={poll?.isLive.value ? 'redBackground redBorder' : undefined}
          onTap={() => show(getMessage('LivePoll', 'Live Poll'), <LivePollPanel itemId={itemId} />)}
        />
      )}
      {hasLiveQuestions(item) && (
        <RoomButton
          name={getMessage('LiveQuestion', 'Live Question')}
          itemId="twilioRoomLiveQuestionButton"
          icon="far fa-comment-alt-lines"
          onTap={() => show(getMessage('LiveQuestion', 'Live Question'), <LiveQuestionView session={item} />)}
        />
      )}
      <RoomButton
        name={getMessage('Forum', 'Forum')}
        itemId="twilioRoomDiscussionForumButton"
        icon="far fa-comments-alt"
        onTap={() => show(getMessage('DiscussionForum', 'Discussion Forum'), <DiscussionForum item={item} />)}
      />
      <RoomButton
        name={getMessage('RaiseHand', 'Raise Hand')}
        itemId="twilioRoomRaiseHandButton"
        icon="far fa-hand-paper"
        class={isRaised ? 'greenBackground greenBorder' : undefined}
        isPressed={isRaised}
        onTap={() => stay?.raiseHand()}
      />
    </>
  );
}
