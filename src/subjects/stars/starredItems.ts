import { computed } from '@preact/signals';
import { programme } from '../../data/programme/programme';
import { isStarred, keyOf, refreshed } from './FavoriteItemsHelper';

/** The starred items of the programme, each once; null until the stars are known. */
export const getEnabledFavorites = () => favorites.value;

const favorites = computed(() => {
  if (!refreshed.value) return null;
  const starred = programme.value.map(({ item }) => item).filter(isStarred);
  return starred.filter((item, index) => starred.findIndex((other) => keyOf(other) === keyOf(item)) === index);
});
