import { idOf } from '../ids';

/** Settings of streamed sessions. The ids of videos and the names of streams end with the name of a clip; "live" loops. */

const RECORDED = { LiveStreamApiRecording: true, RecordingVideoType: 'Vimeo', RecordingVideoId: 'stage' };

/** Unless a session says otherwise. */
export const USUAL_STREAM = {
  LiveStreamApiMode: 'LiveBroadcast',
  VideoType: 'YouTube',
  VideoId: 'live-stage',
  PreOpeningAccessibility: 'OneMinuteBeforeStart',
  ...RECORDED,
};

const channel = (DisplayName: string, Order: number, clip: string, carries: 'sound' | 'picture') => ({
  LanguageId: idOf(`language ${clip}`),
  DisplayName,
  Order,
  CanPublishAudio: carries === 'sound',
  CanPublishVideo: carries === 'picture',
  WowzaStreamName: `interpreter-${clip}`,
});

/** From the event's own studio, with all that it can do. */
export const WEBCAST = {
  EnableLiveStreaming: true,
  LiveStreamApiMode: 'Webcast',
  WowzaStreamName: 'main-stage',
  PreOpeningAccessibility: 'AnyTime',
  PreOpeningVideoPlatform: 'YouTube',
  PreOpeningVideoIds: 'welcome, partners',
  PostClosingDisplayType: 'Vimeo',
  PostClosingVideoIds: 'thanks, partners',
  EnableClosedCaptioning: true,
  Translations: [
    channel('Dansk', 1, 'danish', 'sound'),
    channel('Español', 2, 'spanish', 'sound'),
    channel('Sign language', 3, 'signing', 'picture'),
  ],
};
