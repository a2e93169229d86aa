import type { InAppPurchase } from '../../../data/records/content';

const NAME = /^[\p{L}\p{M}\p{N}.!#$%&'*+/=?^_`{|}~-]+$/u;
const DOMAIN = /^([\p{L}\p{M}\p{N}-]+\.)+[\p{L}\p{M}\p{N}-]{2,}$/u;

/** Whether mail could go there: it takes any alphabet, and endings of any length. */
export function isEmail(text: string) {
  const [name = '', domain = '', ...more] = text.split('@');
  return NAME.test(name) && DOMAIN.test(domain) && more.length === 0;
}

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
