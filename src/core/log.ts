/**
 * Where failures end that the attendee need not see. Log what failed, never what was sent or
 * received: replies, tokens and signed addresses don't belong in a console.
 */
export function logFailure(what: string, error: unknown) {
  console.error(`${what}:`, error instanceof Error ? error.message : error);
}
