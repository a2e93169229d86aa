/*
 * Builds the app's list of components, one record for each entry of a fixed table and in the order
 * of that table. The table is evaluated while the module loads, including the calls that produce
 * wall locations and post colours, and names and ids are then taken from its keys. On request,
 * each entry becomes a full record of defaults overlaid with its own settings, and two of them
 * also receive times from the event's calendar. The same ids tell what a signed-in attendee may
 * open, and the event's data is attached to components by them.
 */
import type { MobileAppComponent } from '../../src/core/records';
import { FILTER_TAGS } from './companies/records';
import { EVENT_DAYS, type EventCalendar, utcText } from './EventCalendar';
import { idOf } from './ids';
import { HOST_PAGE_ID } from './pages/dynamicDocuments';
import { LIBRARY_KEYWORDS, LIBRARY_THEMES } from './pages/posterWall';
import { STREET_TALK } from './pages/streetTalk';
import { PROFILE_SURVEY } from './pages/surveys';
import { ALL_CATEGORIES } from './people/categories';

/** Dark signs on pale ground in the same hue: readable as tiles, tabs, rows and menu entries alike. */
const COLOURS = {
  leaf: { sign: '#2C6B47', ground: '#D9EBD3' },
  water: { sign: '#1F5F7A', ground: '#D3E7EC' },
  clay: { sign: '#A63F22', ground: '#F8DDD0' },
  sun: { sign: '#8A5A00', ground: '#FBE8BF' },
  plum: { sign: '#6B4268', ground: '#EBDDEA' },
};
/**
 * Has to be defined before ENTRIES, like COLOURS: postColours() reads both while that table is
 * being built, and a const further down couldn't be read yet.
 */
const INK = '#17342C';

/**
 * What differs between components; componentRecord() fills in the rest. An entry without `onlyFor`
 * is public, and one without `settings` keeps the defaults.
 */
interface Entry {
  /**
   * Not unique: four entries are of type Information and two of type ScanContacts. Their keys in
   * ENTRIES tell them apart.
   */
  type: string;
  heading: string;
  /**
   * Without the prefix: 'bell' becomes the class 'fa fa-bell'. The name must exist in the icon
   * font, which a test checks.
   */
  icon: string;
  /**
   * Picks a pair from COLOURS. The sign colours the icon and the ground fills the space behind it;
   * when the component is selected, the sign becomes the background.
   */
  colour: keyof typeof COLOURS;
  /** The name under which devices keep its data. */
  data?: string;
  /** Who may open it, when that isn't everybody. Others see the entry, locked, only where "All" is among them. */
  onlyFor?: string[];
  /** Settings that only this type of component has. */
  settings?: Partial<MobileAppComponent> & Record<string, unknown>;
}

/**
 * Visible to everybody but opened only after login: having an `onlyFor` sets RequiresLogin, while
 * the array itself becomes the Visibility. Public entries get this same Visibility, so only the
 * login flag separates the two kinds.
 */
const DELEGATES = ['All'];
/**
 * Entries must refer to this very array. visibleComponentIds() compares by identity, so a fresh
 * ['Exhibitors'] in an entry would count as open to attendees who don't exhibit.
 */
const EXHIBITORS = ['Exhibitors'];

