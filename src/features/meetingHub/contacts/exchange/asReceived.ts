import type { ScanContact } from '../../../../data/records/people';
import { underOwnName } from '../../../../subjects/contacts/underOwnName';
import { iconOf } from '../../../../subjects/people/socialLinks';
import { escapeHtml, plainText } from '../../../../ui/Markup';

/**
 * A card for the screen. It is drawn like the organiser's records of people, whose markup and style classes count, but
 * another attendee has written it.
 */
export function asReceived(card: ScanContact): ScanContact {
  return {
    ...underOwnName(card),
    Id: card.Id,
    SocialMedia: card.SocialMedia?.map((entry) => ({ ...entry, Font: iconOf(entry) })),
    RegistrationTypeGroups: card.RegistrationTypeGroups?.map((category) => ({
      ...category,
      Name: escapeHtml(plainText(category.Name ?? '')),
    })),
  };
}
