import { getQueryString, isNative } from '../../../../core/app';
import { getMyContactId } from '../../../../core/attendee';
import { guid } from '../../../../core/random';
import type { MobileAppComponent } from '../../../../core/records';
import { eventTable, getTableReference } from '../../../../data/cloud/eventTable';
import type { Value } from '../../../../data/cloud/values';
import type { Places } from './rows';
import { timeKey } from './timeKey';

/** Where attendees can say that they are. */
export interface CheckInLocation {
  Id: string;
  Name?: string | null;
  Location?: string | null;
  /** "Session", or anything else for a function. */
  Type?: string | null;
}

const TABLE_TOKENS = {
  swp: 'socialWallPostSasToken',
  swm: 'socialWallModeratePostSasToken',
  swc: 'socialWallCommentSasToken',
  swcm: 'socialWallModerateCommentSasToken',
  swl: 'socialWallLikeSasToken',
  swt: 'socialWallTagSasToken',
  swlb: 'socialWallLeaderBoardSasToken',
} as const;

type Prefix = keyof typeof TABLE_TOKENS;
type Tokens = { [Token in (typeof TABLE_TOKENS)[Prefix] | 'socialWallBlobSasToken']?: string };

/** The record of a wall or of a leaderboard. */
interface WallSettings extends MobileAppComponent, Tokens {
  tableStorageUri?: string;
  /** Both end with "/". */
  blobStorageUri?: string;
  cdnBlobStorageUri?: string;
  moderatePosts?: unknown;
  AllowPhotoUploads?: boolean;
  Locations?: CheckInLocation[] | null;
}

/** The tables and the container that all attendees share. Any of them can write anything there. */
export class WallStorage {
  constructor(readonly settings: WallSettings) {}

  /** What attendees write waits in tables of its own until the organiser has read it. */
  get isModerated() {
    return this.settings.moderatePosts === true;
  }

  table(prefix: Prefix) {
    const { tableStorageUri: TableStorageUri, [TABLE_TOKENS[prefix]]: token } = this.settings;
    return eventTable<Record<string, Value>>(prefix, token, { TableStorageUri });
  }

  /** The key and the date of a new post or comment, by the service's clock. */
  async getTimeStamp(): Promise<TimeStamp> {
    const time = await this.table('swp').getTime();
    return { RowKey: timeKey(time.getTime(), getMyContactId(), guid()), date: time.toISOString() };
  }

  /** Where media are written. */
  getBlobUri() {
    return `${this.settings.blobStorageUri}${containerName()}`;
  }

  /** Where they are read. In development that is where they were written; an installed app calls itself "localhost", too. */
  getCdnBlobUri() {
    const isInDevelopment = location.hostname === 'localhost' && !isNative();
    return isInDevelopment ? this.getBlobUri() : `${this.settings.cdnBlobStorageUri}${containerName()}`;
  }
}

export interface TimeStamp {
  RowKey: string;
  date: string;
}

export const placesOf = (wall: WallStorage): Places => ({
  media: wall.getCdnBlobUri(),
  published: getQueryString('blobUri'),
});

const containerName = () => getTableReference('swb').toLowerCase();
