/** What has happened on the platform, beside its cloud storage: it outlasts a change of the sources in development. */
export class Memory {
  private readonly kept = new Map<string, object>();

  /** `earlier`: what the platform before this one had kept. */
  constructor(private readonly earlier: ReadonlyMap<string, object> = new Map()) {}

  /**
   * Answers a record to be changed in place: `initial`, with the members that were kept under this name before. It
   * holds data only: texts, numbers, lists, maps and sets, but neither functions nor instances of our own classes.
   */
  keep<Kept extends Record<string, unknown>>(name: string, initial: Kept): Kept {
    if (this.kept.has(name)) throw new Error(`"${name}" is kept twice.`);
    const record = { ...initial, ...this.earlier.get(name) };
    this.kept.set(name, record);
    return record;
  }

  /** For the next platform. What this one never asked for is passed on too: its feature may be back by then. */
  handOver() {
    const all = new Map(this.earlier);
    for (const [name, record] of this.kept) {
      try {
        all.set(name, structuredClone(record));
      } catch {
        console.error(`"${name}" holds more than data, and is not kept.`);
      }
    }
    return all;
  }
}
