/*
 * Checks which codes lead to a contact: both the number and the id have to match exactly, and
 * further parts are ignored.
 */
import { expect, it } from 'vitest';
import { setAppConfiguration } from '../../../../core/app';
import type { MobileAppConfiguration } from '../../../../core/records';
import { findByCode } from './contactCode';

/**
 * The number comes as text, as a number and not at all, since `findByCode` compares it as text.
 */
const contacts = [{ Id: 'me', ContactIdentifier: '7' }, { Id: 'ida', ContactIdentifier: 8 }, { Id: 'greta' }];

it.each([
  ['8,ida', 'ida'],
  ['8,ida,more', 'ida'],
  ['8, ida', undefined],
  ['08,ida', undefined],
  ['8', undefined],
  ['7,ida', undefined],
  [',greta', undefined],
  ['7,me', undefined],
])('finds by %s: %s', (code, found) => {
  setAppConfiguration({ UserDetails: { Id: 'me' } } as MobileAppConfiguration);
  expect(findByCode(code, contacts)?.Id).toBe(found);
});
