import type { Plugin } from 'vite'
import { foldersOf } from '../src/core/edition/edition-folders'
import { EDITIONS, resolveEdition } from '../src/core/edition/editions'

/**
 * Keeps other trades out of a build. Four modules gather the editions' files with `import.meta.glob`; this
 * puts the edition's own names in the place of each pattern's first star.
 */
export function ownTradePlugin(name: string): Plugin {
  const edition = resolveEdition(name)
  const { pages, plugs } = foldersOf(EDITIONS[edition])
  const gatherers = [
    { file: '/src/screens/frame/route.ts', pattern: '../routes/*.ts', names: pages },
    { file: '/src/screens/frame/slots.ts', pattern: '../../editions/*/plug.ts', names: plugs },
    { file: '/src/demo/demo-sets.ts', pattern: './*/demo-set.ts', names: [edition] },
    {
      file: '/src/ui/pictures/brand-logos.tsx',
      pattern: '../../../assets/editions/*/logo*.svg',
      names: [edition],
    },
  ]
  return {
    name: 'tokova-own-trade',
    apply: 'build',
    enforce: 'pre',
    transform(code, id) {
      const gatherer = gatherers.find(({ file }) => id.endsWith(file))
      if (!gatherer) return null
      const { pattern, names } = gatherer
      if (!code.includes(`'${pattern}'`)) this.error(`${id} no longer gathers ${pattern}`)
      // A list of patterns may not be empty.
      const own = (names.length > 0 ? names : ['none']).map((name) => pattern.replace('*', name))
      return { code: code.replace(`'${pattern}'`, JSON.stringify(own)), map: null }
    },
  }
}
