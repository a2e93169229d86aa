/*
 * Writes the body of one page, the host page, from a directory entry, and answers null for every
 * other page id.
 */
import type { DirectoryEntry } from '../../EventContent';
import { idOf } from '../ids';

export const HOST_PAGE_ID = idOf('document for hosts');

/** Pages that are written for the person they are about. */
export function writeDocument(id: string, { FirstName, DisplayName, Organization }: DirectoryEntry) {
  if (id !== HOST_PAGE_ID) return null;
  return `<h2>Meet ${escapeMarkup(DisplayName)}</h2>
    <p>${escapeMarkup(FirstName)} is here for ${escapeMarkup(Organization)} and has agreed to be asked about it.
    Hosts wear a green ribbon and know where the good coffee is.</p>`;
}

/**
 * One pass over the text, so the ampersand that opens each new reference is not escaped a second
 * time.
 */
const escapeMarkup = (text: string) => text.replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`);
