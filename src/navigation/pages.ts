import type { ComponentType } from 'preact';
import type { Card } from './cards/Card';

/**
 * The pages that any feature may open by name, each with what it has to be given. The feature that
 * owns a page adds it here:
 *
 *   declare module '../navigation/pages' {
 *     interface NamedPages { agendaSessionContainer: { item: Agenda } }
 *   }
 */
// biome-ignore lint/suspicious/noEmptyInterface: features fill it
export interface NamedPages {}

export type PageName = keyof NamedPages;

/** What `app/` provides: the compiler misses a page that was named but not built. */
export type PageTable = { [Name in PageName]: ComponentType<NamedPages[Name] & { card: Card }> };

/** The component of each component type that has a card. */
export type CardTable = Record<string, ComponentType<{ card: Card }>>;
