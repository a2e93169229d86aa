import { signal } from '@preact/signals';
import type { ExhibitorLivePresentation } from '../records/exhibitors';

/**
 * The exhibitors' live presentations that have not ended. Whoever keeps them fills this from the sign-in on: a starred
 * one is announced wherever the attendee is in the app.
 */
export const presentations = signal<readonly ExhibitorLivePresentation[]>([]);
