import { VitePWA } from 'vite-plugin-pwa'

/** What only documents need, which is large, and letters that hardly any formula has: kept once they were used. */
const rareParts = /\/(pdf|assets\/(pdf\.worker|KaTeX_(Cal|Fra|Sans|Scr|Typ)\w+))[./-]/

/**
 * Makes the built app one that a phone installs from its address and starts without a network. A newer build is
 * fetched beside the one that runs, and takes its place when the app starts again: there is no "skipWaiting" here. The
 * very first one serves the app that is open: from then on all its pages are on the phone.
 * What the service replies belongs to a person and is never kept.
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
      globPatterns: ['**/*.{html,js,css,woff2,png,gif,mp3}'],
      manifestTransforms: [
        entries => ({ manifest: entries.filter(({ url }) => !rareParts.test(`/${url}`)), warnings: [] }),
      ],
      // Pages of ours are told by their address what to show.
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
