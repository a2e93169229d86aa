import { getMyContactId, loggedIn } from '../../../core/attendee';
import { getEventId } from '../../../core/event';
import { logFailure } from '../../../core/log';
import { recallList, remember } from '../../../core/remember';
import { getHeldComponentData, storeComponentData } from '../../../data/ComponentDataHelper';
import { Outbox } from '../../../data/outbox/Outbox';
import type { Agenda } from '../../../data/records/agenda';
import { post } from '../../../data/rest';

/** The terms that were accepted on this device. The platform keeps a record of who accepted what. */

const ACCEPTED = 'termsAcceptedSessionIds';

interface Acceptance {
  ContactId: string;
  EventId: string;
  action: string;
}

const outbox = new Outbox<Acceptance>({ name: 'acceptedTerms', deliver: report, isFilledOnLeaving: true });

/** From the sign-in on. A killed browser has lost the last minute of the local storage. */
export async function followAcceptedTerms() {
  outbox.start();
  const kept = (await getHeldComponentData<string[]>(ACCEPTED)) ?? [];
  remember(ACCEPTED, JSON.stringify([...new Set([...kept, ...getAcceptedTermsSessionIds()])]));
}

const getAcceptedTermsSessionIds = () => recallList<string>(ACCEPTED);

export const isAccepted = ({ Id }: Agenda) => getAcceptedTermsSessionIds().includes(Id);

/** The session opens without waiting for the platform. */
export function acceptTerms({ Id, Name }: Agenda) {
  const accepted = JSON.stringify([...getAcceptedTermsSessionIds(), Id]);
  remember(ACCEPTED, accepted);
  storeComponentData(ACCEPTED, accepted, { isShown: true }).catch((error) => logFailure('Noting terms', error));
  if (!loggedIn()) return;
  const action = `Accepted Terms & Conditions for ${Name}`;
  const acceptance = { ContactId: getMyContactId(), EventId: getEventId(), action };
  outbox
    .send(acceptance)
    .catch(() => report(acceptance))
    .catch((error) => logFailure('Reporting accepted terms', error));
}

async function report({ action }: Acceptance) {
  await post('Component/CreateDataProtectionLog', { action }, { ignoreReply: true });
}
