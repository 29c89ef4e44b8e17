import { parseCsv } from '../../platform/files/csv'
import { plainBarcode } from '../codes/barcodes'
import { EMPTY_DRAFT, type ProductDraft, validateProductDraft } from '../product-form/product-draft'
import type { ProductInput } from '../products/product-types'
import { parseQty } from '../products/quantities'
import { type CellReader, type EditionCells, readEditionCells } from './edition-cells'
import {
  COLUMN_RULES,
  CSV_COLUMNS,
  type CsvColumn,
  columnOf,
  csvColumns,
  draftFieldOf,
  type EditionFlags,
} from './product-csv-columns'

/** What a row may be known by. */
export type ProductNames = Pick<ProductInput, 'name' | 'sku' | 'barcode'>

export interface ImportRow {
  line: number
  input: ProductInput
  categoryName: string | null
  /** The fields whose cells were not empty; all others leave the stored product as it is. */
  filled: ReadonlySet<string>
  /** The stock to set; null when the row sets none. */
  stock: number | null
  /** As the cells say; the input holds them only where the row itself gives them a meaning. */
  reorderPoint: number | null
  grosirMinQty: number | null
  edition: EditionCells
  /** Of a previewed row that means none of the shop's products, whatever rows were left out since. */
  isNew?: boolean
}

export interface ImportProblem extends ProductNames {
  line: number
  /** The keys of the wrong fields. */
  fields: string[]
}

type ProductCsvFailure = 'empty' | 'no-name-column' | 'no-price-column'

export interface ProductFile {
  rows: ImportRow[]
  problems: ImportProblem[]
  ignored: string[]
}

type ProductCsvResult = { ok: false; reason: ProductCsvFailure } | ({ ok: true } & ProductFile)

interface ReadOptions {
  withGrosir?: boolean
  editions?: EditionFlags
}

/** Reads a product file. A wrong row becomes a problem with the names of its fields, the others go on. */
export function parseProductCsv(
  text: string,
  { withGrosir = true, editions = {} }: ReadOptions = {},
): ProductCsvResult {
  const [header, ...records] = parseCsv(text).filter((record) => record.some((cell) => cell.trim()))
  if (!header) return { ok: false, reason: 'empty' }
  const { positions, ignored } = readHeader(header, editions)
  if (!positions.has('nama')) return { ok: false, reason: 'no-name-column' }
  if (!positions.has('harga_jual')) return { ok: false, reason: 'no-price-column' }
  if (records.length === 0) return { ok: false, reason: 'empty' }

  const rows: ImportRow[] = []
  const problems: ImportProblem[] = []
  const cutField = fieldWhereFileBreaksOff(text, header, records, positions)
  if (!withGrosir) for (const column of GROSIR_COLUMNS) positions.delete(column)
  const columns = csvColumns(editions).filter((column) => positions.has(column))
  const grouping = groupingMarks(records, columns, positions)
  for (const [index, record] of records.entries()) {
    const line = index + 2
    const cell: CellReader = (column) => record[positions.get(column) ?? -1]?.trim() ?? ''
    const isLast = index === records.length - 1
    const result = readRow(cell, columns, editions, grouping)
    const wrong = new Set([
      ...swallowingFields(cell, positions),
      ...(isLast && cutField ? [cutField] : []),
      ...('wrong' in result ? result.wrong : []),
    ])
    if ('wrong' in result || wrong.size > 0) {
      const names = {
        name: cell('nama'),
        sku: cell('sku') || null,
        barcode: plainBarcode(cell('barcode')) || null,
      }
      problems.push({ line, ...names, fields: [...wrong] })
    } else rows.push({ line, ...result.row })
  }
  return { ok: true, rows, problems, ignored }
}

function readHeader(header: readonly string[], editions: EditionFlags) {
  const columns = csvColumns(editions)
  const positions = new Map<CsvColumn, number>()
  const ignored: string[] = []
  for (const [index, text] of header.entries()) {
    const column = columnOf(text, columns)
    if (!column) {
      if (text.trim()) ignored.push(text.trim())
    } else if (!positions.has(column)) positions.set(column, index)
  }
  return { positions, ignored }
}

const GROSIR_COLUMNS: readonly CsvColumn[] = ['harga_grosir', 'min_grosir']

