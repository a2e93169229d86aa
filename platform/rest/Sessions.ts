import { randomUUID } from 'node:crypto';
import type { Account } from '../EventContent';
import type { Memory } from '../Memory';
import { secretFor } from '../secrets';

/** Who is signed in. A session id proves itself by its signature, so it holds when the platform starts again. */
export class Sessions {
  private readonly ended: Set<string>;

  constructor(
    private readonly accounts: Account[],
    memory: Memory,
  ) {
    this.ended = memory.keep('sessions', { ended: new Set<string>() }).ended;
  }

  begin(account: Account) {
    const session = `${account.details.Id}.${randomUUID()}`;
    return `${session}.${signatureOf(session)}`;
  }

  /** The attendee whose session this is, or null when it is none, or over. */
  find(sessionId: string): Account | null {
    const [contactId, nonce, signature] = sessionId.split('.');
    if (signature !== signatureOf(`${contactId}.${nonce}`) || this.hasEnded(nameOfSession(sessionId))) return null;
    return this.accounts.find((account) => account.details.Id === contactId) ?? null;
  }

  end(sessionId: string) {
    this.ended.add(nameOfSession(sessionId));
  }

  hasEnded(name: string) {
    return this.ended.has(name);
  }
}

/** Tells sessions apart without being one: it may stand in an address. */
export const nameOfSession = (sessionId: string) => sessionId.split('.')[1] ?? '';

const signatureOf = (session: string) => secretFor(`session ${session}`);
