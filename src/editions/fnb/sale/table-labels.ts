import { tidyText } from '../../../core/format/words'
import { DEFAULT_ORDER_TYPE, type OrderType } from './order-types'

/** Characters of one table's name. */
const TABLE_LABEL_MAX = 20
export const TABLE_JOIN = ' + '
/** The most tables that one bill may name. */
export const MAX_JOINED_TABLES = 6

type Label = string | null | undefined

/** The tables that a label names, each once and as first written. */
export function tableNames(label: Label): string[] {
  const names = new Map<string, string>()
  for (const piece of (label ?? '').split('+')) {
    const name = cleanName(piece)
    if (name && !names.has(fold(name))) names.set(fold(name), name)
  }
  return [...names.values()].slice(0, MAX_JOINED_TABLES)
}

/** The one way a label is stored: "5" and "meja  5" are "Meja 5" and "meja 5". */
export function normalizeTableLabel(label: Label): string {
  return tableNames(label).join(TABLE_JOIN)
}

/** Whether both labels name the same tables, in any order. */
export function sameTable(a: Label, b: Label): boolean {
  const tables = foldedNames(a)
  const others = foldedNames(b)
  return tables.length > 0 && tables.length === others.length && tables.every((name) => others.includes(name))
}

export function tablesOverlap(a: Label, b: Label): boolean {
  const others = foldedNames(b)
  return foldedNames(a).some((name) => others.includes(name))
}

/** The label with one table added, or taken away when it is there. A seventh table is left out. */
export function toggleTableName(label: Label, name: string): string {
  const names = tableNames(label)
  const toggled = cleanName(name)
  if (!toggled) return names.join(TABLE_JOIN)
  const others = names.filter((held) => fold(held) !== fold(toggled))
  const next = others.length < names.length ? others : [...names, toggled]
  return next.slice(0, MAX_JOINED_TABLES).join(TABLE_JOIN)
}

/** In the order a person counts: "Meja 2" before "Meja 10". */
export const compareLabels = (a: string, b: string): number => naturalOrder.compare(a, b)

export function sortTables<Table extends { label: string }>(tables: readonly Table[]): Table[] {
  return tables.toSorted((a, b) => compareLabels(a.label, b.label))
}

export interface FnbOrderFields {
  tableLabel: string | null
  orderType: OrderType | null
  /** The order must draw a queue number. */
  takesQueueNo: boolean
}

/** What a restaurant order carries; only one eaten in has a table. */
export function fnbOrderFields(
  cart: { tableLabel: string | null; orderType: OrderType | null },
  features: { tables: boolean; orderType: boolean; queue: boolean },
): FnbOrderFields {
  const orderType = features.orderType ? (cart.orderType ?? DEFAULT_ORDER_TYPE) : null
  const hasTable = features.tables && (orderType === null || orderType === 'DINE_IN')
  const tableLabel = (hasTable && normalizeTableLabel(cart.tableLabel)) || null
  return { tableLabel, orderType, takesQueueNo: features.queue && tableLabel === null }
}

const naturalOrder = new Intl.Collator('id', { numeric: true, sensitivity: 'base' })

const fold = (name: string) => name.toLocaleLowerCase('id')

const foldedNames = (label: Label) => tableNames(label).map(fold)

function cleanName(text: string): string {
  const name = tidyText(text)
  const cut = (/^[0-9]+$/.test(name) ? `Meja ${name}` : name).slice(0, TABLE_LABEL_MAX)
  // Half an emoji is stored as another character, and the table would not be known again.
  return cut.replace(/[\uD800-\uDBFF]$/, '').trim()
}
