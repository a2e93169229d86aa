/**
 * The records that configure one event, as the platform sends them. Members that no code names are
 * kept all the same: a record is cached with all that it arrived with.
 */

interface MobileAppComponentDataManifest {
  ComponentId: string;
  DataStorageId: string;
}

/** The public list of what is current: a changed storage id means changed data. */
export interface MobileAppManifest {
  MinAppVersion: string | null;
  TimeStamp?: string;
  ConfigurationStorageId: string;
  AttendeesStorageId: string;
  ComponentDataManifests: MobileAppComponentDataManifest[];
  EventDeleted?: boolean;
  /** The change concerned personal news or alerts only, so nobody is asked to reload. */
  AppCommunicationUpdate?: boolean;
}

export interface MobileAppConfiguration {
  MobileAppPreferences: MobileAppPreferences;
  /** In the order in which the navigation shows them. */
  MobileAppComponents: MobileAppComponent[];
  /** Null while nobody is signed in. */
  UserDetails: UserDetails | null;
  MobileAppAds?: MobileAppAd[];
  SurveyConfigurations?: unknown[];
  /** Base of the REST API and of the hub, without a closing slash. */
  WebApiUri: string;
  /** Part of every cloud table's name. */
  TenantAlias: string;
  Messages?: Record<string, string>;
  LiveHostFeedStreamName?: string;
  ServerVersion?: number | string;
  /** The device's own note of where the record came from. It lies with the record, so that the two never disagree. */
  Origin?: { AttendeeAppId: string; ConfigurationStorageId: string; WipeStamp: string };
}

export interface MobileAppAd {
  Name: string;
  ImageFile?: string;
  BackgroundColor?: string;
  Url?: string | null;
}

type NavigationOption = 'BottomNavigation' | 'DesktopIcons' | 'List' | 'SideBar';

/** Colours are CSS colours, images are addresses; an empty text stands for none. */
export interface MobileAppPreferences {
  Id?: string;
  EventId: string;
  /** "Kelmora" is the platform's name for its virtual event: all that attendees do live, from sessions to support. */
  KelmoraPortalId?: string;
  ApplicationName: string;

  Icon57?: string | null;
  Icon72?: string | null;
  Icon114?: string | null;
  Icon144?: string | null;
  Analytics?: { TrackingCode?: string | null } | null;

  NavigationOption: NavigationOption | (string & {});
  DesktopIconsType?: 'Cards' | 'Tiles' | (string & {});
  HomeScreenInfoStyle?: string;
  TextLineOne?: string;
  TextLineTwo?: string;

  BackgroundImage?: string;
  BackgroundColor?: string;
  PageBackGroundColor?: string;
  PrimaryTextColor?: string;
  NavigationActionBackGroundColor?: string;
  NavigationActionTextColor?: string;
  /** The colour of titles, whatever its name says. */
  NavigationTitleBackGroundColor?: string;
  PrimaryButtonBackGroundColor?: string;
  PrimaryButtonTextColor?: string;
  SecondaryButtonBackGroundColor?: string;
  SecondaryButtonTextColor?: string;
  IconColor?: string;
  IconBorderColor?: string;
  IconBackGroundColor?: string;
  IconTextColor?: string;
  OverallStyle?: 'Flat' | (string & {});
  Angles?: 'VerySharp' | 'Sharp' | 'Rounded' | 'Round' | (string & {});
  FontOne?: string;
  OverrideCss?: string;
  StatusBarTextStyle?: 'Dark' | (string & {});
  StatusBarBackGroundColor?: string;

  SplashImage?: string;
  SplashImageBackgroundColor?: string;
  PageBannerImage?: string;
  PageBannerImageBackgroundColor?: string;
  PageBannerPosition?: 'Left' | 'Right' | (string & {});

  OnlineAvailabilityPreference?: 'Closed' | 'LiveBetweenDates' | (string & {});
  /** Milliseconds since 1970, compared with the device's clock. */
  EventTimeZoneAvailableFromDate?: number | null;
  EventTimeZoneAvailableToDate?: number | null;
  ClosedHeading?: string;
  ClosedMessage?: string;
  NotYetOpenHeading?: string;
  NotYetOpenMessage?: string;

  AllowAppPin?: boolean;
  LoginInstructions?: string;
  EmailAddressLabel?: string;
  PasswordLabel?: string;
  LoginButton?: string;
  ResetPasswordButtonLabel?: string;

  DateFormat?: 'American' | 'European' | (string & {});
  TimeFormat?: 'Military' | (string & {});
  /** The event's fixed offset from UTC; 0 is an offset too. */
  EventTimeZoneMilliseconds?: number | string | null;
  /** A display text such as "(UTC+10:00) Brisbane". */
  EventTimeZoneId?: string;

  SelectFieldOption?: 'Slider' | (string & {});
  EnableMessaging?: boolean | string;
  /** "Quenvo" is the platform's name for its video service, which carries streams, rooms and calls. */
  EnableQuenvo?: boolean;
  EnableLiveHostFeed?: boolean;
  EnableDiscussionForumForSessions?: boolean;
  EnableSponsorRequestInfo?: boolean;
  EnableAutoSessionSurvey?: boolean;
  LiveQuestionEnableAnonymousPosting?: boolean;
  LiveQuestionEnableThumbsDown?: boolean;
  ShowAttendeeCategory?: boolean | null;
  NameBadgeRegistrationCategories?: string[];
  PhotoType?: 'Passport' | (string & {});
}