/** In the order in which attendees need them. */
const ENTRIES = {
  programme: {
    type: 'Agenda',
    heading: 'Programme',
    icon: 'calendar-alt',
    colour: 'leaf',
    data: 'Agendas',
    settings: { UseAgendaColor: true, IncludeKeywords: true, IncludePresentingAuthors: true },
  },
  // Not the very first: with tabs that is what opens. Who is signed in finds the way out at the end.
  login: { type: 'LogIn', heading: 'Log in', icon: 'unlock', colour: 'clay' },
  myAgenda: {
    type: 'MyAgenda',
    heading: 'My Agenda',
    icon: 'bookmark',
    colour: 'leaf',
    data: 'MyAgendas',
    onlyFor: DELEGATES,
    settings: {
      UseAgendaColor: true,
      Show: ['AgendaSessions', 'Functions', 'Accommodation', 'Travel', 'Presentations', 'Meetings', 'BreakActivity'],
    },
  },
  arrival: {
    type: 'AutoEventCheckIn',
    heading: 'Arrive',
    icon: 'door-open',
    colour: 'leaf',
    onlyFor: DELEGATES,
    settings: {
      Instructions:
        '<p>Check in on your phone and walk past the queue. Your badge is printed while you hang up your coat.</p><ol><li>Stand at the green arch.</li><li>Scan the code on it, or tap the button that appears beside it.</li><li>Fetch your badge at the long table.</li></ol>',
      AutoEventCheckInMethod: {
        CheckInWithQrCode: true,
        CheckInWithBeacon: true,
        BeaconId: '7C0A51E2-4D1B-4E57-9B60-2F8E5D3A9C41',
        BeaconMajorId: '1',
        BeaconMinorId: '1',
      },
    },
  },
  speakers: {
    type: 'Speakers',
    heading: 'Speakers',
    icon: 'microphone',
    colour: 'clay',
    data: 'Speakers',
    settings: {
      DisplayOrder: 'FirstName',
      IncludePhoto: true,
      IncludePresentingAuthors: true,
      ShowAds: true,
      DynamicDocumentId: HOST_PAGE_ID,
    },
  },
  attendees: {
    type: 'Attendees',
    heading: 'Who’s Here',
    icon: 'users',
    colour: 'plum',
    data: 'Attendees',
    onlyFor: DELEGATES,
    settings: { DisplayOrder: 'LastName', IncludePhoto: true },
  },
  meet: {
    type: 'ScanContacts',
    heading: 'Meet',
    icon: 'comments',
    colour: 'plum',
    data: 'MeetingHubContacts',
    onlyFor: DELEGATES,
    settings: {
      DisableFreeCall: false,
      DisableMeetings: false,
      ScanInstructions: 'Scan the code on a badge to connect.',
      ProfileSurvey: PROFILE_SURVEY,
      MoreInfoMergeDocId: HOST_PAGE_ID,
    },
  },
  cardsExchanged: {
    type: 'ScanContacts',
    heading: 'Card Box',
    icon: 'address-card',
    colour: 'plum',
    data: 'ScannedContacts',
    onlyFor: DELEGATES,
    settings: {
      ScanInstructions: 'Scan somebody’s badge, and each of you gets the other’s card. It is worth points, too.',
    },
  },
  meetings: {
    type: 'Meetings',
    heading: 'My Meetings',
    icon: 'handshake',
    colour: 'plum',
    data: 'Meetings',
    onlyFor: DELEGATES,
    settings: {
      ShowMeetingsForAllGroupMembers: true,
      EnableMeetingRequests: true,
      EnableStarRatings: true,
      PortalSiteUrl: '/meeting-portal?Token=',
      AttendeeDynamicDocumentId: HOST_PAGE_ID,
    },
  },
  missedMeetings: {
    type: 'MissedMeetings',
    heading: 'Missed Meetings',
    icon: 'user-clock',
    colour: 'plum',
    data: 'MissedMeetings',
    onlyFor: DELEGATES,
    settings: { AttendeeDynamicDocumentId: HOST_PAGE_ID },
  },
  exhibition: {
    type: 'Exhibitors',
    heading: 'Market Hall',
    icon: 'store',
    colour: 'sun',
    data: 'Exhibitors',
    settings: {
      IncludePhoto: true,
      IncludeSocialMedia: true,
      EnableFaqWidget: true,
      EnableRequestInfo: true,
      EnableLivePresentations: true,
      LivePresentationsDescription: 'Live at the Stands',
      ExhibitorFilterMarketingTags: FILTER_TAGS,
      DynamicDocumentId: HOST_PAGE_ID,
      ShowAds: true,
    },
  },
  partners: {
    type: 'Sponsors',
    heading: 'Partners',
    icon: 'seedling',
    colour: 'sun',
    data: 'Sponsors',
    settings: { IncludePhoto: true, IncludeSocialMedia: true, ShowAds: true },
  },
  news: {
    type: 'News',
    heading: 'News',
    icon: 'newspaper',
    colour: 'water',
    data: 'NewsItems',
    settings: { ShowAds: true },
  },
  notices: { type: 'Alerts', heading: 'Notices', icon: 'bell', colour: 'water', data: 'Alerts' },
  streetTalk: {
    type: 'Twitter',
    heading: 'Street Talk',
    icon: 'hashtag',
    colour: 'clay',
    settings: { Settings: STREET_TALK },
  },
  wall: {
    type: 'SocialWall',
    heading: 'The Wall',
    icon: 'camera-retro',
    colour: 'plum',
    onlyFor: DELEGATES,
    data: 'Attendees',
    settings: { AllowPhotoUploads: true, moderatePosts: false, Locations: wallLocations(), ...postColours() },
  },
  leaders: {
    type: 'SocialLeaderBoard',
    heading: 'Top of the Wall',
    icon: 'medal',
    colour: 'sun',
    onlyFor: DELEGATES,
    settings: postColours(),
  },
  messages: { type: 'Messages', heading: 'Messages', icon: 'envelope', colour: 'water', onlyFor: DELEGATES },
  leafHunt: {
    type: 'Gamification',
    heading: 'Leaf Hunt',
    icon: 'trophy',
    colour: 'clay',
    data: 'Gamifications',
    onlyFor: DELEGATES,
  },
  surveys: {
    type: 'SessionSurvey',
    heading: 'How Was It?',
    icon: 'clipboard-check',
    colour: 'water',
    data: 'SessionSurveys',
    onlyFor: DELEGATES,
  },
  // These two have no entry in the navigation: their pages are opened by name.
  questions: {
    type: 'LiveQuestions',
    heading: 'Ask the Stage',
    icon: 'question',
    colour: 'water',
    data: 'LiveQuestions',
  },
  polling: {
    type: 'LivePolling',
    heading: 'Show of Hands',
    icon: 'poll',
    colour: 'water',
    data: 'LivePollings',
    settings: { EnableSessionPin: true },
  },
  library: {
    type: 'ResourceGallery',
    heading: 'Library',
    icon: 'book-open',
    colour: 'sun',
    data: 'ResourceGalleryDocuments',
    settings: {
      EnablePosterGallery: true,
      PosterGalleryName: 'Posters',
      EnablePresenterGallery: true,
      PresenterGalleryName: 'Handouts',
      EnableExhibitorGallery: true,
      ExhibitorGalleryName: 'Brochures',
      EnableOnDemandSessionGallery: true,
      OnDemandSessionGalleryName: 'Recordings',
      PosterSessionDisplayOptions: [{ Item1: 'Authors' }, { Item1: 'Bio' }, { Item1: 'Theme' }],
      Keywords: LIBRARY_KEYWORDS,
      ThemeSubThemes: LIBRARY_THEMES,
      RegistrationTypeGroups: ALL_CATEGORIES,
    },
  },
  notebook: { type: 'EventNotes', heading: 'Notebook', icon: 'pen', colour: 'leaf', onlyFor: DELEGATES },
  tickets: {
    type: 'InAppPurchases',
    heading: 'Tickets',
    icon: 'ticket-alt',
    colour: 'clay',
    data: 'InAppPurchases',
    onlyFor: DELEGATES,
    settings: { InteractivePaymentSiteUrl: '/payment' },
  },
  tables: {
    type: 'TableAllocation',
    heading: 'Who Sits Where',
    icon: 'chair',
    colour: 'clay',
    data: 'TableAllocations',
    onlyFor: DELEGATES,
    settings: { ShowGuestNames: true, ShowPhotos: true, IncludePhoto: true },
  },
  site: {
    type: 'InteractiveSite',
    heading: 'My Registration',
    icon: 'globe',
    colour: 'plum',
    onlyFor: DELEGATES,
    settings: { InteractiveSiteUrl: '/site' },
  },
  venue: {
    type: 'Information',
    heading: 'Getting Here',
    icon: 'map-marked-alt',
    colour: 'water',
    data: 'Informations',
    settings: { ShowPageBanner: true },
  },
  practical: {
    type: 'Information',
    heading: 'Good to Know',
    icon: 'info-circle',
    colour: 'water',
    data: 'Informations',
  },
  delegateGuide: {
    type: 'Information',
    heading: 'Delegate Guide',
    icon: 'key',
    colour: 'leaf',
    data: 'Informations',
    onlyFor: DELEGATES,
  },
  standGuide: {
    type: 'Information',
    heading: 'Stand Guide',
    icon: 'boxes',
    colour: 'sun',
    data: 'Informations',
    onlyFor: EXHIBITORS,
  },
  support: {
    type: 'LiveSupport',
    heading: 'Ask Us',
    icon: 'hands-helping',
    colour: 'clay',
    onlyFor: DELEGATES,
    settings: {
      LiveSupportWelcomeText:
        '<h3>Stuck, lost or locked out?</h3><p>Tell us what it is about. Somebody from the <b>help desk</b> writes to you here, and shows you by video if that is easier.</p>',
    },
  },
  scanLeads: { type: 'ScanLeads', heading: 'Scan a Badge', icon: 'id-badge', colour: 'sun', onlyFor: EXHIBITORS },
  leads: { type: 'ViewLeads', heading: 'Our Leads', icon: 'address-book', colour: 'sun', onlyFor: EXHIBITORS },
  help: { type: 'Contacts', heading: 'Help', icon: 'life-ring', colour: 'clay', data: 'Contacts' },
  settings: {
    type: 'AttendeeAppConsent',
    heading: 'My Settings',
    icon: 'user-cog',
    colour: 'plum',
    onlyFor: DELEGATES,
    settings: { PrivacyDefault: 'FullDetails', DataConsentLanguageId: idOf('English'), ProfileSurvey: PROFILE_SURVEY },
  },
  photo: { type: 'MyPhoto', heading: 'My Photo', icon: 'camera', colour: 'sun', onlyFor: DELEGATES },
  code: { type: 'QrCode', heading: 'My Badge', icon: 'qrcode', colour: 'water', onlyFor: DELEGATES },
  bars: { type: 'Barcode', heading: 'Lunch Code', icon: 'barcode', colour: 'leaf', onlyFor: DELEGATES },
} satisfies Record<string, Entry>;

