/** A request that hangs would leave every later player of its provider black, too. */
const TIMEOUT_MS = 10_000;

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
    const timer = setTimeout(giveUp, TIMEOUT_MS);
    function giveUp() {
      clearTimeout(timer);
      script.onerror = null;
      loading.delete(src);
      script.remove();
      reject(new Error('The player’s script did not load'));
    }
    script.onload = () => {
      clearTimeout(timer);
      resolve();
    };
    script.onerror = giveUp;
    document.body.append(script);
  });
}
