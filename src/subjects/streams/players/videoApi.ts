/// <reference types="@vonage/client-sdk-video" />
import { logFailure } from '../../../core/log';
import { settings } from '../../../core/settings';
import type { VideoApiSource } from '../sources';
import { atEnd, type Controls, type Socket } from './contract';
import { loadScript } from './loadScript';

const logged = (error?: OT.OTError) => error && logFailure('Watching a video session', error.message);

/** Shows whoever publishes in a Vonage video session. Its client has terms of its own, and comes from the provider. */
export async function openVideoApi({ host, signal }: Socket, source: VideoApiSource): Promise<Controls> {
  await loadScript(settings.VideoApiScriptUri);
  signal.throwIfAborted();

  const session = OT.initSession(source.apiKey, source.sessionId);
  let subscriber: OT.Subscriber | undefined;
  let subscribeToAudio = false;
  session.on('streamCreated', ({ stream }) => {
    const manner = { insertMode: 'append', width: '100%', height: '100%', subscribeToAudio } as const;
    subscriber = session.subscribe(stream, host, manner, logged);
  });
  // The client answers the same session to whoever asks for it next.
  atEnd(signal, () => {
    session.off();
    session.disconnect();
  });
  session.connect(source.token, logged);
  return {
    play: () => subscriber?.subscribeToVideo(true),
    pause: () => subscriber?.subscribeToVideo(false),
    setVolume(volume) {
      subscribeToAudio = volume > 0;
      subscriber?.subscribeToAudio(subscribeToAudio);
    },
  };
}
