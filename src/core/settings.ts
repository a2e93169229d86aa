/**
 * What one build of the app fixes. Each value can be given as an environment variable when building,
 * with the prefix `VITE_`: `VITE_IsCustomApp=true npm run build`.
 */
const given = import.meta.env as Record<string, string | boolean | undefined>;

const text = (name: string, otherwise = '') => String(given[`VITE_${name}`] ?? otherwise);
const flag = (name: string) => text(name) === 'true';
const list = (name: string, otherwise = '') =>
  text(name, otherwise)
    .split(/[\s,]+/)
    .filter(Boolean);

export const settings = {
  IsCustomApp: flag('IsCustomApp'),
  IsSingleEventCustomApp: flag('IsSingleEventCustomApp'),
  CustomAppId: text('CustomAppId'),
  CustomAppAttendeeAppConfigurationId: text('CustomAppAttendeeAppConfigurationId'),
  CustomAppEventSlug: text('CustomAppEventSlug'),
  CustomAppSlug: text('CustomAppSlug'),
  CustomAppBlobUri: text('CustomAppBlobUri'),
  CustomAppPublicBlobUri: text('CustomAppPublicBlobUri'),
  NativeAttendeeAppBrandId: text('NativeAttendeeAppBrandId'),

  UseAzureAD: flag('UseAzureAD'),
  AzureADApplicationId: text('AzureADApplicationId'),
  AzureADRedirectUri: text('AzureADRedirectUri'),
  AzureADAuthority: text('AzureADAuthority'),

  /** Ends with "/". */
  AttendeeAppNativeAppWebApiUri: text('AttendeeAppNativeAppWebApiUri', '/native/'),
  /** Ends with "/". */
  VideoTranscodingWebApiUri: text('VideoTranscodingWebApiUri', '/transcoding/'),

  /** The places where events are published, such as "https://blobs.example.org/events". Attendees can't upload there. */
  EventDataUris: list('EventDataUris', '/blobs'),
  /** Hosts that may serve the platform's API and its hub beside the app's own origin, such as "api.example.org". */
  TrustedHosts: list('TrustedHosts'),
  /** Whether the platform knows by a cookie who opens a live connection, as the local one does. */
  HubCookie: flag('HubCookie'),
  /** The web-font service, without a closing slash. */
  FontServiceUri: text('FontServiceUri', 'https://fonts.googleapis.com'),
  /** Where page views are counted, for events that ask for it; without a closing slash. */
  AnalyticsUri: text('AnalyticsUri', 'https://www.google-analytics.com'),
  /** The online viewer for office documents, without its path. */
  DocumentViewerUri: text('DocumentViewerUri', 'https://docs.google.com'),
  /** Where the pictures of YouTube's videos lie, and the service that knows those of other sites; without paths. */
  VideoThumbnailUri: text('VideoThumbnailUri', 'https://img.youtube.com'),
  VideoLookupUri: text('VideoLookupUri', 'https://noembed.com'),
  /** The script that draws an embedded feed. It runs in the app's page: leave it empty to do without. */
  TwitterWidgetUri: text('TwitterWidgetUri', 'https://platform.twitter.com/widgets.js'),
  /** Where the map's script lies, without its path, and the key for places that bring none of their own. */
  MapServiceUri: text('MapServiceUri', 'https://maps.googleapis.com'),
  MapServiceKey: text('MapServiceKey'),
  /** The page that finds an address on a map. The address follows as its query. */
  MapSearchUri: text('MapSearchUri', 'https://www.google.com/maps/search/'),

  /** Where the video services are. Addresses to which a path is added have no closing slash. */
  YouTubeScriptUri: text('YouTubeScriptUri', 'https://www.youtube.com/iframe_api'),
  VimeoPlayerUri: text('VimeoPlayerUri', 'https://player.vimeo.com/video'),
  BrightcovePlayersUri: text('BrightcovePlayersUri', 'https://players.brightcove.net'),
  VideoApiScriptUri: text('VideoApiScriptUri', 'https://video.standard.vonage.com/v2/js/opentok.min.js'),
  HlsUri: text('HlsUri'),
  /** Without it every device plays relayed streams over HLS. */
  SldpScriptUri: text('SldpScriptUri'),
  RealTimeAccountId: text('RealTimeAccountId'),
  RealTimeDirectorUri: text('RealTimeDirectorUri'),
  /** The platform's own pages for recurring Vimeo events and for Zoom meetings. */
  VimeoEventPageUri: text('VimeoEventPageUri'),
  ZoomPageUri: text('ZoomPageUri'),
  /** Modules that take the place of the providers' clients, which speak with their own clouds only. */
  VimeoClientUri: text('VimeoClientUri'),
  RealTimeClientUri: text('RealTimeClientUri'),

  /** What every beacon at a session's door sends; its two numbers tell the doors apart. */
  CheckInBeaconId: text('CheckInBeaconId', '5B123456-5B12-5B12-5B12-5B1234567890'),
  /** The kinds of codes that the scanner reads. */
  ScanFormats: list('ScanFormats', 'QR_CODE,CODE_39,CODE_128'),

  /** Shared with the platform's encryption of login-only data. */
  DataSalt: text('DataSalt', '5D0C84B6E17F29A0'),
  DataInitialisationVector: text('DataInitialisationVector', '3C71A09E64B2D58F0E9A17C4B6D203E8'),
  DataKeyHash: text('DataKeyHash', 'SHA-1'),
};
