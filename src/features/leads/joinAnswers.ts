import { textOf } from '../../core/outsideData';
import type { QuestionComponent } from '../../data/records/live';
import { joinTexts } from '../../subjects/notes/joinTexts';
import { SurveyForm } from '../../subjects/surveys/SurveyForm';

/** By the names under which the platform knows them. */
export type Answers = ReturnType<SurveyForm['values']>;
type Value = Answers[string] | undefined;
type Field = SurveyForm['fields'][number];

/**
 * What a lead is to hold: what this attendee has changed since they opened it (`before`), on what colleagues have
 * answered since (`questions`). The platform lists no remarks: an empty one that nobody has touched isn't sent.
 */
export function joinAnswers(own: Answers, before: Answers, questions: readonly QuestionComponent[]) {
  const isChanged = (name: string) => name in own && JSON.stringify(own[name]) !== JSON.stringify(before[name]);
  const joined: Answers = {};
  for (const field of fieldsOf(questions)) {
    const id = field.question.QuestionId;
    if (isChanged(id)) field.restore({ [id]: joinValues(field, own[id], before[id]) });
    joined[id] = field.value;
  }
  for (const [name, value] of Object.entries(own)) {
    const isKnown = listOf(value).some(Boolean) || isChanged(name);
    if (!(name in joined) && isKnown) joined[name] = value;
  }
  return joined;
}

/** They hold what was answered, also what is no longer offered. */
function fieldsOf(questions: readonly QuestionComponent[]) {
  const answers = questions.flatMap(({ QuestionId: questionId, ValidResponses }) =>
    (ValidResponses ?? []).map((value) => ({ questionId, value })),
  );
  return new SurveyForm([...questions], { answers, datesStartEmpty: true }).fields;
}

const listOf = (value: Value) => [value ?? []].flat().map(String);

function joinValues({ kind, value: theirs }: Field, own: Value, before: Value) {
  if (kind.input === 'lines') return joinTexts(textOf(own), textOf(theirs), [textOf(before)]);
  return kind.input === 'several' ? joinChoices(listOf(own), listOf(theirs), listOf(before)) : (own ?? null);
}

/** Each option is as the attendee has left it, if they have touched it. */
function joinChoices(own: string[], theirs: string[], before: string[]) {
  const isTouched = (option: string) => own.includes(option) !== before.includes(option);
  return [...new Set([...theirs, ...own])].filter((option) => (isTouched(option) ? own : theirs).includes(option));
}
