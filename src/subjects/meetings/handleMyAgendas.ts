import { effect, untracked } from '@preact/signals';
import { getAppConfiguration } from '../../core/app';
import { logFailure } from '../../core/log';
import { remember } from '../../core/remember';
import { myAgendaOf } from '../../data/programme/programme';
import type { MeetingHubConnection } from '../../data/records/meetings';
import { tabpanel } from '../../navigation/Main';
import { connections, hasAcceptedMeeting } from '../meetingHub/MeetingHubHelper';

/** Of the components that load anew when they are next shown. */
export const PENDING_REFRESHES = 'refreshMyAgendaComponentIds';

/** From the sign-in on: a meeting that is agreed or called off, on whichever device, changes the attendee's agendas. */
export function followAgreedMeetings() {
  let before: readonly MeetingHubConnection[] = [];
  effect(() => {
    const now = connections.value;
    const isFirstList = before.length === 0;
    if (!isFirstList && agreedIn(now) !== agreedIn(before)) untracked(handleMyAgendas);
    before = now;
  });
}

const agreedIn = (connections: readonly MeetingHubConnection[]) =>
  connections
    .filter(hasAcceptedMeeting)
    .map((one) => `${one.connectionId} ${one.scheduledMeetingDateTime} ${one.scheduledMeetingEndDateTime}`)
    .sort()
    .join();

/** Each when it is next shown. */
function handleMyAgendas() {
  const shownId = renewShownAgenda();
  const others = (getAppConfiguration()?.MobileAppComponents ?? []).filter(
    ({ Id, Type, Show }) => Type === 'MyAgenda' && (!Show || Show.includes('Meetings')) && Id !== shownId,
  );
  remember(PENDING_REFRESHES, JSON.stringify(others.map(({ Id }) => Id)));
}

/** The attendee's own agenda, where it is on screen. Answers its component's id. */
export function renewShownAgenda() {
  const shown = tabpanel.peek()?.active.peek()?.component;
  if (shown?.Type !== 'MyAgenda') return undefined;
  myAgendaOf(shown.Id)
    .load()
    .catch((error) => logFailure('Renewing my agenda', error));
  return shown.Id;
}
