import { computed, effect, signal } from '@preact/signals';
import { useLayoutEffect } from 'preact/hooks';

interface Kind {
  /** Sounds of one ensemble may be mixed, as a stage and its interpreter. */
  ensemble?: object;
  /** A video room. Nothing mutes it. */
  isConversation?: boolean;
  /** May begin in the middle of a conversation. */
  isAnnouncement?: boolean;
  /** Its picture and its buttons are out of sight: then nobody hears it either. */
  isHidden?(): boolean;
}

/** All that would like to be heard, the latest last: a sound as often as something plays with it. */
const sounding = signal<readonly Sound[]>([]);

/** One thing is heard at a time: the latest. The others show as muted, and come back when it ends. */
export class Sound {
  /** The attendee's choice. */
  readonly isOff = signal(false);
  readonly muted = computed(
    () => this.isOff.value || this.isHidden || this.givesWay(sounding.value.filter(({ isHidden }) => !isHidden)),
  );

  constructor(private readonly kind: Kind = {}) {}

  /** Something plays with this sound, until the returned function is called. */
  begin() {
    return effect(() => {
      if (this.isOff.value) return;
      sounding.value = [...sounding.peek(), this];
      return () => {
        const all = sounding.peek();
        sounding.value = all.toSpliced(all.indexOf(this), 1);
      };
    });
  }

  /** Also takes the word back from a later one. */
  turnOn() {
    const all = sounding.peek();
    sounding.value = [...all.filter((sound) => sound !== this), ...all.filter((sound) => sound === this)];
    this.isOff.value = false;
  }

  turnOff() {
    this.isOff.value = true;
  }

  toggle() {
    if (this.muted.peek()) this.turnOn();
    else this.turnOff();
  }

  private get isHidden() {
    return this.kind.isHidden?.() ?? false;
  }

  private givesWay(all: readonly Sound[]) {
    const { ensemble, isAnnouncement } = this.kind;
    if (!all.includes(this)) return false;
    if (!isAnnouncement && all.some(({ kind }) => kind.isConversation)) return true;
    const latest = all.at(-1);
    return latest !== this && !(ensemble && latest?.kind.ensemble === ensemble);
  }
}

/** For the component that draws the player. Answers whether that is muted. */
export function useSound(sound: Sound, plays = true) {
  useLayoutEffect(() => (plays ? sound.begin() : undefined), [sound, plays]);
  return sound.muted.value;
}
