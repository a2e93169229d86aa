import { secretFor } from '../../secrets';

/** Who may enter which room. */
export interface Ticket {
  roomName: string;
  identity: string;
  /** Only for a device on which this contact is signed in: others can read where the token lies. */
  holder?: string;
}

export interface Entrant {
  contactId: string;
  name: string;
  isPresenter?: boolean;
}

/** Nobody becomes a presenter by the way they spell their name. */
export const identityOf = ({ contactId, name, isPresenter }: Entrant) =>
  `${isPresenter ? '~' : ''}${name.replace(/^[~\s]+/, '')} (${contactId})`;

export const nameIn = (identity: string) => identity.replace(/^~| \([^(]*$/g, '');

export function createRoomToken(ticket: Ticket) {
  const text = Buffer.from(JSON.stringify(ticket)).toString('base64url');
  return `${text}.${secretFor(`room token ${text}`)}`;
}

export function readRoomToken(token: unknown): Ticket | null {
  const [text = '', signature] = String(token).split('.');
  return signature === secretFor(`room token ${text}`) ? JSON.parse(Buffer.from(text, 'base64url').toString()) : null;
}

export const sidOf = (roomName: string) => `RM${secretFor(`room ${roomName}`).slice(0, 32)}`;
