/*
 * Holds one chat open: it reads the history, follows the hub for new messages and sends the
 * attendee's lines one after another. What comes in by any of these ways is merged into `known` by
 * `add`, and `messages` is the list to show. A line to send enters `sending`, waits on `lastSend`
 * and reaches `deliver`, which stores it and only then relays it, or hands it back to the field
 * through `takeBack`. Unless the chat is optional, draft and queue belong to its id, so they
 * outlast `dispose` and are shared by chats open under that id.
 */
import { batch, computed, effect, type Signal, signal, untracked } from '@preact/signals';
import { getMessage } from '../../core/app';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { isOnline } from '../../core/offline/connection';
import { membersOf } from '../../core/outsideData';
import { tellFailure } from '../../core/waiting/underMask';
import { offersSignIn } from '../../data/tellRefusal';
import { type ChatRelayMessage, type ChatSettings, getId } from './ChatSettings';
import { type ChatMessage, toStoreModelFromMessage, withMessages } from './messages/ChatMessage';
import { ChatTable } from './messages/ChatTable';
import { type Outgoing, relay, toOutgoing, toRelayMessage, toRow, toSummary } from './messages/outgoing';
import { Unsent, unsentIn } from './messages/Unsent';

/** The end of each chat as it was left: it stands in while the chat is read anew. */
const lastSeen = new Map<string, readonly ChatMessage[]>();
const LAST_SEEN = 100;

/** One open chat: its history, what others say now, and the attendee's own messages on their way. */
export class Chat {
  readonly id: string;
  private readonly known = signal<readonly ChatMessage[]>([]);
  /**
   * `known` starts empty, so the last seen end fills in while loading. Afterwards `known` counts
   * alone, and what the table no longer has disappears.
   */
  readonly messages = computed(() =>
    this.isLoading.value ? withMessages(lastSeen.get(this.id) ?? [], this.known.value) : this.known.value,
  );
  readonly sending: Signal<readonly Outgoing[]>;
  readonly isLoading = signal(false);
  /** Until the history has been read to its end once. */
  private readonly isMissing = signal(true);
  /** What stands in the field. */
  readonly draft: Signal<string>;
  private readonly unsent: Unsent;
  private readonly table: ChatTable;
  private readonly stopFollowing: (() => void) | undefined;
  private readonly stopResuming: (() => void) | undefined;
  private readonly closing = new AbortController();

  constructor(readonly settings: ChatSettings) {
    this.id = getId(settings);
    this.unsent = settings.isOptional ? new Unsent() : unsentIn(this.id);
    this.unsent.turnTo(settings.conversation);
    this.draft = this.unsent.draft;
    this.sending = this.unsent.sending;
    this.table = new ChatTable(this.id, settings.access, this.closing.signal);
    if (settings.isMeetingHubPopup) return;

    const history = this.readHistory();
    this.stopFollowing = follow({
      groupId: this.id,
      chatRoomName: settings.context === 'MeetingHub' ? settings.chatRoomName : undefined,
      on: { chatMessageAdded: ({ Message }) => this.hear(Message) },
      // Waits for the first reading, which catches its own errors, so that the two don't run side
      // by side; a chat closed by then reads nothing.
      catchUp: () => history.then(() => (this.closing.signal.aborted ? undefined : this.read())),
    });
    this.stopResuming = effect(() => {
      const lines = this.unsent.interrupted.value;
      // `untracked` keeps the effect tied to `interrupted` alone. `resume` empties that list, so
      // the effect runs once more and finds nothing to do.
      if (lines.length > 0) untracked(() => this.resume(lines));
    });
  }

  /** A live chat is another one each time, with the same history. */
  turnTo(conversation: string | undefined) {
    this.unsent.turnTo(conversation);
  }

  /** Sends what stands in the field. */
  async onSendMessage() {
    const text = this.draft.peek();
    if (text === '') {
      const headingIcon = 'fas fa-info-circle';
      const request = getMessage('PleaseEnterAMessage', 'Please enter a message');
      return void MessageBox.alert(getMessage('Error', 'Error'), request, { headingIcon });
    }
    // One batch, so the field empties and the lines join `sending` in a single update.
    await Promise.all(batch(() => this.unsent.takeDraft().map((line) => this.send(line))));
  }

