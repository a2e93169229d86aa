import { defineConfig } from 'vite';
import { VitePWA } from 'vite-plugin-pwa';

const DAY = 24 * 60 * 60;

export default defineConfig(({ mode }) => ({
  oxc: { jsx: { runtime: 'automatic', importSource: 'preact' } },
  build: {
    target: 'es2022',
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
        // The video services' clients are large, and of no use without a network.
        globIgnores: [
          'kit.html',
          'assets/kit-*',
          'guest.html',
          'assets/guest-*',
          'assets/{TwilioRoom,hls,millicast,player.es}-*',
        ],
        globPatterns: ['**/*.{js,css,html,svg,png,woff2}'],
        navigateFallbackAllowlist: [/^\/(index\.html)?(\?.*)?$/],
        runtimeCaching: [
          {
            urlPattern: ({ request }) => request.destination === 'image',
            handler: 'StaleWhileRevalidate',
            options: {
              cacheName: 'event-pictures',
              cacheableResponse: { statuses: [0, 200] },
              expiration: { maxEntries: 600, maxAgeSeconds: 30 * DAY },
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
