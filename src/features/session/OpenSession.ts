/*
 * Runs one opened page of a session from its opening to its disposal. The clock, the item and the
 * state of the broadcast go into `screenAt`; further values are computed from the resulting
 * `screen`, and `start` ties them to duties that begin and end with their conditions. Actions such
 * as `toggleRecording` set signals, from which the rest follows. `start` has to come after
 * construction, and `dispose` at the end. One variable, shared by all open sessions, tells which
 * of them holds the players.
 */
import { batch, computed, effect, type ReadonlySignal, signal } from '@preact/signals';
import { getUserDetails, loggedIn } from '../../core/attendee';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { membersOf } from '../../core/outsideData';
import { serverNow } from '../../core/time/now';
import { getServerInstant } from '../../core/time/TimeProvider';
import { carryOut, computedAlike, type Duty } from '../../core/waiting/duties';
import { processTrackingPoint } from '../../data/collectors/TrackingPointsCollector';
import { onSessionJoined, onSessionLeft } from '../../subjects/hostFeed/LiveFeedHelper';
import { Sound } from '../../subjects/streams/Sound';
import { liveSourceOf, recordingSourceOf } from '../../subjects/streams/sources';
import { getViewer } from '../../subjects/streams/viewer';
import { ExitSurvey } from '../../subjects/surveys/ExitSurvey';
import { isCovered } from '../../ui/layers/Cover';
import { BreakoutRoomsHelper } from './breakout/BreakoutRoomsHelper';
import { BreakoutTables } from './breakout/BreakoutTables';
import { Attendance } from './broadcast/Attendance';
import { AudienceMember } from './broadcast/AudienceMember';
import { Broadcast } from './broadcast/Broadcast';
import { type Screen, screenAt } from './broadcast/screenAt';
import { Captions } from './interpretation/Captions';
import { TranslationHelper } from './interpretation/TranslationHelper';
import { AudienceReactions } from './reactions/AudienceReactions';
import type { SessionContext } from './SessionContext';

/** Two cards can each have a session open. Only one of them plays. */
let holderOfPlayers: OpenSession | undefined;

/** One opened page of a session. It carries out what `screenAt` says, and ends all that it has begun. */
export class OpenSession implements SessionContext {
  /**
   * A signal, so that a change to the item reaches everything computed from it.
   */
  readonly item: SessionContext['item'];
  readonly componentId: string;
  readonly place: SessionContext['place'];
  readonly component: SessionContext['component'];

  /** Of what plays in the session's own player. */
  readonly sound = this.newSound();
  readonly broadcast: Broadcast;
  readonly breakoutRooms: BreakoutRoomsHelper;
  readonly audienceMember: AudienceMember;
  readonly reactions: AudienceReactions;
  readonly translation: TranslationHelper;
  readonly exitSurvey = new ExitSurvey();

  /**
   * Set once, so that `screenAt` gets the same opening moment at each run.
   */
  private readonly openedAt = getServerInstant();
  /**
   * What the attendee wants, not whether a stream runs. `join` sets it; closing the player,
   * toggling the recording and `stopPlaying` clear it.
   */
  private readonly joined = signal(false);
  private readonly playsRecording = signal(false);
  private readonly attendance = new Attendance();
  private readonly groupId: string;
  /**
   * Ends what `start` has begun.
   */
  private endings: (() => void)[] = [];

  /** Stays the same object from second to second, until something in it changes. */
  readonly screen: ReadonlySignal<Screen> = computedAlike(() => {
    const item = this.item.value;
    return screenAt({
      now: serverNow(),
      item,
      mayJoin: allowedToJoinSession(item.AgendaItemId),
      openedAt: this.openedAt,
      joined: this.joined.value,
      playsRecording: this.playsRecording.value,
      onAir: this.broadcast.onAir.value,
      stoppedAt: this.broadcast.stoppedAt.value,
    });
  });

  /**
   * Holds just the kind of media, so that what follows it runs again only when the kind changes,
   * not at every other change of the screen. Like the computed values below, it refers to fields
   * that the constructor fills later, which works because a computed value is worked out only when
   * it is read.
   */
  private readonly media = computed(() => this.screen.value.media);

  /** The stream or the recording, while one plays. */
  readonly source = computed(() => {
    // The live stream gives way while the breakout rooms hide the stage. `media` still says 'live'
    // then, so the duties tied to it go on although there is no source.
    const { media } = this.screen.value;
    if (media === 'recording') return recordingSourceOf(this.item.value);
    return media === 'live' && !this.breakoutRooms.hideStage.value ? liveSourceOf(this.item.value, getViewer()) : null;
  });

