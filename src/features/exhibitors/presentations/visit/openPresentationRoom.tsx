/*
 * Puts together the settings of a presentation's room and opens it, with the key, the expected
 * host and the handlers that the visit passes in. The visit uses the same choice of room type
 * again when the presentation changes while the room is open.
 */
import { QuenvoCollector } from '../../../../data/collectors/QuenvoCollector';
import type { RoomSettings } from '../../../../subjects/rooms/RoomSettings';
import { openRoom } from '../../../../subjects/rooms/TwilioRoomHelper';
import type { ListedPresentation } from '../ListedPresentation';
import { PresentationTools } from './PresentationTools';
import type { Visit } from './Visit';

const WEBINAR = 1;

/**
 * Any format other than 1 gives an interactive room, a missing one included.
 */
export const roomTypeOf = ({ Format }: ListedPresentation) => (Format === WEBINAR ? 'webinar' : 'interactive');

type Asked = Pick<RoomSettings, 'roomToken' | 'expectedContactId' | 'onHangupButtonTap' | 'onOver'>;

/** Nobody is seen or heard there before they want to be. */
export function openPresentationRoom(visit: Visit, asked: Asked) {
  // Title and topic stay as they are at this moment. The buttons get the visit itself, so they
  // follow later changes.
  const presentation = visit.presentation.peek();
  const { Id, ExhibitionId, Topic, Organization } = presentation;
  return openRoom({
    ...asked,
    roomName: 'ExhibitionLivePresentation',
    roomType: roomTypeOf(presentation),
    context: QuenvoCollector.quenvoContexts.exhibitionPresentation,
    contextId: ExhibitionId,
    subContextId: Id,
    additionalInfo: Topic,
    roomTitle: Organization || Topic,
    roomSubTitle: Organization ? Topic : undefined,
    muteMicOnRoomStart: true,
    muteCameraOnRoomStart: true,
    parentButtons: (room) => <PresentationTools room={room} visit={visit} />,
  });
}
