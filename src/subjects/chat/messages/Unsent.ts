import { batch, signal } from '@preact/signals';
import { followDraft } from '../../../data/drafts';
import { type Outgoing, toOutgoing } from './outgoing';

/** As it lies on the device. */
interface Kept {
  text: string;
  sending: readonly Outgoing[];
  returned: readonly Outgoing[];
  conversation?: string;
}

/**
 * What the attendee says in one chat, until it has arrived. It outlasts the screen, since a message may fail after they
 * have gone on, and a killed app.
 */
export class Unsent {
  /** What stands in the field. */
  readonly draft = signal('');
  readonly sending = signal<readonly Outgoing[]>([]);
  /** Lines go one after the other, whichever screen of the chat sends them. */
  lastSend: Promise<unknown> = Promise.resolve();
  /** They were on their way when the app was killed, and wait for the chat to be opened. */
  readonly interrupted = signal<readonly Outgoing[]>([]);
  /** Back in the field. They may have arrived all the same: sent again under the same keys, they are there once. */
  private returned: readonly Outgoing[] = [];
  private conversation: string | undefined;

  constructor() {
    // Whoever empties the field has done with them: the same words typed later are a line of their own.
    this.draft.subscribe((text) => {
      if (!text) this.returned = [];
    });
  }

  /** Brings back what the device holds, and keeps every change for as long as the app runs. */
  keep(chatId: string) {
    followDraft<Kept>(`chat-${chatId}`, {
      current: () => this.kept(),
      restore: (kept) => {
        if (kept.conversation !== this.conversation) return;
        this.returned = [...kept.returned, ...this.returned];
        batch(() => {
          this.draft.value ||= kept.text;
          this.interrupted.value = kept.sending;
        });
      },
    });
  }

  /** What was being written in a live chat isn't meant for the next one. */
  turnTo(conversation: string | undefined) {
    if (conversation === this.conversation) return;
    this.conversation = conversation;
    this.draft.value = '';
  }

  /** Empties the field. Lines that had come back to it are what they were, and what was added is another one. */
  takeDraft(): Outgoing[] {
    let text = this.draft.peek();
    const lines: Outgoing[] = [];
    for (const line of this.returned) {
      if (text !== line.text && !text.startsWith(`${line.text}\n`)) continue;
      lines.push(line);
      text = text.slice(line.text.length + 1);
    }
    this.draft.value = '';
    return text ? [...lines, toOutgoing(text)] : lines;
  }

  /** Into the field, with all that waits behind it: those would make no sense without it. */
  takeBack() {
    const lines = this.sending.peek();
    const texts = [...lines.map(({ text }) => text), this.draft.peek()];
    this.returned = [...lines, ...this.returned];
    batch(() => {
      this.sending.value = [];
      this.draft.value = texts.filter(Boolean).join('\n');
    });
  }

  private kept(): Kept | null {
    const { returned, conversation } = this;
    const text = this.draft.value;
    const sending = [...this.interrupted.value, ...this.sending.value];
    return text || sending.length > 0 ? { text, sending, returned, conversation } : null;
  }
}

const ofChats = new Map<string, Unsent>();

/** The same for all who open this chat. */
export function unsentIn(chatId: string) {
  const known = ofChats.get(chatId);
  if (known) return known;
  const unsent = new Unsent();
  unsent.keep(chatId);
  ofChats.set(chatId, unsent);
  return unsent;
}
