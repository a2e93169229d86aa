/*
 * Sifts contacts by the criteria of a search, all of which have to hold. A criterion without text
 * excludes nobody.
 */
import { membersOf, textOf } from '../../../../src/core/outsideData';
import type { MeetingHubContact } from '../../../../src/data/records/meetings';

/** The contacts that meet every criterion: texts in part, places exactly, and of each question one of the answers. */
export function findContacts(contacts: readonly MeetingHubContact[], criteria: Record<string, unknown>) {
  const holds = (text: string | null | undefined, name: string) =>
    (text ?? '').toLowerCase().includes(textOf(criteria[name]).toLowerCase());
  // A place has to match to the letter, capitals included, unlike the texts above.
  const isIn = (place: string | null | undefined, name: string) => !criteria[name] || place === criteria[name];
  const wanted = answersByQuestion(criteria.answers);

  // Asked for a or b on question 7 and c on question 9, a contact needs one of the first two and
  // also the third. With nothing asked, everybody passes.
  const hasAnswered = ({ ProfileAnswers }: MeetingHubContact) =>
    [...wanted].every(([questionId, values]) =>
      ProfileAnswers?.some(({ QuestionId, Value }) => QuestionId === questionId && values.some(isMeantBy(Value))),
    );
  return contacts.filter(
    (contact) =>
      holds(contact.FirstName, 'firstName') &&
      holds(contact.LastName, 'lastName') &&
      holds(contact.Position, 'position') &&
      holds(contact.Organization, 'organization') &&
      isIn(contact.State, 'state') &&
      isIn(contact.Country, 'country') &&
      hasAnswered(contact),
  );
}

/**
 * Anything but a list counts as no answers.
 */
function answersByQuestion(answers: unknown) {
  const byQuestion = new Map<string, string[]>();
  for (const { questionId, value } of Array.isArray(answers) ? answers.map(membersOf) : []) {
    const id = textOf(questionId);
    byQuestion.set(id, [...(byQuestion.get(id) ?? []), String(value)]);
  }
  return byQuestion;
}

/**
 * Part of an answer is enough: "Red wine" meets "wine".
 */
const isMeantBy = (given: unknown) => (value: string) => String(given).toLowerCase().includes(value.toLowerCase());
