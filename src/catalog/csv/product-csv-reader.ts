import { parseCsv } from '../../platform/files/csv'
import {
  type DraftField,
  EMPTY_DRAFT,
  type ProductDraft,
  validateProductDraft,
} from '../product-form/product-draft'
import type { ProductInput } from '../products/product-types'
import { parseQty } from '../products/quantities'
import { type CellReader, type EditionCells, readEditionCells } from './edition-cells'
import { COLUMN_RULES, type CsvColumn, columnOf, csvColumns, type EditionFlags } from './product-csv-columns'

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
}

export interface ImportProblem {
  line: number
  name: string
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
  for (const [index, record] of records.entries()) {
    const line = index + 2
    const cell: CellReader = (column) => record[positions.get(column) ?? -1]?.trim() ?? ''
    const isLast = index === records.length - 1
    const result = readRow(cell, withGrosir, editions)
    const wrong = new Set([
      ...swallowingFields(cell, positions),
      ...(isLast && cutField ? [cutField] : []),
      ...('wrong' in result ? result.wrong : []),
    ])
    if ('wrong' in result || wrong.size > 0) problems.push({ line, name: cell('nama'), fields: [...wrong] })
    else rows.push({ line, ...result.row })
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

function readRow(
  cell: CellReader,
  withGrosir: boolean,
  editions: EditionFlags,
): { wrong: string[] } | { row: Omit<ImportRow, 'line'> } {
  const draft: ProductDraft = {
    ...EMPTY_DRAFT,
    name: cell('nama'),
    price: cell('harga_jual'),
    costPrice: cell('harga_modal'),
    unit: cell('satuan').toLowerCase() || EMPTY_DRAFT.unit,
    stock: cell('stok'),
    reorderPoint: cell('batas_stok'),
    barcode: cell('barcode'),
    sku: cell('sku'),
    discountPrice: cell('harga_promo'),
    grosirPrice: withGrosir ? cell('harga_grosir') : '',
    grosirMinQty: withGrosir ? cell('min_grosir') : '',
  }
  const { cells: edition, wrong } = readEditionCells(cell, draft.unit, editions)
  const trackStock = edition.rental ? false : Boolean(edition.container) || draft.stock !== ''
  const result = validateProductDraft({ ...draft, trackStock })
  const misread = misreadFields(cell, unusedColumns(edition, withGrosir))
  if (!result.ok || wrong.length > 0 || misread.length > 0) {
    return { wrong: [...(result.ok ? [] : Object.keys(result.errors)), ...misread, ...wrong] }
  }
  return {
    row: {
      input: result.value,
      categoryName: cell('kategori') || null,
      filled: filledFields(draft, cell),
      stock: draft.stock === '' || edition.rental ? null : result.value.initialStock,
      reorderPoint: parseQty(draft.reorderPoint),
      grosirMinQty: parseQty(draft.grosirMinQty),
      edition,
    },
  }
}

const DRAFT_FIELDS: readonly DraftField[] = [
  'name',
  'price',
  'costPrice',
  'stock',
  'reorderPoint',
  'sku',
  'barcode',
  'discountPrice',
  'grosirPrice',
  'grosirMinQty',
]

/** Terms that an import may leave blank although the row sets the others beside them. */
const TERM_COLUMNS: readonly CsvColumn[] = [
  'deposit',
  'late_fee_per_unit',
  'container_deposit',
  'empty_stock',
]

function filledFields(draft: ProductDraft, cell: CellReader): Set<string> {
  return new Set([
    ...DRAFT_FIELDS.filter((field) => draft[field] !== ''),
    ...(cell('satuan') ? ['unit'] : []),
    ...TERM_COLUMNS.filter((column) => cell(column)).map((column) => COLUMN_RULES[column].field),
  ])
}

const MONEY_COLUMNS: readonly CsvColumn[] = [
  'harga_jual',
  'harga_modal',
  'harga_promo',
  'harga_grosir',
  'deposit',
  'late_fee_per_unit',
  'container_deposit',
]

const CODE_COLUMNS: readonly CsvColumn[] = ['barcode', 'sku']

/** A spreadsheet turns 8991234567890 into 8,99E+12: the true code is lost. */
const SCIENTIFIC = /^\d+([.,]\d+)?E\+\d+$/i

/** With English marks, 15,000 would be read as 15 rupiah and 15000.00 as one and a half million. */
const ENGLISH_MONEY = /^\D*(\d{1,3}(,\d{3})+(\.\d+)?|\d+\.\d{1,2})$/

/** The cells that the shop, or what the row says of its product, leaves without a meaning. */
function unusedColumns({ rental, container }: EditionCells, withGrosir: boolean): CsvColumn[] {
  const unused: CsvColumn[] = []
  if (!withGrosir) unused.push('harga_grosir')
  if (rental) unused.push('batas_stok')
  if (rental === null) unused.push('deposit', 'late_fee_per_unit')
  if (container === null) unused.push('container_deposit')
  return unused
}

/** Fields that would pass the rules of the form, but as something else than the cell means. */
function misreadFields(cell: CellReader, unused: readonly CsvColumn[]): string[] {
  const level = cell('batas_stok')
  const misread: CsvColumn[] = [
    ...MONEY_COLUMNS.filter((column) => ENGLISH_MONEY.test(cell(column))),
    ...[...MONEY_COLUMNS, ...CODE_COLUMNS].filter((column) => SCIENTIFIC.test(cell(column))),
  ]
  // Also without a stock beside it, the level changes a stored product that tracks its stock.
  if (level !== '' && level !== '-' && parseQty(level) === null) misread.push('batas_stok')
  return misread.filter((column) => !unused.includes(column)).map((column) => COLUMN_RULES[column].field)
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
