/*
 * Decides which questions a tab shows and in what order. A tab pairs a filter with a comparison,
 * and questionsOn looks the tab up by its key and applies both. A question can stand on several
 * tabs at once.
 */
import type { LiveQuestionVote } from '../../../data/records/live';
import { isMine } from './ownKeys';

type Question = LiveQuestionVote;

interface Tab {
  key: string;
  text: string;
  shows(question: Question): boolean;
  order(a: Question, b: Question): number;
}

const isOpen = ({ Approved, Answered }: Question) => Approved && !Answered;
/**
 * A question marked as answered without a text is neither open nor here, which leaves it to its
 * asker's own tab.
 */
export const hasAnswer = ({ Approved, Answered, Answer }: Question) => Approved && Answered && Boolean(Answer);

/**
 * Gives 1 for "a" and "b", so the greater text comes first, and 0 for equal ones, which lets the
 * next comparison decide. ISO dates in one format sort by time this way.
 */
const descending = (a: string, b: string) => Number(a < b) - Number(a > b);
/** Dates are whole seconds. The key gives the questions of one second the same order on every device. */
const newestFirst = (a: Question, b: Question) => descending(a.Date, b.Date) || descending(a.RowKey, b.RowKey);

export const TABS: readonly Tab[] = [
  { key: 'Top', text: 'Top', shows: isOpen, order: (a, b) => b.Score - a.Score || newestFirst(a, b) },
  { key: 'Recent', text: 'Recent', shows: isOpen, order: newestFirst },
  { key: 'MyQuestions', text: 'My Questions', shows: isMine, order: newestFirst },
  { key: 'Answered', text: 'Answered', shows: hasAnswer, order: newestFirst },
];

export function questionsOn(tabKey: string, questions: readonly Question[]) {
  const tab = TABS.find(({ key }) => key === tabKey);
  // The filter makes a new array, so sorting in place leaves the caller's list alone. An unknown
  // key gives an empty list.
  return tab ? questions.filter(tab.shows).sort(tab.order) : [];
}
