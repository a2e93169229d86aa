import { randomUUID } from 'node:crypto';
import { secretFor } from '../secrets';

/** Who opened a connection. Both are empty while nobody is signed in on the device. */
export interface Caller {
  contactId: string;
  sessionName: string;
}

/** What a client is given to open its connection with, and to come back with. */
export interface Device extends Caller {
  connectionId: string;
}

/** A new connection's token. It proves itself, so it holds when the platform starts again. */
export function createToken({ contactId, sessionName }: Caller) {
  const signed = `${randomUUID()}.${contactId}.${sessionName}`;
  return `${signed}.${signatureOf(signed)}`;
}

export function readToken(token: string | null): Device | null {
  const [connectionId = '', contactId = '', sessionName = '', signature] = token?.split('.') ?? [];
  const isGenuine = signature === signatureOf(`${connectionId}.${contactId}.${sessionName}`);
  return isGenuine ? { connectionId, contactId, sessionName } : null;
}

const signatureOf = (signed: string) => secretFor(`hub ${signed}`);
