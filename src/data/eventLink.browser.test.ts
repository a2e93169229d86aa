/*
 * Checks which link the device keeps for its event and how an address is filled up from it. Each
 * test begins with an emptied cache into which the first link has been written, and reads the
 * outcome from the page's address.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setAppManifest } from '../core/app';
import { completeLink, forgetEventLink, keepEventLink, renewEventLink, returnToHeldEvent } from './eventLink';

const open = (query: string) => history.replaceState(null, '', `/?${query}`);
const FIRST = 'id=a1&eventSlug=summit&slug=old&blobUri=%2Fblobs&publicBlobUri=%2Fblobs';

beforeEach(async () => {
  localStorage.clear(); // may name an event, too
  await forgetEventLink();
  open(FIRST);
  await keepEventLink();
});

it('keeps the first link, until the attendee signs in by a later one', async () => {
  const later = FIRST.replace('old', 'new');
  open(later);
  await keepEventLink();
  await returnToHeldEvent();
  expect(location.search).toBe(`?${FIRST}`);

  open(later);
  setAppManifest({
    ConfigurationStorageId: '',
    AttendeesStorageId: '',
    MinAppVersion: null,
    ComponentDataManifests: [],
  });
  // The app is closed before the later one is kept.
  vi.spyOn(Cache.prototype, 'put').mockRejectedValueOnce(new Error());
  // The put fails before the loop that deletes other entries, so the earlier link is still there
  // to return to.
  await renewEventLink().catch(() => null);
  await returnToHeldEvent();
  expect(location.search).toBe(`?${FIRST}`);

  open(later);
  await renewEventLink();
  open('');
  await returnToHeldEvent();
  expect(location.search).toBe(`?${later}`);
});

// The third link names another event and stays as it is; the fourth lacks nothing that the kept
// one could add.
it.each([
  ['', FIRST],
  ['id=a1&eventSlug=sum', FIRST],
  ['id=b2&eventSlug=sum', 'id=b2&eventSlug=sum'],
  [FIRST.replace('old', 'new'), FIRST.replace('old', 'new')],
])('completes "%s"', async (link, completed) => {
  open(link);
  await completeLink();
  expect(location.search).toBe(`?${completed}`);
});
