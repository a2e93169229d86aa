/** A random id, as the platform writes them. */
export const guid = () => guidOf(crypto.getRandomValues(new Uint8Array(16)));

/** Sixteen bytes in the form of the platform's ids. */
export function guidOf(bytes: Uint8Array) {
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0'));
  return digits.join('').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}

/** A whole number from `min` to `max`, both included. */
export const getRandomInt = (min: number, max: number) => min + Math.floor(Math.random() * (max - min + 1));

export function shuffled<Item>(items: readonly Item[], random = getRandomInt) {
  const mixed: Item[] = [];
  for (const item of items) mixed.splice(random(0, mixed.length), 0, item);
  return mixed;
}
