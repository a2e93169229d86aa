import { getMyContactId } from '../../../core/attendee';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { insist } from '../../../core/waiting/insist';

/** From the sign-in on: other attendees can call and write. What is needed to answer them loads with the first message. */
export function connectSignalR() {
  follow({
    groupId: `meetingHubCall_${getMyContactId()}`,
    on: {
      async meetingHubCallMessage({ Type, Data }) {
        await (await insist(() => import('./hear'))).hear(Type, Data);
      },
    },
  });
}
