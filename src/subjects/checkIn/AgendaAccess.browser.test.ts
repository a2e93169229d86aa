/*
 * Checks that a cut-off JSON text in the storage leads to an empty list that still takes marks.
 */
import { expect, it } from 'vitest';

it('begins anew where what the device holds is damaged', async () => {
  localStorage.setItem('agendaaccessoffline', '[{"AgendaItemId":"a1","HasChecked');
  // Imported only now, because the module reads the storage while it loads.
  const { getAccesses, markScan } = await import('./AgendaAccess');
  expect(getAccesses()).toEqual([]);
  markScan('a1', true);
  expect(getAccesses()).toMatchObject([{ AgendaItemId: 'a1', HasCheckedIn: true }]);
});
