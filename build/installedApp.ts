import { VitePWA } from 'vite-plugin-pwa'

/** Only documents need these, and they are large: they are kept once they were used. */
const readerParts = /\/(pdf|assets\/(pdf\.worker|viewer))[./-]/

/**
 * Makes the built app one that a phone installs from its address and starts without a network. A newer build is
 * fetched beside the one that runs, and takes its place when the app starts again: there is no "skipWaiting" here.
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
      globPatterns: ['**/*.{html,js,css,woff2,png,gif,mp3}'],
      manifestTransforms: [
        entries => ({ manifest: entries.filter(({ url }) => !readerParts.test(`/${url}`)), warnings: [] }),
      ],
      // Pages of ours are told by their address what to show.
      ignoreURLParametersMatching: [/./],
      navigateFallback: undefined,
      runtimeCaching: [
        {
          urlPattern: readerParts,
          handler: 'CacheFirst',
          options: { cacheName: 'reader', expiration: { maxEntries: 60 } },
        },
      ],
    },
  })
