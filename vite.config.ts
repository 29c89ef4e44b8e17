/*
 * Builds the app and its service worker and sets up the tests, all from one configuration. The
 * edition and a few environment values go two ways: into the source as constants replaced at build
 * time, and into the plugins as arguments. When EDITION_SWITCHER is '1', the own-trade plugin
 * drops out and the update feed gets null for its edition.
 */
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'
import packageInfo from './package.json' with { type: 'json' }
import { CONTENT_POLICY } from './scripts/content-policy.mjs'
import { editionPlugin } from './scripts/edition-plugin'
import { offlinePlugin } from './scripts/offline-plugin'
import { ownTradePlugin } from './scripts/own-trade-plugin'
import { preloadPlugin } from './scripts/preload-plugin'
import { startChunksPlugin } from './scripts/start-chunks-plugin'
import { textsPlugin } from './scripts/texts-plugin'
import { updateFeedPlugin } from './scripts/update-feed-plugin'

/**
 * An empty EDITION also falls back to retail, which `??` would let through.
 */
const edition = process.env.EDITION || 'retail'

export default defineConfig(({ command }) => ({
  define: constants({
    VITE_EDITION: edition,
    VITE_APP_VERSION: packageInfo.version,
    VITE_SUPPORT_WHATSAPP: process.env.SUPPORT_WHATSAPP ?? '',
    VITE_UPDATE_URL: process.env.UPDATE_URL?.trim() ?? '',
    VITE_EDITION_SWITCHER:
      process.env.EDITION_SWITCHER === '1' || (command === 'serve' && !process.env.VITEST) ? '1' : '',
  }),
  plugins: [
    react(),
    textsPlugin(),
    editionPlugin(edition),
    process.env.EDITION_SWITCHER !== '1' && ownTradePlugin(edition),
    updateFeedPlugin(process.env.EDITION_SWITCHER === '1' ? null : edition, packageInfo.version),
    offlinePlugin(),
    startChunksPlugin(),
    preloadPlugin(),
    {
      name: 'tokova-content-policy',
      apply: 'build',
      // A policy in a meta tag governs only what follows it, so it goes in at the start of the
      // head. The dev server runs without it.
      transformIndexHtml: () => [
        {
          tag: 'meta',
          attrs: { 'http-equiv': 'Content-Security-Policy', content: CONTENT_POLICY },
          injectTo: 'head-prepend',
        },
      ],
    },
  ],
  worker: { format: 'es' },
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  build: {
    target: 'chrome120',
    modulePreload: { polyfill: false },
    assetsInlineLimit: 0,
    rollupOptions: {
      // What the PDF library would load for features that we never use.
      external: ['canvg', 'dompurify', 'html2canvas'],
      input: { index: 'index.html', sw: 'src/platform/service-worker.ts' },
      output: { entryFileNames: (chunk) => (chunk.name === 'sw' ? 'sw.js' : 'assets/[name]-[hash].js') },
    },
  },
  test: {
    include: ['src/**/*.test.{ts,tsx}', '{scripts,bench,desktop}/**/*.test.ts'],
    environment: 'node',
    // A day begins there where the shops are, wherever the tests run.
    env: { TZ: 'Asia/Jakarta' },
    testTimeout: 30_000,
  },
}))

/**
 * Turns each name into the expression that Vite replaces: VITE_EDITION with retail becomes
 * `import.meta.env.VITE_EDITION` with `"retail"`. Vite inserts a string as code, so without its
 * quotes retail would be read as an identifier.
 */
function constants(values: Record<string, string>) {
  return Object.fromEntries(
    Object.entries(values).map(([name, value]) => [`import.meta.env.${name}`, JSON.stringify(value)]),
  )
}
