import { batch, computed, type Signal, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { isOnline } from '../../core/offline/connection';
import { membersOf } from '../../core/outsideData';
import { tellFailure } from '../../core/waiting/underMask';
import { type ChatRelayMessage, type ChatSettings, getId } from './ChatSettings';
import { type ChatMessage, toStoreModelFromMessage, withMessages } from './messages/ChatMessage';
import { ChatTable } from './messages/ChatTable';
import { type Outgoing, relay, toOutgoing, toRelayMessage, toRow, toSummary } from './messages/outgoing';

/** By chat id. They outlast the screen: a message may fail after the attendee has gone on. */
const drafts = new Map<string, Signal<string>>();
/** The end of each chat as it was left: it stands in while the chat is read anew. */
const lastSeen = new Map<string, readonly ChatMessage[]>();
const LAST_SEEN = 100;

/** One open chat: its history, what others say now, and the attendee's own messages on their way. */
export class Chat {
  readonly id: string;
  private readonly known = signal<readonly ChatMessage[]>([]);
  readonly messages = computed(() =>
    this.isLoading.value ? withMessages(lastSeen.get(this.id) ?? [], this.known.value) : this.known.value,
  );
  readonly sending = signal<readonly Outgoing[]>([]);
  readonly isLoading = signal(false);
  /** What stands in the field. */
  readonly draft: Signal<string>;
  private readonly table: ChatTable;
  private readonly stopFollowing: (() => void) | undefined;
  private lastSend: Promise<unknown> = Promise.resolve();
  /** It may have arrived all the same: sent again under the same keys, it is there once. */
  private unconfirmed: Outgoing | undefined;
  private readonly closing = new AbortController();

  constructor(readonly settings: ChatSettings) {
    this.id = getId(settings);
    this.draft = drafts.get(this.id) ?? signal('');
    drafts.set(this.id, this.draft);
    this.table = new ChatTable(this.id, settings.access, this.closing.signal);
    if (settings.isMeetingHubPopup) return;

    const history = this.readHistory();
    this.stopFollowing = follow({
      groupId: this.id,
      chatRoomName: settings.context === 'MeetingHub' ? settings.chatRoomName : undefined,
      on: { chatMessageAdded: ({ Message }) => this.hear(Message) },
      catchUp: () => history.then(() => (this.closing.signal.aborted ? undefined : this.read())),
    });
  }

  /** Sends what stands in the field. */
  async onSendMessage() {
    const text = this.draft.peek();
    if (text === '') {
      const headingIcon = 'fas fa-info-circle';
      const request = getMessage('PleaseEnterAMessage', 'Please enter a message');
      return void MessageBox.alert(getMessage('Error', 'Error'), request, { headingIcon });
    }
    this.draft.value = '';
    await this.sendMessage(text);
  }

  /** Sends a text as it is, and answers whether it was stored. If not, it stands in the field and the attendee knows. */
  sendMessage(text: string, isNewChatSession = false): Promise<boolean> {
    const outgoing = this.unconfirmed?.text === text ? this.unconfirmed : toOutgoing(text);
    this.unconfirmed = undefined;
    const { newLiveSupportMessageId } = this.settings;
    if (isNewChatSession && newLiveSupportMessageId) newLiveSupportMessageId.value = outgoing.MessageId;
    this.sending.value = [...this.sending.peek(), outgoing];
    const isSent = this.lastSend.then(() => this.deliver(outgoing));
    this.lastSend = isSent;
    return isSent;
  }

  dispose() {
    this.closing.abort();
    this.stopFollowing?.();
    if (!this.settings.isMeetingHubPopup) lastSeen.set(this.id, this.messages.peek().slice(-LAST_SEEN));
  }

  private async readHistory() {
    if (!isOnline()) return;
    this.isLoading.value = true;
    try {
      await this.read();
    } catch (error) {
      const text = getMessage('UnableToFetchChatMessages', 'Unable to fetch Chat Messages');
      if (this.settings.isOptional) logFailure('Reading a chat', error);
      else if (!this.closing.signal.aborted) tellFailure({ what: 'Reading a chat', text }, error);
    }
    this.isLoading.value = false;
  }

  private read() {
    return this.table.read((messages) => this.add(messages));
  }

  private hear(relayed: unknown) {
    if (membersOf(relayed).groupId === this.id) this.add([toStoreModelFromMessage(relayed)]);
  }

  private add(messages: (ChatMessage | null)[]) {
    this.known.value = withMessages(this.known.peek(), messages);
  }

  private async deliver(outgoing: Outgoing) {
    if (!this.sending.peek().includes(outgoing)) return false;
    try {
      if (!isOnline()) throw new Error('Offline');
      const row = toRow(outgoing, await this.table.getTimeStamp(), this.settings);
      this.announce(outgoing, toRelayMessage(row, await this.table.insert(row)));
      return true;
    } catch (error) {
      if (this.settings.isOptional) logFailure('Sending message. Error', error);
      else this.takeBack(outgoing, error);
      return false;
    }
  }

  private announce(outgoing: Outgoing, relayed: ChatRelayMessage) {
    const { settings } = this;
    relay(relayed, settings).catch((error) => logFailure('Invocation of relayMessage failed. Error', error));
    batch(() => {
      this.sending.value = this.sending.peek().filter((other) => other !== outgoing);
      this.add([toStoreModelFromMessage(relayed)]);
    });
    if (settings.chatRoomName !== 'MeetingHubMessages') return;
    // Whatever becomes of it, the message has been sent.
    queueMicrotask(() => settings.onMeetingHubMessageSent?.(toSummary(relayed, settings)));
  }

  /** With all that waited behind it: those would make no sense without it. */
  private takeBack(failed: Outgoing, error: unknown) {
    const texts = [...this.sending.peek().map(({ text }) => text), this.draft.peek()];
    this.unconfirmed = failed;
    this.sending.value = [];
    this.draft.value = texts.filter(Boolean).join('\n');
    const text = getMessage('UnableToSendChatMessage', 'Your message could not be sent. Please try again.');
    tellFailure({ what: 'Sending message. Error', text }, error);
  }
}