/**
 * Thanks to `satisfies`, these are the literal keys of ENTRIES rather than any string, so a
 * misspelt name already fails in type checking, also in the modules that import this type.
 */
export type ComponentName = keyof typeof ENTRIES;

/**
 * Object.keys() keeps the order of definition, so moving an entry in the table moves its component
 * in the list. The cast is needed because the method is typed as returning plain strings.
 */
const NAMES = Object.keys(ENTRIES) as ComponentName[];

/**
 * The id depends on the entry's key, not on its heading or type. A heading can be reworded without
 * effect on it, but a renamed key gives a new id, and data stored under the old one no longer
 * matches.
 */
export const componentIdOf = (name: ComponentName) => idOf(`component ${name}`);

/**
 * The table is fixed once the module has loaded, so whatever depends on the calendar is added here
 * on each call. For other names the condition is false, and spreading false adds nothing. These
 * members come last and would win over settings of the same name.
 */
export const components = (calendar: EventCalendar) =>
  NAMES.map((name) => ({
    ...componentRecord(name, ENTRIES[name]),
    ...(name === 'meet' && meetingDays(calendar)),
    ...(name === 'exhibition' && hallHours(calendar)),
  }));

/**
 * One option for each day of the event, at '0000' of that day, as UTC text. The days come from the
 * calendar passed in, so they can't stand in ENTRIES.
 */
