import { jsonOf } from '../outsideData';

/** Reads the arguments of one of a hub's events. Answers null when they mean nothing. */
export type Reader<Message> = (...received: unknown[]) => Message | null;

/** What a hub says, by its own names. */
export type Events = Record<string, Reader<unknown>>;

export type MessageOf<Read> = Read extends Reader<infer Message> ? Message : never;

interface Kinds {
  text: string;
  texts: readonly string[];
  number: number;
  flag: boolean;
  /** JSON text on the way, decoded on arrival. */
  json: unknown;
}

/** By kind; undefined for what is of another. */
const READ: { [Kind in keyof Kinds]: (value: unknown) => Kinds[Kind] | undefined } = {
  text: (value) => (typeof value === 'string' ? value : undefined),
  texts: (value) => (Array.isArray(value) ? value.filter((item) => typeof item === 'string') : undefined),
  number: (value) => (typeof value === 'number' ? value : undefined),
  flag: (value) => (typeof value === 'boolean' ? value : undefined),
  json: (value) => jsonOf(value) ?? undefined,
};

type Fields = Record<string, keyof Kinds>;
type Message<Needed extends Fields, Further extends Fields> = Readonly<Record<string, unknown>> & {
  readonly [Name in keyof Needed]: Kinds[Needed[Name]];
} & { readonly [Name in keyof Further]: Kinds[Further[Name]] | undefined };

/**
 * A message that means nothing without the needed fields. Of the further ones each may be missing, and whatever else it
 * carries is unknown until whoever needs it has checked it. An event that needs none may come bare.
 */
export function withFields<const Needed extends Fields, const Further extends Fields = Record<never, never>>(
  needed: Needed,
  further?: Further,
): Reader<Message<Needed, Further>> {
  return (message = {}) => {
    if (typeof message !== 'object' || message === null) return null;
    const read: Record<string, unknown> = { ...message };
    for (const [name, kind] of Object.entries({ ...further, ...needed })) read[name] = READ[kind](read[name]);
    if (Object.keys(needed).some((name) => read[name] === undefined)) return null;
    return read as Message<Needed, Further>;
  };
}
