/*
 * Draws what a Stage holds over the room: the main stage while its picture isn't 'none', and a
 * countdown cover whenever there is one. The player is mounted while still hidden, but stays
 * invisible and silent until it is shown.
 */
import type { Agenda } from '../../../../data/records/agenda';
import { MuteButton, PlayerView } from '../../../../subjects/streams/PlayerView';
import { useSound } from '../../../../subjects/streams/Sound';
import { liveSourceOf } from '../../../../subjects/streams/sources';
import { getViewer } from '../../../../subjects/streams/viewer';
import { CountdownCover } from '../../../../ui/pieces/CountdownCover';
import type { Stage } from './Stage';
import './room.css';

interface Props {
  stage: Stage;
  item: Agenda;
  isInterpreted: boolean;
}

export function StageView(props: Props) {
  const picture = props.stage.picture.value;
  // The object itself serves as the key below, so another cover object mounts a new countdown
  // instead of updating the running one.
  const cover = props.stage.cover.value;
  return (
    <>
      {picture !== 'none' && <MainStage {...props} isShown={picture === 'shown'} />}
      {cover && <CountdownCover key={cover} {...cover} />}
    </>
  );
}

function MainStage({ stage: { sound }, item, isInterpreted, isShown }: Props & { isShown: boolean }) {
  // Called before the early return, as a hook must run at each rendering, with or without a
  // source.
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
