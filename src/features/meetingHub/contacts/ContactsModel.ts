import { computed, signal } from '@preact/signals';
import { getMyContactId } from '../../../core/attendee';
import { underBriefMask } from '../../../core/waiting/underMask';
import type { MeetingHubContact } from '../../../data/records/meetings';
import { type Arrangement, arrange } from '../../../data/stores/arrange';
import type { Card } from '../../../navigation/cards/Card';
import type { PersonTab } from '../../../subjects/contacts/ContactPage';
import { findContact } from '../../../subjects/contacts/contacts';
import { DirectoryModel } from '../../../subjects/directories/DirectoryModel';
import { connections, refreshConnections } from '../../../subjects/meetingHub/MeetingHubHelper';
import { getOnlineIds } from '../../../subjects/presence/StayOnlineHelper';
import type { ListSource } from '../../../ui/list/lines';
import { byConnectionGroup, byName, type ConnectedContact, connectedContacts } from './connected/connectedContacts';
import { ContactFilter } from './filter/ContactFilter';
import { hubDirectoryOf } from './hubDirectory';

/** The contacts page of the meeting hub: who is there, who has asked whom, and with whom the attendee is connected. */
export class ContactsModel extends DirectoryModel<MeetingHubContact> {
  readonly tab = signal('attendees');
  readonly onlineContactsOnly = signal(false);
  readonly filter = new ContactFilter(this.card, this.store);

  private readonly connected = computed(() => connectedContacts(connections.value, this.store.records));
  /** By the names of their tabs. */
  readonly lists = {
    Invites: listOf(() => this.connected.value.invites, byConnectionGroup),
    Connections: listOf(() => this.connected.value.accepted, byName),
  };
  /** How many wait for the attendee's answer. */
  readonly unanswered = computed(() => this.connected.value.invites.filter(({ isAsking }) => isAsking).length);

  constructor(card: Card) {
    super(card, hubDirectoryOf(card.component.Id));
    this.store.filter('others', ({ Id }) => Id !== getMyContactId());
    this.showOnline(false);
  }

  /** The list follows who comes and goes. */
  showOnline(only: boolean) {
    this.onlineContactsOnly.value = only;
    this.store.filter('online', only ? ({ Id }) => getOnlineIds().has(Id) : null);
  }

  protected override async renew() {
    refreshConnections();
    await super.renew();
  }

  /** Pushes of the meeting hub name the one who has written, asked or called, and may say what it is about. */
  protected override async autoNavigateToItem(contactId: string, type = '') {
    const contact = await underBriefMask(() => findContact(contactId));
    if (contact) this.card.push('meetingHubContact', { contactId, contact, tab: TABS[type] });
  }
}

const TABS: Record<string, PersonTab> = { chat: 'chat', message: 'messages', meeting: 'requestMeeting' };

const listOf = (
  contacts: () => readonly ConnectedContact[],
  order: Arrangement<ConnectedContact>,
): ListSource<ConnectedContact> => ({
  groups: computed(() => arrange(contacts(), order)),
  question: signal(null),
  keyOf: ({ Id }) => Id,
});
