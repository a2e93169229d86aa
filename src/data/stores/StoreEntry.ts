import { getMessage } from '../../core/app';
import type { RecordType } from '../records/record';
import type { Arrangement } from './arrange';
import type { CollectionSettings } from './Collection';

/** The component's data blob. It is read again only when the event's data has changed, or always. */
interface BlobSource {
  from: 'blob';
  always?: boolean;
  /** A browser shows the list without storing it. */
  storedOnPhonesOnly?: boolean;
}

/** An action of the REST API. With a page size it answers page by page. */
export interface RestSource {
  from: 'rest';
  action: `Component/${string}`;
  timeout?: number;
  pageSize?: number;
  /** It may answer one record in place of a list. */
  mayBeSingle?: boolean;
}

/** Rows of a cloud table. */
interface TableSource<Item> {
  from: 'table';
  /** Such as `eventTable(…).all(…)`. */
  read(componentId: string): Promise<readonly Item[]>;
}

/** Everything in which one list of the platform's records differs from the next. */
export interface StoreEntry<Item extends object> extends CollectionSettings<Item> {
  source: BlobSource | RestSource | TableSource<Item>;
  /** The component data that is the list, such as "Agendas". */
  data?: string;
  /** The member that is the list, where the component data holds several. */
  member?: string;
  /** How the list is arranged when it is opened without a network, where that differs. */
  offline?: Arrangement<Item>;
  /** The key of what the attendee is told when the list can't be loaded, where the event has a text of its own for it. */
  failure?: string;
  /** Called with all that the store holds after every answer of the REST API or the table. */
  loaded?(records: readonly Item[]): void;
}

export const failureTextOf = <Item extends object>({ failure = 'UnableToLoadData' }: StoreEntry<Item>) =>
  getMessage(failure, 'Unable to load data');

/** Lets the compiler take the kind of record from the entry itself. */
export function entry<Item extends object>(
  settings: StoreEntry<NoInfer<Item>> & { record?: RecordType<Item> },
): StoreEntry<Item> {
  return settings;
}
