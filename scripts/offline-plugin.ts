import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

/** Tells the service worker which files make up this build. */
export function offlinePlugin(): Plugin {
  return {
    name: 'tokova-offline',
    apply: 'build',
    enforce: 'post',
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const worker = bundle['sw.js']
        if (worker?.type !== 'chunk') return
        // A worker that changes by itself needs a store of its own too: what fails to arrive is cleared away.
        const mark = createHash('sha256').update(worker.code)
        const files = [['/', '']]
        for (const [name, file] of Object.entries(bundle).sort(([a], [b]) => (a < b ? -1 : 1))) {
          // A kept copy of the update feed would never tell of a newer version.
          if (name === 'sw.js' || name.endsWith('.map') || name.startsWith('updates/')) continue
          const contents = file.type === 'chunk' ? file.code : file.source
          mark.update(name).update(contents)
          if (name === 'index.html') continue
          const hash = createHash('sha256').update(contents).digest('base64')
          files.push([`/${name}`, SENT_UNCHANGED.test(name) ? `sha256-${hash}` : ''])
        }
        worker.code = worker.code
          .replace('__OFFLINE_FILES__', JSON.stringify(files))
          .replace('__BUILD_MARK__', mark.digest('hex').slice(0, 16))
      },
    },
  }
}

/** What no host packs anew. */
const SENT_UNCHANGED = /\.(js|css|wasm|woff2)$/
