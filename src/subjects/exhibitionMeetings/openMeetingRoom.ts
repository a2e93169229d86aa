/*
 * Maps a meeting at a stand onto the shared room opener, and words the notice for a call that the
 * stand has ended. The caller's token and callbacks pass through untouched, while the room's name,
 * type and context are fixed here.
 */
import { getMessage } from '../../core/app';
import * as MessageBox from '../../core/MessageBox';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import { escapeHtml } from '../../ui/Markup';
import type { RoomSettings } from '../rooms/RoomSettings';
import { openRoom } from '../rooms/TwilioRoomHelper';

/**
 * Neither field reaches the opener under its own name: they become `contextId` and `roomTitle`.
 */
interface MeetingRoom extends Pick<RoomSettings, 'roomToken' | 'onHangupButtonTap' | 'onOver'> {
  exhibitionId: string;
  /** The exhibitor's. */
  organization: string;
}

/** Opens the video room of a meeting at an exhibitor's stand. */
export const openMeetingRoom = ({ exhibitionId, organization, ...settings }: MeetingRoom) =>
  openRoom({
    ...settings,
    roomName: 'ExhibitorMeeting',
    roomType: 'call',
    roomTitle: organization,
    context: QuenvoCollector.quenvoContexts.instantMeeting,
    contextId: exhibitionId,
  });

/** `organization` is the exhibitor's. */
export const tellCallEnded = (organization: string) =>
  MessageBox.alert(escapeHtml(organization), getMessage('StandHasEndedTheCall', 'The stand has ended the call.'));
