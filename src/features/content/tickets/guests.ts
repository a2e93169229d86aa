import type { InAppPurchase } from '../../../data/records/content';

export const isEmail = (text: string) => /^[\w.-]+@[a-z\d.-]+\.[a-z]{2,4}$/i.test(text);

/** In the order in which a guest's block shows them. */
const GUEST_FIELDS = ['Title', 'FirstName', 'LastName', 'Position', 'Organization', 'Email'] as const;

export type GuestField = (typeof GUEST_FIELDS)[number];

/** What stands in a guest's fields, or what is known of the attendee. */
export type GuestTexts = Partial<Record<GuestField, string | null>>;

export const guestFieldsOf = (item: InAppPurchase) => GUEST_FIELDS.filter((field) => item[`RecordGuest${field}`]);

/** What a guest's fields hold when they appear. Guests are counted from 0. */
export function firstTextsOf(item: InAppPurchase, guest: number, attendee: GuestTexts | null): GuestTexts {
  if (guest > 0 || !item.DefaultGuestNameToContactName) return {};
  return Object.fromEntries(guestFieldsOf(item).map((field) => [field, attendee?.[field]]));
}

/** The guest as the platform takes them. One of whom nothing was typed goes under the attendee's name. */
export function toGuest(texts: GuestTexts, Order: number, attendee: GuestTexts) {
  const hasGuestName = Object.values(texts).some((text) => text?.trim());
  function getGuestFieldValue(field: GuestField) {
    const own = attendee[field];
    if (hasGuestName || typeof own !== 'string') return texts[field]?.trim() ?? '';
    if (Order === 0) return own;
    return field === 'Email' ? '' : `${own} (Guest)`;
  }
  return {
    Title: getGuestFieldValue('Title'),
    FirstName: getGuestFieldValue('FirstName'),
    LastName: getGuestFieldValue('LastName'),
    Organization: getGuestFieldValue('Organization'),
    Position: getGuestFieldValue('Position'),
    Email: getGuestFieldValue('Email'),
    Order,
  };
}
