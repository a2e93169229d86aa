import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import * as MessageBox from '../../../core/MessageBox';
import type { TableAllocation } from '../../../data/records/tables';
import { fullNameOf, guestsAt } from '../seats';

/** Which of the registration's guests sit down at a table, or get up from it. */
export class GuestChoice {
  /** Those at the table from which they go; without one, those who have no seat. */
  readonly offered = computed(() => guestsAt(this.allocation.value, this.tableId));
  private readonly ticked;

  /** As many as there is room for are ticked from the beginning. */
  constructor(
    private readonly allocation: ReadonlySignal<TableAllocation>,
    private readonly tableId: string | null,
    room = Number.POSITIVE_INFINITY,
  ) {
    const first = this.offered.peek().slice(0, Math.max(room, 0));
    this.ticked = signal<ReadonlySet<string>>(new Set(first.map(({ Id }) => Id)));
  }

  isTicked(guestId: string) {
    return this.ticked.value.has(guestId);
  }

  tick(guestId: string, isTicked: boolean) {
    const others = [...this.ticked.peek()].filter((id) => id !== guestId);
    this.ticked.value = new Set(isTicked ? [...others, guestId] : others);
  }

  /** As the platform takes them. Null when the attendee has been asked to choose somebody first. */
  getGuestIds() {
    const ids = this.offered.peek().flatMap(({ Id }) => (this.isTicked(Id) ? [Id] : []));
    const isMade = ids.length > 0 || (this.allocation.peek().Guests ?? []).length <= 1;
    if (isMade) return ids.join(',');
    const text = getMessage('PleaseSelectOneOrMoreGuests', 'Please select one or more guests');
    MessageBox.alert(getMessage('Error', 'Error'), text);
    return null;
  }
}

/** `name` tells the areas of the pages apart, such as "selectGuests". */
export function GuestBoxes({ choice, name }: { choice: GuestChoice; name: string }) {
  if (choice.offered.value.length === 0) return null;
  return (
    <fieldset name={name} class="guestBoxes">
      <legend class="onlyReadAloud">{getMessage('Guests', 'Guests')}</legend>
      {choice.offered.value.map((guest) => (
        <label key={guest.Id}>
          <input
            type="checkbox"
            name={guest.Id}
            value={guest.Id}
            checked={choice.isTicked(guest.Id)}
            onChange={({ currentTarget }) => choice.tick(guest.Id, currentTarget.checked)}
          />
          <bdi>{fullNameOf(guest)}</bdi>
        </label>
      ))}
    </fieldset>
  );
}
