/**
 * Finds records that hold every word of the typed text, as text and whatever its capitals. A blank at
 * either end, or two in a row, stands for an empty word, and an empty word is found nowhere.
 */
export function createSearch<Item extends object>(typed: string, members: readonly (keyof Item)[]) {
  const words = typed.toLowerCase().split(' ');
  if (words.includes('')) return () => false;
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
