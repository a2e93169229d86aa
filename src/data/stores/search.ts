/**
 * Finds records that hold every word of the typed text, as text and whatever its capitals. A blank at
 * either end, or two in a row, stands for an empty word, and an empty word is found nowhere.
 */
export function createSearch<Item extends object>(typed: string, members: readonly (keyof Item)[]) {
  const words = typed.toLowerCase().split(' ');
  if (words.includes('')) return () => false;
  return (record: Item) =>
    words.every((word) =>
      members.some((name) =>
        String(record[name] ?? '')
          .toLowerCase()
          .includes(word),
      ),
    );
}