const meetingDays = (calendar: EventCalendar) => ({
  ScheduledMeetingUtcDateOptions: EVENT_DAYS.map((day) => utcText(calendar.moment(day, '0000'))),
});

/** Somebody is at the stands day and night, so that there is always something to try. */
const hallHours = (calendar: EventCalendar) => ({
  VirtualExhibitions: [
    { StartDateTimeUtc: utcText(calendar.moment(1, '0000')), EndDateTimeUtc: utcText(calendar.moment(3, '2359')) },
  ],
});

/** What a signed-in attendee may open beyond the public pages. */
export const visibleComponentIds = ({ isExhibitor }: { isExhibitor: boolean }) =>
  NAMES.filter((name) => {
    // The annotation widens the type: public entries have no `onlyFor` at all in ENTRIES, and
    // reading it from the union of their exact types would not compile.
    const { onlyFor }: Entry = ENTRIES[name];
    // Public entries drop out because their `onlyFor` is undefined. Of the others, an exhibitor
    // gets all, and anybody else gets those not marked EXHIBITORS: `myAgenda` goes to both,
    // `leads` to exhibitors only, and `news` to neither.
    return onlyFor && (isExhibitor || onlyFor !== EXHIBITORS);
  }).map(componentIdOf);

/**
 * Lays the entry's settings over the common defaults. `practical` has no settings, so its
 * ShowPageBanner stays false, while `venue` turns it to true. That works only because the settings
 * are spread last.
 */
