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

/**
 * Those whose meetings the attendee may read, and none where that is nobody else. One of them is chosen then. Answers
 * null when the attendee has been told that the platform doesn't say.
 */
export async function loadGroupMembers(componentId: string): Promise<readonly GroupMember[] | null> {
  try {
    const members = await get<GroupMember[]>('Component/GetGroupMembers', { componentId }, { timeout: TIMEOUT_MS });
    if (members.every(({ Id }) => Id === getMyContactId())) return [];
    currentGroup.value ||= (members.find(({ Id }) => Id === getMyContactId()) ?? members[0])?.Id ?? '';
    return members;
  } catch (failure) {
    const text = getMessage('UnableToLoadGroups', 'Unable to load group information');
    tellRefusal({ what: 'Loading the group', text }, failure);
    return null;
  }
}
