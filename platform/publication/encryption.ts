import { createCipheriv, pbkdf2Sync } from 'node:crypto';

/** Shared with the app (`DataSalt`, `DataInitialisationVector` and `DataKeyHash` in its settings). */
const SALT = '5D0C84B6E17F29A0';
const INITIALISATION_VECTOR = Buffer.from('3C71A09E64B2D58F0E9A17C4B6D203E8', 'hex');
const KEY_ROUNDS = 1000;
const KEY_BYTES = 16;

/** Base64 of the text, encrypted so that whoever has the password can read it. */
export function encrypt(text: string, password: string) {
  const key = pbkdf2Sync(password, SALT, KEY_ROUNDS, KEY_BYTES, 'sha1');
  const cipher = createCipheriv('aes-128-cbc', key, INITIALISATION_VECTOR);
  return Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]).toString('base64');
}
