import { batch, computed, effect, signal, untracked } from '@preact/signals';
import { activeComponentId, getAppConfiguration, returnToIndex } from '../core/app';
import { logFailure } from '../core/log';
import { isOnline } from '../core/offline/connection';
import type { MobileAppComponent } from '../core/records';
import { processTrackingPoint } from '../data/collectors/TrackingPointsCollector';
import { wantsToSignIn } from '../data/endSession';
import { onSignOffCommand } from '../login/Login';
import { checkIfRequiresLogin } from '../login/LoginHelper';
import { type BackKey, layers } from '../ui/layers/layers';
import { blockTaps } from '../ui/screen';
import { trackPageView } from './analytics/AnalyticsHelper';
import { hideMenu, menuCovers } from './bars/menu';
import { Card, type CardTable } from './cards/Card';
import { LoginCard } from './cards/LoginCard';
import { type Entry, entriesOf, hasHomeCard } from './entries/entries';
import { addBadges, clearCount, fetchMessageCount } from './MenuHelper';
import { singleFeatureToOpen } from './singleFeature';

/** The panel with the cards, once the attendee may use the event. */
export const tabpanel = signal<Main | null>(null);

/**
 * Which card is on screen and which may be. Cards are made when they are first opened and then kept;
 * where the navigation style has a home screen, that one shows while no card is active.
 */
export class Main {
  readonly active = signal<Card | null>(null);
  readonly opened = signal<Card[]>([]);
  /** Where the active card comes from: cards slide in the order in which the navigation lists them. */
  readonly slide = signal<'none' | 'forward' | 'backward'>('none');
  readonly entries = computed(() => {
    const configuration = getAppConfiguration();
    return configuration ? entriesOf(configuration, (type) => Object.hasOwn(this.cards, type)) : [];
  });
  /** How many steps the attendee stands away from the home screen, or else from the first card. */
  private readonly depth = computed(() => {
    const card = this.active.value;
    if (!card) return 0;
    return (card.id === this.firstEntry()?.id ? 0 : 1) + card.stack.depth - 1;
  });
  readonly isAtFirst = computed(() => this.depth.value === 0);
  private readonly endings: (() => void)[];

  constructor(private readonly cards: CardTable) {
    this.showFirst();
    this.slide.value = 'none';
    this.endings = [
      effect(() => {
        activeComponentId.value = this.active.value?.component.Id || null;
      }),
      // The organiser may take the home screen away from under somebody.
      effect(() => {
        if (!this.active.value && this.firstEntry()) untracked(() => this.showFirst());
      }),
      layers.pages.takeBack({
        steps: () => this.depth.value + (menuCovers.value ? 1 : 0),
        back: (key) => this.back(key),
      }),
    ];
  }

  /** Opens what the start asks for beyond the first card. */
  start() {
    const consent = this.forcedConsent();
    if (consent) this.open(consent);
    const feature = singleFeatureToOpen(this.entries.peek());
    if (feature) this.open(feature);
    if (wantsToSignIn()) this.showSignIn();
    addBadges();
    fetchMessageCount().catch((error) => logFailure('Counting messages', error));
  }

  /**
   * Opens an entry's card, if this attendee may; who is not signed in is asked to do so first. Answers false when they
   * stay where they are.
   */
  async open(entry: Entry) {
    hideMenu();
    const isLogOut = entry.component.Type === 'LogOut';
    const access = isLogOut ? 'open' : checkIfRequiresLogin(entry.component);
    const card = this.active.peek();
    if (access === 'refused') return false;
    if (card?.stack.holdsCard && card.id !== entry.id && !(await card.stack.mayLeaveCard())) return false;
    if (isLogOut) {
      blockTaps();
      this.onLogOff();
    } else if (access === 'open') this.show(entry);
    else this.askToSignIn(entry);
    return true;
  }

  async openComponent(component: MobileAppComponent) {
    const entry = this.entries.peek().find(({ component: { Id } }) => Id === component.Id);
    return entry !== undefined && this.open(entry);
  }

  /** The home screen, or the first card that this attendee can use. */
  showFirst() {
    const entry = this.firstEntry();
    if (entry) return this.show(entry);
    this.slide.value = 'backward';
    this.bringToFront(null);
  }

