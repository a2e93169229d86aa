import type { Feature } from '../../Feature';

export const meetingsFeature: Feature = ({ content }) => ({
  rest: {
    /** Those who come from the same company look after one another's meetings. */
    'GET Component/GetGroupMembers': ({ account }) =>
      content.accounts
        .filter(({ details }) => details.Organization === account.details.Organization)
        .map(({ details: { Id, FirstName, LastName } }) => ({ Id, Name: `${FirstName} ${LastName}` })),
  },
});