export interface ComponentIcon {
  /** Old naming, "fa fa-calendar"; wins over `CssClassPro` when it is not empty. */
  CssClass?: string | null;
  CssClassPro?: string | null;
  CustomIcon?: unknown;
  CustomIconDataUri?: string | null;
}

/** One configured feature of the event. Features add the settings that only they read. */
export interface MobileAppComponent {
  Id: string;
  Type: string;
  Heading: string;
  Icon?: ComponentIcon | null;
  UseDefaultIconSettings?: boolean;
  IconColor?: string;
  IconBorderColor?: string;
  IconBackgroundColor?: string;
  IconTextColor?: string;
  SelectedIconColor?: string;
  SelectedIconBackgroundColor?: string;
  /** Its data is encrypted, and its entry locked until someone who may see it has signed in. */
  RequiresLogin?: boolean;
  /** Holds "All" when those who may not open the component still see it. */
  Visibility?: string | string[] | null;
  DataStorageId?: string | null;
  /** The data's name in the cache; empty for a component without data. */
  ComponentDataField?: string | null;
  ShowAds?: boolean;
  ShowPageBanner?: boolean;
  DynamicDocumentId?: string | null;
  AttendeeDynamicDocumentId?: string | null;
  ExhibitorDynamicDocumentId?: string | null;
  Settings?: string | null;
}

export interface ComponentKey {
  ComponentId: string;
  /** Empty for a component whose data comes from the REST API. */
  DataStorageId: string;
  /** The password that the data's key is derived from. */
  Key: string;
}

export interface AgendaItemAccess {
  AgendaItemId: string;
  HasCheckedIn?: boolean;
  HasCheckedOut?: boolean;
  AccessDenied?: boolean;
}

/** The members that name one of the platform's queues, such as `TrackingPointsQueueName`. */
export type QueueAccess<Queue extends string> = {
  [Member in `${Queue}Queue${'Name' | 'StorageUri' | 'Token'}`]?: string;
};

/** Opens a table about one session. */
export interface SessionTableToken {
  SessionId: string;
  TableStorageUri: string;
  TableName: string;
  TableSasToken: string;
}

/** The signed-in attendee. Addresses and access tokens of later features are added with them. */
export interface UserDetails extends QueueAccess<'TrackingPoints' | 'Quenvo' | 'Notifications'> {
  /** The contact id. */
  Id: string;
  SessionId: string;
  ServerUtc?: string;
  /** Server clock minus device clock in whole seconds, measured by the device. */
  ServerTimeDiff?: number;
  Token?: string;
  ContactToken?: string;
  ContactIdentifier?: string;

  Title?: string;
  FirstName?: string | null;
  LastName?: string | null;
  Email?: string;
  Organization?: string | null;
  Position?: string | null;
  PhotoUri?: string | null;
  Exhibitor?: boolean;
  /** Of somebody who captures leads: the contact whose company they do it for. */
  ExhibitorGroupCoordintatorId?: string | null;

  ForceAppConsentOnLogin?: boolean;
  ForceAppConsentOnLoginNew?: boolean;
  /** 1 while Do Not Disturb is on. */
  dnd?: number;
  /** Empty: the device's zone. "EventTimeZone": the event's. */
  PreferredTimezone?: string | null;

  VisibleComponentIds?: string[];
  ComponentKeys?: ComponentKey[];
  /** Members of components that are not for the public, such as their tokens, by component id. */
  ComponentAccess?: Record<string, Record<string, string>>;
  AttendeesDataKey?: { Key: string } | null;
  AllowedToJoinSessionIds?: string[];
  AgendaItemAcceses?: AgendaItemAccess[];

  SurveySubmissions?: string | null;
  Messages?: number;
  /** When the attendee checked in to the event. */
  CheckInDate?: string | number | null;
  ProccessingCheckIn?: string | number | null;

  TableStorageUri?: string;
  TableStorageUriKelmora?: string;
  AppCommunicationsSasToken?: string;
  AppCommunicationContactsSasToken?: string;
  /** The service beside the REST API that knows where a device is. */
  KelmoraAppServiceUri?: string;
  /** Takes jobs such as check-ins; one without its type is not offered. */
  KelmoraAppServiceSettings?: QueueAccess<'ExpressBackgroundJob' | 'ExhibitionMeeting'> & {
    CheckInAttendeeJobType?: string;
    SessionTokens?: SessionTableToken[];
    AttendeeBreakoutRoomTokens?: SessionTableToken[] | null;
    AttendeeBreakoutRoomParticipantTokens?: SessionTableToken[] | null;
  };
  /** The address of a picture: the code that others scan to know the attendee. */
  QrCode?: string;
}

/** What every way of signing in answers. */
export interface LoginResponse {
  UserDetails: UserDetails | null;
  ComponentData?: ContactComponentData[] | null;
  ErrorMessage?: string | null;
}

/** Data made for this attendee alone, as JSON text. */
export interface ContactComponentData {
  ComponentId: string;
  Name: string;
  Data: string | null;
}
