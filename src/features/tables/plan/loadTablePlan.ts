import { getMessage } from '../../../core/app';
import { underBriefMask } from '../../../core/waiting/underMask';
import type { TablePlanData } from '../../../data/records/tablePlan';
import * as rest from '../../../data/rest';
import { tellRefusal } from '../../../data/tellRefusal';

const TIMEOUT_MS = 60_000;

/** Null when it can't be had, which the attendee has then been told. */
export async function loadTablePlan(componentId: string, functionId: string) {
  try {
    const plan = await underBriefMask(() =>
      rest.get<TablePlanData>('Component/GetTablePlanData', { componentId, functionId }, { timeout: TIMEOUT_MS }),
    );
    if ((plan.ErrorMessage ?? null) !== null) throw new Error('The platform has refused');
    return plan;
  } catch (failure) {
    const text = getMessage('UnableToLoadTablePlan', 'Unable to load the table plan');
    tellRefusal({ what: 'Loading the table plan', text }, failure);
    return null;
  }
}
