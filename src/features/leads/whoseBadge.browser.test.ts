/*
 * Checks whom `findLead` names when the platform refuses, fails or finds several people.
 * `RecordStore.prototype.load` plays the platform and the mocked attendee list plays the device,
 * so each test decides which of the two gets to answer.
 */
import { expect, it, vi } from 'vitest';
import { RestFailure } from '../../data/rest';
import { RecordStore } from '../../data/stores/RecordStore';
import { findLead } from './whoseBadge';

/**
 * Two attendees share the number 8, so that code alone can't name either of them.
 */
const known = [
  { ContactId: 'ida', ContactIdentifier: '7' },
  { ContactId: 'mateo', ContactIdentifier: '8' },
  { ContactId: 'greta', ContactIdentifier: '8' },
];
// Vitest moves this call above the imports. `known` is read only when the list is asked for, by
// which time it has its value.
vi.mock('../../data/attendeeList', () => ({
  getAttendeeList: async () => new Map(known.map((attendee) => [attendee.ContactId, attendee])),
}));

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

it.each([
  ['7,ida', 'ida'],
  ['8', undefined],
  ['7,mateo', undefined],
])('names nobody for a badge that fits two, be they known to the platform or to the device: %s', async (badge, id) => {
  const fits = known.filter((each) => badge.split(',').some((code) => Object.values(each).includes(code)));
  // A `function`, not an arrow: `this` has to be the store that `findByBadge` has just made, as
  // its records are read afterwards.
  const load = vi.spyOn(RecordStore.prototype, 'load').mockImplementation(async function (this: RecordStore<object>) {
    this.replace(fits.map(({ ContactId }) => ({ Id: ContactId })));
    return true;
  });
  expect((await findLead(badge, 'scanner'))?.Id).toBe(id);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The same badge again, now with the platform out of reach, so that `findOnDevice` has to come
  // to the same result.
  load.mockRejectedValue(new RestFailure('No connection', null, false));
  expect((await findLead(badge, 'scanner'))?.Id).toBe(id);
});
