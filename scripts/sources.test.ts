/*
 * Reads the sources of the project as text and holds them to two rules: what the app exports is
 * imported by another file, and no file but texts grows too long. `unusedExports` takes its files
 * as a map from path to text, so that the second test can try it on small made-up ones.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join, posix } from 'node:path'
import { parseSync } from 'vite'
import { expect, test } from 'vitest'

const ROOT = join(import.meta.dirname, '..')
const MOST_LINES = 500
const DATA = /^src\/(i18n\/texts|help\/faq)\//
/** Gathered by `import.meta.glob`, which names no file. */
const GATHERED = ['plug', 'routes', 'demoSet']

/**
 * The keys are paths from the root with forward slashes; imports are resolved against them.
 */
const sources = new Map(
  ['src', 'e2e', 'bench', 'scripts', 'desktop'].flatMap(filesIn).map((file) => [file, read(file)]),
)

test('whatever the app exports, another file imports', () => {
  expect(unusedExports(sources)).toEqual([])
})

// `kept as left` uses `kept` of a.ts, so `left` there is still unused, and so is the `kept` that
// b.ts exports itself.
test('an export counts as used by its name and its file, also when it is loaded late', () => {
  const files = {
    'src/a.ts': 'export const kept = 1, left = 2; export type Late = 3',
    'src/b.ts': "import { kept as left } from './a'; export function kept() {}",
    'src/c.ts': "type Own = import('./d').Late; const { late } = await import('./d')",
    'src/d.tsx': 'export const late = <p />; export interface Never {}',
  }
  expect(unusedExports(new Map(Object.entries(files)))).toEqual([
    'src/a.ts: left',
    'src/a.ts: Late',
    'src/b.ts: kept',
    'src/d.tsx: Never',
  ])
})

test(`no file but texts is longer than ${MOST_LINES} lines`, () => {
  // The line break at the end is not counted, so 500 lines pass and 501 do not.
  const long = [...sources].filter(
    ([file, text]) => !DATA.test(file) && text.trimEnd().split('\n').length > MOST_LINES,
  )
  expect(long.map(([file]) => file)).toEqual([])
})

function unusedExports(files: ReadonlyMap<string, string>): string[] {
  const exported: string[] = []
  const used = new Set<string>()
  for (const [file, text] of files) {
    const use = (path: string, names: readonly (string | null)[]) => {
      // './a' in src/b.ts becomes src/a, found as src/a.ts. A path that starts with './src/' is
      // read from the root, whichever file names it.
      const target = path.startsWith('./src/') ? path.slice(2) : posix.join(posix.dirname(file), path)
      const home = [target, `${target}.ts`, `${target}.tsx`].find((candidate) => files.has(candidate))
      // A package has no home among the files, so its names are kept under 'undefined' and match
      // no export.
      for (const name of names) used.add(`${home}: ${name}`)
    }
    const { staticImports, staticExports } = parseSync(file, text).module
    // Of a module that is taken whole, every word of the taker may be a name.
    const words = () => text.match(/\w+/g) ?? []
    for (const { moduleRequest, entries } of staticImports) {
      // The name is null where the import does not name an export, as in `* as all`.
      const names = entries.map(({ importName }) => importName.name)
      use(moduleRequest.value, names.includes(null) ? words() : names)
    }
    for (const [, path = ''] of text.matchAll(/\b(?:import|runnerImport|load)\(\s*'(\.[^']+)'/g))
      use(path, words())

    // The other folders count as takers only: their imports are noted above, their own exports are
    // not checked.
    if (!file.startsWith('src/') || file.endsWith('.d.ts')) continue
    for (const { exportName } of staticExports.flatMap(({ entries }) => entries)) {
      if (exportName.name && !GATHERED.includes(exportName.name)) exported.push(`${file}: ${exportName.name}`)
    }
  }
  // Waits until all files are read, since the taker may come after the file that exports.
  return exported.filter((name) => !used.has(name))
}

function filesIn(folder: string): string[] {
  return readdirSync(join(ROOT, folder), { withFileTypes: true }).flatMap((entry) => {
    const path = `${folder}/${entry.name}`
    if (entry.isDirectory()) return entry.name === 'node_modules' ? [] : filesIn(path)
    return /\.(tsx?|mjs)$/.test(path) ? [path] : []
  })
}

function read(file: string): string {
  return readFileSync(join(ROOT, file), 'utf8')
}
