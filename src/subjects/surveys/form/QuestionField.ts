/*
 * Holds the answer to one question as signals and converts it between stored texts and the values
 * that SurveyForm collects. The constructor and restore() both let read() sort stored answers into
 * chosen options, typed text and answers that cannot be shown. toggle() and type() then change
 * these, and the getters put them together again. The unshown answers are a plain field, so
 * changing them alone redraws nothing.
 */
import { type Signal, signal } from '@preact/signals';
import { logFailure } from '../../../core/log';
import { toLocalTimeWithFormat } from '../../../core/time/DateHelper';
import { getServerInstant } from '../../../core/time/TimeProvider';
import type { QuestionComponent } from '../../../data/records/live';
import { isChoice, type Kind, kindOf, means, type Option, OTHER, optionsOf } from './kinds';

export type Value = string | number | string[] | null;

/**
 * Null and undefined give an empty list, and empty texts are dropped. 0 and false survive as "0"
 * and "false", because they become texts before the filter.
 */
export const textsOf = (value: Value | boolean | undefined) => [value ?? []].flat().map(String).filter(Boolean);

export const LARGEST_NUMBER = 9_999_999;

interface FieldSettings {
  /** What was answered before under a field's name; undefined when nothing is known. */
  earlier(name: string): string[] | undefined;
  randomize?: boolean;
  datesStartEmpty?: boolean;
}

/** One question, and what has been answered so far. */
export class QuestionField {
  readonly kind: Kind;
  readonly options: readonly Option[];
  readonly isMandatory: boolean;
  readonly chosen: Signal<readonly string[]>;
  /** What stands in the field of a text, a number or a date ("2031-05-17"). */
  readonly text: Signal<string>;
  readonly otherText: Signal<string>;
  readonly feedback: Signal<string>;
  /** Earlier answers that the form has no way to show, such as an option that the organiser took away. */
  private unshown: string[];

  constructor(
    readonly question: QuestionComponent,
    { earlier, randomize, datesStartEmpty }: FieldSettings,
  ) {
    const { QuestionId: id, IsMandatory, ValidResponses } = question;
    const known = kindOf(question);
    if (!known) logFailure('Drawing a question', 'Unknown question type');
    // An unknown type becomes a text line that is never mandatory and takes no preset.
    this.kind = known ?? { input: 'line' };
    this.options = optionsOf(question, this.kind, randomize);
    this.isMandatory = Boolean(known && IsMandatory);

    // An empty list counts as answered too: whoever left the question empty before doesn't get the
    // preset back.
    const answered = earlier(id);
    const preset = known ? (ValidResponses ?? []).map((value) => String(value ?? '')) : [];
    const { chosen, text, unshown } = this.read(answered ?? preset);
    this.chosen = signal(chosen);
    this.text = signal(text);
    this.unshown = answered ? unshown : [];
    // An earlier date that can't be read is kept in unshown, and today mustn't take its place.
    if (this.kind.input === 'date' && !this.text.peek() && !this.unshown.length && !datesStartEmpty) {
      this.text.value = dayOf(new Date(getServerInstant()));
    }
    this.otherText = signal(earlier(`other_${id}`)?.[0] ?? '');
    this.feedback = signal(earlier(`af_${id}`)?.[0] ?? '');
  }

  /** Puts back what `values` has said before. What it doesn't name stays. */
  restore(values: Partial<Record<string, Value>>) {
    const { QuestionId: id } = this.question;
    const [answer, other, feedback] = [id, `other_${id}`, `af_${id}`].map((name) => values[name]);
    // Null clears the answer, while undefined means that the values say nothing of it.
    if (answer !== undefined) {
      const { chosen, text, unshown } = this.read(textsOf(answer));
      this.chosen.value = chosen;
      this.text.value = text;
      this.unshown = unshown;
    }
    if (other !== undefined) this.otherText.value = String(other ?? '');
    if (feedback !== undefined) this.feedback.value = String(feedback ?? '');
  }

  private read(answers: string[]) {
    const chosen = this.options.map(({ value }) => value).filter((value) => answers.some((one) => means(one, value)));
    const text = isChoice(this.kind) ? '' : startText(this.kind, answers[0] ?? '');
    const unshown = answers.filter((one) => !text && !chosen.some((value) => means(one, value)));
    // If several options match a single choice, the last in the order of the options wins. unshown
    // is worked out before this cut, so the others aren't kept there.
    return { chosen: this.kind.input === 'one' ? chosen.slice(-1) : chosen, text, unshown };
  }

  /** A second tap takes a choice back. */
  toggle(value: string) {
    const before = this.chosen.value;
    // A new single choice replaces an earlier answer that can't be shown; among several choices
    // that answer stays.
    if (this.kind.input === 'one') this.unshown = [];
    if (before.includes(value)) this.chosen.value = before.filter((other) => other !== value);
    else this.chosen.value = this.kind.input === 'one' ? [value] : [...before, value];
    // Has to follow the change to chosen, which showsOther reads.
    if (!this.showsOther) this.otherText.value = '';
  }

  type(text: string) {
    this.unshown = [];
    this.text.value = this.kind.input === 'number' && Number(text) > LARGEST_NUMBER ? String(LARGEST_NUMBER) : text;
  }

  get showsOther() {
    return Boolean(this.kind.hasOther) && this.chosen.value.includes(OTHER);
  }

  /** Several choices are a list, in the order of the options. */
  get value(): Value {
    const { input } = this.kind;
    const text = this.text.value;
    if (input === 'line' || input === 'lines') return text;
    // "0" isn't an empty text, so it gives the number 0. An emptied number or date goes on to the
    // end and gives null.
    if (text) return input === 'number' ? Number(text) : text;
    const chosen = this.options.map(({ value }) => value).filter((value) => this.chosen.value.includes(value));
    const all = [...chosen, ...this.unshown];
    // With "oak" chosen and "yew" unshown this is ["oak", "yew"]; with "oak" alone it is plain
    // "oak".
    return all.length > 1 ? all : (all[0] ?? null);
  }

  /** 0 is an answer. */
  get isMissing() {
    return this.isMandatory && (this.value === null || this.value === '');
  }

  /** By the names under which the platform knows them. */
  get values(): Record<string, Value> {
    const { QuestionId: id, ShowAdditionalFeedback } = this.question;
    return {
      [id]: this.value,
      ...(ShowAdditionalFeedback && { [`af_${id}`]: this.feedback.value }),
      ...(this.kind.hasOther && { [`other_${id}`]: this.showsOther ? this.otherText.value : null }),
    };
  }
}

function startText({ input }: Kind, stored: string) {
  // "01" becomes "1". Blank text is ruled out first, as Number would read it as 0.
  if (input === 'number') return stored.trim() && Number.isFinite(Number(stored)) ? String(Number(stored)) : '';
  if (input !== 'date') return stored;
  // Cut, not parsed, so that no time zone can move the day: "2031-05-17T00:00:00" gives
  // "2031-05-17".
  if (/^\d{4}-\d\d-\d\d/.test(stored)) return stored.slice(0, 10);
  // What is left is read as milliseconds. 0 and unreadable text become an invalid date, not a day
  // in 1970.
  return dayOf(new Date(Number(stored) || Number.NaN));
}

/** On the attendee's calendar. */
const dayOf = (instant: Date) => toLocalTimeWithFormat(instant, 'YYYY-MM-DD');
