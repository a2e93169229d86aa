/*
 * Draws the buttons an attendee has inside an open presentation room: one to raise or lower a
 * hand, one for live questions and one for the forum, each shown while its flag in the
 * presentation is on. The signals are read during rendering, so a changed flag or hand redraws the
 * buttons without the room being opened again.
 */
import { getMessage } from '../../../../core/app';
import type { Room } from '../../../../subjects/rooms/Room';
import { ForumButton, LiveQuestionButton, RaiseHandButton } from '../../../../subjects/roomTools/buttons';
import type { Visit } from './Visit';

/** The presenting side switches them on and off while the room is open. */
export function PresentationTools({ room, visit: { presentation, hand } }: { room: Room; visit: Visit }) {
  const { Id, EnableRaiseHand, EnableLiveQuestion, EnableForumAndChat } = presentation.value;
  // The label names what a tap will do, not how things stand: with the hand up it reads "Lower
  // Hand".
  const isUp = hand.isUp.value;
  return (
    <>
      {EnableRaiseHand && (
        <RaiseHandButton
          name={isUp ? getMessage('LowerHand', 'Lower Hand') : getMessage('RaiseHand', 'Raise Hand')}
          isRaised={isUp}
          onTap={() => hand.toggle()}
        />
      )}
      {EnableLiveQuestion && <LiveQuestionButton room={room} name="Q & A" presentationId={Id} />}
      {EnableForumAndChat && (
        <ForumButton
          room={room}
          name="Forum"
          chat={{ chatRoomName: 'ExhibitorAttendeePresentationChat', customGroupId: Id }}
        />
      )}
    </>
  );
}
