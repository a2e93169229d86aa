import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { tellFailure, underBriefMask } from '../../../core/waiting/underMask';
import type { TablePlanData } from '../../../data/records/tablePlan';
import * as rest from '../../../data/rest';

const TIMEOUT_MS = 60_000;
const WHAT = 'Loading the table plan';

/** Null when it can't be had, which the attendee has then been told. */
export async function loadTablePlan(componentId: string, functionId: string) {
  try {
    const plan = await underBriefMask(() =>
      rest.get<TablePlanData>('Component/GetTablePlanData', { componentId, functionId }, { timeout: TIMEOUT_MS }),
    );
    if ((plan.ErrorMessage ?? null) !== null) throw new Error('The platform has refused');
    return plan;
  } catch (failure) {
    tellThatItFailed(failure);
    return null;
  }
}

function tellThatItFailed(failure: unknown) {
  if (failure instanceof rest.RestFailure && failure.timedOut) {
    logFailure(WHAT, failure);
    MessageBox.alert(getMessage('Timeout', 'Timeout'), getMessage('TheServerTimedOut', 'The server timed out'));
  } else {
    const text = getMessage('UnableToLoadTablePlan', 'Unable to load the table plan');
    tellFailure({ what: WHAT, text }, failure);
  }
}
