/*
 * Builds the rows for attendees who already wait for support: a ticket and a place in the queue
 * for each whose display name has a question.
 */
import type { RunningEvent } from '../../RunningEvent';
import { portalIdOf } from '../people/presence';
import { TABLES } from './HelpDesk';

const QUESTIONS = new Map([
  ['Kwame Mensah', 'My badge says Kwarne. Can somebody print a new one before lunch?'],
  ['Femke Postma', 'Where do I plug in a cargo bicycle?'],
]);

/** They have been waiting since before the doors opened. */
export const demoVisitors = (event: RunningEvent) =>
  event.content.attendees.flatMap(({ ContactId, DisplayName, FirstName, LastName, Organization }) => {
    const SupportRequestMessage = QUESTIONS.get(DisplayName);
    if (!SupportRequestMessage) return [];
    // Both rows share these keys, because `HelpDesk` looks up a ticket's place by its `RowKey`.
    const keys = { PartitionKey: portalIdOf(event), RowKey: ContactId };
    const ticket = { ...keys, FirstName, LastName, Organization, SupportRequestMessage, Status: 'awating' };
    return [
      { prefix: TABLES.tickets, row: ticket },
      { prefix: TABLES.queue, row: keys },
    ];
  });
