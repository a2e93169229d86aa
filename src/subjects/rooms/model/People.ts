/*
 * Joins the participants of a connection with what the event's lists know about them, by the
 * contact id inside each identity. The lists are read once, on construction, and arrive later:
 * until then names come from the identity alone. Because they are signals, descriptions read while
 * drawing are filled in by themselves.
 */
import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { getAttendeeList, type ListedAttendee } from '../../../data/attendeeList';
import { type Contact, getMeetingHubContacts } from '../../contacts/contacts';
import type { VideoRoom } from '../../video/VideoRoom';
import { getContactId, getDisplayInfo } from '../identity';
import type { ListedParticipant } from '../RoomSettings';

/** Who the participants are, as far as the event's lists know them. */
export class People {
  /**
   * Empty while there is no connection. It is computed anew when participants change and when the
   * attendee list arrives.
   */
  readonly listed = computed(() => this.room.value?.participants.value.map((other) => this.describe(other)) ?? []);
  private readonly contactData = signal<ReadonlyMap<string, ListedAttendee>>(new Map());
  private readonly hubContacts = signal<ReadonlyMap<string, Contact>>(new Map());

  constructor(
    private readonly room: ReadonlySignal<VideoRoom | null>,
    withMeetingHub = false,
  ) {
    this.read(withMeetingHub);
  }

  /**
   * The listed name goes before the one in the identity. Somebody who isn't listed has neither
   * initials nor photo here.
   */
  describe({ sid, identity }: { sid: string; identity: string }): ListedParticipant {
    const { displayName } = getDisplayInfo({ identity });
    const known = this.contactData.value.get(getContactId({ identity }));
    if (!known) return { sid, identity, displayName };
    const { DisplayName, Initials, PhotoUri } = known;
    return { sid, identity, displayName: DisplayName ?? displayName, initials: Initials, photo: PhotoUri };
  }

  /** Of somebody who needn't be here. */
  nameOf(contactId: string | undefined) {
    return this.contactData.value.get(contactId ?? '')?.DisplayName;
  }

  hubContactOf(participant: { identity: string }) {
    return this.hubContacts.value.get(getContactId(participant));
  }

  /** Told at once, and whenever somebody has come or gone. Returns the function that stops it. */
  onChange(listener: (listed: ListedParticipant[]) => void) {
    // Undefined, and not an empty string, so that an empty room is told as well: its joined sids
    // are an empty string.
    let told: string | undefined;
    return this.listed.subscribe((listed) => {
      const present = listed.map(({ sid }) => sid).join();
      if (present === told) return;
      told = present;
      listener(listed);
    });
  }

  private async read(withMeetingHub: boolean) {
    this.contactData.value = await getAttendeeList();
    if (withMeetingHub) this.hubContacts.value = await getMeetingHubContacts();
  }
}
