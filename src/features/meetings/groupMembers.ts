import { getMessage } from '../../core/app';
import { getMyContactId } from '../../core/attendee';
import { get } from '../../data/rest';
import { tellRefusal } from '../../data/tellRefusal';
import { currentGroup } from '../../subjects/meetings/diary';

export interface GroupMember {
  /** The contact id. */
  Id: string;
  Name: string;
}

const TIMEOUT_MS = 60_000;

/** Those whose meetings the attendee may read, and none where that is nobody else. One of them is chosen then. */
export async function loadGroupMembers(componentId: string): Promise<readonly GroupMember[]> {
  const group = await get<GroupMember[]>('Component/GetGroupMembers', { componentId }, { timeout: TIMEOUT_MS });
  const isMe = ({ Id }: GroupMember) => Id === getMyContactId();
  const members = group.every(isMe) ? [] : group;
  // Whoever was chosen before may have left the group.
  const chosen = members.find(({ Id }) => Id === currentGroup.peek()) ?? members.find(isMe) ?? members[0];
  currentGroup.value = chosen?.Id ?? '';
  return members;
}

export const tellUnknownGroup = (failure: unknown) =>
  tellRefusal(
    {
      what: 'Loading the group',
      text: getMessage('UnableToLoadGroups', 'Unable to load group information'),
    },
    failure,
  );
