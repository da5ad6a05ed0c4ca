import { VitePWA } from 'vite-plugin-pwa'

/** Large code that only documents need, and fonts for rare letters in formulas: a phone keeps them after the first use. */
const rareParts = /\/(pdf|assets\/(pdf\.worker|KaTeX_(Cal|Fra|Sans|Scr|Typ)\w+))[./-]/

/**
 * Makes the built app installable: a phone can add it to its home screen and start it without a network. A newer build
 * is loaded while the older one runs, and replaces it at the next start. That is why "skipWaiting" isn't set.
 * "clientsClaim" is for the first visit: the app that is open can use the kept files at once.
 *
 * Replies of the service are never kept, because they belong to one person.
 */
export const installedApp = () =>
  VitePWA({
    injectRegister: false, // the app does it when its first screen stands
    manifest: {
      id: '/',
      name: 'Quillon教育',
      short_name: 'Quillon教育',
      lang: 'zh-CN',
      start_url: '/',
      display: 'standalone',
      orientation: 'any',
      theme_color: '#ffffff',
      background_color: '#ffffff',
      icons: [
        { src: '/static/logo.png', sizes: '360x360', type: 'image/png' },
        { src: '/static/icon.png', sizes: '576x576', type: 'image/png', purpose: 'maskable' },
      ],
    },
    workbox: {
      clientsClaim: true,
      globPatterns: ['**/*.{html,js,css,woff2,png,gif,svg,mp3}'],
      manifestTransforms: [
        entries => ({ manifest: entries.filter(({ url }) => !rareParts.test(`/${url}`)), warnings: [] }),
      ],
      // The query only tells a page what to show. The file is the same.
      ignoreURLParametersMatching: [/./],
      navigateFallback: undefined,
      runtimeCaching: [
        {
          urlPattern: rareParts,
          handler: 'CacheFirst',
          options: { cacheName: 'rare', expiration: { maxEntries: 60 } },
        },
      ],
    },
  })
