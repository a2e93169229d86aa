import { jsonOf, textOf } from '../../../core/outsideData';

/** What is counted from everybody's responses. Each device counts for itself. */

export const LONGEST_WORD = 30;
const WORDS_SHOWN = 30;

/** An answer that stands in a list twice was chosen once. */
export function answerIdsOf(response: { AnswerIds?: unknown } | undefined): string[] {
  const ids = jsonOf(response?.AnswerIds);
  return Array.isArray(ids) ? [...new Set(ids.filter((id) => typeof id === 'string'))] : [];
}

/** Each share is rounded by itself, so they need not add up to 100. A multiple choice counts ticks, not people. */
export function countChoices(answerIds: string[], isMultiple: boolean, responses: { AnswerIds?: unknown }[]) {
  const lists = responses.map(answerIdsOf).filter((ids) => ids.length > 0);
  const votes = answerIds.map((id) => lists.filter((ids) => ids.includes(id)).length);
  const base = isMultiple ? lists.flat().length : lists.length;
  return {
    percentages: votes.map((count) => (base ? Math.round((count * 100) / base) : 0)),
    voteCount: isMultiple ? base : votes.reduce((sum, count) => sum + count, 0),
  };
}

export interface Word {
  category: string;
  value: number;
}

/** The most frequent words, each spelt as the first to give it did. */
export function countWords(responses: { Answer?: unknown; Timestamp?: string }[]): Word[] {
  const words = new Map<string, Word>();
  const dated = responses.map(({ Answer, Timestamp = '' }) => ({ Answer, time: Date.parse(Timestamp) || 0 }));
  for (const { Answer } of dated.sort((a, b) => a.time - b.time)) {
    // A phone's keyboard puts a blank behind the word that it completes.
    const category = textOf(Answer).slice(0, LONGEST_WORD).trim();
    const word = words.get(category.toUpperCase()) ?? { category, value: 0 };
    word.value++;
    if (category) words.set(category.toUpperCase(), word);
  }
  return [...words.values()].sort((a, b) => b.value - a.value).slice(0, WORDS_SHOWN);
}
