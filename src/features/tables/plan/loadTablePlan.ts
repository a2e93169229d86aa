/*
 * Fetches a table plan in two ways. readTablePlan throws on failure and leaves it to the caller,
 * while loadTablePlan puts a mask around the same request, tells the attendee and turns the
 * failure into null.
 */
import { getMessage } from '../../../core/app';
import { underBriefMask } from '../../../core/waiting/underMask';
import type { TablePlanData } from '../../../data/records/tablePlan';
import * as rest from '../../../data/rest';
import { tellRefusal } from '../../../data/tellRefusal';

const TIMEOUT_MS = 60_000;

export async function readTablePlan(componentId: string, functionId: string) {
  const parameters = { componentId, functionId };
  const plan = await rest.get<TablePlanData>('Component/GetTablePlanData', parameters, { timeout: TIMEOUT_MS });
  // A refusal arrives as an ordinary answer with a message, so it is thrown here to take the same
  // path as a failed request.
  if ((plan.ErrorMessage ?? null) !== null) throw new Error('The platform has refused');
  return plan;
}

/** Null when it can't be had, which the attendee has then been told. */
export async function loadTablePlan(componentId: string, functionId: string) {
  try {
    return await underBriefMask(() => readTablePlan(componentId, functionId));
  } catch (failure) {
    const text = getMessage('UnableToLoadTablePlan', 'Unable to load the table plan');
    tellRefusal({ what: 'Loading the table plan', text }, failure);
    return null;
  }
}
