/*
 * Builds each edition for real, without writing it, and compares the modules that the bundler read
 * with the files that the edition's features can open. `modulesOf` gives the first list;
 * `pagesWith` and `pluggedWith` work out the second from the route table and the plugs. A
 * predicate that says yes to everything gives the files of all trades, so foreign ones show up as
 * well as missing ones.
 */
import { build } from 'vite'
import { afterEach, expect, test, vi } from 'vitest'
import { BOOKING_MODES } from '../src/core/edition/booking-mode'
import { EDITION_IDS, EDITIONS, type FeatureName } from '../src/core/edition/editions'
import { featuresFor } from '../src/core/edition/features'
import { ROUTE_RULES, type RouteRule } from '../src/core/routes/route-table'
import type { EditionPlug, Plugged } from '../src/editions/edition-plug'
import { isAvailable, reportsOf } from '../src/reports/report-registry'
import type { Routes } from '../src/screens/frame/route'

type Has = (name: FeatureName) => boolean

const PLUGS = Object.values(
  import.meta.glob<EditionPlug>('../src/editions/*/plug.ts', { eager: true, import: 'plug' }),
)
const ROUTES = Object.values(
  import.meta.glob<Routes>('../src/screens/routes/**/*.ts', { eager: true, import: 'routes' }),
)

// `modulesOf` leaves its two variables set, so they are undone here before the next build.
afterEach(() => void vi.unstubAllEnvs())

test.each(EDITION_IDS)(
  'a build of %s carries all that it can show, and no page or report of another trade',
  { timeout: 300_000 },
  async (edition) => {
    const modules = await modulesOf(edition, '')
    // A shop may run in any of the modes, so a feature that is on in just one of them counts as
    // there.
    const modes = BOOKING_MODES.map((bookingMode) => featuresFor(EDITIONS[edition], { bookingMode }))
    const has: Has = (name) => modes.some((features) => features[name])
    const isCarried = (file: string) => modules.some((id) => id.endsWith(file))

    // Works both ways: a missing page shortens the left side, a foreign one lengthens it.
    expect((await pagesWith(() => true)).filter(isCarried)).toEqual(await pagesWith(has))
    // Looks only for missing files. That nothing foreign came along is checked just below, for the
    // report lists alone.
    expect(pluggedWith(has).filter((file) => !isCarried(file))).toEqual([])
    expect(
      pluggedWith(() => true)
        .filter(isReportList)
        .filter(isCarried),
    ).toEqual(pluggedWith(has).filter(isReportList))
    expect(namesIn(modules, /\/editions\/(\w+)\/logo/)).toEqual([edition])
    expect(namesIn(modules, /\/demo\/(\w+)\/demo-set\.ts$/)).toEqual([edition])
  },
)

test('the build with the edition switcher carries all', { timeout: 300_000 }, async () => {
  const modules = await modulesOf('retail', '1')
  const all = [...(await pagesWith(() => true)), ...pluggedWith(() => true)]
  // Lists what is missing instead of comparing counts, so that a failure names the files.
  expect(all.filter((file) => !modules.some((id) => id.endsWith(file)))).toEqual([])
  expect(namesIn(modules, /\/editions\/(\w+)\/logo/)).toEqual(EDITION_IDS.toSorted())
})

async function modulesOf(edition: string, switcher: string) {
  vi.stubEnv('EDITION', edition)
  vi.stubEnv('EDITION_SWITCHER', switcher)
  const modules: string[] = []
  // A module counts as soon as it is parsed, even if the bundler later drops its code. An entry
  // must therefore be cut before its import is followed.
  await build({
    logLevel: 'silent',
    build: { write: false, minify: false },
    plugins: [{ name: 'list-modules', moduleParsed: ({ id }) => void modules.push(id) }],
  })
  return modules
}

/** The files of the screens and the reports that a shop with these features can open. */
async function pagesWith(has: Has): Promise<string[]> {
  const rules: Partial<Record<string, RouteRule>> = ROUTE_RULES
  // A page without a rule, or whose rule has no `anyOf`, is open to every shop.
  const screens = ROUTES.flatMap(Object.entries).filter(([name]) => rules[name]?.anyOf?.some(has) ?? true)
  const plugged = PLUGS.flatMap((plug) => plug.reports?.lists ?? []).filter(({ anyOf }) => anyOf.some(has))
  const lists = await Promise.all(plugged.map(({ load }) => load()))
  // A list that is plugged in may still hold single reports that these features do not show, so
  // each report is asked too.
  const reports = reportsOf({ lists }).filter((report) => isAvailable(report, has))
  return [...new Set([...screens.map(([, route]) => route), ...reports].flatMap(filesOf))].sort()
}

function pluggedWith(has: Has): string[] {
  // Opens a plug level by level: its parts, then the values of each part, then the entries of each
  // list.
  const entries: Plugged<unknown>[] = PLUGS.flatMap(Object.values).flatMap(Object.values).flat()
  return entries.filter(({ anyOf }) => anyOf.some(has)).flatMap(filesOf)
}

/** Under the test runner, the source of a `load` names what it imports from the project's root on. */
function filesOf({ load }: { load(): unknown }): string[] {
  // From a source with '/src/reports/a-reports.ts' in quotes this takes that path. A `load` that
  // imports but shows no path throws, as an empty list would let the checks pass without checking
  // anything.
  const files = String(load).match(/\/src\/[^"']+/g)
  if (!files && String(load).includes('import')) throw new Error(`No file can be read from ${load}`)
  return files ?? []
}

const isReportList = (file: string) => file.endsWith('-reports.ts')

/**
 * Modules that do not match fall out, and a name found in several files is given once.
 */
const namesIn = (modules: string[], path: RegExp) =>
  [...new Set(modules.flatMap((id) => id.match(path)?.[1] ?? []))].sort()
