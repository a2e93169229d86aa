import type { TableAccess } from '../../../data/cloud/CloudTable';

interface KeyedToken {
  /** An `AgendaItemId`. */
  Key: string;
  SasToken: string;
}

/** A table for which each session has a token of its own. */
interface TableBySession extends Omit<TableAccess, 'SasToken'> {
  KeyedSasTokens?: KeyedToken[] | null;
}

declare module '../../../core/records' {
  interface UserDetails {
    BroadcastConfiguration?: TableBySession | null;
    BroadcastAttendeeConfiguration?: TableBySession | null;
  }
}

export type TokenReply<Name extends string> = Partial<Record<Name, KeyedToken | null>> | null;

/** One session's token: the one that came with the sign-in, else fetched once for all who wait for it. */
export class SessionToken {
  private fetched: Promise<string> | undefined;

  constructor(
    private readonly agendaItemId: string,
    private readonly fetch: () => Promise<KeyedToken | null | undefined>,
  ) {}

  async of({ KeyedSasTokens }: TableBySession) {
    const known = KeyedSasTokens?.find(({ Key }) => Key === this.agendaItemId);
    if (known) return known.SasToken;
    this.fetched ??= this.ask().catch((error) => {
      this.fetched = undefined;
      throw error;
    });
    return this.fetched;
  }

  private async ask() {
    const token = (await this.fetch())?.SasToken;
    if (!token) throw new Error('The platform gives no token for this session');
    return token;
  }
}
