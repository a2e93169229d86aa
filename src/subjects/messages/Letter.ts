import { batch, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import * as MessageBox from '../../core/MessageBox';
import { mayDiscard } from '../../core/mayDiscard';
import { isOnline } from '../../core/offline/connection';
import { underBriefMask } from '../../core/waiting/underMask';
import { isAnswer } from '../../data/cloud/untilAnswered';
import { followDraft, keepDraft } from '../../data/drafts';
import { post } from '../../data/rest';
import { tellRefusal } from '../../data/tellRefusal';
import { confirmSecond, tellFailedTry } from '../../data/unanswered';
import { askForFate, type Exchange, fateOf, type Try, timesIn } from './fate';

export interface Address {
  /** Of the page from which it is written. */
  componentId: string;
  /** Empty for the organiser. */
  recipientId: string;
}

interface Draft {
  text: string;
  lastTry: Try | null;
}

const SEND_TIMEOUT_MS = 60_000;

/**
 * What the attendee is writing to somebody. The platform gets no key with it and would take a second try for a second
 * letter: the conversation tells what has become of the first.
 */
export class Letter {
  readonly text = signal('');
  /** The text is on its way: it stays as it is, and goes only once. */
  readonly isSending = signal(false);
  private readonly lastTry = signal<Try | null>(null);

  constructor(private readonly name: string) {
    followDraft<Draft>(name, {
      current: () => (this.text.value ? { text: this.text.value, lastTry: this.lastTry.value } : null),
      restore: ({ text, lastTry }) => !this.text.peek() && this.hold(text, lastTry),
    });
  }

  async mayLeave() {
    if (this.isSending.peek()) return true;
    const isLeaving = await mayDiscard(this.text.peek().trim() !== '');
    if (isLeaving) this.hold('');
    return isLeaving;
  }

  /** Tells the attendee what became of it, and answers whether it has arrived. */
  async send(address: Address, exchange: Exchange) {
    if (this.isSending.peek()) return false;
    if (this.text.peek() === '') {
      MessageBox.alert(getMessage('Error'), getMessage('PleaseEnterAMessage'));
      return false;
    }
    this.isSending.value = true;
    try {
      return (await this.settleLastTry(exchange)) ?? (await this.deliver(address, exchange));
    } finally {
      this.isSending.value = false;
    }
  }

  /** For whoever comes back after the app was killed in the middle of sending. It follows the conversation. */
  noticeArrival(exchange: Exchange) {
    const lastTry = this.lastTry.value;
    if (!lastTry || this.isSending.value) return;
    if (fateOf(lastTry, timesIn(exchange, lastTry.text)) === 'arrived') this.tellArrival(lastTry.text);
  }

  /** Answers whether the text has arrived. Undefined when it may be sent. */
  private async settleLastTry(exchange: Exchange) {
    const lastTry = this.lastTry.peek();
    if (!lastTry) return undefined;
    const fate = await underBriefMask(() => askForFate(lastTry, exchange));
    if (fate === 'arrived' && lastTry.text === this.text.peek()) return this.tellArrival(lastTry.text);
    if (fate !== 'unknown') return undefined;
    const text = 'Your last message got no answer, but it may have arrived. Send this one anyway?';
    return (await confirmSecond(getMessage('MessageMayHaveArrived', text))) ? undefined : false;
  }

  private async deliver(address: Address, exchange: Exchange) {
    const [message, earlier] = [this.text.peek(), this.lastTry.peek()];
    const thisTry = { text: message, before: timesIn(exchange, message) };
    try {
      if (!isOnline()) throw new Error('Offline');
      this.lastTry.value = thisTry;
      await keepDraft(this.name, { text: message, lastTry: thisTry });
      const options = { timeout: SEND_TIMEOUT_MS, ignoreReply: true };
      await underBriefMask(() => post('Component/SendMessage', { ...address, message }, options));
      return this.tellArrival(message);
    } catch (failure) {
      // A refusal says nothing about an earlier one.
      if (isAnswer(failure)) this.lastTry.value = earlier;
      return this.failed(failure, thisTry, exchange);
    }
  }

  private async failed(failure: unknown, thisTry: Try, exchange: Exchange) {
    const report = { what: 'Sending a message', text: getMessage('UnableToSendMessage') };
    const fate = isAnswer(failure) ? 'missing' : await underBriefMask(() => askForFate(thisTry, exchange));
    if (fate === 'arrived') return this.tellArrival(thisTry.text);
    if (fate === 'missing') tellRefusal(report, failure);
    else tellFailedTry(report, failure);
    return false;
  }

  /** Whoever has gone on writing since keeps that. */
  private tellArrival(text: string) {
    this.hold(this.text.peek() === text ? '' : this.text.peek());
    MessageBox.alert(getMessage('MessageSent'), getMessage('MessageSentSuccessfully'));
    return true;
  }

  private hold(text: string, lastTry: Try | null = null) {
    batch(() => {
      this.text.value = text;
      this.lastTry.value = lastTry;
    });
  }
}

const letters = new Map<string, Letter>();

/** All pages on which somebody is written to show the same letter, also while it is on its way. */
export function letterTo(recipientId: string) {
  const letter = letters.get(recipientId) ?? new Letter(`letter-${recipientId}`);
  letters.set(recipientId, letter);
  return letter;
}
