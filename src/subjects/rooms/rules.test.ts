/*
 * Checks how names and ids are read out of a participant's identity, and how large the tiles
 * become for a given area and number of people.
 */
import { expect, it } from 'vitest';
import { getContactId, getDisplayInfo } from './identity';
import { layoutOf } from './view/layout';

/**
 * Its 36 characters, with the space and two brackets around it, make the 39 that getDisplayInfo
 * cuts off.
 */
const ID = '0f8fad5b-d9cb-469f-a165-70867728950e';

// Brackets within a name must survive, as only the last pair holds the id. A letter outside the
// basic plane must stay whole.
it.each([
  ['~Ann Lee', { displayName: 'Ann Lee', isPresenter: true, initials: 'AL' }],
  ['Bo (Oslo) Ek', { displayName: 'Bo (Oslo) Ek', isPresenter: false, initials: 'B(' }],
  ['🌳', { displayName: '🌳', isPresenter: false, initials: '🌳' }],
  ['', { displayName: '', isPresenter: false, initials: '' }],
])('reads the participant "%s"', (name, info) => {
  const participant = { identity: `${name} (${ID})` };
  expect([getDisplayInfo(participant), getContactId(participant)]).toEqual([info, ID]);
});

const PHONE = { width: 378, height: 660 };
const DESK = { width: 1266, height: 606 };

// An undefined second number means that nobody has a row of their own. On the phone two tiles of
// 186 leave 6 of 378 pixels, and three of 122 leave 12.
it.each([
  [{ ...PHONE, tiles: 2, remote: 1 }, [186, 378]],
  [{ width: 378, height: 456, tiles: 2, remote: 1 }, [147, 300]],
  [{ ...PHONE, tiles: 1, remote: 1 }, [186, 378]],
  [{ ...PHONE, tiles: 2, remote: 1, isSharing: true }, [186, undefined]],
  [{ ...PHONE, tiles: 6, remote: 5 }, [186, undefined]],
  [{ ...PHONE, tiles: 7, remote: 6 }, [122, undefined]],
  [{ ...DESK, tiles: 2, remote: 1 }, [606, undefined]],
  [{ ...DESK, tiles: 8, remote: 7 }, [300, undefined]],
  [{ ...DESK, tiles: 200, remote: 199 }, [100, undefined]],
])('%o gives tiles of %o pixels', (situation, sides) => {
  const { side, fullSide } = layoutOf({ isSharing: false, ...situation });
  expect([side, fullSide]).toEqual(sides);
});
