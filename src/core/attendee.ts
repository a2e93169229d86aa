import { getAppConfiguration } from './app';

/** Who is signed in on this device. */

export const getUserDetails = () => getAppConfiguration()?.UserDetails ?? null;
export const loggedIn = () => getUserDetails() !== null;
export const getMyContactId = () => getUserDetails()?.Id ?? '';
/** Do Not Disturb. */
export const dnd = () => getUserDetails()?.dnd === 1;
