import type { EventContent } from '../../EventContent';

/** Those of the directory who can sign in. */
export const appUsersOf = ({ accounts, attendees }: EventContent) =>
  accounts.flatMap(({ details }) => attendees.filter(({ ContactId }) => ContactId === details.Id));
