import type { CardTable } from '../navigation/cards/Card';
import { UpcomingCard } from '../navigation/cards/UpcomingCard';
import { lazily } from './lazily';

export const agendaCard = lazily(async () => (await import('../features/agenda/AgendaCard')).AgendaCard);

/**
 * The card of each component type. Types that are not listed have none: a component of theirs gets no
 * entry in the navigation. (`LogIn` and `LogOut` belong to the navigation itself.)
 */
export const cards: CardTable = {
  Attendees: UpcomingCard,
  Gamification: UpcomingCard,
  Exhibitors: UpcomingCard,
  Sponsors: UpcomingCard,
  Speakers: UpcomingCard,
  News: lazily(async () => (await import('../features/social/news/NewsCard')).NewsCard),
  SocialLeaderBoard: UpcomingCard,
  Agenda: agendaCard,
  TableAllocation: UpcomingCard,
  SessionSurvey: UpcomingCard,
  MyAgenda: lazily(async () => (await import('../features/agenda/myAgenda/MyAgendaCard')).MyAgendaCard),
  Meetings: UpcomingCard,
  MissedMeetings: UpcomingCard,
  Contacts: lazily(async () => (await import('../features/content/contacts/ContactsCard')).ContactsCard),
  InAppPurchases: UpcomingCard,
  Alerts: lazily(async () => (await import('../features/social/alerts/AlertsCard')).AlertsCard),
  Information: lazily(async () => (await import('../features/content/information/InformationCard')).InformationCard),
  AutoEventCheckIn: lazily(async () => (await import('../features/eventCheckIn/EventCheckInCard')).EventCheckInCard),
  QrCode: UpcomingCard,
  Barcode: UpcomingCard,
  MyPhoto: UpcomingCard,
  AttendeeAppConsent: UpcomingCard,
  InteractiveSite: UpcomingCard,
  SocialWall: UpcomingCard,
  Twitter: lazily(async () => (await import('../features/social/feed/SocialFeedCard')).SocialFeedCard),
  ScanContacts: UpcomingCard,
  EventNotes: UpcomingCard,
  LiveSupport: UpcomingCard,
  ResourceGallery: UpcomingCard,
  ScanLeads: UpcomingCard,
  ViewLeads: UpcomingCard,
};