  /**
   * Before and after the session something is shown although `source` is null, so these two cases
   * count as a picture too.
   */
  readonly hasOwnPicture = computed(() => {
    const { media } = this.screen.value;
    return media === 'preSession' || media === 'postSession' || this.source.value !== null;
  });
  readonly hasPicture = computed(() => this.hasOwnPicture.value || this.translation.hasPicture);
  readonly showsReactions = computed(
    () => this.broadcast.reactionsActive.value && !this.screen.value.hasEnded && !this.breakoutRooms.areOpen.value,
  );
  /** A card counts as shown even under a cover, such as a call. */
  readonly isInSight = computed(() => this.place.isInSight());

  /** What plays is seen and heard beside another card. */
  readonly isFloating = computed(() => !this.place.shown.value && !isCovered());

  constructor({ item, componentId, place, component }: SessionContext) {
    this.item = item;
    this.componentId = componentId;
    this.place = place;
    this.component = component;
    // `peek` because the ids are needed once, not followed: the group and the helpers stay with
    // the session that was opened.
    const { Id, AgendaItemId } = item.peek();
    // An item with the Id 12 gives "BroadcastAttendees_12". The audience member and `followGroup`
    // must use the same group.
    this.groupId = `BroadcastAttendees_${Id}`;
    this.broadcast = new Broadcast(AgendaItemId ?? '', () => this.onBroadCastStopped());
    const tables = new BreakoutTables(AgendaItemId ?? '', () => this.broadcast.broadcastTokenInfo());
    this.audienceMember = new AudienceMember(AgendaItemId ?? '', this.groupId);
    this.reactions = new AudienceReactions(AgendaItemId ?? '');
    // Asks the broadcast whenever the captions call it, so no token is held here. The result is
    // undefined while the broadcast has none.
    const captionToken = async () => (await this.broadcast.broadcastTokenInfo())?.ClosedCaptionTokenInfo?.SasToken;
    // The interpretation gets a Sound apart from that of the session's player, so that `giveWord`
    // can silence the one and leave the other.
    this.translation = new TranslationHelper(item, new Captions(item, captionToken), this.newSound());
    // Has to come after the translation, whose `isWanted` is read right here.
    this.breakoutRooms = new BreakoutRoomsHelper(item, tables, this.translation.isWanted);
  }

  /**
   * Each duty is run while its condition holds, and what `run` returns is for the moment when it
   * no longer does, as `onOver` shows. The conditions read signals, so no other method has to
   * start or stop a duty by hand.
   */
  start() {
    const { screen, broadcast, translation } = this;
    // While the screen awaits the broadcast, the row is needed in any case. For the reactions it
    // is needed only until the state of the broadcast is known, so that reason falls away by
    // itself.
    const needsRow = () => screen.value.awaitsBroadcast || (screen.value.asksForReactions && !broadcast.isKnown.value);
    // Out of sight, only a session that the attendee has joined is still watched.
    const isWatched = () => loggedIn() && (this.isInSight.value || this.joined.value);
    const watchesWebcast = () => this.media.value === 'live' && this.item.value.LiveStreamApiMode === 'Webcast';
    const duties: Duty[] = [
      { while: loggedIn, run: () => this.followGroup() },
      { while: () => isWatched() && needsRow(), run: () => broadcast.watch() },
      { while: () => this.media.value === 'live', run: () => this.onLive() },
      { while: watchesWebcast, run: () => this.breakoutRooms.activate() },
      { while: () => screen.value.isOver, run: () => this.onOver() },
      // Its buttons don't work then: what is on couldn't be switched off.
      { while: () => screen.value.languages !== 'enabled', run: () => translation.reset() },
      { while: () => this.showsReactions.value && this.isInSight.value, run: () => this.reactions.watch() },
      { while: () => translation.showsCaptions, run: () => translation.captions.watch() },
      { while: () => translation.isInUse || this.media.value !== 'none', run: () => this.takePlayers() },
    ];
    // What floats goes on until something plays here.
    if (!holderOfPlayers?.isFloating.peek()) this.takePlayers();
    // The argument of each effect is the one value it follows: whether an interpreter speaks, or
    // which media is on. Both run once right away, so the sound is set from the start.
    this.endings = [
      ...duties.map(carryOut),
      effect(() => this.giveWord(this.translation.speaks.value)),
      effect(() => this.beginWithSound(this.media.value)),
    ];
  }

  /**
   * Sets the signal last, because whatever depends on it can react at once; by then the survey is
   * armed and the attendee scanned in.
   */
  join() {
    this.exitSurvey.arm(this.item.value);
    this.attendance.scanIn(this.item.value);
    this.joined.value = true;
  }

