import type { ComponentType } from 'preact';
import type { Place } from './Place';

/**
 * The pages that any feature may open by name, each with what it has to be given. Whoever owns a page adds it here:
 *
 *   declare module '../../navigation/pages' {
 *     interface NamedPages { agendaSessionContainer: { item: Agenda } }
 *   }
 */
// biome-ignore lint/suspicious/noEmptyInterface: features fill it
export interface NamedPages {}

export type PageName = keyof NamedPages;

/** What `app/` provides: the compiler misses a page that was named but not built. */
export type PageTable = { [Name in PageName]: ComponentType<NamedPages[Name] & { place: Place }> };