  /** The home button of a card: its page may want to stay. */
  async leaveToFirst(card: Card) {
    if (!(await card.stack.top?.mayLeave())) return false;
    this.showFirst();
    return true;
  }

  async onLogOff() {
    if (!(await onSignOffCommand())) this.showFirst();
  }

  /** After a sign-in inside the panel: back to what the attendee wanted to open. */
  followSignIn() {
    const consent = this.forcedConsent();
    if (consent) returnToIndex.value = consent.id;
    const before = this.active.peek();
    // A sign-in by link may end late, when the attendee is busy elsewhere.
    const isWaiting = before?.component.Type === 'LogIn';
    const wanted = this.entries.peek().find(({ id }) => id === returnToIndex.peek());
    if (wanted && (isWaiting || consent)) this.open(wanted);
    if (isWaiting && this.active.peek() === before) this.showFirst();
    this.opened.value = this.opened.peek().filter(({ component }) => component.Type !== 'LogIn');
    return addBadges();
  }

  /** For a part of the open card that has to know who takes it. The card is there again after the sign-in. */
  signInFirst() {
    const entry = this.entries.peek().find(({ id }) => id === this.active.peek()?.id);
    if (entry) this.askToSignIn(entry);
  }

  dispose() {
    for (const end of this.endings) end();
  }

  /** Closes the menu, then a page, then goes to the first card. The phone's key never changes from tab to tab. */
  private async back(key: BackKey) {
    const card = this.active.peek();
    if (menuCovers.peek() || !card) {
      hideMenu();
      return true;
    }
    if (card.stack.depth > 1) return card.stack.back();
    return key === 'phone' && this.firstEntry() ? false : this.leaveToFirst(card);
  }

  private askToSignIn(entry: Entry) {
    returnToIndex.value = entry.id;
    blockTaps();
    this.showSignIn();
  }

  private showSignIn() {
    const login = this.entries.peek().find(({ component }) => component.Type === 'LogIn');
    if (login) this.show(login);
  }

  private show(entry: Entry) {
    const { id, position } = entry;
    const before = this.entries.peek().find((other) => other.id === this.active.peek()?.id);
    const root = entry.component.Type === 'LogIn' ? LoginCard : this.cards[entry.component.Type];
    if (before?.id === id || !root) return;
    const known = this.opened.peek().find((card) => card.id === id);
    const card = known ?? new Card(entry, root);
    batch(() => {
      this.slide.value = position > (before?.position ?? 0) ? 'forward' : 'backward';
      if (!known) this.opened.value = [...this.opened.peek(), card];
      this.bringToFront(card);
    });
  }

  private bringToFront(card: Card | null) {
    const before = this.active.peek();
    if (before) before.shown.value = false;
    if (card) card.shown.value = true;
    this.active.value = card;
    // What has come while a card was open was seen there.
    for (const seen of [before, card]) if (seen) clearCount(seen.component.Id);
    if (isOnline()) recordVisit(card);
  }

  /** Absent where a home screen stands first. */
  private firstEntry() {
    const preferences = getAppConfiguration()?.MobileAppPreferences;
    if (!preferences || hasHomeCard(preferences)) return undefined;
    const cards = this.entries.value.filter(({ component }) => component.Type !== 'LogOut');
    return cards.find(({ lock }) => lock === 'open') ?? cards[0];
  }

  private forcedConsent() {
    const attendee = getAppConfiguration()?.UserDetails;
    if (!attendee?.ForceAppConsentOnLogin || !attendee.ForceAppConsentOnLoginNew) return undefined;
    return this.entries.peek().find(({ component }) => component.Type === 'AttendeeAppConsent');
  }
}

function recordVisit(card: Card | null) {
  if (card?.component.Type === 'Twitter') return; // somebody else's page
  processTrackingPoint(`Navigated ${card?.component.Heading ?? 'Home'}`);
  if (card) trackPageView(card.component.Heading);
}

/** A step of the moment when a sign-in is complete. */
export const returnAfterSignIn = () => tabpanel.peek()?.followSignIn();
