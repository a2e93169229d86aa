/** Reads the arguments of one of a hub's events. Answers null when they mean nothing. */
export type Reader<Message> = (...received: unknown[]) => Message | null;

/** What a hub says, by its own names. */
export type Events = Record<string, Reader<unknown>>;

export type MessageOf<Read> = Read extends Reader<infer Message> ? Message : never;

interface Kinds {
  text: string;
  flag: boolean;
  /** JSON text on the way, decoded on arrival. */
  json: unknown;
}

type Fields = Record<string, keyof Kinds>;
type Message<Known extends Fields> = Readonly<Record<string, unknown>> & {
  readonly [Name in keyof Known]: Kinds[Known[Name]];
};

/**
 * A message that means nothing without these fields. Whatever else it carries is unknown until whoever needs it has
 * checked it.
 */
export function withFields<const Known extends Fields>(fields: Known): Reader<Message<Known>> {
  return (message) => {
    if (typeof message !== 'object' || message === null) return null;
    const read: Record<string, unknown> = { ...message };
    for (const [name, kind] of Object.entries(fields)) {
      const value = kind === 'json' ? decoded(read[name]) : read[name];
      if (kind === 'text' && typeof value !== 'string') return null;
      if (kind === 'flag' && typeof value !== 'boolean') return null;
      if (value === undefined) return null;
      read[name] = value;
    }
    return read as Message<Known>;
  };
}

function decoded(text: unknown): unknown {
  if (typeof text !== 'string') return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
