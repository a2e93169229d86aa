/*
 * Says which card draws which type of component, without importing any feature up front. Each
 * entry gives lazily a function that imports a module and picks one export from it; as the import
 * stands inside the function, the module is not loaded before that function is called. Cards that
 * have a constant are made once and reused in the table, so both ways lead to the same value. A
 * new type needs an entry in the table to appear in the navigation.
 */
import type { CardTable } from '../navigation/cards/Card';
import { lazily } from './lazily';

/**
 * The path is written out in the import, not put together from parts: that lets the bundler split
 * the feature into a chunk of its own, and the compiler check that the export exists.
 */
export const agendaCard = lazily(async () => (await import('../features/agenda/AgendaCard')).AgendaCard);
/**
 * Speakers are not shown by this card: their type has one of its own in the table, from a
 * neighbouring folder.
 */
export const attendeesCard = lazily(
  async () => (await import('../features/people/directory/AttendeesCard')).AttendeesCard,
);
/**
 * In the table this is the card of ScanContacts. The type Contacts is another one and gets
 * ContactsCard from the content features, so the constant's name must not be taken for the type's.
 */
export const contactsCard = lazily(
  async () => (await import('../features/meetingHub/contacts/ScanContactsCard')).ScanContactsCard,
);
/**
 * The table lists this under ResourceGallery; the constant goes by the feature's folder instead.
 */
export const libraryCard = lazily(
  async () => (await import('../features/content/library/ResourceGalleryCard')).ResourceGalleryCard,
);
/**
 * Missed meetings are a type with a card of their own, not a state of this one.
 */
export const meetingsCard = lazily(async () => (await import('../features/meetings/MeetingsCard')).MeetingsCard);
/**
 * Sponsors lie in the same feature, but their type has a separate card and a separate import.
 */
export const exhibitorsCard = lazily(
  async () => (await import('../features/exhibitors/ExhibitorsCard')).ExhibitorsCard,
);
/**
 * Serves the type SocialWall. The feed behind the type Twitter is a different card, though both
 * belong to the social features.
 */
export const wallCard = lazily(async () => (await import('../features/social/wall/SocialWallCard')).SocialWallCard);

/**
 * The card of each component type. Types that are not listed have none: a component of theirs gets no
 * entry in the navigation. (`LogIn` and `LogOut` belong to the navigation itself.)
 */
export const cards: CardTable = {
  Attendees: attendeesCard,
  Gamification: lazily(async () => (await import('../features/gamification/GamificationCard')).GamificationCard),
  Exhibitors: exhibitorsCard,
  Sponsors: lazily(async () => (await import('../features/exhibitors/sponsors/SponsorsCard')).SponsorsCard),
  Speakers: lazily(async () => (await import('../features/people/speakers/SpeakersCard')).SpeakersCard),
  News: lazily(async () => (await import('../features/social/news/NewsCard')).NewsCard),
  SocialLeaderBoard: lazily(
    async () => (await import('../features/social/leaderBoard/LeaderBoardCard')).LeaderBoardCard,
  ),
  Agenda: agendaCard,
  TableAllocation: lazily(async () => (await import('../features/tables/TableAllocationsCard')).TableAllocationsCard),
  SessionSurvey: lazily(async () => (await import('../features/live/surveys/SessionSurveysCard')).SessionSurveysCard),
  MyAgenda: lazily(async () => (await import('../features/agenda/myAgenda/MyAgendaCard')).MyAgendaCard),
  Meetings: meetingsCard,
  MissedMeetings: lazily(
    async () => (await import('../features/meetings/missed/MissedMeetingsCard')).MissedMeetingsCard,
  ),
  Contacts: lazily(async () => (await import('../features/content/contacts/ContactsCard')).ContactsCard),
  InAppPurchases: lazily(
    async () => (await import('../features/content/tickets/InAppPurchasesCard')).InAppPurchasesCard,
  ),
  Alerts: lazily(async () => (await import('../features/social/alerts/AlertsCard')).AlertsCard),
  Information: lazily(async () => (await import('../features/content/information/InformationCard')).InformationCard),
  AutoEventCheckIn: lazily(async () => (await import('../features/eventCheckIn/EventCheckInCard')).EventCheckInCard),
  QrCode: lazily(async () => (await import('../features/people/badges/badgeCards')).QrCodeCard),
  Barcode: lazily(async () => (await import('../features/people/badges/badgeCards')).BarcodeCard),
  MyPhoto: lazily(async () => (await import('../features/people/photo/MyPhotoCard')).MyPhotoCard),
  AttendeeAppConsent: lazily(async () => (await import('../features/people/settings/SettingsCard')).SettingsCard),
  InteractiveSite: lazily(
    async () => (await import('../features/content/site/InteractiveSiteCard')).InteractiveSiteCard,
  ),
  SocialWall: wallCard,
  Twitter: lazily(async () => (await import('../features/social/feed/SocialFeedCard')).SocialFeedCard),
  ScanContacts: contactsCard,
  EventNotes: lazily(async () => (await import('../features/content/notes/EventNotesCard')).EventNotesCard),
  LiveSupport: lazily(async () => (await import('../features/support/LiveSupportCard')).LiveSupportCard),
  ResourceGallery: libraryCard,
  ScanLeads: lazily(async () => (await import('../features/leads/ScanLeadsCard')).ScanLeadsCard),
  ViewLeads: lazily(async () => (await import('../features/leads/ViewLeadsCard')).ViewLeadsCard),
};
