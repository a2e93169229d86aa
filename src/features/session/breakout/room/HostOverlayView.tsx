/*
 * Draws what a HostOverlay lays over the room: the main stage while its picture isn't 'none', and
 * a cover while its countdown is 'muting'. The countdown to the closing of the room gets no cover
 * here.
 */
import { getMessage } from '../../../../core/app';
import type { Agenda } from '../../../../data/records/agenda';
import { MuteButton, PlayerView } from '../../../../subjects/streams/PlayerView';
import { useSound } from '../../../../subjects/streams/Sound';
import { liveSourceOf } from '../../../../subjects/streams/sources';
import { getViewer } from '../../../../subjects/streams/viewer';
import { CountdownCover } from '../../../../ui/pieces/CountdownCover';
import type { HostOverlay } from './HostOverlay';
import './room.css';

/**
 * HostOverlay sets 'muting' 5 s into a broadcast and removes it at 11 s, so the cover has 6 s for
 * this count. The number and those delays have to change together.
 */
const MUTING_SECONDS = 5;

interface Props {
  overlay: HostOverlay;
  item: Agenda;
  isInterpreted: boolean;
}

export function HostOverlayView(props: Props) {
  const picture = props.overlay.picture.value;
  return (
    <>
      {picture !== 'none' && <MainStage {...props} isShown={picture === 'shown'} />}
      {props.overlay.countdown.value === 'muting' && (
        <CountdownCover number={MUTING_SECONDS} text={getMessage('ActivatingMuteIn', 'Activating Mute in')} />
      )}
    </>
  );
}

/**
 * While hidden, the player is mounted but invisible and muted, so it can connect before it is
 * shown.
 */
function MainStage({ overlay: { sound }, item, isInterpreted, isShown }: Props & { isShown: boolean }) {
  const muted = useSound(sound, isShown);
  const source = liveSourceOf(item, getViewer());
  if (!source) return null;
  return (
    <div id="breakoutRoomsBroadcastContainer" style={{ visibility: isShown ? undefined : 'hidden' }}>
      <PlayerView source={source} muted={!isShown || isInterpreted || muted} onSoundRefused={() => sound.turnOff()} />
      {muted && <MuteButton class="videoButton" muted onClick={() => sound.turnOn()} />}
    </div>
  );
}