  /** Sends a text as it is, and answers whether it was stored. If not, it stands in the field and the attendee knows. */
  sendMessage(text: string, isNewChatSession = false): Promise<boolean> {
    const outgoing = toOutgoing(text);
    const { newLiveSupportMessageId } = this.settings;
    if (isNewChatSession && newLiveSupportMessageId) newLiveSupportMessageId.value = outgoing.MessageId;
    return this.send(outgoing);
  }

  dispose() {
    // Stops the reading of history; lines on their way are still sent.
    this.closing.abort();
    this.stopFollowing?.();
    this.stopResuming?.();
    // Of 250 messages, 151 to 250 are kept. A reply box has read none, and would overwrite an end
    // that a full chat left under the same id.
    if (!this.settings.isMeetingHubPopup) lastSeen.set(this.id, this.messages.peek().slice(-LAST_SEEN));
  }

  private send(outgoing: Outgoing) {
    this.sending.value = [...this.sending.peek(), outgoing];
    // Each line waits for the one before. `deliver` answers false on a failed insert rather than
    // rejecting, as a rejected `lastSend` would keep later lines from being tried.
    const isSent = this.unsent.lastSend.then(() => this.deliver(outgoing));
    this.unsent.lastSend = isSent;
    return isSent;
  }

  private resume(lines: readonly Outgoing[]) {
    batch(() => {
      this.unsent.interrupted.value = [];
      for (const line of lines) this.send(line);
    });
  }

  private async readHistory() {
    // Offline, `isMissing` stays true and the history is left to a later `catchUp`.
    if (!isOnline()) return;
    this.isLoading.value = true;
    try {
      await this.read();
    } catch (error) {
      const text = getMessage('UnableToFetchChatMessages', 'Unable to fetch Chat Messages');
      if (this.settings.isOptional) logFailure('Reading a chat', error);
      else if (!this.closing.signal.aborted) {
        tellFailure({ what: 'Reading a chat', text, while: () => this.isMissing.value }, error);
      }
    }
    this.isLoading.value = false;
  }

  private async read() {
    await this.table.read((messages) => this.add(messages));
    this.isMissing.value = false;
  }

  private hear(relayed: unknown) {
    if (membersOf(relayed).groupId === this.id) this.add([toStoreModelFromMessage(relayed)]);
  }

  private add(messages: (ChatMessage | null)[]) {
    this.known.value = withMessages(this.known.peek(), messages);
  }

  private async deliver(outgoing: Outgoing) {
    // An earlier failure may have taken this line back while it waited: when `one` fails, `two`
    // ends here, without an insert or a second alert.
    if (!this.sending.peek().includes(outgoing)) return false;
    try {
      // Thrown so that being offline takes the same way back as a failed insert.
      if (!isOnline()) throw new Error('Offline');
      const row = toRow(outgoing, await this.table.getTimeStamp(), this.settings);
      this.announce(outgoing, toRelayMessage(row, await this.table.insert(row)));
      return true;
    } catch (error) {
      if (this.settings.isOptional) logFailure(SENDING, error);
      else this.takeBack(error);
      return false;
    }
  }

  private announce(outgoing: Outgoing, relayed: ChatRelayMessage) {
    const { settings } = this;
    // The message is stored by now. A failed relay is only logged, because passing it on to
    // `deliver` would return a sent line to the field.
    relay(relayed, settings).catch((error) => logFailure('Invocation of relayMessage failed. Error', error));
    // Done together, so that nobody sees the line twice, or not at all, while it moves from
    // `sending` to `known`.
    batch(() => {
      this.sending.value = this.sending.peek().filter((other) => other !== outgoing);
      this.add([toStoreModelFromMessage(relayed)]);
    });
    if (settings.chatRoomName !== 'MeetingHubMessages') return;
    // Whatever becomes of it, the message has been sent.
    queueMicrotask(() => settings.onMeetingHubMessageSent?.(toSummary(relayed, settings)));
  }

  private takeBack(error: unknown) {
    this.unsent.takeBack();
    // Such an error gets no alert from here, but the lines are back in the field already.
    if (offersSignIn(error)) return logFailure(SENDING, error);
    const text = getMessage('UnableToSendChatMessage', 'Your message could not be sent. Please try again.');
    tellFailure({ what: SENDING, text }, error);
  }
}

const SENDING = 'Sending message. Error';
