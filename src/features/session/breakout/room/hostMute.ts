export interface Whereabouts {
  contactId: string;
  topic: string;
  roomNumber: number | undefined;
}

interface Effect {
  mutes: boolean;
  /** The mic button stays as it is when left out. */
  button?: 'enabled' | 'disabled';
}

/** What a host's message means for this attendee. Nobody's microphone is ever opened from afar. */
export function hostMuteOf(message: Readonly<Record<string, unknown>>, me: Whereabouts): Effect {
  const { ContactId, RoomTopic, RoomNumber, IsMuted } = message;
  const mutes = IsMuted === true;
  if (ContactId) return { mutes: mutes && ContactId === me.contactId };
  if (RoomTopic !== me.topic || RoomNumber !== me.roomNumber) return { mutes: false };
  return { mutes, button: mutes ? 'disabled' : 'enabled' };
}
