import type { Agenda } from '../../../data/records/agenda';

/** Both ends belong to the item. */
export function isOnNow({ EventTimeZoneStartDate: start, EventTimeZoneEndDate: end }: Agenda, now: number) {
  return Boolean(start && end) && Number(start) <= now && now <= Number(end);
}

/** The item to begin reading at: of those on now the one that began last, and of equals the first. */
export function findOnNow(items: readonly Agenda[], now: number) {
  const startOf = (item: Agenda) => item.EventTimeZoneStartDate ?? 0;
  return items
    .filter((item) => isOnNow(item, now))
    .reduce<Agenda | undefined>(
      (latest, item) => (latest && startOf(latest) >= startOf(item) ? latest : item),
      undefined,
    );
}
