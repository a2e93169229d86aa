/**
 * What the platform's records are made of. Times come in several forms that look alike. Each has its own type, so
 * that the compiler notices when one is used as another; a plain text or number can be assigned to any of them.
 */
export type EpochMs = number & { readonly form?: 'milliseconds since 1970' };
export type ClockTime = string & { readonly form?: 'HHmm' };
export type DateText = string & { readonly form?: 'day as the platform writes it' };
export type UtcText = string & { readonly form?: 'ISO 8601 in UTC' };

/** The platform may leave out any member but the id, or send it as null. */
export type Sent<Members, Id extends keyof Members = 'Id' & keyof Members> = Readonly<
  Pick<Members, Id> & { [Name in Exclude<keyof Members, Id>]?: Members[Name] | null }
>;

/** A kind of record whose lists the app stores: only the members named here are stored. */
export interface RecordType<Item> {
  readonly id: string;
  readonly members: readonly string[];
  readonly example: Readonly<Record<string, unknown>>;
  /** Tells the compiler what the record looks like. */
  readonly item?: Item;
}

export type RecordOf<Type> = Type extends RecordType<infer Item> ? Item : never;

/** Declares a kind of record by an example of each member. */
export function record<Members extends object, Id extends keyof Members & string = 'Id' & keyof Members>(
  example: Members,
  id = 'Id' as Id,
): RecordType<Sent<Members, Id>> {
  return { id, members: Object.keys(example), example: { ...(example as object) } };
}

export const text: string = '';
export const number: number = 0;
export const flag: boolean = false;
export const epochMs: EpochMs = 0;
export const clockTime: ClockTime = '';
export const dateText: DateText = '';
export const utcText: UtcText = '';
export const anything: unknown = null;
export const listOf = <Item>(): Item[] => [part as Item];
/** Some platforms send a single one without the list. */
export const texts: string[] = [text];
export const one = <Item>() => undefined as Item;

/** The texts of people, labels and documents, in whichever record they lie. */
export const part = {
  Heading: text,
  Name: text,
  DisplayName: text,
  ShortName: text,
  Title: text,
  FirstName: text,
  LastName: text,
  Position: text,
  Department: text,
  Organization: text,
  State: text,
  Country: text,
  Biography: text,
  PaperTitle: text,
  Description: text,
  Link: text,
};
