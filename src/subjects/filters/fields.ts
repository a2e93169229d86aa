/** What stands in a filter's fields, by their names. An empty text asks for nothing. */
export type FilterValues<Name extends string = string> = Readonly<Partial<Record<Name, string>>>;

export interface FilterOption {
  text: string;
  value: string;
}

interface Named<Name> {
  /** On the page the field is called by it and "Filter". */
  name: Name;
  label: string;
}

export interface TextField<Name extends string = string> extends Named<Name> {
  kind: 'text' | 'search';
}

export interface ChoiceField<Name extends string = string> extends Named<Name> {
  kind: 'choice';
  /** Without any the field doesn't show. */
  options: readonly FilterOption[];
  /** For what asks for nothing; "All" when left out. */
  emptyText?: string;
}

/** Boxes to tick, each with a name and a value of its own: `TICKED` or the empty text. */
export interface TicksField<Name extends string = string> {
  kind: 'ticks';
  label: string;
  /** One that stands for the whole field needs no label. */
  boxes: readonly { name: Name; label?: string }[];
}

export type FilterField<Name extends string = string> = TextField<Name> | ChoiceField<Name> | TicksField<Name>;

export const TICKED = 'on';

export const isSet = (values: FilterValues) => Object.values(values).some(Boolean);
