// Part of the service worker. Where the browser can, it hands out the app's kept files by itself, which is quicker than
// asking the worker for each. What isn't kept comes from the network.
self.addEventListener('install', (event) => {
  const routes = ['js', 'css', 'woff2'].map((type) => ({
    condition: { urlPattern: `/assets/*.${type}` },
    source: 'cache',
  }));
  event.addRoutes?.(routes).catch((error) => console.error('Direct routes', error));
});
