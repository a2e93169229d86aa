import { useLayoutEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { Icon } from '../../ui/Icon';
import { Player, type PlayerEvents } from './Player';
import type { Source } from './sources';
import './PlayerView.css';

interface Props extends PlayerEvents {
  /** The player stays as long as this says the same. */
  source: Source;
  muted?: boolean;
  /** Loads without beginning. */
  paused?: boolean;
  id?: string;
}

/** A source's picture, as wide as its place and 16 by 9. */
export function PlayerView({ source, muted = false, paused = false, id, ...events }: Props) {
  const host = useRef<HTMLDivElement>(null);
  const player = useRef<Player | null>(null);
  const latestEvents = useRef(events);
  latestEvents.current = events;
  const identity = JSON.stringify(source);

  useLayoutEffect(() => {
    if (!host.current) return;
    const opened = new Player(host.current, source, {
      onEnded: () => latestEvents.current.onEnded?.(),
      onSoundRefused: () => latestEvents.current.onSoundRefused?.(),
    });
    player.current = opened;
    return () => opened.destroy();
  }, [identity]);
  useLayoutEffect(() => player.current?.mute(muted), [identity, muted]);
  useLayoutEffect(() => (paused ? player.current?.pause() : player.current?.play()), [identity, paused]);

  return <div ref={host} id={id} class="videoBox" />;
}

/** A frame on somebody else's page takes no orders, and a player with its own controls needs none. */
export const needsMuteButton = (source: Source) =>
  source.kind !== 'frame' && !('controls' in source && source.controls);

interface MuteButtonProps {
  muted: boolean;
  onClick(): void;
  id?: string;
  class: string;
}

export function MuteButton({ muted, ...button }: MuteButtonProps) {
  return (
    <button type="button" aria-label={getMessage('Mute', 'Mute')} aria-pressed={muted} {...button}>
      <Icon css={muted ? 'fas fa-volume-mute' : 'fas fa-volume-up'} />
    </button>
  );
}
