import { expect, it } from 'vitest';
import { DecryptData } from './decryption';

/** Encrypted with Node's own crypto module, by the platform's rules, under "a key". */
const CIPHERTEXT = '9ma8GtHQKnH+y4FUQn3aZXU8Y08ZxabOm2v5SUimj38=';

it('opens the platform’s data with its password only', async () => {
  expect(await DecryptData(CIPHERTEXT, 'a key')).toBe('[{"Name":"Zoë Łukasz 🎤"}]');
  await expect(DecryptData(CIPHERTEXT, 'another key')).rejects.toThrow();
});
