// Part of the service worker: what its installation needs.

const PAUSE_MS = 1000;
const TRIES = 20;

// On crowded Wi-Fi single requests fail for no lasting reason, and one lost file would end the whole installation.
const ask = self.fetch;
async function insist(request, options) {
  for (let tries = 1; ; tries++) {
    try {
      return await ask(request, options);
    } catch (error) {
      if (tries === TRIES) throw error;
      await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    }
  }
}

self.addEventListener('install', (event) => {
  self.fetch = insist;

  // Where the browser can, it hands out the app's kept files by itself, which is quicker than asking the worker for each.
  // What isn't kept comes from the network.
  const routes = ['js', 'css', 'woff2'].map((type) => ({
    condition: { urlPattern: `/assets/*.${type}` },
    source: 'cache',
  }));
  event.addRoutes?.(routes).catch((error) => console.error('Direct routes', error));
});
self.addEventListener('activate', () => {
  self.fetch = ask;
});
