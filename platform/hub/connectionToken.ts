import { randomUUID } from 'node:crypto';
import { secretFor } from '../secrets';

/** What a client is given to open its connection with, and to come back with. */
export interface Device {
  connectionId: string;
  /** Empty while nobody is signed in on the device. */
  contactId: string;
}

/** A new connection's token. It proves itself, so it holds when the platform starts again. */
export function createToken(contactId: string) {
  const connectionId = randomUUID();
  return `${connectionId}.${contactId}.${signatureOf(connectionId, contactId)}`;
}

export function readToken(token: string | null): Device | null {
  const [connectionId = '', contactId = '', signature] = token?.split('.') ?? [];
  return signature === signatureOf(connectionId, contactId) ? { connectionId, contactId } : null;
}

const signatureOf = (connectionId: string, contactId: string) => secretFor(`hub ${connectionId} ${contactId}`);
