import type { Agenda } from '../../../data/records/agenda';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { keyOf } from '../../../subjects/stars/FavoriteItemsHelper';
import { canShowAgendaType } from './kinds';

/** What a my-agenda component shows, such as "Functions"; everything when the organiser has chosen nothing. */
type Show = string | string[] | null | undefined;

/** The platform's entries, and the starred items of the kinds in `show` that are not among them. */
export function withFavorites(entries: readonly MyAgenda[], favorites: readonly Agenda[], show: Show): MyAgenda[] {
  const own = entries.filter(({ AddToMyAgenda }) => !AddToMyAgenda);
  const present = new Set(own.flatMap((entry) => [keyOf(entry), keyOf({ AgendaItemId: entry.AgendaItemId })]));
  const added = favorites
    .filter((item) => !present.has(keyOf(item)) && canShowAgendaType(show, item.AgendaType))
    .map((item) => ({ ...item, Sort: findBefore(item, own)?.Sort, AgendaItemDetails: item, AddToMyAgenda: true }));
  return [...own, ...added];
}

/** The platform numbers only its own entries (`Sort`). A starred item takes the number of the entry before it. */
const findBefore = (item: Agenda, entries: readonly MyAgenda[]) =>
  entries.findLast((entry) => entry.Date === item.Date && (entry.StartTime ?? '') <= (item.StartTime ?? ''));
