import { getMyContactId } from '../../../core/attendee';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { insist } from '../../../core/waiting/insist';

/** From the sign-in on: within reach of other attendees. What is needed to answer them loads with the first message. */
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
