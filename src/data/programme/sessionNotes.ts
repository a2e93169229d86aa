import { signal } from '@preact/signals';

/**
 * The signed-in attendee's own notes, by agenda item id. Lists that show them follow; the feature that keeps
 * the notes loads them at the moment `agendaListed`.
 */
export const sessionNotes = signal<ReadonlyMap<string, string>>(new Map());
