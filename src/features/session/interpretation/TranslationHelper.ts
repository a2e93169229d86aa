import { batch, computed, type ReadonlySignal, signal } from '@preact/signals';
import type { Agenda, Translation } from '../../../data/records/agenda';
import type { Sound } from '../../../subjects/streams/Sound';
import type { Captions } from './Captions';

/** The language that the attendee has chosen for a session, and its captions. Players and strip follow from it. */
export class TranslationHelper {
  private readonly selectedLanguageId = signal<string | null>(null);
  private readonly showClosedCaption = signal(false);

  /** None, too, once the organiser has taken the chosen one away. */
  readonly channel = computed(() =>
    this.item.value.Translations?.find(({ LanguageId }) => LanguageId === this.selectedLanguageId.value),
  );
  readonly speaks = computed(() => Boolean(this.channel.value?.CanPublishAudio));
  /** The attendee listens to an interpreter, or would if nothing else had the word. */
  readonly isWanted = computed(() => this.speaks.value && !this.sound.isOff.value);

  constructor(
    private readonly item: ReadonlySignal<Agenda>,
    readonly captions: Captions,
    readonly sound: Sound,
  ) {}

  get channels() {
    return getOrderedTranslations(this.item.value.Translations ?? [], this.selectedLanguageId.value);
  }

  get offersCaptions() {
    const { EnableClosedCaptioning, ClosedCaptionConfiguration } = this.item.value;
    return Boolean(EnableClosedCaptioning && ClosedCaptionConfiguration);
  }

  get showsCaptions() {
    return this.offersCaptions && this.showClosedCaption.value;
  }

  get hasPicture() {
    return Boolean(this.channel.value?.CanPublishVideo);
  }

  get isInUse() {
    return this.showsCaptions || this.channel.value !== undefined;
  }

  /** The chosen one again leads back to the session's own sound. */
  choose({ LanguageId }: Translation) {
    batch(() => {
      this.selectedLanguageId.value = this.selectedLanguageId.value === LanguageId ? null : LanguageId;
      this.sound.turnOn();
    });
  }

  toggleCaptions() {
    this.showClosedCaption.value = !this.showClosedCaption.value;
  }

  reset() {
    batch(() => {
      this.selectedLanguageId.value = null;
      this.showClosedCaption.value = false;
    });
  }
}

/** The chosen one first, so that it stays in sight when the bar is folded. */
export function getOrderedTranslations(channels: readonly Translation[], chosenId: string | null) {
  const rank = ({ LanguageId }: Translation) => (LanguageId === chosenId ? 0 : 1);
  const byName = (a: string, b: string) => Number(a > b) - Number(a < b);
  return channels.toSorted(
    (a, b) => rank(a) - rank(b) || (a.Order ?? 0) - (b.Order ?? 0) || byName(a.DisplayName, b.DisplayName),
  );
}
