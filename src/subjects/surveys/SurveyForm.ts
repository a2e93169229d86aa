import { signal } from '@preact/signals';
import { followDraft } from '../../data/drafts';
import type { QuestionComponent, SurveyConfiguration } from '../../data/records/live';
import { type Decoration, type Part, readPart } from './form/parts';
import { QuestionField, textsOf, type Value } from './form/QuestionField';

/** One chosen option or one typed text. Several choices are several answers. */
export interface Answer {
  /** A question's id, or that id after "af_" (its feedback) or "other_" (its other answer). */
  questionId: string;
  value: Value | boolean | undefined;
}

/** By the names of their fields. */
type Answered = Partial<Record<string, Value>>;

interface Settings {
  /** What was answered before. It goes before what the organiser has preset. */
  answers?: readonly Answer[] | null;
  /** Shuffles the options of a single choice, as a quiz wants it. */
  randomize?: boolean;
  /** For a search, or somebody else's answers: there a date that nobody picked isn't today. */
  datesStartEmpty?: boolean;
}

type FormPart = (Decoration | { is: 'question'; field: QuestionField }) & Pick<Part, 'align'>;

/** A survey, or some questions, being answered. `<SurveyFields>` draws it. */
export class SurveyForm {
  readonly parts: readonly FormPart[];
  readonly fields: readonly QuestionField[];
  /** Counts the checks that found an answer missing. From the first on, the form marks what is missing. */
  readonly failedChecks = signal(0);
  private readonly earlier = new Map<string, string[]>();
  /** The values that somebody's changes are made to. */
  readonly before: Record<string, Value>;

  constructor(content: SurveyConfiguration | QuestionComponent[], { answers, ...settings }: Settings = {}) {
    for (const { questionId, value } of answers ?? []) {
      this.earlier.set(questionId, [...(this.earlier.get(questionId) ?? []), ...textsOf(value)]);
    }
    const earlier = (name: string) => this.earlier.get(name);
    this.parts = partsOf(content).map((part) =>
      part.is === 'question' ? { ...part, field: new QuestionField(part.question, { ...settings, earlier }) } : part,
    );
    this.fields = this.parts.flatMap((part) => (part.is === 'question' ? part.field : []));
    this.before = this.values();
  }

  /** What the platform is sent, as JSON text. Earlier answers for which the form has no field stay as they were. */
  values(): Record<string, Value> {
    const unshown = [...this.earlier].map(([name, texts]) => [name, texts.length > 1 ? texts : (texts[0] ?? null)]);
    return Object.assign(Object.fromEntries(unshown), ...this.fields.map((field) => field.values));
  }

  /** Whether somebody has answered something since the form was opened. */
  get isChanged() {
    return Object.keys(this.changes()).length > 0;
  }

  /** The values that somebody has changed since then. */
  changes(): Record<string, Value> {
    const isChanged = ([name, value]: [string, Value]) => JSON.stringify(value) !== JSON.stringify(this.before[name]);
    return Object.fromEntries(Object.entries(this.values()).filter(isChanged));
  }

  /** Brings back what was being answered, and keeps it from now on. Returns the function that ends it. */
  follow(draft: string, changes: () => Answered = () => this.changes()) {
    return followDraft<Answered>(draft, {
      current: () => (Object.keys(changes()).length > 0 ? changes() : null),
      restore: (kept) => {
        const values = { ...kept, ...changes() };
        for (const field of this.fields) field.restore(values);
      },
    });
  }

  /** All that is answered, one by one: the criteria of a search. */
  answers() {
    const entries = Object.entries(this.values());
    return entries.flatMap(([questionId, all]) => textsOf(all).map((value) => ({ questionId, value })));
  }

  /** Whether every mandatory question is answered. If not, the form marks them and scrolls to the first. */
  checkMandatory() {
    const isComplete = !this.fields.some((field) => field.isMissing);
    if (!isComplete) this.failedChecks.value++;
    return isComplete;
  }
}

function partsOf(content: SurveyConfiguration | QuestionComponent[]): Part[] {
  if (Array.isArray(content)) return content.map((question) => ({ is: 'question', question }));
  return (content.Components ?? []).flatMap((component) => readPart(component) ?? []);
}
