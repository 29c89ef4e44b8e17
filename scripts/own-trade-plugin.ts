/*
 * Rewrites source text before the bundler follows its imports, so that what an edition can never
 * show is not even read. Files that list pages, plugged entries or reports are parsed, and each
 * entry is weighed against the features the edition can have in any booking mode. Files that
 * gather by glob get the edition's id in place of the first star. Other files pass unchanged.
 */
import { type ESTree, type Plugin, parseSync, Visitor } from 'vite'
import { BOOKING_MODES } from '../src/core/edition/booking-mode'
import { EDITIONS, type EditionDef, resolveEdition } from '../src/core/edition/editions'
import { featuresFor } from '../src/core/edition/features'
import { ROUTE_RULES, type RouteRule } from '../src/core/routes/route-table'

/**
 * An entry file whose path does not match is left whole, and its foreign entries stay in the
 * build.
 */
const LIST_OF_ENTRIES = /\/src\/(screens\/routes\/.+|editions\/\w+\/plug|.+-reports)\.ts$/

/** These gather a file of each edition with `import.meta.glob`; the first star stands for its id. */
const GATHERERS = [
  { file: '/src/demo/demo-sets.ts', pattern: './*/demo-set.ts' },
  { file: '/src/ui/pictures/brand-logos.tsx', pattern: '../../../assets/editions/*/logo*.svg' },
]

/** Keeps other trades out of a build: their pages, reports and plugged entries, their demo sets and logos. */
export function ownTradePlugin(name: string): Plugin {
  const edition = resolveEdition(name)
  const features = possibleFeaturesOf(EDITIONS[edition])
  return {
    name: 'tokova-own-trade',
    apply: 'build',
    enforce: 'pre',
    // Must come before Vite's own steps, while the globs still stand in the code as written.
    transform(code, id) {
      if (LIST_OF_ENTRIES.test(id)) return { code: withoutForeignEntries(id, code, features), map: null }
      const pattern = GATHERERS.find(({ file }) => id.endsWith(file))?.pattern
      if (!pattern) return null
      // Stops the build, since a glob that was reworded would otherwise bring in every edition
      // without a sign.
      if (!code.includes(`'${pattern}'`)) this.error(`${id} no longer gathers ${pattern}`)
      return { code: code.replace(`'${pattern}'`, `'${pattern.replace('*', edition)}'`), map: null }
    },
  }
}

/** The features that are on in at least one booking mode. */
function possibleFeaturesOf(edition: EditionDef): ReadonlySet<string> {
  const switches = BOOKING_MODES.flatMap((bookingMode) =>
    Object.entries(featuresFor(edition, { bookingMode })),
  )
  return new Set(switches.filter(([, isOn]) => isOn).map(([name]) => name))
}

/** Puts an empty spread in the place of each entry that the features can never show. */
function withoutForeignEntries(file: string, code: string, features: ReadonlySet<string>): string {
  const rules: Partial<Record<string, RouteRule>> = ROUTE_RULES
  const foreign: ESTree.Node[] = []
  const has = (name: string) => features.has(name)
  // A missing field gives undefined, which is not the same as an empty list: without `anyOf` an
  // entry stays, with an empty one it goes.
  const namedBy = (entry: ESTree.ObjectExpression, field: string) => {
    const list = fieldOf(entry, field)
    if (!list) return undefined
    if (list.type === 'ArrayExpression') return list.elements.map(nameOf)
    throw new Error(`${file}: a build can read ${field} only as a list that is written out`)
  }
  new Visitor({
    ObjectExpression(entry) {
      if (!fieldOf(entry, 'load')) return
      const [anyOf, requires] = [namedBy(entry, 'anyOf'), namedBy(entry, 'requires')]
      // With only the second of two features on, `anyOf` naming both keeps the entry, and
      // `requires` naming both cuts it. Comparing with false lets a missing field pass.
      if (anyOf?.some(has) === false || requires?.every(has) === false) foreign.push(entry)
    },
    Property(page) {
      // Pages are judged by their key in the route table, not by fields of their own.
      const isPage = file.includes('/screens/routes/') && page.value.type === 'ObjectExpression'
      if (isPage && rules[nameOf(page.key)]?.anyOf?.some(has) === false) foreign.push(page)
    },
  }).visit(parseSync(file, code).program)
  // Goes from the last entry to the first, because the offsets belong to the uncut code. `[a, b]`
  // without b becomes `[a, ...[]]`, so the commas still fit, in objects as in lists.
  return foreign.reduceRight((rest, { start, end }) => `${rest.slice(0, start)}...[]${rest.slice(end)}`, code)
}

function fieldOf({ properties }: ESTree.ObjectExpression, name: string): ESTree.Node | undefined {
  return properties.flatMap((field) =>
    field.type === 'Property' && nameOf(field.key) === name ? field.value : [],
  )[0]
}

/**
 * A key reads the same bare or in quotes.
 */
function nameOf(node: ESTree.Node | null): string {
  if (node?.type === 'Identifier') return node.name
  return node?.type === 'Literal' ? String(node.value) : ''
}
