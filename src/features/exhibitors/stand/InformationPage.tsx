/*
 * Draws a page with the organiser's document about a company: the component names the document,
 * the contact id tells whom it concerns, and both are handed to MoreInformation as they are.
 */
import type { MobileAppComponent } from '../../../core/records';
import { MoreInformation } from '../../../subjects/documents/MoreInformation';
import { Page } from '../../../ui/pages/Pages';

interface Props {
  title: string;
  contactId: string | null | undefined;
  component: MobileAppComponent;
}

/** What the organiser says about a company. */
export const InformationPage = ({ title, contactId, component }: Props) => (
  <Page title={title}>
    <article class="personPage">
      <MoreInformation
        atOnce
        dynamicDocumentId={component.DynamicDocumentId}
        contactId={contactId}
        componentId={component.Id}
      />
    </article>
  </Page>
);
