import { useState } from 'preact/hooks';
import type { Agenda } from '../../../../data/records/agenda';
import { MuteButton, PlayerView } from '../../../../subjects/streams/PlayerView';
import { liveSourceOf } from '../../../../subjects/streams/sources';
import { getViewer } from '../../../../subjects/streams/viewer';
import { CountdownCover } from '../../../../ui/pieces/CountdownCover';
import type { Stage } from './Stage';
import './room.css';

interface Props {
  item: Agenda;
  isInterpreted: boolean;
}

export function StageView({ stage, ...props }: Props & { stage: Stage }) {
  const picture = stage.picture.value;
  const cover = stage.cover.value;
  return (
    <>
      {picture !== 'none' && <MainStage {...props} isShown={picture === 'shown'} />}
      {cover && <CountdownCover key={cover} {...cover} />}
    </>
  );
}

function MainStage({ item, isInterpreted, isShown }: Props & { isShown: boolean }) {
  const [needsTap, setNeedsTap] = useState(false);
  const source = liveSourceOf(item, getViewer());
  if (!source) return null;
  return (
    <div id="breakoutRoomsBroadcastContainer" style={{ visibility: isShown ? undefined : 'hidden' }}>
      <PlayerView
        source={source}
        muted={!isShown || isInterpreted || needsTap}
        onSoundRefused={() => setNeedsTap(true)}
      />
      {needsTap && <MuteButton class="videoButton" muted onClick={() => setNeedsTap(false)} />}
    </div>
  );
}
