/*
 * Makes up the same few earlier leads for whichever stand is asked about, in the shape of real
 * responses, so that both can go through the same code.
 */
import { idOf } from '../../event/ids';
import type { RunningEvent } from '../../RunningEvent';
import type { LeadResponse } from './Leads';
import { LEAD_QUESTIONS } from './leadQuestions';

const HOUR_MS = 60 * 60_000;

/**
 * `answers` follow the order of `LEAD_QUESTIONS`: for the first person, `visit` answers the first
 * question and `now` the second.
 */
const MET = [
  { name: 'Kwame Mensah', hoursAgo: 26, answers: ['visit', 'now'] },
  { name: 'Femke Postma', hoursAgo: 25, answers: ['brochure', 'dream'] },
  { name: 'Orla Kavanagh', hoursAgo: 2, answers: ['call', 'year'] },
];

/** Whom the staff of this stand had met before the platform started. */
export const demoLeads = ({ content, madeAt }: RunningEvent, exhibitionId: string) =>
  MET.flatMap(({ name, hoursAgo, answers }): LeadResponse[] => {
    const contactId = content.attendees.find(({ DisplayName }) => DisplayName === name)?.ContactId;
    // A person who isn't among the attendees yields no lead, and `flatMap` drops the empty list.
    if (!contactId) return [];
    const values = LEAD_QUESTIONS.map(({ QuestionId }, index) => [QuestionId, answers[index]]);
    // Dates count back from `madeAt`, not from the present, so they stay put between calls.
    return [
      {
        id: idOf(`lead ${exhibitionId} ${name}`),
        date: new Date(madeAt - hoursAgo * HOUR_MS).toISOString(),
        exhibitionId,
        contactId,
        responseType: '',
        sessionId: '',
        responseValues: JSON.stringify(Object.fromEntries(values)),
      },
    ];
  });
