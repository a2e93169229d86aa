/** Passes by the single blanks of long texts. */
const IDLE_BLANKS = /\s{2,}|[^\S ]/g;

/** The text as it was meant, without blanks at its ends and doubled ones. */
export const withoutIdleBlanks = (text: string | null | undefined) => (text ?? '').trim().replace(IDLE_BLANKS, ' ');

/** Whether a text holds what was typed, whatever the capitals and idle blanks of either. */
export const holds = (text: string | null | undefined, typed: string) =>
  withoutIdleBlanks(text).toLowerCase().includes(withoutIdleBlanks(typed).toLowerCase());

/** Finds records that hold every word of the typed text, as text and whatever its capitals. */
export function createSearch<Item extends object>(typed: string, members: readonly (keyof Item)[]) {
  const words = withoutIdleBlanks(typed).toLowerCase().split(' ');
  const textOf = searchedTextOf(members);
  return (record: Item) => {
    const text = textOf(record);
    return words.every((word) => text.includes(word));
  };
}

/** Takes the work of the first key upon itself, for lists of thousands. */
export function prepareSearch<Item extends object>(records: readonly Item[], members: readonly (keyof Item)[] = []) {
  records.forEach(searchedTextOf(members));
}

const searchedTexts = new WeakMap<object, WeakMap<object, string>>();

/** Every key searches anew. Records are never changed, so what is searched in each is put together once. */
function searchedTextOf<Item extends object>(members: readonly (keyof Item)[]) {
  const texts = searchedTexts.get(members) ?? new WeakMap<object, string>();
  searchedTexts.set(members, texts);
  return (record: Item) => {
    const known = texts.get(record);
    if (known !== undefined) return known;
    const text = members.map((name) => String(record[name] ?? '').toLowerCase()).join(' ');
    texts.set(record, text);
    return text;
  };
}
