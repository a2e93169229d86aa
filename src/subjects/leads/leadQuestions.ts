import type { QuestionComponent } from '../../data/records/live';
import { get } from '../../data/rest';

/** What a company asks of those who want to hear from it. */
export type LeadQuestion = QuestionComponent & {
  SortOrder?: number | null;
  IncludeInExhibition?: boolean | null;
  IncludeInSponsored?: boolean | null;
  /** In all sponsored sessions when left out. */
  SessionIds?: string[] | null;
  /** An option's value, and the only sessions in which it is offered. */
  ValidResponseSessionIds?: { m_Item1: string | number; m_Item2: string[] | null }[] | null;
};

/** In the company's order. */
export async function getLeadQuestions(exhibitorContactId: string) {
  const reply = await get<{ Questions?: LeadQuestion[] | null } | null>('Component/GetLeadQuestions', {
    exhibitorContactId,
  });
  return (reply?.Questions ?? []).toSorted((a, b) => (a.SortOrder ?? 0) - (b.SortOrder ?? 0));
}

export const askedAtStand = (questions: readonly LeadQuestion[]) =>
  questions.filter(({ IncludeInExhibition }) => IncludeInExhibition);

/** The questions, and of each the options, that a sponsor asks in one session. */
export function askedInSession(questions: readonly LeadQuestion[], sessionId: string) {
  const applies = (sessionIds: string[] | null | undefined) => sessionIds?.includes(sessionId) ?? true;
  return questions
    .filter(({ IncludeInSponsored, SessionIds }) => IncludeInSponsored && applies(SessionIds))
    .map((question) => ({
      ...question,
      ValidResponseOptions: question.ValidResponseOptions?.filter((option) =>
        applies(question.ValidResponseSessionIds?.find(({ m_Item1 }) => m_Item1 === option.m_Item1)?.m_Item2),
      ),
    }));
}
