const LAST_DATE_MS = 8.64e15;

/** Shrinks with time, so that a table's own order is newest first. It also tells whose the row is. */
export const timeKey = (epochMs: number, contactId: string, id: string) =>
  `${LAST_DATE_MS - epochMs}_${contactId}_${id}`;
