import type { Feature } from '../../Feature';

/** Pages of the organiser's that are written for the person they are about. */
export const documentsFeature: Feature = ({ content, publication }) => ({
  rest: {
    'GET Component/GetDynamicDocument'({ account, parameters }) {
      const id = parameters.get('dynamicDocumentId') ?? '';
      const contactId = parameters.get('contactId') || account.details.Id;
      const person = publication.attendees.find(({ ContactId }) => ContactId === contactId);
      const Html = person && content.dynamicDocument(id, person);
      return Html ? [{ Id: id, Html }] : [];
    },
  },
});
