import { expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { presentations } from '../../data/programme/presentations';
import { agendaOf } from '../../data/programme/programme';
import { refreshed } from './FavoriteItemsHelper';
import { getEnabledFavorites, getStarredOccasions } from './starredItems';

vi.mock('./FavoriteItemsHelper', async (load) => ({
  ...(await load<typeof import('./FavoriteItemsHelper')>()),
  isStarred: ({ Id }: { Id: string }) => Id.startsWith('starred'),
}));

it('announces starred presentations of exhibitors too, and leaves them out of the own agenda', () => {
  setAppConfiguration({ MobileAppComponents: [{ Id: 'a', Type: 'Agenda' }] } as MobileAppConfiguration);
  agendaOf('a').replace([{ Id: 'starred session', Name: 'Roots' }, { Id: 'session' }]);
  const StartDateTimeUtc = '2030-05-14T09:00:00Z';
  const times = { ExhibitionId: 'stand', StartDateTimeUtc, EndDateTimeUtc: StartDateTimeUtc };
  presentations.value = ['starred talk', 'talk'].map((Id) => ({ ...times, Id, Topic: 'Mulch' }));
  refreshed.value = new Date();
  expect(getStarredOccasions()).toMatchObject([{ Name: 'Roots' }, { Name: 'Mulch', StartDateTimeUtc }]);
  expect(getEnabledFavorites()).toMatchObject([{ Name: 'Roots' }]);
});
