/*
 * Opens a source with the player its kind calls for, and keeps what was ordered (playing, muted)
 * apart from the controls, which arrive later. Once they are there, open calls play again if
 * playing is still wanted. A failed opening is tried again after RETRY_MS. One abort signal, set
 * off by destroy, ends the retries, the timers and any further billing.
 */
import { logFailure } from '../../core/log';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import { shell } from '../../shell/shell';
import { openBrightcove } from './players/brightcove';
import { type Controls, later, type Socket } from './players/contract';
import { openFrame } from './players/frame';
import { openHls } from './players/hls';
import { openSldp } from './players/sldp';
import { openVideoApi } from './players/videoApi';
import { openVimeo } from './players/vimeo';
import { openRealTime } from './players/WowzaRTSPlayer';
import { openYouTube } from './players/youTube';
import type { Source } from './sources';

const RETRY_MS = 3000;

export interface PlayerEvents {
  onEnded?(): void;
  /** The browser wants a tap before any sound. The picture runs without it meanwhile. */
  onSoundRefused?(): void;
}

/**
 * Plays one source in an element that is on the page. It takes orders at once, and carries them out when its
 * provider's script has come.
 */
export class Player {
  private readonly life = new AbortController();
  private controls: Controls | undefined;
  private collector: QuenvoCollector | undefined;
  private isPlaying = false;
  private isMuted = false;
  /** Browsers let a provider's frame begin by itself only without sound. */
  private isHushed = false;

  constructor(
    readonly element: HTMLElement,
    private readonly source: Source,
    private readonly events: PlayerEvents = {},
  ) {
    this.open();
  }

  /**
   * The flag is set first because open looks at it when the controls arrive. Calling hush even
   * without a delay also passes on a mute that was ordered before there were controls.
   */
  play() {
    this.isPlaying = true;
    const { controls } = this;
    if (!controls) return;
    const { soundDelay = 0 } = controls;
    this.hush(soundDelay > 0);
    controls.play();
    // With a soundDelay of 500 the volume is 0 at the start and 1 half a second later, unless
    // mute(true) keeps it at 0.
    if (soundDelay > 0) later(this.life.signal, soundDelay, () => this.hush(false));
  }

  /**
   * Before the controls are there, clearing the flag is enough: open then doesn't start playback.
   */
  pause() {
    if (this.isPlaying) this.controls?.pause();
    this.isPlaying = false;
  }

  mute(isMuted: boolean) {
    this.isMuted = isMuted;
    this.controls?.setVolume(this.volume);
  }

  get volume() {
    return this.isMuted || this.isHushed ? 0 : 1;
  }

  /** Ends the billing too. */
  destroy() {
    // Aborting comes first. The providers' abort listeners run within this call, while their
    // elements are still on the page, and a later startBilling finds the signal aborted and makes
    // no new collector.
    this.life.abort();
    this.controls = undefined;
    this.collector?.endBilling();
    this.element.replaceChildren();
  }

  private hush(isHushed: boolean) {
    this.isHushed = isHushed;
    this.controls?.setVolume(this.volume);
  }

  private async open() {
    const { signal } = this.life;
    try {
      // A frame that was opened without a network would stay an error page.
      if (!shell.isOnline()) throw new Error('No network');
      const controls = await openPlayer(this.socket(), this.source);
      // The player was destroyed while its provider was loading, so these controls must not be
      // kept.
      if (signal.aborted) return;
      this.controls = controls;
      if (this.isPlaying) this.play();
    } catch (error) {
      if (signal.aborted) return;
      logFailure('Opening a player', error);
      // A failed try may have left elements behind, and the next one expects an empty host.
      this.element.replaceChildren();
      later(signal, RETRY_MS, () => this.open());
    }
  }

  private socket(): Socket {
    return {
      host: this.element,
      signal: this.life.signal,
      onEnded: () => this.events.onEnded?.(),
      onSoundRefused: () => this.events.onSoundRefused?.(),
      startBilling: () => this.startBilling(),
    };
  }

  private startBilling() {
    const viewing = 'viewing' in this.source && this.source.viewing;
    if (!viewing || this.life.signal.aborted) return;
    // A retried opening can ask for billing again; ending the running collector first leaves one
    // at a time.
    this.collector?.endBilling();
    this.collector = new QuenvoCollector(viewing);
    this.collector.startBilling();
  }
}

/**
 * Under strict null checks a new kind of Source without a case here fails to compile. The frame
 * answers at once, the others may take a promise; open awaits both.
 */
function openPlayer(socket: Socket, source: Source): Controls | Promise<Controls> {
  switch (source.kind) {
    case 'realTime':
      return openRealTime(socket, source);
    case 'videoApi':
      return openVideoApi(socket, source);
    case 'sldp':
      return openSldp(socket, source);
    case 'hls':
      return openHls(socket, source);
    case 'youTube':
      return openYouTube(socket, source);
    case 'vimeo':
      return openVimeo(socket, source);
    case 'brightcove':
      return openBrightcove(socket, source);
    case 'frame':
      return openFrame(socket, source);
  }
}
