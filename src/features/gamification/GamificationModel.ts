/*
 * Ties the game's goals, badges and prizes to the attendee's standing and offers the signals that
 * the pages draw from. Rewards flow from the standing through computed signals into goals and
 * badges, so a new standing changes the lists without further calls. The constructor starts what
 * lasts until dispose, while onShow starts what onHide ends: the search for beacons, the loading
 * and the regular reading. Loading opens the stores before it reads the standing, because that
 * reading depends on whether there are prizes.
 */
import { computed, effect, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { scanCode } from '../../core/device/capture';
import { getComponent } from '../../core/event';
import { isOnline } from '../../core/offline/connection';
import { nowInSteps } from '../../core/time/now';
import { underMask } from '../../core/waiting/underMask';
import { everyFewMinutes } from '../../core/waiting/whenBehind';
import type { Gamification } from '../../data/records/gamification';
import { pullRefresh, pullRefreshUpdateTexts } from '../../data/stores/pullRefresh';
import { RecordStore } from '../../data/stores/RecordStore';
import { GamificationBadges, GamificationPrizes, Gamifications } from '../../data/stores/stores';
import type { Card } from '../../navigation/cards/Card';
import { pushedRewards } from '../../subjects/rewards/announcements';
import { type GamePage, processReward } from '../../subjects/rewards/engine';
import { isScanned } from '../../subjects/rewards/goals';
import { tellUnreadable } from '../../subjects/rewards/tables';
import { isDisplayed } from '../../subjects/rewards/windows';
import type { ListGroup, ListSource } from '../../ui/list/lines';
import { followBeacons } from './goals/beacons';
import { withRewardCount, withRewarded } from './standing/progress';
import { Standing } from './standing/Standing';

const TAB_CHANGE_MS = 500;

/**
 * Flattens the groups of a store into one list, in the order of the groups and of the items within
 * them.
 */
const sorted = <Item>(store: ListSource<Item>) => store.groups.value.flatMap(({ items }) => items);

/** The game's page: what the organiser offers, and what the attendee has made of it. */
export class GamificationModel implements GamePage {
  readonly standing: Standing;
  readonly tab = signal('Points');
  /** Counts, for each tab, how often its circles and bars were asked to grow anew. */
  readonly redraws = signal<Record<string, number>>({});

  private readonly stores;
  private readonly endings: (() => void)[];
  private whileShown: (() => void)[] = [];
  /**
   * Lets the first change of tab count however early it comes, since the time passed is then
   * infinite.
   */
  private tabChangedAt = -Infinity;

  /**
   * A standing that has no rewards yet counts as an empty list, so goals and badges can be drawn
   * before it is read.
   */
  private readonly rewards = computed(() => this.standing.rewards.value ?? []);
  private readonly goals = computed(() => withRewarded(sorted(this.stores.goals), this.rewards.value));
  private readonly shown = computed(() => this.goals.value.filter((goal) => isDisplayed(goal, nowInSteps())));

  /** Goals that are no longer shown count too. */
  readonly currentGoals = computed(() => this.goals.value.filter(({ PointsRewarded }) => PointsRewarded).length);
  readonly badges = computed(() => sorted(this.stores.badges).map((one) => withRewardCount(one, this.rewards.value)));
  readonly prizes = computed(() => sorted(this.stores.prizes));
  /**
   * Tests all records and not just the goals displayed now, so a goal outside its time can still
   * bring the scan button.
   */
  readonly canScan = computed(() => loggedIn() && this.stores.goals.records.some(isScanned));

  /**
   * Gives the list its goals as a single group without a heading and without a search question.
   */
  readonly goalList: ListSource<Gamification> = {
    groups: computed((): ListGroup<Gamification>[] => [{ heading: '', items: this.shownGoals }]),
    question: signal(null),
    keyOf: ({ Id }) => Id,
  };

  constructor(readonly card: Card) {
    const { Id } = card.component;
    // The game is passed as a function, so that the standing gets the current component at each
    // use. A text goes to tellUnreadable only while the card is shown and the device is online;
    // peek reads that state without subscribing whoever asks.
    this.standing = new Standing(
      () => this.game,
      (text) => card.shown.peek() && isOnline() && tellUnreadable(text),
    );
    this.stores = {
      goals: new RecordStore(Gamifications, Id),
      badges: new RecordStore(GamificationBadges, Id),
      prizes: new RecordStore(GamificationPrizes, Id),
    };
    this.endings = Object.values(this.stores).map((store) => store.followDevice());
    this.endings.push(this.followTab());
  }

  /** Its tokens come with the sign-in, which may be later than the card. */
  get game() {
    return getComponent(this.card.component.Id) ?? this.card.component;
  }

  get shownGoals() {
    return this.shown.value;
  }

  get isOpen() {
    return this.stores.goals.isOpen;
  }

  get pullTexts() {
    return pullRefreshUpdateTexts(this.stores.goals.refreshed.value);
  }

  onShow() {
    // Ends the watchers of an earlier call first, so that two calls in a row don't leave two sets
    // running.
    this.onHide();
    // Whatever may have changed the standing while the page is on screen.
    const news = computed(() => `${pushedRewards.value} ${isOnline()}`);
    // The effect takes the function from followBeacons as its clean-up, so a new run stops the old
    // search first. The subscription calls load at once and again whenever the text changes, for
    // example from "3 true" to "3 false" when the connection goes.
    this.whileShown = [
      effect(() => followBeacons(this.game, this.stores.goals.records)),
      news.subscribe(() => this.load()),
      everyFewMinutes(() => this.readStanding({ isAsked: false })),
    ];
  }

  onHide() {
    // The splice empties the list while handing over its functions, so calling this twice, as
    // dispose may do after a hide, ends nothing a second time.
    for (const end of this.whileShown.splice(0)) end();
  }

  dispose() {
    this.onHide();
    for (const end of this.endings) end();
  }

  /** Answers whether it is up to date. */
  async readStanding({ isAsked = true } = {}) {
    // Offline the answer is false and nothing is read. Redemptions are asked for only when there
    // are prizes.
    return isOnline() && this.standing.read({ withRedemptions: this.prizes.value.length > 0, isAsked });
  }

  /** The three lists come as one piece of data: pulling the goals brings the others along. */
  readonly onRefresh = async () => {
    // If the goals can't be pulled, the refresh ends here with false, before the stores are opened
    // again and the standing is read.
    if (!(await pullRefresh(this.stores.goals))) return false;
    await this.open();
    return this.readStanding();
  };

  async onScanTap() {
    const code = await scanCode();
    // A scan without a code does nothing. The game is looked up after the scan, so it is the
    // component as it is by then.
    if (code) await processReward(code, this.game, this);
  }

  private async load() {
    const report = { what: 'Loading the game', text: getMessage('UnableToLoadData') };
    // The mask covers only the opening of the lists. Once the goals are open, later news goes
    // straight to the standing.
    if (!this.isOpen) await underMask(() => this.open(), report);
    await this.readStanding();
  }

  private open() {
    return Promise.all(Object.values(this.stores).map((store) => store.open()));
  }

  /** Whoever leafs through the tabs doesn't start every animation on the way. */
  private followTab() {
    // The subscription calls back at once with the current tab. Starting from that same tab keeps
    // this first call from counting as a change.
    let last = this.tab.peek();
    return this.tab.subscribe((tab) => {
      // The pause is measured from the last change that counted. With changes at 1000, 1300 and
      // 1600 ms, the first counts, the second comes after 300 ms and is passed over, and the third
      // comes after 600 ms and counts.
      const isHandled = tab !== last && performance.now() - this.tabChangedAt >= TAB_CHANGE_MS;
      last = tab;
      if (!isHandled) return;
      this.tabChangedAt = performance.now();
      // A new object, because a signal tells its followers only of a different value. The tabs use
      // the count as a key, so a new number builds their circles and bars again.
      this.redraws.value = { ...this.redraws.value, [tab]: (this.redraws.value[tab] ?? 0) + 1 };
      if (tab === 'Points' && isOnline()) this.standing.readRanking();
    });
  }
}
