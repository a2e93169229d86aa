import { computed } from '@preact/signals';
import { presentations } from '../../data/programme/presentations';
import { programme } from '../../data/programme/programme';
import type { Agenda } from '../../data/records/agenda';
import { isStarred, keyOf, refreshed } from './FavoriteItemsHelper';

/** The starred items of the programme, each once; null until the stars are known. */
export const getEnabledFavorites = () => favorites.value;

const favorites = computed(() => {
  if (!refreshed.value) return null;
  const starred = programme.value.map(({ item }) => item).filter(isStarred);
  return starred.filter((item, index) => starred.findIndex((other) => keyOf(other) === keyOf(item)) === index);
});

/** What a starred item is announced with, whichever list it stands in. */
export type Occasion = Pick<Agenda, 'Id' | 'Name' | 'StartDateTimeUtc' | 'EndDateTimeUtc'>;

/** The same with the starred presentations of exhibitors, which are no part of anybody's agenda. */
export function getStarredOccasions(): Occasion[] {
  const starred = presentations.value.filter(isStarred).map((item) => ({ ...item, Name: item.Topic }));
  return [...(favorites.value ?? []), ...starred];
}
