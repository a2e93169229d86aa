/*
 * Builds the two records that dress the mobile app: its settings and its advertisements. Both take
 * the address the platform is served from and hang picture paths on it, so the app fetches its
 * images from there. Dates and time offset are read from the calendar, which keeps them in line
 * with the programme; the remaining settings are fixed.
 */
import type { MobileAppAd, MobileAppPreferences } from '../../src/core/records';
import { type EventCalendar, ZONE_TEXT } from './EventCalendar';
import { EVENT_ID, idOf } from './ids';

/**
 * These four serve several settings each or name a main surface. Text and ground are chosen as
 * pairs, such as cream on forest in the navigation, so check the partner when changing one.
 */
const FOREST = '#17443A';
const CREAM = '#FFF8EA';
const PAPER = '#FBF6EC';
const CLAY = '#A63F22';

/** The event's look, and how its app behaves. Nothing limits the days on which it can be opened. */
export function preferences(origin: string, calendar: EventCalendar): MobileAppPreferences {
  // Adds the slash itself, so origin must come without one at its end.
  const picture = (path: string) => `${origin}/pictures/${path}`;
  // The same picture is asked for in several sizes through the query: 57 gives
  // "icon?width=57&height=57" after the pictures path.
  const icon = (size: number) => picture(`icon?width=${size}&height=${size}`);
  // The member names are the platform's own spelling, uneven capitals included, and must not be
  // tidied. LoginInstructions and ClosedMessage hold HTML, with tags and an entity, whereas
  // ApplicationName is plain text with a bare ampersand.
  return {
    Id: idOf('preferences'),
    EventId: EVENT_ID,
    KelmoraPortalId: idOf('portal'),
    ApplicationName: 'Kerb & Canopy',
    Icon57: icon(57),
    Icon72: icon(72),
    Icon114: icon(114),
    Icon144: icon(144),
    Analytics: null,

    NavigationOption: 'DesktopIcons',
    DesktopIconsType: 'Plain',
    HomeScreenInfoStyle: 'RoundedRectangleWithShadow',
    TextLineOne: 'Make room for trees',
    TextLineTwo: `Copenhagen, ${calendar.dates}`,

    BackgroundImage: picture('background'),
    BackgroundColor: PAPER,
    PageBackGroundColor: '#F1E7D3',
    PrimaryTextColor: '#0F6B52',
    NavigationActionBackGroundColor: FOREST,
    NavigationActionTextColor: CREAM,
    NavigationTitleBackGroundColor: CREAM,
    PrimaryButtonBackGroundColor: CLAY,
    PrimaryButtonTextColor: '#FFFFFF',
    SecondaryButtonBackGroundColor: '#FFFFFF',
    SecondaryButtonTextColor: FOREST,
    IconColor: FOREST,
    IconBorderColor: '#D9EBD3',
    IconBackGroundColor: '#D9EBD3',
    IconTextColor: '#17342C',
    OverallStyle: 'Flat',
    Angles: 'Rounded',
    FontOne: 'Figtree',
    StatusBarTextStyle: 'Light',
    StatusBarBackGroundColor: FOREST,

    SplashImage: picture('splash'),
    SplashImageBackgroundColor: FOREST,
    PageBannerImage: picture('page-banner'),
    PageBannerImageBackgroundColor: '#DCEBDD',
    PageBannerPosition: 'Left',

    OnlineAvailabilityPreference: 'Open',
    EventTimeZoneAvailableFromDate: null,
    EventTimeZoneAvailableToDate: null,
    ClosedHeading: 'See you next year',
    ClosedMessage: 'Kerb &amp; Canopy is over and this app has gone to seed. Recordings are on our website.',
    NotYetOpenHeading: 'Still a bud',
    NotYetOpenMessage: 'The programme opens a week before the forum. We are looking forward to you.',

    AllowAppPin: false,
    LoginInstructions:
      '<h3>Good to see you</h3><p>Log in with the email address on your ticket to open your agenda, your meetings and the list of everybody who is here.</p>',
    EmailAddressLabel: 'Email address',
    PasswordLabel: 'Password',
    LoginButton: 'Log in',
    ResetPasswordButtonLabel: 'I need a new password',

    DateFormat: 'Standard',
    TimeFormat: 'Military',
    EventTimeZoneMilliseconds: calendar.offset,
    EventTimeZoneId: ZONE_TEXT,

    SelectFieldOption: 'Slider',
    EnableMessaging: 'All',
    EnableQuenvo: true,
    EnableLiveHostFeed: true,
    EnableDiscussionForumForSessions: true,
    EnableSponsorRequestInfo: true,
    EnableAutoSessionSurvey: true,
    LiveQuestionEnableAnonymousPosting: true,
    LiveQuestionEnableThumbsDown: false,
    ShowAttendeeCategory: true,
    NameBadgeRegistrationCategories: [],
    PhotoType: 'Standard',
  };
}

/**
 * The second element does double duty, as the last part of the picture's path and as the first
 * part of the link's host name. It therefore has to be fit for both: lower case letters and
 * hyphens, without spaces. The colour is the ground on which the banner is shown.
 */
const ADVERTS: [name: string, picture: string, ground: string][] = [
  ['Nordlys Rail: go home asleep', 'nordlys-rail', '#2D2A55'],
  ['Rootline: roots like room', 'rootline', '#2C6B47'],
  ['Lindqvist & Daughters: grown up, not grown fast', 'lindqvist-daughters', '#FBE8BF'],
  ['Long Bench: you have walked 9,000 steps', 'long-bench', '#D3E7EC'],
];

/**
 * Origin is needed for the images alone; the links are made from the picture's name and do not
 * depend on where the platform runs.
 */
export const adverts = (origin: string): MobileAppAd[] =>
  ADVERTS.map(([name, picture, ground]) => ({
    Name: name,
    ImageFile: `${origin}/pictures/adverts/${picture}`,
    BackgroundColor: ground,
    Url: `https://${picture}.example.org`,
  }));
