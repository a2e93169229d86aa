const loading = new Map<string, Promise<void>>();

/** Runs a provider's script, once for all who ask. One that didn't come can be asked for again. */
export function loadScript(address: string) {
  const known = loading.get(address) ?? addScript(address);
  loading.set(address, known);
  return known;
}

function addScript(src: string) {
  return new Promise<void>((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { src });
    script.onload = () => resolve();
    script.onerror = () => {
      loading.delete(src);
      script.remove();
      reject(new Error('The player’s script did not load'));
    };
    document.body.append(script);
  });
}
