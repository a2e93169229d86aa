/*
 * Checks which details `cardOf` hands over for different sharing choices.
 */
import { expect, it } from 'vitest';
import { cardOf } from './myCard';

const ME = {
  ContactIdentifier: '7',
  FirstName: 'Ida',
  LastName: 'Bruun',
  Organization: 'Studio',
  PhotoUri: 'photo',
  Email: 'ida@example.com',
  Mobile: '1',
  WorkPhone: '2',
  City: 'Copenhagen',
};

// A missing ConsentGiven, as in the second case, does not count as a refusal. In the third, the
// refusal outweighs the switches that are on, and only the initial of Bruun is left.
it.each([
  [{ ConsentGiven: true, SharePrimaryEmail: true }, ['Bruun', 'ida@example.com']],
  [
    { ShareOrganization: true, ShareMobilePhone: true, SharePrimaryAddress: true },
    ['Bruun', 'Studio', '1', 'Copenhagen'],
  ],
  [{ ConsentGiven: false, SharePrimaryEmail: true, SharePhoto: true }, ['B']],
])('hands over no more than is shared with %o', (choices, given) => {
  const { LastName, Organization, Photo, Email, Mobile, WorkPhone, City } = cardOf({ ...ME, ...choices });
  expect([LastName, Organization, Photo, Email, Mobile, WorkPhone, City].filter(Boolean)).toEqual(given);
});