  /** Interpretation, captions and reactions go on without the picture. */
  closeSessionPlayer() {
    this.joined.value = false;
  }

  /** With all that belongs to it. */
  stopPlaying() {
    // In one batch, so that nothing reacts to a state halfway, such as a session already left
    // whose recording still counts as playing.
    batch(() => {
      this.joined.value = false;
      this.playsRecording.value = false;
      this.translation.reset();
    });
  }

  /**
   * Leaves the live session whichever way the recording is switched, so the two wishes never hold
   * together after it.
   */
  toggleRecording() {
    batch(() => {
      this.joined.value = false;
      this.playsRecording.value = !this.playsRecording.value;
    });
    // Read after the batch, so this is the new state: switching the recording on is tracked,
    // switching it off is not.
    if (this.playsRecording.value) processTrackingPoint('WatchedSessionRecording', this.item.value.Id);
  }

  dispose() {
    // `splice(0)` empties the list before the first function runs, so a second call of `dispose`
    // finds nothing to end again.
    for (const end of this.endings.splice(0)) end();
    this.exitSurvey.dispose();
    onSessionLeft(this.item.peek().AgendaItemId ?? '');
    // Another session may have taken the players since, and its claim must stay.
    if (holderOfPlayers === this) holderOfPlayers = undefined;
  }

  /**
   * Returns what `follow` gives, for the duty to use when the attendee is no longer logged in.
   */
  private followGroup() {
    const { broadcast, audienceMember } = this;
    return follow({
      groupId: this.groupId,
      on: {
        // Only the end of a broadcast is passed on from here; with a true `Broadcasting` the right
        // side isn't reached.
        broadcastStatusChangedAttendee: ({ Broadcasting }) => Broadcasting || broadcast.onBroadCastStopped(),
        lowerHand: ({ ContactId }) => audienceMember.onLowerHand(ContactId),
        // The data comes from outside, so anything but an explicit `true` counts as switched off.
        audienceReactionActiveChanged: ({ Data }) =>
          broadcast.onAudienceReactionActiveChanged(membersOf(Data).audienceReactionActive === true),
      },
      // Once the broadcast is forgotten, its state has to be learned anew, and then the hand is
      // told again.
      catchUp() {
        broadcast.forget();
        return audienceMember.tellHand();
      },
    });
  }

  /**
   * Arms the survey and scans in as `join` does, for a stream that is on. Its counterpart
   * `onSessionLeft` is called in `dispose`, when the page itself ends.
   */
  private onLive() {
    const item = this.item.value;
    this.exitSurvey.arm(item);
    this.attendance.scanIn(item);
    processTrackingPoint('Attend Session (during the session)', item.AgendaItemId);
    onSessionJoined(item.AgendaItemId ?? '');
    return this.audienceMember.onSessionJoin();
  }

  /** Returns what follows when the organiser gives the session a later time. */
  private onOver() {
    this.attendance.scanOut(this.item.value);
    return () => {
      this.playsRecording.value = false;
    };
  }

  private onBroadCastStopped() {
    this.attendance.scanOut(this.item.value);
    this.attendance.reset();
    this.translation.reset();
  }

  /** The session's own player is silent while an interpreter speaks, and no longer. */
  private giveWord(isInterpreted: boolean) {
    this.sound.isOff.value = isInterpreted;
  }

  /** Each new player does, unless an interpreter speaks. After the session the last choice holds. */
  private beginWithSound(media: Screen['media']) {
    // `peek` keeps the effect from following the interpreter as well, which is the part of
    // `giveWord`. This one acts only when the media changes.
    if (media !== 'postSession') this.sound.isOff.value = this.translation.speaks.peek();
  }

  private takePlayers() {
    // The former holder is stopped before the players change hands. Without the comparison, a
    // session that already holds them would stop itself, and its `joined` would be lost.
    if (holderOfPlayers !== this) holderOfPlayers?.stopPlaying();
    holderOfPlayers = this;
  }

  /**
   * Both sounds of a session name it as their ensemble. `isHidden` is a function because the first
   * Sound is made before `isInSight` and `isFloating` exist; it reads them only when called. A
   * session that floats beside another card isn't hidden.
   */
  private newSound() {
    return new Sound({ ensemble: this, isHidden: () => !this.isInSight.value && !this.isFloating.value });
  }
}

/**
 * Without the attendee's record, or without a list of sessions in it, the answer is false. It is
 * asked inside `screen`, so it is worked out again whenever the screen is.
 */
const allowedToJoinSession = (agendaItemId: string | null | undefined) =>
  getUserDetails()?.AllowedToJoinSessionIds?.includes(agendaItemId ?? '') ?? false;
