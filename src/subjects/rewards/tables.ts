import { getMessage } from '../../core/app';
import { getMyContactId, getUserDetails } from '../../core/attendee';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { MobileAppComponent } from '../../core/records';
import type { CloudTable, Query, Row } from '../../data/cloud/CloudTable';
import { eventTable } from '../../data/cloud/eventTable';
import { where } from '../../data/cloud/values';

declare module '../../core/records' {
  interface MobileAppComponent {
    tableStorageUri?: string;
    gamificationSasToken?: string;
    gamificationRedemptionSasToken?: string;
    gamificationLeaderBoardSasToken?: string;
    /** Absent when the event publishes no ranking. */
    gamificationRankingSasToken?: string;
  }
  interface UserDetails {
    /** For writing rewards. */
    GamificationSasToken?: string;
  }
}

/** One reward. It lies in its goal's partition, under a key that begins with the attendee's id. */
export interface GamificationReward {
  ContactId: string;
  ItemId?: string;
  RewardId: string;
  RewardType: string;
  Points: number;
  DateRewarded: string;
}

export const gameTable = <Columns extends object>(game: MobileAppComponent, prefix: string, token?: string) =>
  eventTable<Columns>(prefix, token, { TableStorageUri: game.tableStorageUri });

export const rewardsReader = (game: MobileAppComponent) =>
  gameTable<GamificationReward>(game, 'gr', game.gamificationSasToken);

export const rewardsWriter = (game: MobileAppComponent) =>
  gameTable<GamificationReward>(game, 'gr', getUserDetails()?.GamificationSasToken || game.gamificationSasToken);

/** The id that follows: the upper end of the rows whose key begins with `id`. */
export function nextGuid(id: string) {
  const [, start = '', digit = '', end = ''] = /^(.*?)([^f-]?)([f-]*)$/.exec(id) ?? [];
  const next = digit === '9' ? 'a' : digit && String.fromCharCode(digit.charCodeAt(0) + 1);
  return start + next + end.replaceAll('f', '0');
}

/** The condition for the attendee's own rewards and redemptions. */
export const mine = () => where`RowKey ge ${getMyContactId()} and RowKey le ${nextGuid(getMyContactId())}`;

/** A page that fails ends the reading; the rows before it are answered all the same. */
export async function readRows<Columns extends object>(open: () => CloudTable<Columns>, query?: Query) {
  const rows: Row<Columns>[] = [];
  try {
    for await (const page of open().pages(query)) rows.push(...page);
    return { rows, isComplete: true };
  } catch (error) {
    logFailure('Reading a table of the game', error);
    return { rows, isComplete: false };
  }
}

const ALERT_DELAY_MS = 100;

export function tellUnreadable(text: string | null) {
  setTimeout(() => MessageBox.alert(getMessage('Error'), text), ALERT_DELAY_MS);
}
