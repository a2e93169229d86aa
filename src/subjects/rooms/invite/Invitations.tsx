/*
 * Holds what an attendee puts together to invite others into a room, and sends it through the
 * event's hub. The room's settings supply the contacts, which are read when the sheet is first
 * opened; the question narrows them into the one group that the list draws. Sending gathers picks,
 * note, room and sender into a single JSON text. The sheet must be destroyed with the room, which
 * dispose does.
 */
import { computed, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { getEventId } from '../../../core/event';
import { send } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import * as MessageBox from '../../../core/MessageBox';
import { tellFailure } from '../../../core/waiting/underMask';
import { holds } from '../../../data/stores/search';
import { Sheet } from '../../../ui/layers/Sheet';
import type { ListSource } from '../../../ui/list/lines';
import type { Contact } from '../../contacts/contacts';
import { asShown, getMyAppearance, nameOf } from '../../people/appearance';
import { getContactId } from '../identity';
import type { Room } from '../Room';
import type { RoomInvitation } from '../RoomSettings';
import { InvitationSheet } from './InvitationSheet';

const SLIDE_MS = 300;

/** Inviting others into a room. Picks, filter and note stay for as long as the room does. */
export class Invitations implements ListSource<Contact> {
  readonly question = signal('');
  readonly selectedContacts = signal<readonly Contact[]>([]);
  readonly note = signal(getMessage('AreYouFreeNowToJoinThisMeeting', 'Are you free now to join this meeting?'));
  private readonly contacts = signal<readonly Contact[]>([]);
  /**
   * Follows both signals: the list fills when the contacts arrive and narrows as the question
   * changes. It is one group without a heading.
   */
  readonly groups = computed(() => [
    { heading: '', items: getFilteredContacts(this.contacts.value, this.question.value) },
  ]);
  readonly title = getMessage('AddAttendeesToThisCall', 'Add Attendees to this Call');
  readonly sheet = new Sheet({
    css: 'toast-window-new roomInvitation',
    label: this.title,
    tall: true,
    keep: true,
    slideInMs: SLIDE_MS,
    onBack() {},
    draw: () => <InvitationSheet model={this} />,
  });

  constructor(
    readonly room: Room,
    private readonly settings: RoomInvitation,
  ) {}

  keyOf = ({ Id }: Contact) => Id;

  /**
   * The sheet comes up before the contacts are there. An empty answer isn't remembered as read, so
   * the next opening asks the source again.
   */
  async onContactSearchButtonTap() {
    this.sheet.show();
    if (this.contacts.peek().length === 0) this.contacts.value = await this.settings.contactsSource();
  }

  isSelected(contact: Contact) {
    return this.selectedContacts.value.some(({ Id }) => Id === contact.Id);
  }

  /**
   * Compares ids, so a contact can't be picked twice even if the list holds another object for the
   * same person.
   */
  onContactTap(contact: Contact) {
    if (!this.isSelected(contact)) this.selectedContacts.value = [...this.selectedContacts.peek(), contact];
  }

  /**
   * Compares objects: pass the one out of selectedContacts, since an equal copy removes nothing.
   */
  remove(contact: Contact) {
    this.selectedContacts.value = this.selectedContacts.peek().filter((other) => other !== contact);
  }

  /**
   * Does nothing unless the sheet is fully shown, so a tap on a sheet that is already leaving
   * sends no second invitation. Without picks the sheet stays open behind the alert.
   */
  async onSendInvitationTap() {
    if (this.sheet.state.peek() !== 'shown') return;
    if (this.selectedContacts.peek().length === 0) {
      return void MessageBox.alert(null, getMessage('NoAttendeeSelected', 'No attendee selected'));
    }
    // Hidden before the sending, whose outcome it doesn't await. Picks and note are kept, so after
    // a failure the attendee can open the sheet and send the same again.
    this.sheet.hide();
    try {
      const data = JSON.stringify(this.invitation());
      await send('attendeeRoomInvitation', { groupId: `attendeeRoomInvitation_${getEventId()}`, data });
    } catch (error) {
      const text = getMessage('UnableToSendInvitation', 'The invitation could not be sent. Please try again.');
      tellFailure({ what: 'Invocation of attendeeRoomInvitation failed. Error', text }, error);
    }
  }

  dispose() {
    this.sheet.destroy();
  }

  /**
   * The sender's organization and photo come from their own entry among the contacts, and are
   * empty without one; the name comes from getMyAppearance instead. A scheduled meeting's Id goes
   * before the itemId of the settings. Members that are undefined, such as roomSid without a
   * connection, are dropped by JSON.stringify.
   */
  private invitation() {
    const { type, itemId, invitedAttendeeRoomId, preScheduledMeeting } = this.settings;
    const contactId = getMyContactId();
    const me = asShown(this.contacts.peek().find(({ Id }) => Id === contactId) ?? {});
    return {
      itemId: preScheduledMeeting?.Id ?? itemId,
      type,
      contactIds: this.selectedContacts.peek().map(({ Id }) => Id),
      note: this.note.peek(),
      roomSid: this.room.room.peek()?.sid,
      requestingContact: {
        contactId,
        displayName: nameOf(getMyAppearance()),
        organization: me.Organization ?? '',
        photoUri: me.Photo ?? '',
      },
      roomContactIds: [contactId, ...this.room.people.listed.peek().map(getContactId)],
      invitedAttendeeRoomId,
      audioOnly: this.room.roomSettings.audioOnly,
      preScheduledMeeting,
    };
  }
}

/**
 * An empty text gives back the same array. Otherwise a match in either the name or the
 * organization is enough.
 */
function getFilteredContacts(contacts: readonly Contact[], text: string) {
  if (!text) return contacts;
  return contacts.filter((contact) => [nameOf(contact), contact.Organization].some((member) => holds(member, text)));
}
