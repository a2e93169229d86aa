/*
 * Reads and writes the three tables behind live polls. Access to them comes with the attendee's
 * user details, so callers ask hasPolls() first where polls may be absent. Each read asks for one
 * partition, a session's for questions and answers and a question's for responses, and leaves
 * filtering and sorting to the caller.
 */
import { getUserDetails } from '../../../core/attendee';
import { CloudTable, type Row, type TableAccess } from '../../../data/cloud/CloudTable';
import { where } from '../../../data/cloud/values';

interface LivePollSettings {
  LivePollQuestionConfiguration: TableAccess;
  LivePollAnswerConfiguration: TableAccess;
  LivePollResponseConfiguration: TableAccess & { WriteSasToken: string };
}

declare module '../../../core/records' {
  interface UserDetails {
    /**
     * Missing and null mean the same here: there are no polls.
     */
    LivePollSettings?: LivePollSettings | null;
  }
}

/** By session and question. */
export type LivePollQuestionEntity = Row<{
  Question: string;
  Type: string;
  AllowMultipleAnswers: boolean;
  Live: boolean;
  Publish: boolean;
  Status: string;
}>;

/** By session and answer. */
export type LivePollAnswerEntity = Row<{ QuestionId: string; Answer: string; Order: number }>;

/** By question and attendee: the chosen answers as a JSON list, or a word. Attendees write them. */
export type ResponseColumns = { AnswerIds?: unknown; Answer?: unknown };
export type LivePollResponseEntity = Row<ResponseColumns>;

export const hasPolls = () => Boolean(getUserDetails()?.LivePollSettings);

/**
 * The read functions are not async, so this error is thrown at the call itself and becomes a
 * rejection only inside an async caller.
 */
function settings() {
  const given = getUserDetails()?.LivePollSettings;
  if (!given) throw new Error('The platform gives no access to polls');
  return given;
}

const partition = <Columns extends object>(access: TableAccess, key: string) =>
  new CloudTable<Columns>(access).all({ condition: where`PartitionKey eq ${key}` });

export const readQuestions = (itemId: string): Promise<LivePollQuestionEntity[]> =>
  partition(settings().LivePollQuestionConfiguration, itemId);

export const readAnswers = (itemId: string): Promise<LivePollAnswerEntity[]> =>
  partition(settings().LivePollAnswerConfiguration, itemId);

export const readResponses = (questionId: string): Promise<LivePollResponseEntity[]> =>
  partition(settings().LivePollResponseConfiguration, questionId);

/**
 * Timestamp is taken out and not sent. The row's keys are question and attendee, so a later
 * response replaces the earlier one instead of adding a second. Writing needs its own token in the
 * place of the reading one.
 */
export function writeResponse({ Timestamp, ...row }: LivePollResponseEntity) {
  const access = settings().LivePollResponseConfiguration;
  return new CloudTable<ResponseColumns>({ ...access, SasToken: access.WriteSasToken }).insertOrReplace(row);
}
