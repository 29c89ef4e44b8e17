/*
 * Tries the project's lint rules on small made-up sources, each with the refusal it should meet.
 * All cases are written into one temporary project beside copies of the real configuration and
 * linted in a single run, since a run for each would take far longer. The test then matches the
 * error lines to the cases by file name. Each case therefore needs a path of its own, or a later
 * one would overwrite an earlier.
 */
import { spawnSync } from 'node:child_process'
import { cpSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join, resolve } from 'node:path'
import { beforeAll, expect, test } from 'vitest'

/**
 * From the lowest floor to the highest: a folder may import from itself and from those before it,
 * and its place in this list is its level. A new folder belongs here at the same height as in the
 * lint rules.
 */
const FLOORS =
  'platform core theme i18n ui catalog customers cashier sales print reports editions settings backup help demo screens'.split(
    ' ',
  )

/**
 * The code is only linted, never run, so the imported names need not exist.
 */
const uses = (path: string, names = 'thing') => `import { ${names} } from '${path}'`

/**
 * The refusal is a piece of text that an error for the file must contain; null means that the file
 * must bring no error at all. Cases share one project and can depend on each other: ui/hen.ts and
 * ui/egg.ts form a cycle only together.
 */
const cases: [file: string, code: string, refusal: string | null][] = [
  ['catalog/a/b/c/d/deep.ts', uses('../../../../../screens/lock'), 'A floor'],
  ['platform/lazy.ts', "void import('../core/shop/app-store')", 'A floor'],
  ['catalog/types.ts', "import type { Cart } from '../cashier/cart/cart-types'", 'A floor'],
  ['customers/debts.test.ts', uses('../sales/shifts/shift-store'), 'A floor'],
  ['sales/held/tables.ts', uses('../../editions/fnb/sale/table-labels'), null],
  ['sales/held/bills.ts', uses('../../editions/fnb/bills/split-bill'), 'A floor'],
  ['core/shop/tables.ts', uses('../../editions/fnb/sale/table-labels'), 'A floor'],
  ['editions/kos/rooms/own.ts', uses('../settings/fees'), null],
  ['editions/kos/rooms/other.ts', uses('../../rental/units/unit-store'), null],
  ['editions/kos/sale/rooms.ts', uses('../rooms/room-store'), 'sale/ imports only'],
  ['editions/kos/sale/kit.ts', uses('../../../ui/layout/layout'), 'sale/ imports only'],
  ['editions/kos/sale/tag.ts', uses('../../../catalog/products/price-tag', 'PriceTag'), 'no component'],
  ['editions/kos/sale/rule.ts', uses('../../../sales/sale', 'type Sale, SaleError, MAX_LINES'), null],
  ['editions/kos/sale/gold.ts', uses('../../emas/sale/gold-types'), null],
  ['demo/plugged.ts', uses('../editions/kos/plug'), 'Only screens/'],
  ['screens/plugged.ts', uses('../editions/kos/plug'), null],
  ['sales/fixture.ts', uses('./testing/sale-fixtures'), 'Only tests'],
  ['sales/fixture.test.ts', uses('./testing/sale-fixtures'), null],
  ['ui/all.ts', "export * from './box'", 'one home'],
  ['ui/some.ts', "export type { Box } from './box'", 'one home'],
  ['ui/passed.ts', `${uses('./box')}\nexport { thing }`, 'noExportedImports'],
  ['sales/late.ts', 'const useLate = () => useShare(async () => shareTextFile(await load()))', 'untilLock'],
  [
    'sales/safe.ts',
    'const useSafe = () => useShare(async () => shareTextFile(await untilLock(load())))',
    null,
  ],
  ['sales/insert.ts', "db.run('INSERT INTO a (b, c, d, e) VALUES (?, ?, ?, ?)')", 'question marks'],
  ['sales/update.ts', 'db.run(`UPDATE a SET b = ?1, c = ?2, d = ?3, e = ?3 WHERE f = 1`)', 'question marks'],
  ['sales/short.ts', "db.run('UPDATE a SET b = ?, c = ?, d = ? WHERE e = ?')", null],
  ['sales/rows.test.ts', "db.run('INSERT INTO a (b, c, d, e) VALUES (?, ?, ?, ?)')", null],
  ['sales/whole.ts', 'export const SALES = `\n  SELECT * FROM orders`', 'Export the function'],
  ['sales/part.ts', "export const IS_SOLD = 'EXISTS (SELECT 1 FROM orders)'", null],
  ['ui/hen.ts', "import type { Egg } from './egg'\nexport type Hen = Egg[]", 'noImportCycles'],
  ['ui/egg.ts', "import type { Hen } from './hen'\nexport type Egg = Hen[]", 'noImportCycles'],
]
// Adds every pair of the 17 floors, 289 cases: sales (8) may not import from print (9), but may
// from core (1) and from itself.
for (const [level, from] of FLOORS.entries()) {
  for (const [other, to] of FLOORS.entries()) {
    cases.push([`${from}/room/${to}.ts`, uses(`../../${to}/thing`), other > level ? 'A floor' : null])
  }
}

let errors: string[]

beforeAll(() => {
  const project = mkdtempSync(join(tmpdir(), 'imports-'))
  for (const file of [
    'biome.json',
    '.gitignore',
    'scripts/imports.grit',
    'scripts/sharing.grit',
    'scripts/statements.grit',
  ])
    cpSync(file, join(project, file))
  for (const [file, code] of cases) {
    mkdirSync(dirname(join(project, 'src', file)), { recursive: true })
    writeFileSync(join(project, 'src', file), code)
  }
  // An absolute path, because the linter runs inside the temporary project, which has no
  // node_modules. Without a limit on diagnostics none of the many expected errors is cut off; a
  // missing one would count as misjudged.
  const lint = [
    resolve('node_modules/@biomejs/biome/bin/biome'),
    'lint',
    '--reporter=github',
    '--max-diagnostics=none',
  ]
  // The linter exits with a failure here, as it should with so many errors; spawnSync does not
  // throw for that.
  const { stdout } = spawnSync(process.execPath, lint, { cwd: project, encoding: 'utf8' })
  // This reporter gives each finding a line that starts with its severity, so warnings drop out.
  errors = stdout.split('\n').filter((line) => line.startsWith('::error'))
  rmSync(project, { recursive: true })
}, 60_000)

test('the linter refuses what is against the rules of this project, each for its own reason, and nothing else', () => {
  const misjudged = cases.filter(([file, , refusal]) => {
    // The comma ends the path, so a longer name that begins alike is not counted.
    const own = errors.filter((line) => line.includes(`src/${file},`))
    // A refused file may bring other errors too, as long as one is the expected; an accepted file
    // fails on any.
    return refusal ? !own.some((line) => line.includes(refusal)) : own.length > 0
  })
  // Comparing the whole list shows all misjudged cases at once, not just the first.
  expect(misjudged).toEqual([])
})
