import { computed, signal } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { getMessage } from '../../core/app';
import { onToldByOwnDevices, ownDevices, tellOwnDevices } from '../../core/hub/ownDevices';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { nowInSteps } from '../../core/time/now';
import { endsInTime } from '../../core/waiting/patience';
import { underMask } from '../../core/waiting/underMask';
import type { TableAllocation } from '../../data/records/tables';
import { pullRefresh } from '../../data/stores/pullRefresh';
import type { RecordStore } from '../../data/stores/RecordStore';
import type { Card } from '../../navigation/cards/Card';
import type { PageEntry } from '../../ui/pages/PageStack';
import { TableAllocationPage } from './allocation/TableAllocationPage';
import { isChoiceOpen } from './seats';
import type { Outcome } from './TableAllocationHelper';

/** An attendee changes one thing at a time, whatever the screen's mask lets through. */
const isChanging = signal(false);

/**
 * The registration whose page is open. The pages that are opened from there get it, read the seats from it, and
 * change them through it.
 */
export class OpenAllocation {
  /** An action is on its way: buttons that begin another say so. */
  readonly isChanging = isChanging;
  /** Null when the platform doesn't list the registration any more. */
  private readonly listed = computed(
    () => this.store.records.find(({ FunctionRegistrationId: id }) => id === this.first.FunctionRegistrationId) ?? null,
  );
  /** As the platform last told it. */
  readonly allocation = computed(() => this.listed.value ?? this.first);
  /** Seats are chosen now. It ends while somebody looks at them. */
  readonly isOpen = computed(() => isChoiceOpen(this.allocation.value, nowInSteps()));
  readonly isOutdated = computed(() => this.listed.value === null || this.store.isOutdated.value);
  private page?: PageEntry;

  constructor(
    readonly card: Card,
    private readonly store: RecordStore<TableAllocation>,
    private readonly first: TableAllocation,
  ) {}

  show() {
    this.page = this.card.stack.push(() => <TableAllocationPage opened={this} />);
  }

  get component() {
    return this.card.component;
  }

  /** The latest seats are being read. */
  get isLoading() {
    return this.store.isLoading;
  }

  push(draw: () => ComponentChild) {
    this.card.stack.push(draw);
  }

  /** To the registration's page, or to the list when that lacks the registration by now. */
  readonly goBack = () => this.card.stack.backTo(this.listed.peek() ? this.page : this.card.stack.pages.peek()[0]);

  /** Until the returned function is called: the attendee may change the seats on another device. */
  followOwnDevices() {
    const load = () => this.store.load();
    return follow({ groupId: ownDevices(), on: onToldByOwnDevices(load), catchUp: load });
  }

  /** Asks about a change, for as long as the page that asks is there and seats are chosen. */
  confirm(question: string) {
    const { stack } = this.card;
    const asking = stack.top;
    const isAsked = () => this.isOpen.value && stack.top === asking;
    return MessageBox.confirm(getMessage('Confirm', 'Confirm'), question, { while: isAsked });
  }

  /** Runs an action of `TableAllocationHelper`. When it is done, the attendee is back on the registration's page. */
  async change(request: () => Promise<Outcome>) {
    if (isChanging.peek()) return;
    isChanging.value = true;
    const { stack } = this.card;
    const begunOn = stack.top;
    try {
      const outcome = await request();
      const renewing = this.renew();
      if (outcome === 'failed') return;
      if (outcome === 'done') tellOwnDevices();
      await underMask(() => renewing);
      if (outcome !== 'done') MessageBox.alert(getMessage('Error', 'Error'), outcome(this.allocation.peek()));
      // Who has gone elsewhere meanwhile stays there.
      else if (stack.top === begunOn) this.goBack();
    } finally {
      isChanging.value = false;
    }
  }

  readonly refresh = () => pullRefresh(this.store);

  /** Nobody waits for long: until the list has come, the page says that it may be out of date. */
  private renew() {
    this.store.isOutdated.value = true;
    return endsInTime(this.readLatest().catch((error) => logFailure('Loading table allocations', error)));
  }

  /** The list takes no answer to a question after which it was asked again, as when another device tells of a change. */
  async readLatest(): Promise<boolean> {
    return (await this.store.load()) || this.readLatest();
  }
}
