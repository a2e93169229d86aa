import type { Account, EventContent } from '../EventContent';
import type { Phones } from '../phones/Phones';
import { Refusal } from '../webServer';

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
  readonly answers = new Map<string, EntranceAnswer>();

  constructor(
    private readonly event: EventContent,
    private readonly phones: Phones,
  ) {}

  /** The text of the code that hangs there. */
  get code() {
    return `${this.event.configuration.MobileAppPreferences.EventId}_${this.event.slug}`;
  }

  checkIn(account: Account, barcode: string | null) {
    const answer = this.answers.get(account.details.Id) ?? 'admitted';
    if (answer === 'failed') throw new Refusal(503, 'The entrance does not work.');
    if (account.details.CheckInDate) return refused('AlreadyCheckedIn');
    if (barcode !== this.code) return refused('UnknownBarcode');
    if (answer === 'admitted') setTimeout(() => this.confirm(account), CONFIRMATION_MS).unref();
    else if (answer !== 'unconfirmed') return refused(answer);
    return { Success: true, ErrorCode: null };
  }

  /** Tells the attendee's phones. */
  confirm({ details }: Account) {
    details.CheckInDate = new Date().toISOString();
    this.phones.push(details.Id, {
      title: this.event.configuration.MobileAppPreferences.ApplicationName,
      message: `Welcome, ${details.FirstName}! Your badge is at the long table.`,
      componentId: 'AutoEventCheckIn',
      itemId: '',
    });
  }
}

const refused = (ErrorCode: string) => ({ Success: false, ErrorCode });
