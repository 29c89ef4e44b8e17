import type { Plugin } from 'vite'
import { EDITIONS, resolveEdition } from '../src/core/edition/editions'

/** Puts the build's version where the installed apps look for it. Null is a build that can be every edition. */
export function updateFeedPlugin(edition: string | null, version: string): Plugin {
  // A build does not know the address that it will be put at.
  const source = JSON.stringify({ version, url: '/' })
  return {
    name: 'tokova-update-feed',
    configureServer(server) {
      server.middlewares.use('/updates', (_request, response) => response.end(source))
    },
    generateBundle() {
      const editions = edition === null ? Object.keys(EDITIONS) : [resolveEdition(edition)]
      for (const feed of editions.flatMap((id) => [id, `${id}-windows`])) {
        this.emitFile({ type: 'asset', fileName: `updates/${feed}.json`, source })
      }
    },
  }
}
