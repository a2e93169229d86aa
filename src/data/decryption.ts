/*
 * Turns a password into an AES key with PBKDF2, decrypts the Base64 text with it and decodes the
 * result as UTF-8. Salt, hash, iteration count, key length and initialisation vector must all
 * match the encrypting side.
 */
import { settings } from '../core/settings';

const ITERATIONS = 1000;
const KEY_BITS = 128;

/** Opens data that the platform encrypted under `password`. */
export async function DecryptData(ciphertext: string, password: string): Promise<string> {
  const algorithm = { name: 'AES-CBC', iv: fromHex(settings.DataInitialisationVector) };
  const key = await deriveKey(password);
  try {
    const plain = await crypto.subtle.decrypt(algorithm, key, fromBase64(ciphertext));
    // A wrong key usually fails at the padding, but by chance it can pass. The fatal decoder then
    // rejects bytes that aren't UTF-8 instead of returning them as replacement characters.
    return new TextDecoder('utf-8', { fatal: true }).decode(plain);
  } catch {
    throw new Error('The key does not open the data');
  }
}

async function deriveKey(password: string) {
  const encoder = new TextEncoder();
  const material = await crypto.subtle.importKey('raw', encoder.encode(password), 'PBKDF2', false, ['deriveKey']);
  const derivation = {
    name: 'PBKDF2',
    salt: encoder.encode(settings.DataSalt),
    iterations: ITERATIONS,
    hash: settings.DataKeyHash,
  };
  return crypto.subtle.deriveKey(derivation, material, { name: 'AES-CBC', length: KEY_BITS }, false, ['decrypt']);
}

/**
 * Two digits make a byte: "0aff" gives 10 and 255.
 */
const fromHex = (text: string) => Uint8Array.from(text.match(/../g) ?? [], (digits) => Number.parseInt(digits, 16));

/** A plain loop: attendee lists run to megabytes, and `Uint8Array.from` is many times slower there. */
function fromBase64(text: string) {
  const binary = atob(text);
  const bytes = new Uint8Array(binary.length);
  for (let i = 0; i < binary.length; i++) bytes[i] = binary.charCodeAt(i);
  return bytes;
}
