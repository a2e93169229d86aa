import { computed, signal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { getMyContactId } from '../../core/attendee';
import { getEventId } from '../../core/event';
import * as MessageBox from '../../core/MessageBox';
import { jsonOf } from '../../core/outsideData';
import { guid } from '../../core/random';
import { getServerInstant } from '../../core/time/TimeProvider';
import { keepDraft } from '../../data/drafts';
import { Outbox } from '../../data/outbox/Outbox';
import type { Person, ViewLead } from '../../data/records/people';
import { postLeadResponse } from '../../subjects/leads/LeadManagementHelper';
import { type Answer, SurveyForm } from '../../subjects/surveys/SurveyForm';
import { escapeHtml } from '../../ui/Markup';
import { type Answers, joinAnswers } from './joinAnswers';
import { askForLeads, refreshLeads } from './leadList';
import { noteRefusal, obstacleTo, remindOfSignIn } from './refusals';
import { findByBadge } from './whoseBadge';

/** What the staff of a stand have recorded about somebody. */
export interface CapturedLead {
  id: string;
  /** Of the member of the staff. */
  ContactId: string;
  EventId: string;
  /** By the server's clock, in milliseconds since 1970. */
  capturedAt: number;
  exhibitionId: string;
  /** Without an id it is somebody whom nobody could be asked about. */
  person: Person;
  /** The text of the badge, and the component that asks whose it is. */
  badge: { text: string; componentId: string };
  /** All that the form held, as JSON text. */
  responseValues: string;
  /** Of earlier answers that these change. */
  leadManagementResponseId: string;
  /** What the form held then, before the attendee changed it. */
  before?: Answers;
}

/** Those that the platform doesn't have yet. */
export const waitingLeads = signal<readonly CapturedLead[]>([]);

/** The same, by what is in their way. A lead that was changed more than once is there once. */
export const heldUpLeads = computed(() => {
  const byObstacle = new Map<string, CapturedLead[]>();
  for (const lead of waitingLeads.value.filter(isFirstChange)) {
    const obstacle = obstacleTo(lead.id);
    byObstacle.set(obstacle, [...(byObstacle.get(obstacle) ?? []), lead]);
  }
  return [...byObstacle];
});

function isFirstChange(
  { leadManagementResponseId: changedId }: CapturedLead,
  position: number,
  all: readonly CapturedLead[],
) {
  return !changedId || all.findIndex((lead) => lead.leadManagementResponseId === changedId) === position;
}

const outbox = new Outbox<CapturedLead>({
  name: 'capturedLeads',
  deliver,
});

/** Another window may have sent some. */
export async function lookForWaitingLeads() {
  waitingLeads.value = await outbox.entries();
}

/** Sends what an earlier run has left, and whatever comes. */
export async function sendCapturedLeads() {
  await lookForWaitingLeads();
  const [first] = waitingLeads.peek(); // they go one at a time: only this one can have been on its way
  if (first) tried.add(first.id);
  outbox.start();
}

type Recorded = Omit<CapturedLead, 'id' | 'ContactId' | 'EventId' | 'capturedAt'>;

/**
 * Safe on the device when it answers, and with the platform as soon as that can be. Throws when neither is so. The draft
 * goes as soon as the device has the lead.
 */
export async function captureLead(recorded: Recorded, draft?: string) {
  const lead: CapturedLead = {
    id: guid(),
    ContactId: getMyContactId(),
    EventId: getEventId(),
    capturedAt: getServerInstant(),
    ...recorded,
  };
  waitingLeads.value = [...waitingLeads.peek(), lead];
  remindOfSignIn();
  try {
    return await outbox.send(lead, () => draft && keepDraft(draft, null));
  } catch (error) {
    forget(lead);
    throw error;
  }
}

const forget = ({ id }: CapturedLead) => {
  waitingLeads.value = waitingLeads.peek().filter((lead) => lead.id !== id);
};

/** The app ended, or the network went, before the answer came: the platform may have these leads. */
const tried = new Set<string>();

async function deliver(lead: CapturedLead) {
  try {
    await post(lead);
    noteRefusal(lead.id, null);
  } catch (failure) {
    noteRefusal(lead.id, failure);
    throw failure;
  }
}

async function post(lead: CapturedLead) {
  const { person, badge, exhibitionId } = lead;
  const contactId = person.Id ?? (await findByBadge(badge.text, badge.componentId))?.Id;
  if (!contactId) return giveUp(lead);
  const listed = await findListed(lead, contactId);
  const leadManagementResponseId = lead.leadManagementResponseId || listed?.Id || '';
  tried.add(lead.id);
  await postLeadResponse({ exhibitionId, contactId, leadManagementResponseId }, responseOf(lead, listed));
  // Until the list has them: whoever opened the lead again would see the answers from before their change.
  refreshLeads().finally(() => forget(lead));
}

/** Colleagues may have answered since the lead was opened, which can be hours ago. */
function responseOf({ responseValues, before }: CapturedLead, listed: ViewLead | undefined) {
  const own = jsonOf<Answers>(responseValues);
  return own && before ? JSON.stringify(joinAnswers(own, before, listed?.Questions ?? [])) : responseValues;
}

/** The platform knows nobody whom these answers could be about. */
function giveUp(lead: CapturedLead) {
  forget(lead);
  const text = getMessage('NoRecordsFound', 'No records found');
  MessageBox.alert(getMessage('Error', 'Error'), `${text}: ${escapeHtml(lead.badge.text)}`);
}

const CLOCKS_DIFFER_MS = 60_000;

/**
 * The lead as the platform has it now: the one that was opened, or this one when it has arrived. The same answers then
 * replace themselves, and never a colleague's.
 */
async function findListed(lead: CapturedLead, contactId: string) {
  const openedId = lead.leadManagementResponseId;
  if (!openedId && !tried.has(lead.id)) return undefined;
  const isArrived = ({ ContactId, ExhibitionId, Date: date, Questions }: ViewLead) =>
    ContactId === contactId &&
    ExhibitionId === lead.exhibitionId &&
    Date.parse(date ?? '') > lead.capturedAt - CLOCKS_DIFFER_MS &&
    holdsAnswersOf(lead, Questions);
  return (await askForLeads()).find(openedId ? ({ Id }) => Id === openedId : isArrived);
}

/** What the form holds, as it takes it back. */
export const answersOf = ({ responseValues }: CapturedLead) =>
  Object.entries(jsonOf<Record<string, Answer['value']>>(responseValues) ?? {}).map(([questionId, value]) => ({
    questionId,
    value,
  }));

/** The questions of a lead that the platform lists hold what was answered to them. */
function holdsAnswersOf(lead: CapturedLead, questions: ViewLead['Questions']) {
  if (!questions) return false;
  const [listed, own] = [null, answersOf(lead)].map((answers) =>
    new SurveyForm([...questions], { answers, datesStartEmpty: true }).fields.map(({ value }) => value),
  );
  return JSON.stringify(listed) === JSON.stringify(own);
}
