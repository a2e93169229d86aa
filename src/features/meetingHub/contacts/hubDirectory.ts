import { storeOfEach } from '../../../data/stores/storeOfEach';
import { MeetingHubContacts } from '../../../data/stores/stores';
import { DirectoryStore } from '../../../subjects/directories/DirectoryStore';

/** Thousands of people take long to read, so their list is made before its card, and kept. */
export const hubDirectoryOf = storeOfEach((id) => new DirectoryStore(MeetingHubContacts, id));
