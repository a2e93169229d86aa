import { batch, computed, type ReadonlySignal, signal } from '@preact/signals';
import { CatchUp } from '../../../core/hub/CatchUp';
import type { HubMessage } from '../../../core/hub/hubEvents';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../core/log';
import { textOf } from '../../../core/outsideData';
import { instantOf } from '../../../core/time/wallClock';
import { Turns } from '../../../core/waiting/Turns';
import type { Agenda } from '../../../data/records/agenda';
import type { BreakoutTables } from './BreakoutTables';
import type { Visit } from './room/Visit';

/** As the only topic it says that the host decides who meets whom. */
const AUTO_TOPIC = 'auto';

/** The breakout rooms of one session, for as long as the attendee watches it. */
export class BreakoutRoomsHelper {
  /** Empty while the rooms are closed. */
  readonly topics = signal<readonly string[]>([]);
  readonly areOpen = computed(() => this.topics.value.length > 0);
  /** The host has closed the rooms together with the session: no stage comes back. */
  private readonly sessionEnded = signal(false);
  readonly hideStage = computed(() => this.areOpen.value || this.sessionEnded.value);
  readonly autoTopic = computed(() => this.topics.value.length === 1 && this.topics.value[0] === AUTO_TOPIC);
  /** From the tap on a topic until the attendee is back at the list. */
  readonly visit = signal<Visit | null>(null);
  private readonly turns = new Turns();
  private mayHaveStopped = false;
  /** Cameras and tools are loaded when there are rooms, so that a tap finds them ready. */
  private VisitClass: typeof Visit | undefined;

  constructor(
    readonly item: ReadonlySignal<Agenda>,
    readonly tables: BreakoutTables,
    /** An interpreter then speaks for the stage that is broadcast into the room. */
    readonly isInterpreted: ReadonlySignal<boolean>,
  ) {}

  /** Returns the function that deactivates it. */
  activate() {
    const { itemId } = this.tables;
    const reading = new CatchUp(() => this.checkBreakoutRooms());
    const endings = [
      follow({
        groupId: `BroadcastAttendees_${itemId}`,
        on: {
          startBreakoutRooms: () => reading.run(),
          stopBreakoutRooms: (message) => this.onStop(message),
          startBroadcastToBreakoutRooms: ({ MuteAllAttendeesInBreakoutRooms }) =>
            this.inRoom?.overlay.startBroadcast({ mutesAll: MuteAllAttendeesInBreakoutRooms === true }),
          stopBroadcastToBreakoutRooms: () => this.inRoom?.overlay.stopBroadcast(),
        },
        catchUp: () => {
          this.mayHaveStopped = true;
          reading.run();
          return this.inRoom?.catchUp();
        },
      }),
      follow({
        groupId: itemId,
        on: { lowerBreakoutRoomParticipantHandUpdate: (message) => this.inRoom?.onHandLowered(message) },
      }),
      follow({ on: { muteBreakoutRoomParticpantUpdate: (message) => this.inRoom?.onHostMute(message) } }),
    ];
    reading.runAtTheLatest();
    return () => {
      reading.stop();
      for (const end of endings) end();
      this.stopBreakoutRooms();
      this.sessionEnded.value = false;
      this.clearTopic();
    };
  }

  /** A second tap on the same topic goes on waiting for the same room. */
  choose(topic: string) {
    if (!this.VisitClass) return;
    if (this.visit.value?.topic !== topic) {
      this.visit.value?.dispose();
      this.visit.value = new this.VisitClass(this, topic);
    }
    this.visit.value.showRoom();
  }

  backToRooms() {
    this.endVisit();
    this.clearTopic();
  }

  /** The attendee sits in a room, and the host's broadcast has the word there. */
  get hearsStage() {
    const overlay = this.inRoom?.overlay;
    return overlay?.picture.value === 'shown' && !overlay.sound.muted.value;
  }

  private get inRoom() {
    return this.visit.value?.stay.value;
  }

  private async checkBreakoutRooms() {
    const { mayHaveStopped } = this;
    const isInTurn = this.turns.begin();
    const topics = await this.tables.topics();
    if (topics.length > 0) this.VisitClass ??= (await import('./room/Visit')).Visit;
    if (!isInTurn()) return;
    if (mayHaveStopped) this.mayHaveStopped = false;
    if (topics.length > 0) this.showBreakoutRooms(topics);
    else if (mayHaveStopped) this.stopBreakoutRooms();
  }

  /** The rooms may have been closed unheard, and opened again with other topics. */
  private showBreakoutRooms(topics: string[]) {
    const visit = this.visit.value;
    if (visit && !topics.includes(visit.topic)) this.backToRooms();
    batch(() => {
      this.topics.value = topics;
      this.sessionEnded.value = false;
    });
  }

  private onStop({ EndDateTimeUtc, SessionEnded }: HubMessage<'stopBreakoutRooms'>) {
    if (EndDateTimeUtc) return this.inRoom?.overlay.countDownTo(instantOf(textOf(EndDateTimeUtc)));
    batch(() => {
      this.stopBreakoutRooms();
      this.sessionEnded.value = SessionEnded === true;
    });
  }

  private stopBreakoutRooms() {
    this.turns.outdate(); // an answer under way is older than this
    this.endVisit();
    this.topics.value = [];
  }

  private endVisit() {
    this.visit.peek()?.dispose();
    this.visit.value = null;
  }

  private clearTopic() {
    this.tables.updateParticipantEntry('').catch((error) => logFailure('Leaving a breakout topic', error));
  }
}
