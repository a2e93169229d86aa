/*
 * Works out which people and affiliations to show for a gallery document. Contact ids are looked
 * up among the attendees and category ids among the library's categories, and what finds no match
 * drops out without an error.
 */
import type { ListedAttendee } from '../../../../data/attendeeList';
import type { AttachedAuthor, ResourceGalleryDocument } from '../../../../data/records/content';
import type { GalleryComponent } from '../galleries';
import { isIn } from '../galleries';

/** Those who present the document and attend the event, with their categories. */
export function attachedAuthorsOf(
  document: ResourceGalleryDocument,
  attendees: ReadonlyMap<string, ListedAttendee>,
  { RegistrationTypeGroups: categories }: Pick<GalleryComponent, 'RegistrationTypeGroups'>,
): AttachedAuthor[] {
  // A document that is no poster stands for its own presenter, through its ContactId.
  const presenters = isIn('poster')(document) ? document.Authors?.filter((author) => author.IsPresenter) : [document];
  const categoryOf = (id: string) => categories?.find((category) => category.RegistrationTypeGroupId === id) ?? [];
  // flatMap drops empty arrays, so presenters who do not attend leave no gap.
  return (presenters ?? [])
    .flatMap(({ ContactId }) => attendees.get(ContactId ?? '') ?? [])
    .map((attendee) => ({
      ...attendee,
      RegistrationTypeGroups: attendee.RegistrationTypeGroupIds?.flatMap(categoryOf) ?? [],
    }));
}

/** The poster's affiliations that one of its authors names, in the poster's order. */
export function namedAffiliations({ Authors, Affiliations }: ResourceGalleryDocument) {
  // Splits '1, 3' into '1' and '3'. Whole strings are compared below, so '1' does not match 11.
  const numbers = Authors?.flatMap((author) => author.Affiliations?.replaceAll(' ', '').split(',') ?? []);
  return Affiliations?.filter((affiliation) => numbers?.includes(String(affiliation.Number))) ?? [];
}
