import { type ESTree, type Plugin, parseSync, Visitor } from 'vite'
import { foldersOf, possibleFeaturesOf } from '../src/core/edition/edition-folders'
import { EDITIONS, resolveEdition } from '../src/core/edition/editions'
import { ROUTE_RULES, type RouteRule } from '../src/core/routes/route-table'

const LIST_OF_LOADS = /\/src\/(screens\/routes\/.+|editions\/\w+\/plug|.+-reports)\.ts$/
const NOT_CARRIED = "() => Promise.reject(new Error('This build does not carry it'))"

/**
 * Keeps other trades out of a build. Four modules gather the editions' files with `import.meta.glob`; this
 * puts the edition's own names in the place of each pattern's first star. Trades that share a folder are then
 * parted entry by entry.
 */
export function ownTradePlugin(name: string): Plugin {
  const edition = resolveEdition(name)
  const { pages, plugs } = foldersOf(EDITIONS[edition])
  const features = possibleFeaturesOf(EDITIONS[edition])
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
      if (LIST_OF_LOADS.test(id)) return { code: withoutForeignLoads(id, code, features), map: null }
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

/** Takes the program from each page, report and plugged entry that the edition's features can never show. */
function withoutForeignLoads(file: string, code: string, features: ReadonlySet<string>): string {
  const rules: Partial<Record<string, RouteRule>> = ROUTE_RULES
  const loads = new Set<ESTree.Node>()
  const has = (name: string) => features.has(name)
  const check = (entry: ESTree.ObjectExpression, anyOf: readonly string[] | undefined) => {
    const load = fieldOf(entry, 'load')
    const requires = textsOf(fieldOf(entry, 'requires')) ?? []
    if (load && (anyOf?.some(has) === false || !requires.every(has))) loads.add(load)
  }
  new Visitor({
    ObjectExpression: (entry) => check(entry, textsOf(fieldOf(entry, 'anyOf'))),
    Property({ key, value }) {
      if (value.type === 'ObjectExpression' && file.includes('/routes/'))
        check(value, rules[nameOf(key)]?.anyOf)
    },
  }).visit(parseSync(file, code).program)
  return [...loads]
    .sort((a, b) => b.start - a.start)
    .reduce((rest, { start, end }) => rest.slice(0, start) + NOT_CARRIED + rest.slice(end), code)
}

function fieldOf({ properties }: ESTree.ObjectExpression, name: string): ESTree.Node | undefined {
  return properties.flatMap((field) =>
    field.type === 'Property' && nameOf(field.key) === name ? field.value : [],
  )[0]
}

const textsOf = (list?: ESTree.Node) =>
  list?.type === 'ArrayExpression' ? list.elements.map(nameOf) : undefined

function nameOf(node: ESTree.Node | null): string {
  if (node?.type === 'Identifier') return node.name
  return node?.type === 'Literal' ? String(node.value) : ''
}
