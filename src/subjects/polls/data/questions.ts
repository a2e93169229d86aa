import type { LivePollAnswerEntity, LivePollQuestionEntity } from './tables';

export interface LivePollQuestionItem {
  itemId: string;
  questionId: string;
  question: string;
  /** "MultipleChoice" or "WordCloud"; anything else is a single choice. */
  type: string;
  /** It takes answers now. */
  live: boolean;
  /** Attendees see its results. */
  publish: boolean;
  answers: { answerId: string; answer: string }[];
}

/** A question is hidden before it has a status, and when it is over and its results are kept back. */
const isShown = ({ Status, Live, Publish }: LivePollQuestionEntity) =>
  Boolean(Status) && (Live === true || Publish !== false);

const rank = ({ Status }: LivePollQuestionEntity) => (Status === 'started' ? 0 : 1);
const timeOf = ({ Timestamp }: LivePollQuestionEntity) => Date.parse(Timestamp ?? '') || 0;

/** Those that run come first, then the newest. */
export function shownQuestions(
  rows: LivePollQuestionEntity[],
  answers: LivePollAnswerEntity[],
): LivePollQuestionItem[] {
  const offered = answers.filter(({ Answer }) => Answer).sort((a, b) => (a.Order ?? 0) - (b.Order ?? 0));
  return rows
    .filter(isShown)
    .sort((a, b) => rank(a) - rank(b) || timeOf(b) - timeOf(a))
    .map((row) => ({
      itemId: row.PartitionKey,
      questionId: row.RowKey,
      question: row.Question ?? '',
      type: row.Type || (row.AllowMultipleAnswers === true ? 'MultipleChoice' : 'SingleChoice'),
      live: row.Live === true,
      publish: row.Publish === true,
      answers: offered
        .filter(({ QuestionId }) => QuestionId === row.RowKey)
        .map(({ RowKey, Answer = '' }) => ({ answerId: RowKey, answer: Answer })),
    }));
}
