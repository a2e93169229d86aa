import { getAppConfiguration } from '../../core/app';
import { logFailure } from '../../core/log';
import { remember } from '../../core/remember';
import { myAgendaOf } from '../../data/programme/programme';
import type { MeetingHubConnection } from '../../data/records/meetings';
import { tabpanel } from '../../navigation/Main';

/** Of the components that load anew when they are next shown. */
export const PENDING_REFRESHES = 'refreshMyAgendaComponentIds';

/** A meeting that was agreed or called off changes both attendees' own agendas, each when it is next shown. */
export function handleMyAgendas({ scheduledMeetingStatus, scheduledMeetingLiveStatus }: MeetingHubConnection) {
  const isAgreed = scheduledMeetingStatus === 'Accepted' && scheduledMeetingLiveStatus !== 'Waiting';
  if (!isAgreed && scheduledMeetingStatus !== 'Cancelled') return;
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
