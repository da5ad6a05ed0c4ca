import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { installedApp } from './build/installedApp.ts'
import { mixedColours } from './build/mixedColours.ts'
import { parts } from './build/parts.ts'
import { pdfParts } from './build/pdfParts.ts'
import { phoneFrame } from './build/phoneFrame.ts'
import { pictures } from './build/pictures.ts'
import { rpx } from './build/rpx.ts'
import { sampleService } from './build/sampleService.ts'
import app from './package.json' with { type: 'json' }

const port = Number(process.env.PORT ?? 5173)

/** Vant's icons are drawn by a component of ours, which is faster. */
const lightIcon = (name: string) =>
  name === 'VanIcon'
    ? { name: 'default', from: '@/ui/VanIcon', sideEffects: 'vant/es/icon/style/index' }
    : undefined

export default defineConfig({
  plugins: [
    // Templates name pictures by their final addresses, so Vite must not change them.
    vue({ template: { transformAssetUrls: false } }),
    // Ready-made controls are used by name in templates and bring their styles.
    components({ dirs: [], dts: false, resolvers: [lightIcon, VantResolver()] }),
    pictures(),
    sampleService(),
    phoneFrame(),
    pdfParts(),
    installedApp(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url).href) } },
  css: { postcss: { plugins: [rpx(), mixedColours()] } },
  publicDir: false,
  cacheDir: `node_modules/.vite/${port}`,
  optimizeDeps: {
    // Libraries that pages load later. If Vite found them only then, it would reload the app.
    exclude: ['vant'],
    include: ['dompurify', 'fflate', 'hls.js/light', 'katex', 'pdfjs-dist/legacy/build/pdf.mjs'],
  },
  server: {
    port,
    strictPort: true,
    watch: process.env.WATCH === 'off' ? null : { ignored: ['**/.cache/**'] },
  },
  preview: { port, strictPort: true },
  build: {
    target: app.browserslist.map(browser => browser.replace(' ', '')),
    assetsInlineLimit: 0,
    license: { fileName: 'license.md' },
    // Pictures keep the addresses that styles name them by.
    rolldownOptions: {
      input: [
        'index.html',
        'hybrid/html/index.html',
        'hybrid/html/aliyunplayer.html',
        'hybrid/html/web/viewer.html',
      ],
      external: /^\/static\//,
      output: { codeSplitting: { groups: parts } },
      // What an area offers is taken from its own file: a table of pages needs no more of it before the first screen.
      treeshake: {
        moduleSideEffects: [{ test: /\/src\/(areas|phone\/pages)\/.*index\.ts$/, sideEffects: false }],
      },
    },
  },
  test: {
    environment: 'happy-dom',
    // Its controls import their styles, which only the bundler understands.
    server: { deps: { inline: ['vant'] } },
    include: ['{src,service,build}/**/*.test.ts'],
    // A busy machine is slow, not wrong.
    testTimeout: 180_000,
  },
})
