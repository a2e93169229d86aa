/*
 * Plays a real-time stream through the Millicast client, which is loaded on demand, from the
 * address in the settings if there is one. openRealTime adds the video element, starts a
 * subscription and hands back the video's controls without waiting for the connection. When the
 * signal aborts, a flag keeps late tracks and connections from bringing the stream back.
 */
import type { Director, View } from '@millicast/sdk';
import { logFailure } from '../../../core/log';
import { settings } from '../../../core/settings';
import type { RealTimeSource } from '../sources';
import { atEnd, type Socket } from './contract';
import { addVideo } from './ownVideo';

declare module '@millicast/sdk' {
  /** The client's own types take this from Node. */
  interface View {
    on(event: 'track', listener: (track: RTCTrackEvent) => void): unknown;
  }
}

interface RealTimeClient {
  Director: Pick<typeof Director, 'getSubscriber' | 'setEndpoint'>;
  View: typeof View;
}

const loadClient = (): Promise<RealTimeClient> =>
  settings.RealTimeClientUri ? import(/* @vite-ignore */ settings.RealTimeClientUri) : import('@millicast/sdk');

export async function openRealTime(
  socket: Socket,
  { streamName, elementId, controls: hasControls = false }: RealTimeSource,
) {
  const client = await loadClient();
  // The client may arrive after the player was destroyed; throwing here keeps a video from being
  // added to an element that was already emptied.
  socket.signal.throwIfAborted();
  // Has to come before subscribe, whose connection asks the Director for its subscriber.
  if (settings.RealTimeDirectorUri) client.Director.setEndpoint(settings.RealTimeDirectorUri);
  const { video, controls } = addVideo(socket, elementId);
  video.controls = hasControls;
  const player = new WowzaRTSPlayer(client, streamName, video);
  atEnd(socket.signal, () => player.stop());
  // Not awaited: billing begins and the controls are returned while the connection is still being
  // made. subscribe handles a failed connect itself.
  player.subscribe();
  socket.startBilling();
  return controls;
}

/** One subscription to a real-time stream. After a later loss of the network the client comes back by itself. */
class WowzaRTSPlayer {
  private readonly wowzartsView: View;
  private stopReconnecting = false;

  constructor({ Director, View }: RealTimeClient, streamName: string, video: HTMLVideoElement) {
    // The view asks here for access when it connects, and again when it reconnects; after stop it
    // gets an error instead.
    this.wowzartsView = new View(streamName, async () => {
      if (this.stopReconnecting) throw new Error('The stream was closed');
      return Director.getSubscriber({ streamName, streamAccountId: settings.RealTimeAccountId });
    });
    this.wowzartsView.on('track', ({ streams: [stream] }: RTCTrackEvent) => {
      if (stream && !this.stopReconnecting) video.srcObject = stream;
    });
  }

  async subscribe() {
    try {
      await this.wowzartsView.connect({ disableVideo: false, disableAudio: false });
      if (this.stopReconnecting) this.wowzartsView.stop(); // closed while it was connecting
    } catch (error) {
      if (this.stopReconnecting) return;
      logFailure('There was an error while trying to connect with the publisher', error);
      await this.wowzartsView.reconnect();
    }
  }

  stop() {
    // Set before the view is stopped, so that a connect still under way finds it, whether it
    // succeeds or fails.
    this.stopReconnecting = true;
    this.wowzartsView.stop();
  }
}
