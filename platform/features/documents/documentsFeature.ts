import type { EventContent } from '../../EventContent';
import type { Feature } from '../../Feature';

/** Pages of the organiser's that are written for the person they are about. */
export const documentsFeature: Feature = ({ content, publication }) => {
  function write(parameters: URLSearchParams, contactId: string | null) {
    const id = parameters.get('dynamicDocumentId') ?? '';
    const person = publication.attendees.find(({ ContactId }) => ContactId === contactId);
    const Html = person && content.dynamicDocument(id, person);
    return Html ? [{ Id: id, Html }] : [];
  }
  return {
    rest: {
      'GET Component/GetDynamicDocument': ({ account, parameters }) =>
        write(parameters, parameters.get('contactId') || account.details.Id),
    },
    openRest: {
      'GET Component/GetDynamicDocument': ({ parameters }) =>
        isPublic(content, parameters) ? write(parameters, parameters.get('contactId')) : [],
    },
  };
};

/** A visitor reads only what a public page offers: its own template, about somebody whom it lists. */
function isPublic({ configuration, componentData }: EventContent, parameters: URLSearchParams) {
  const component = configuration.MobileAppComponents.find(({ Id }) => Id === parameters.get('componentId'));
  if (!component || component.RequiresLogin) return false;
  if (component.DynamicDocumentId !== parameters.get('dynamicDocumentId')) return false;
  const listed = componentData[component.Id];
  return Array.isArray(listed) && listed.some(({ Id, ContactId }) => (ContactId ?? Id) === parameters.get('contactId'));
}
