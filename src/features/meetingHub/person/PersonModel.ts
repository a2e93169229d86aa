import { computed, effect, signal, untracked } from '@preact/signals';
import { getMyContactId } from '../../../core/attendee';
import { QuenvoEnabled } from '../../../core/event';
import type { MeetingHubContact } from '../../../data/records/meetings';
import type { Place } from '../../../navigation/Place';
import type { PersonTab } from '../../../subjects/contacts/ContactPage';
import { getMeetingId } from '../../../subjects/meetingHub/getMeetingId';
import {
  canCall,
  freeCallDisabled,
  getConnectionByContactId,
  isAccepted,
  meetingsDisabled,
  refreshConnections,
} from '../../../subjects/meetingHub/MeetingHubHelper';
import { nameOf } from '../../../subjects/people/appearance';
import type { PageEntry } from '../../../ui/pages/PageStack';
import { current, giveUp, hangUp } from '../call/CallSession';
import { type OpenPage, pagesOf, register } from './openPages';
import { tabsFor } from './tabs';

interface Opening {
  contact: MeetingHubContact;
  place: Place;
  /** The stack's entry, which tells when other pages lie over this one. */
  entry: PageEntry | undefined;
  tab: PersonTab | undefined;
  inRoom: boolean;
}

/** One person's page, as far as it remembers anything: their connection and the call have owners of their own. */
export class PersonModel implements OpenPage {
  readonly contactId: string;
  readonly contact: MeetingHubContact;
  readonly name: string;
  /** Names what the two share: their chat, their messages and, to each their own, the notes. */
  readonly pairId: string;
  readonly inRoom: boolean;
  readonly connection = computed(() => getConnectionByContactId(this.contactId));
  private readonly latest = computed(() => (current.value?.contactId === this.contactId ? current.value : null));
  /** The call or live chat with this very person. */
  readonly call = computed(() => {
    const phase = this.latest.value?.phase;
    return phase === 'ringing' || phase === 'connected' ? this.latest.value : null;
  });
  readonly hasLeftChat = computed(() => this.latest.value?.phase === 'left' && this.latest.value.isChat);
  readonly tabs = computed(() =>
    tabsFor({
      isAccepted: isAccepted(this.connection.value),
      freeCallDisabled: freeCallDisabled(),
      meetingsDisabled: meetingsDisabled(),
      hasVideo: QuenvoEnabled(),
      inRoom: this.inRoom,
    }),
  );
  private readonly chosen = signal<PersonTab | undefined>(undefined);

  constructor(private readonly opening: Opening) {
    const { contact, tab, inRoom } = opening;
    this.contact = contact;
    this.contactId = contact.Id;
    this.name = nameOf(contact);
    this.pairId = getMeetingId(getMyContactId(), contact.Id);
    this.inRoom = inRoom;
    this.chosen.value = tab;
  }

  get tab() {
    const { tabs, chosen } = this;
    return tabs.value.find(({ tab }) => tab === chosen.value)?.tab ?? tabs.value[0]?.tab ?? 'details';
  }

  get mayCall() {
    return canCall(this.connection.value);
  }

  get isOnScreen() {
    const { place, entry } = this.opening;
    return !this.inRoom && place.isInSight() && place.stack.top === entry;
  }

  /** Not while it slides away: an acceptance in that moment would open a room for somebody who has left. */
  get isShown() {
    const { place, entry } = this.opening;
    return !this.inRoom && place.shown.value && !entry?.leaving.value;
  }

  show(tab: PersonTab | undefined) {
    this.chosen.value = tab;
  }

  /**
   * Nobody goes on ringing at a person whose page they have left. A chat ends when its page is closed; the room of a
   * call lies over all pages.
   */
  follow() {
    refreshConnections();
    const remove = register(this);
    const stopWatching = effect(() => {
      if (!this.isShown) untracked(() => this.isUnseen && this.is('ringing') && giveUp());
    });
    return () => {
      stopWatching();
      remove();
      if (!this.isUnseen) return;
      if (this.is('ringing')) giveUp();
      if (this.hasLeftChat.peek() || (this.is('connected') && this.call.peek()?.isChat)) hangUp();
    };
  }

  private get isUnseen() {
    return !pagesOf(this.contactId).some(({ isShown }) => isShown);
  }

  private is(phase: 'ringing' | 'connected') {
    return this.call.peek()?.phase === phase;
  }
}