function componentRecord(name: ComponentName, entry: Entry): MobileAppComponent {
  const { sign, ground } = COLOURS[entry.colour];
  // Three cases follow from `onlyFor`. `news` has none: no login, Visibility ['All']. `messages`
  // has DELEGATES: login, ['All']. `leads` has EXHIBITORS: login, ['Exhibitors']. Even an empty
  // array would require login, because the check is for undefined alone.
  return {
    Id: componentIdOf(name),
    Type: entry.type,
    Heading: entry.heading,
    Icon: { CssClass: '', CssClassPro: `fa fa-${entry.icon}` },
    UseDefaultIconSettings: false,
    IconColor: sign,
    IconBorderColor: ground,
    IconBackgroundColor: ground,
    IconTextColor: INK,
    SelectedIconColor: '#FFFFFF',
    SelectedIconBackgroundColor: sign,
    RequiresLogin: entry.onlyFor !== undefined,
    Visibility: entry.onlyFor ?? DELEGATES,
    ComponentDataField: entry.data ?? '',
    ShowAds: false,
    ShowPageBanner: false,
    DynamicDocumentId: null,
    ...entry.settings,
  };
}

/**
 * Must stay a function declaration, which is hoisted: ENTRIES calls it while the module loads,
 * before this line is reached. An arrow function in a const would not be initialised by then.
 */
function wallLocations() {
  // The ids are built from the same text as in agendaItemIdOf(), so a location shares its id with
  // an agenda item of exactly the same name. One changed letter gives a different id.
  return [
    { Name: 'Ride: The Green Wave', Location: 'Bicycle park', Type: 'Function' },
    { Name: 'Build a Parklet Before Lunch', Location: 'Workshop', Type: 'Session' },
    { Name: 'Canopy Dinner', Location: 'Glasshouse', Type: 'Function' },
  ].map((location) => ({ Id: idOf(`agenda ${location.Name}`), ...location }));
}

/**
 * Numbers the colour pairs as flat settings, Post1 to Post6, for the wall and the leader board
 * alike. It is hoisted for the same reason as wallLocations().
 */
function postColours() {
  // The five pairs in the order of COLOURS, then one more in INK. Another pair added to COLOURS
  // would become the sixth and push this one to seventh.
  const colours = [...Object.values(COLOURS), { sign: INK, ground: '#F0E4CC' }];
  // Each pair yields two members, so six pairs give an object of 12. With leaf first, index 0
  // gives Post1BackgroundColor '#D9EBD3' and Post1TextColor '#2C6B47'.
  return Object.fromEntries(
    colours.flatMap(({ sign, ground }, index) => [
      [`Post${index + 1}BackgroundColor`, ground],
      [`Post${index + 1}TextColor`, sign],
    ]),
  );
}
