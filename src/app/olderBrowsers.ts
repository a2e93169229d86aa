/**
 * What the app calls, and the oldest browsers that it promises to run in (see vite.config.ts) don't have. `lib` in
 * tsconfig.json may only bring a newer function together with its lines here.
 */

function provide(owner: object, functions: Record<string, unknown>) {
  for (const [name, value] of Object.entries(functions)) {
    if (!(name in owner)) Object.defineProperty(owner, name, { value, configurable: true, writable: true });
  }
}

provide(Array.prototype, {
  toReversed(this: unknown[]) {
    return [...this].reverse();
  },
  toSorted(this: unknown[], ...order: Parameters<unknown[]['sort']>) {
    return [...this].sort(...order);
  },
  toSpliced(this: unknown[], ...change: Parameters<unknown[]['splice']>) {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
  with(this: unknown[], index: number, value: unknown) {
    const copy = [...this];
    copy.splice(index, 1, value);
    return copy;
  },
});

provide(Promise, {
  withResolvers() {
    let functions: unknown[] = [];
    const promise = new Promise((...given) => (functions = given));
    return { promise, resolve: functions[0], reject: functions[1] };
  },
});

provide(AbortSignal, {
  timeout(milliseconds: number) {
    const controller = new AbortController();
    setTimeout(() => controller.abort(new DOMException('The time is up', 'TimeoutError')), milliseconds);
    return controller.signal;
  },
  any(signals: AbortSignal[]) {
    const controller = new AbortController();
    for (const signal of signals) {
      const follow = () => controller.abort(signal.reason);
      if (signal.aborted) follow();
      else signal.addEventListener('abort', follow, { signal: controller.signal });
    }
    return controller.signal;
  },
});
