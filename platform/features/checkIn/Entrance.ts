import type { Account, EventContent } from '../../EventContent';
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';
import type { Phones } from '../phones/Phones';

/** What the entrance says to an attendee: the organiser can try out every answer. */
export const ENTRANCE_ANSWERS = {
  admitted: 'Lets in, and confirms it by a push',
  unconfirmed: 'Lets in, but never confirms it',
  AlreadyCheckedIn: 'Is in already',
  NoQueue: 'Checks nobody in at the moment',
  AmountOutstanding: 'Has not been paid',
  failed: 'Does not work',
};

export type EntranceAnswer = keyof typeof ENTRANCE_ANSWERS;

const CONFIRMATION_MS = 3000;

/** The check-in to the event itself. */
export class Entrance {
  /** By contact id. Everybody else is admitted. */
  readonly answers: Map<string, EntranceAnswer>;
  /** When attendees came in, by contact id. */
  private readonly dates: Map<string, string>;
  /** Who has been let in, and waits to hear so. */
  private readonly waiting: Set<string>;
  private readonly timers: NodeJS.Timeout[] = [];
  private readonly event: EventContent;

  constructor(
    { content, memory }: RunningEvent,
    private readonly phones: Phones,
  ) {
    const kept = memory.keep('entrance', {
      answers: new Map<string, EntranceAnswer>(),
      dates: new Map<string, string>(),
      waiting: new Set<string>(),
    });
    this.answers = kept.answers;
    this.dates = kept.dates;
    this.waiting = kept.waiting;
    this.event = content;
  }

  /** The people at the entrance begin with those who are still waiting. Answers the function that sends them home. */
  open() {
    for (const account of this.event.accounts) if (this.waiting.has(account.details.Id)) this.confirmSoon(account);
    return () => this.timers.forEach(clearTimeout);
  }

  dateOf({ details }: Account) {
    return this.dates.get(details.Id) ?? details.CheckInDate;
  }

  /** The text of the code that hangs there. */
  get code() {
    return `${this.event.configuration.MobileAppPreferences.EventId}_${this.event.slug}`;
  }

  checkIn(account: Account, barcode: string | null) {
    const answer = this.answers.get(account.details.Id) ?? 'admitted';
    if (answer === 'failed') throw new Refusal(503, 'The entrance does not work.');
    if (this.dateOf(account)) return refused('AlreadyCheckedIn');
    if (barcode !== this.code) return refused('UnknownBarcode');
    if (answer === 'admitted') this.confirmSoon(account);
    else if (answer !== 'unconfirmed') return refused(answer);
    return { Success: true, ErrorCode: null };
  }

  /** Tells the attendee's phones. */
  confirm({ details }: Account) {
    this.waiting.delete(details.Id);
    this.dates.set(details.Id, new Date().toISOString());
    this.phones.push(details.Id, {
      title: this.event.configuration.MobileAppPreferences.ApplicationName,
      message: `Welcome, ${details.FirstName}! Your badge is at the long table.`,
      componentId: 'AutoEventCheckIn',
      itemId: '',
    });
  }

  private confirmSoon(account: Account) {
    this.waiting.add(account.details.Id);
    this.timers.push(setTimeout(() => this.confirm(account), CONFIRMATION_MS));
  }
}

const refused = (ErrorCode: string) => ({ Success: false, ErrorCode });
