import { guidOf } from '../../../core/random';

const GUID_BYTES = 16;

/**
 * Every browser receives the keys of the questions, and a key begins with the contact id of who asks. That of an anonymous
 * question begins with another id, which follows from a secret of the asker's: their devices and the platform recognise it,
 * and nobody else can tell whose it is, or that two questions come from one person.
 */
export async function anonymousKey(questionId: string, contactToken: string) {
  const encoder = new TextEncoder();
  const algorithm = { name: 'HMAC', hash: 'SHA-256' };
  const secret = await crypto.subtle.importKey('raw', encoder.encode(contactToken), algorithm, false, ['sign']);
  const signature = await crypto.subtle.sign(algorithm, secret, encoder.encode(`question ${questionId}`));
  return `${guidOf(new Uint8Array(signature, 0, GUID_BYTES))}_${questionId}`;
}
