import { effect, untracked } from '@preact/signals';
import { readProgramme } from '../../data/programme/programme';
import * as FavoriteItemsHelper from './FavoriteItemsHelper';
import { Reminders } from './reminders/Reminders';
import { showStartingNow } from './reminders/StartingNow';
import { getStarredOccasions } from './starredItems';

/** From the sign-in on: what the attendee has starred, and a word before it begins. */
export async function followStars() {
  const reminders = new Reminders(getStarredOccasions, showStartingNow);
  effect(() => {
    if (FavoriteItemsHelper.refreshed.value) untracked(() => readProgramme()).then(() => reminders.start());
  });
  await FavoriteItemsHelper.init();
}
