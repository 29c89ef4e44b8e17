import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseSync } from 'vite'
import { expect, test } from 'vitest'

const SOURCES = join(import.meta.dirname, '../src')
const LOADING_HOOK = /\buse(?:(?:Every)?FocusLoad|ReportData|Snapshot)\b/

test('whatever a loader depends on is one of its arguments', () => {
  const files = readdirSync(SOURCES, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /(?<!\.test)\.tsx?$/.test(file),
  )
  const captured = files.flatMap((file) =>
    capturedByLoaders(file, readFileSync(join(SOURCES, file), 'utf8')).map((name) => `${file}: ${name}`),
  )
  expect(captured).toEqual([])
})

test.each([
  ['const { days } = props; useFocusLoad((db) => listDue(db, days))', ['days']],
  ['const { days } = props; useFocusLoad((db, most) => listDue(db, most), days)', []],
  ['const { days } = props; useSnapshot(({ db }, days: number) => listDue(db, { days }), days)', []],
  ['useReportData(async ({ db, range }) => { const rows = await list(db, range); return rows.length })', []],
  ['const load = () => read(props.id); useReportData(load)', ['load']],
  ['useFocusLoad(() => props.load())', ['props']],
  ['const id = 1; useFocusLoad(async (db) => (await list(db)).id)', []],
])('%s', (body, captured) => {
  expect(capturedByLoaders('page.tsx', `const list = 1; function Page(props) { ${body} }`)).toEqual(captured)
})

/** The names that loaders take from the component around them: a change of one would start no load. */
function capturedByLoaders(file: string, text: string): string[] {
  const captured: string[] = []
  // Most files load nothing, and to parse them all takes long.
  if (!LOADING_HOOK.test(text)) return captured
  const visit = (node: Node, around: readonly string[]) => {
    const [loader] = LOADING_HOOK.test(node.callee?.name ?? '') ? (node.arguments ?? []) : []
    if (loader) captured.push(...[...freeNames(loader)].filter((name) => around.includes(name)))
    const inside = isFunction(node) ? [...around, ...declaredIn(node)] : around
    for (const child of childrenOf(node)) visit(child, inside)
  }
  visit(parseSync(file, text).program as unknown as Node, [])
  return captured
}

/** What the walk needs to know of a piece of syntax. */
interface Node {
  type: string
  name?: string
  computed?: boolean
  id?: Node | null
  callee?: Node
  arguments?: Node[]
  params?: Node[]
}

const isFunction = ({ type }: Node) => /Function/.test(type)

/** The names that an expression takes from outside. */
function freeNames(node: Node): Set<string> {
  if (node.type === 'Identifier') return new Set([node.name ?? ''])
  const free = new Set(childrenOf(node).flatMap((child) => [...freeNames(child)]))
  if (isFunction(node)) for (const name of declaredIn(node)) free.delete(name)
  return free
}

/** The parameters and variables of a function, without those of the functions inside it. */
function declaredIn(scope: Node): string[] {
  const names = (scope.params ?? []).flatMap(boundBy)
  const visit = (node: Node) => {
    if (node.type === 'VariableDeclarator' || node.type === 'FunctionDeclaration') {
      if (node.id) names.push(...boundBy(node.id))
    }
    if (!isFunction(node)) childrenOf(node).forEach(visit)
  }
  childrenOf(scope).forEach(visit)
  return names
}

function boundBy(pattern: Node): string[] {
  if (pattern.type === 'Identifier') return [pattern.name ?? '']
  return childrenOf(pattern, ['right']).flatMap(boundBy)
}

/** The parts that hold values: no types, and no names of properties. */
function childrenOf(node: Node, without: readonly string[] = []): Node[] {
  const skipped = ['typeAnnotation', 'returnType', 'typeParameters', 'typeArguments', ...without]
  if (!node.computed) skipped.push('key', 'property')
  return Object.entries(node)
    .filter(([part]) => !skipped.includes(part))
    .flatMap(([, value]) => value)
    .filter((value): value is Node => typeof value?.type === 'string')
}
