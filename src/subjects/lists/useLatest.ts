import { useRef } from 'preact/hooks';

/** For a page that follows its record: the record as the list has it now or, once it has gone from there, had it last. */
export function useLatest<Item>(opened: Item, current: Item | undefined) {
  const latest = useRef(opened);
  latest.current = current ?? latest.current;
  return latest.current;
}
