/** What the local platform and the guest's page tell each other. */

export interface GuestView {
  name: string;
  photo: string | null;
  /** Those who can sign in, and so be invited. */
  attendees: { id: string; name: string }[];
  /** What was said to the room, the latest last. */
  messages: string[];
}

export interface GuestInvitation {
  type: 'PreScheduledMeeting' | 'MeetingHubCall' | 'Exhibition';
  contactIds: string[];
  note: string;
  audioOnly?: boolean;
}
