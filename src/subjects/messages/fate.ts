import { logFailure } from '../../core/log';
import type { Message } from '../../data/records/social';
import type { RecordStore } from '../../data/stores/RecordStore';

/** Where it shows whether a letter has arrived. */
export interface Exchange {
  conversations: RecordStore<Message>;
  /** Whether this is the one with the letter's addressee. */
  isWithThem(conversation: Message): boolean;
}

/** A letter that got no answer yet. */
export interface Try {
  text: string;
  /** How often the attendee had written the same before. Null when the conversation couldn't be had. */
  before: number | null;
}

const inOneLine = (text: string | null | undefined) => text?.replace(/\s+/g, ' ').trim();

export function timesIn({ conversations, isWithThem }: Exchange, text: string) {
  if (!conversations.isOpen) return null;
  const messages = conversations.records.filter(isWithThem).flatMap(({ Messages }) => Messages ?? []);
  return messages.filter(({ Me, Message }) => Me && inOneLine(Message) === inOneLine(text)).length;
}

export function fateOf({ before }: Pick<Try, 'before'>, now: number | null) {
  if (now === 0) return 'missing';
  if (now === null || before === null) return 'unknown';
  return now > before ? 'arrived' : 'missing';
}

export async function askForFate(lastTry: Try, exchange: Exchange) {
  try {
    await exchange.conversations.load();
    return fateOf(lastTry, timesIn(exchange, lastTry.text));
  } catch (error) {
    logFailure('Looking for a letter', error);
    return 'unknown';
  }
}
