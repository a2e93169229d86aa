import { defineConfig } from 'vite';
import { VitePWA } from 'vite-plugin-pwa';

const DAY = 24 * 60 * 60;

/**
 * Runs in the service worker, as it stands here. The event's short link needs no platform once the device knows where
 * it leads (`src/data/eventLink.ts`); every other page is the platform's own.
 */
async function followEventLink({ request, url }: { request: Request; url: URL }) {
  const answer = fetch(request);
  const known = await caches.match(url.pathname, { cacheName: 'event-link' });
  if (!known) return answer;
  const late = new Promise<null>((resolve) => setTimeout(resolve, 300, null));
  const reply = await Promise.race([answer.catch(() => null), late]);
  if (reply?.ok || reply?.type === 'opaqueredirect') return reply;
  return Response.redirect(`${url.origin}/?${await known.text()}${url.search.replace('?', '&')}`);
}

/**
 * Runs in the service worker too. A picture is kept anew whenever it is shown, so the first ones have gone unseen the
 * longest. Workbox's own expiration walks through all of them for each, which keeps a phone busy while a list scrolls.
 */
async function dropOldPictures({ cacheName }: { cacheName: string }) {
  const [kept, oneIn] = [600, 40];
  if (Math.random() * oneIn > 1) return;
  const cache = await caches.open(cacheName);
  const old = (await cache.keys()).slice(0, -kept);
  await Promise.all(old.map((picture) => cache.delete(picture)));
}

export default defineConfig(({ mode }) => ({
  oxc: { jsx: { runtime: 'automatic', importSource: 'preact' } },
  build: {
    target: 'es2022',
    chunkSizeWarningLimit: 700, // the clients of the video services, each loaded when it is first needed
    assetsInlineLimit: (file) => (file.endsWith('.png') ? false : undefined),
    // The kit's page is for developers, the guest's for the organiser: attendees never get them.
    rolldownOptions: { input: mode === 'demo' ? ['index.html', 'kit.html', 'guest.html'] : 'index.html' },
  },
  plugins: [
    VitePWA({
      registerType: 'prompt',
      injectRegister: false,
      // Without a manifest, a page added to the home screen keeps its address, and with it the event.
      manifest: false,
      workbox: {
        clientsClaim: true, // also serves the page that brought it
        importScripts: ['installation.js'],
        // The video services' clients are large, and of no use without a network.
        globIgnores: [
          'assets/smallerVideo-*', // only the installed app records videos
          'kit.html',
          'assets/kit-*',
          'guest.html',
          'assets/guest-*',
          'assets/{TwilioRoom,hls,millicast.umd,player.es}-*',
        ],
        globPatterns: ['**/*.{js,css,html,svg,png,woff2}'],
        navigateFallbackAllowlist: [/^\/(index\.html)?(\?.*)?$/],
        runtimeCaching: [
          { urlPattern: ({ request }) => request.destination === 'document', handler: followEventLink },
          {
            urlPattern: ({ request }) => request.destination === 'image',
            handler: 'StaleWhileRevalidate',
            options: {
              cacheName: 'event-pictures',
              cacheableResponse: { statuses: [0, 200] },
              plugins: [{ cacheDidUpdate: dropOldPictures }],
            },
          },
          {
            urlPattern: ({ url }) => url.hostname.startsWith('fonts.') || url.pathname.startsWith('/fonts/'),
            handler: 'CacheFirst',
            options: {
              cacheName: 'event-fonts',
              cacheableResponse: { statuses: [0, 200] },
              expiration: { maxEntries: 60, maxAgeSeconds: 365 * DAY },
            },
          },
        ],
      },
    }),
  ],
}));
