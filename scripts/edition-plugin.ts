/*
 * Makes the app installable under its edition's own name, colour and icons. The manifest and the
 * icons are gathered in one map when the plugin is created. The development server answers from
 * that map and a build emits the same entries as assets, so both give the same contents. The
 * page's title and its empty picture are filled in separately, as the HTML passes through.
 */
import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'
import { EDITIONS, type EditionId, resolveEdition } from '../src/core/edition/editions'
import { paletteColors } from '../src/theme/colors/palettes'
import { MARK } from '../src/ui/pictures/brand-mark'

const ICONS = ['icon-192.png', 'icon-512.png', 'icon-maskable-512.png']

/** Serves the name, the colour and the icons under which a phone installs this edition. */
export function editionPlugin(name: string | undefined): Plugin {
  const edition: EditionId = resolveEdition(name)
  const files = new Map<string, string | Buffer>([['manifest.webmanifest', manifestOf(edition)]])
  for (const icon of ICONS) {
    files.set(icon, readFileSync(new URL(`../assets/editions/${edition}/${icon}`, import.meta.url)))
  }
  return {
    name: 'tokova-edition',
    // Both replacements look for exact text and change nothing where it is missing; the second
    // fills only the first empty svg of the page.
    transformIndexHtml: (html) =>
      html
        .replaceAll('Tokova Pocko</title>', `${EDITIONS[edition].appName}</title>`)
        .replace('></svg>', `><path d="${MARK.awning}" /><path d="${MARK.walls}" /></svg>`),
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        // Without its leading slash, "/icon-192.png" finds its entry; a URL with a query finds
        // none and goes on to Vite.
        const file = files.get(request.url?.slice(1) ?? '')
        if (file) response.end(file)
        else next()
      })
    },
    generateBundle() {
      for (const [fileName, source] of files) this.emitFile({ type: 'asset', fileName, source })
    },
  }
}

function manifestOf(edition: EditionId): string {
  const { appName, palette } = EDITIONS[edition]
  const { heroFrom } = paletteColors(palette, 'light')
  return JSON.stringify({
    id: '/',
    name: appName,
    short_name: 'Tokova',
    lang: 'id',
    start_url: '/',
    scope: '/',
    display: 'standalone',
    orientation: 'any',
    background_color: heroFrom,
    theme_color: heroFrom,
    icons: ICONS.map((icon) => ({
      src: `/${icon}`,
      type: 'image/png',
      sizes: icon.includes('192') ? '192x192' : '512x512',
      purpose: icon.includes('maskable') ? 'maskable' : 'any',
    })),
  })
}
