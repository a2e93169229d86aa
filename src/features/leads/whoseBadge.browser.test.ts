import { expect, it, vi } from 'vitest';
import { RestFailure } from '../../data/rest';
import { RecordStore } from '../../data/stores/RecordStore';
import { findLead } from './whoseBadge';

vi.mock('../../data/attendeeList', () => ({ getAttendeeList: async () => new Map() }));

it.each([
  ['refuses it', new RestFailure('Bad Request', 400, false), null],
  ['is in trouble', new RestFailure('Bad Gateway', 502, false), { FirstName: 'badge' }],
  ['is out of reach', new RestFailure('No connection', null, false), { FirstName: 'badge' }],
  ['is hidden by the sign-in page of a Wi-Fi', new RestFailure('Unreadable reply', 200, false), { FirstName: 'badge' }],
])('a badge is nobody’s only when the platform says so: it %s', async (_, failure, person) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(RecordStore.prototype, 'load').mockRejectedValue(failure);
  expect(await findLead('badge', 'scanner')).toEqual(person);
});
