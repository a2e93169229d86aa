import type { MobileAppConfiguration, UserDetails } from '../src/core/records';
import type { RegistrationCategory } from '../src/data/records/people';

/**
 * One event as its organiser made it, and only the organiser changes it. The platform publishes it; the app never sees
 * this form.
 */
export interface EventContent {
  /** `UserDetails` is null, and storage ids are left out: publishing gives them. */
  configuration: MobileAppConfiguration;
  /** Data of the components that have any, by component id. */
  componentData: Record<string, unknown>;
  /** The attendee directory. */
  attendees: DirectoryEntry[];
  accounts: Account[];
  /** A page of the organiser's about this person, as markup, or null. */
  dynamicDocument(id: string, person: DirectoryEntry): string | null;
  /** What people type to open the event. */
  appCode: string;
  eventSlug: string;
  slug: string;
  /** The organiser has withdrawn the event. */
  deleted?: boolean;
  /** Draws the picture at this path as SVG, or answers null. Its address is `<origin>/pictures/<path>`. */
  picture(path: string): string | null;
  /** The PDF file of this name, or null. Its address is `<origin>/documents/<name>`. */
  document?(name: string): Uint8Array | null;
}

/** Someone in the attendee directory, with whatever else is known of them. */
export interface DirectoryEntry {
  ContactId: string;
  DisplayName: string;
  FirstName: string;
  LastName: string;
  Organization: string;
  State: string | null;
  Country: string;
  PhotoUri: string | null;
  Position?: string | null;
  /** The number on the badge. */
  ContactIdentifier?: string;
  RegistrationTypeGroups?: RegistrationCategory[];
}

/** What an event is made from. `now` is in milliseconds since 1970. */
export type CreateEvent = (options: {
  origin: string;
  now: number;
  attendees?: number;
  sessions?: number;
  documents?: number;
  exhibitors?: number;
}) => EventContent;

/** Someone who can sign in. */
export interface Account {
  email: string;
  password: string;
  /** For sign-in links. */
  token: string;
  details: Omit<UserDetails, 'SessionId'>;
  /** Data made for this attendee alone, by component id and data name. */
  contactData: { componentId: string; name: string; data: unknown }[];
}
