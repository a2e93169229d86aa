import { build, defineConfig, type Plugin } from 'vite';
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

const PREACT = { jsx: { runtime: 'automatic', importSource: 'preact' } } as const;
/** What the app promises to run in. `index.html` tells older browsers; `app/olderBrowsers.ts` brings what these lack. */
const TARGET = ['chrome108', 'ios15.5'];

/**
 * The kit's page is for developers, the guest's for the organiser: attendees never get them. Built with the app, all
 * three would begin with one file, and run all that is in it.
 */
const pagesBeside = (mode: string): Plugin => ({
  name: 'pages-beside',
  apply: 'build',
  enforce: 'post',
  async closeBundle() {
    await build({
      configFile: false,
      mode,
      logLevel: 'warn',
      oxc: PREACT,
      build: { target: TARGET, emptyOutDir: false, rolldownOptions: { input: ['kit.html', 'guest.html'] } },
    });
  },
});

export default defineConfig(({ mode }) => ({
  oxc: PREACT,
  build: {
    target: TARGET,
    chunkSizeWarningLimit: 700, // the clients of the video services, each loaded when it is first needed
    assetsInlineLimit: (file) => (file.endsWith('.png') ? false : undefined),
    rolldownOptions: {
      checks: { ineffectiveDynamicImport: false }, // what is shared may come earlier than it is asked for
      output: {
        // On slow Wi-Fi a file costs more than its size. What one group holds never waits for a later one.
        codeSplitting: {
          groups: [
            { name: 'start', tags: ['$initial'] },
            { name: 'shared', test: /\/src\//, minShareCount: 2 },
          ],
        },
      },
    },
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
    mode === 'demo' && pagesBeside(mode),
  ],
}));
