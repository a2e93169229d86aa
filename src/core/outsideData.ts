/** Reading what other attendees wrote: any member may be missing, or of another kind than it should be. */

export const membersOf = (value: unknown): Readonly<Record<string, unknown>> =>
  typeof value === 'object' && value !== null ? { ...value } : {};

export const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** What a JSON text holds, or null where it can't be read. Callers name its kind only where this app wrote it. */
export function jsonOf<Known = unknown>(value: unknown): Known | null {
  try {
    return JSON.parse(textOf(value));
  } catch {
    return null;
  }
}

/** Null unless it is an http or https address. */
export function webAddressOf(value: unknown) {
  try {
    const { protocol, href } = new URL(textOf(value));
    return protocol === 'https:' || protocol === 'http:' ? href : null;
  } catch {
    return null;
  }
}