function readRow(
  cell: CellReader,
  columns: readonly CsvColumn[],
  editions: EditionFlags,
  grouping: ReadonlySet<string>,
): { wrong: string[] } | { row: Omit<ImportRow, 'line'> } {
  const unit = cell('satuan').toLowerCase() || EMPTY_DRAFT.unit
  const { cells: edition, wrong } = readEditionCells(cell, unit, editions)
  const unused = unusedColumns(edition)
  const usedCell: CellReader = (column) => (unused.includes(column) ? '' : cell(column))
  const draft: ProductDraft = { ...EMPTY_DRAFT }
  for (const column of CSV_COLUMNS) {
    const field = draftFieldOf(column)
    if (field !== 'category') draft[field] = usedCell(column)
  }
  draft.unit = unit
  // The form knows no stock below zero, but a shop that sold more than it counted has one.
  const isBelowZero = /^-\d/.test(draft.stock)
  if (isBelowZero) draft.stock = draft.stock.slice(1)
  const trackStock = !edition.rental && (Boolean(edition.container) || draft.stock !== '')
  const result = validateProductDraft({ ...draft, trackStock })
  const misread = misreadFields(usedCell, columns, grouping)
  if (!result.ok || wrong.length > 0 || misread.length > 0) {
    return { wrong: [...(result.ok ? [] : Object.keys(result.errors)), ...wrong, ...misread] }
  }
  const stock = isBelowZero ? -result.value.initialStock : result.value.initialStock
  return {
    row: {
      input: { ...result.value, initialStock: stock },
      categoryName: cell('kategori') || null,
      filled: new Set(columns.filter(usedCell).map((column) => COLUMN_RULES[column].field)),
      stock: draft.stock === '' ? null : stock,
      reorderPoint: parseQty(draft.reorderPoint),
      grosirMinQty: parseQty(draft.grosirMinQty),
      edition,
    },
  }
}

/** Whole rupiah, as a shop and its spreadsheet write them: 15000, 15.000, Rp 15.000,00 or Rp15.000,- */
const RUPIAH = /^(rp\.?|idr)?\s*(\d+|\d{1,3}(\.\d{3})+)(,-|,(?!\d{3}$)\d*)?$/i

/** Thousands, or perhaps three decimals: 15.000, Rp 1.500.000 or 2,125. */
const GROUPED = /^\D*[1-9]\d{0,2}(?:([.,])\d{3})+(?!\d)/

/** What stands between the thousands of the amounts in this file. */
function groupingMarks(
  records: readonly string[][],
  columns: readonly CsvColumn[],
  positions: ReadonlyMap<CsvColumn, number>,
): ReadonlySet<string> {
  const places = columns
    .filter((column) => COLUMN_RULES[column].holds === 'money')
    .map((column) => positions.get(column) ?? -1)
  const amounts = records.flatMap((record) => places.map((place) => record[place] ?? ''))
  return new Set(amounts.flatMap((amount) => GROUPED.exec(amount)?.[1] ?? []))
}

/** The cells that what the row says of its product leaves without a meaning. */
function unusedColumns({ rental, container }: EditionCells): CsvColumn[] {
  const unused: CsvColumn[] = []
  if (rental) unused.push('stok', 'batas_stok', 'harga_promo', 'harga_grosir', 'min_grosir')
  if (rental === null) unused.push('deposit', 'late_fee_per_unit')
  if (container === null) unused.push('container_deposit')
  return unused
}

/** Fields that would pass the rules of the form, but as something else than the cell means. */
function misreadFields(
  cell: CellReader,
  columns: readonly CsvColumn[],
  grouping: ReadonlySet<string>,
): string[] {
  const filled = columns.filter(cell)
  const money = filled.filter((column) => COLUMN_RULES[column].holds === 'money')
  const quantities = filled.filter((column) => COLUMN_RULES[column].holds === 'quantity')
  const misread = money.filter((column) => !RUPIAH.test(cell(column)))
  // In a file with a price of 15.000 a stock of 1.500 is no one and a half, nor where it was given its last 0.
  const isThousands = (quantity: string) =>
    grouping.has(GROUPED.exec(quantity)?.[1] ?? '') || /^-?[1-9]\d{0,2}[.,]\d\d0$/.test(quantity)
  misread.push(...quantities.filter((column) => isThousands(cell(column))))
  // Also without a stock beside it, the level changes a stored product that tracks its stock.
  const level = cell('batas_stok')
  if (filled.includes('batas_stok') && level !== '-' && parseQty(level) === null) misread.push('batas_stok')
  return misread.map((column) => COLUMN_RULES[column].field)
}

/** Where a quote that was never closed has swallowed the rows that follow, separators and all. */
function swallowingFields(cell: CellReader, positions: ReadonlyMap<CsvColumn, number>): string[] {
  return [...positions.keys()]
    .filter((column) => column !== 'kandungan' && /[\r\n]/.test(cell(column)) && /[;,]/.test(cell(column)))
    .map((column) => COLUMN_RULES[column].field)
}

/** Where half a file ends: inside quotes, or in a last row that is shorter than all others. */
function fieldWhereFileBreaksOff(
  text: string,
  header: readonly string[],
  records: readonly string[][],
  positions: ReadonlyMap<CsvColumn, number>,
): string | null {
  const last = records.at(-1) ?? []
  const earlier = records.slice(0, -1)
  const endsInQuotes = text.split('"').length % 2 === 0
  const endsInRow =
    !/[\r\n]$/.test(text) &&
    last.length < header.length &&
    earlier.length > 0 &&
    earlier.every((record) => record.length >= header.length)
  if (!endsInQuotes && !endsInRow) return null
  const [column] = [...positions].find(([, position]) => position === last.length - 1) ?? []
  return column ? COLUMN_RULES[column].field : 'name'
}
