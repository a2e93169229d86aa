import { effect, untracked } from '@preact/signals';
import * as FavoriteItemsHelper from './FavoriteItemsHelper';
import { getEnabledFavorites, readProgramme } from './programme';
import { Reminders } from './reminders/Reminders';
import { showStartingNow } from './reminders/StartingNow';

/** From the sign-in on: what the attendee has starred, and a word before it begins. */
export async function followStars() {
  const reminders = new Reminders(() => getEnabledFavorites() ?? [], showStartingNow);
  effect(() => {
    if (FavoriteItemsHelper.refreshed.value) untracked(() => readProgramme()).then(() => reminders.start());
  });
  await FavoriteItemsHelper.init();
}
