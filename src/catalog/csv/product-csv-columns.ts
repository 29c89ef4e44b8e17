import type { TextKey } from '../../i18n/dictionaries'
import type { CsvCell } from '../../platform/files/csv'
import type { UnitDraft } from '../options/option-types'
import { formatUnitsCell } from '../options/unit-drafts'
import type { DraftField } from '../product-form/product-draft'
import { RENTAL_UNIT_PRINT } from '../product-form/rental-draft'
import type { Product } from '../products/product-types'
import { DRUG_CLASS_CSV } from './drug-class-words'

/** The columns of the product file. It is one format for the template, the export and the import. */

export type ExportedProduct = Product & { units?: readonly UnitDraft[] }

interface Column {
  /** The field that a problem line names. */
  field: string
  /** What the line calls it; without one the field shows itself: "sku", as in the file. */
  label?: TextKey
  /** What a header may call the column, besides its own name. */
  aliases?: readonly string[]
  /** How a cell is checked before the rules of the form read it. */
  holds?: 'money' | 'quantity'
  export(product: ExportedProduct): CsvCell | undefined
}

/** Their fields are those of the product form, which checks them. */
const BASE_COLUMNS = {
  nama: {
    field: 'name',
    label: 'product.name',
    aliases: ['nama produk', 'name', 'product', 'product name'],
    export: ({ name }) => name,
  },
  harga_jual: {
    field: 'price',
    label: 'product.price',
    aliases: ['harga', 'price', 'selling price'],
    holds: 'money',
    export: ({ price }) => price,
  },
  harga_modal: {
    field: 'costPrice',
    label: 'product.cost',
    aliases: ['modal', 'hpp', 'cost', 'cost price'],
    holds: 'money',
    export: ({ costPrice }) => costPrice,
  },
  kategori: {
    field: 'category',
    label: 'product.category',
    aliases: ['category'],
    export: ({ categoryName }) => categoryName,
  },
  satuan: { field: 'unit', label: 'product.unit', aliases: ['unit'], export: ({ unit }) => unit },
  stok: {
    field: 'stock',
    label: 'product.initialStock',
    aliases: ['stock'],
    holds: 'quantity',
    export: ({ trackStock, stock }) => (trackStock ? stock : null),
  },
  batas_stok: {
    field: 'reorderPoint',
    label: 'product.reorder',
    aliases: ['stok minimum', 'reorder', 'low stock'],
    holds: 'quantity',
    export: ({ trackStock, reorderPoint }) => (trackStock ? reorderPoint : null),
  },
  barcode: { field: 'barcode', export: ({ barcode }) => barcode },
  sku: { field: 'sku', export: ({ sku }) => sku },
  harga_promo: {
    field: 'discountPrice',
    label: 'product.promoPrice',
    aliases: ['promo', 'promo price'],
    holds: 'money',
    export: ({ discountPrice }) => discountPrice,
  },
  harga_grosir: {
    field: 'grosirPrice',
    label: 'product.grosirPrice',
    aliases: ['grosir', 'wholesale price'],
    holds: 'money',
    export: ({ grosirPrice }) => grosirPrice,
  },
  min_grosir: {
    field: 'grosirMinQty',
    label: 'product.grosirMinQty',
    aliases: ['minimal grosir', 'wholesale min qty'],
    holds: 'quantity',
    export: ({ grosirMinQty }) => grosirMinQty,
  },
} as const satisfies Record<string, Column & { field: DraftField | 'category' }>

/** What the trades add, in the order of the file. */
const TRADE_COLUMNS = {
  duration_min: {
    trade: 'services',
    field: 'durationMin',
    label: 'polish.field.durationMin',
    aliases: ['durasi', 'durasi menit'],
    export: ({ durationMin }) => durationMin,
  },
  rental_unit: {
    trade: 'rentals',
    field: 'rentalUnit',
    label: 'polish.field.rentalUnit',
    aliases: ['satuan sewa'],
    export: ({ rental }) => rental && RENTAL_UNIT_PRINT[rental.unit],
  },
  rental_stock: {
    trade: 'rentals',
    field: 'rentalStock',
    label: 'polish.field.rentalStock',
    aliases: ['unit sewa'],
    export: ({ rental }) => rental?.stock,
  },
  deposit: {
    trade: 'rentals',
    field: 'rentalDeposit',
    label: 'polish.field.rentalDeposit',
    holds: 'money',
    export: ({ rental }) => rental?.deposit,
  },
  late_fee_per_unit: {
    trade: 'rentals',
    field: 'rentalLateFee',
    label: 'polish.field.rentalLateFee',
    aliases: ['denda telat'],
    holds: 'money',
    export: ({ rental }) => rental?.lateFee,
  },
  returnable: {
    trade: 'containers',
    field: 'returnable',
    label: 'polish.field.returnable',
    aliases: ['kemasan kembali'],
    export: ({ container }) => yesOrNo(container !== null),
  },
  container_deposit: {
    trade: 'containers',
    field: 'containerDeposit',
    label: 'polish.field.containerDeposit',
    aliases: ['jaminan kemasan', 'jaminan'],
    holds: 'money',
    export: ({ container }) => container?.deposit,
  },
  empty_stock: {
    trade: 'containers',
    field: 'emptyStock',
    label: 'polish.field.emptyStock',
    aliases: ['stok kosong'],
    export: ({ container }) => container?.emptyStock,
  },
  satuan_lain: {
    trade: 'multiUnit',
    field: 'units',
    label: 'bgn.units.title',
    aliases: ['other units', 'units'],
    export: ({ units }) => formatUnitsCell(units ?? []),
  },
  golongan: {
    trade: 'expiry',
    field: 'drugClass',
    label: 'obat.csv.field.drugClass',
    aliases: ['golongan obat', 'jenis obat', 'drug class'],
    export: ({ obat: { drugClass } }) => drugClass && DRUG_CLASS_CSV[drugClass],
  },
  no_bpom: {
    trade: 'expiry',
    field: 'bpomNo',
    label: 'obat.csv.field.bpomNo',
    aliases: ['bpom', 'nomor bpom', 'no registrasi bpom', 'bpom no'],
    export: ({ obat }) => obat.bpomNo,
  },
  kandungan: {
    trade: 'expiry',
    field: 'ingredients',
    label: 'obat.csv.field.ingredients',
    aliases: ['zat aktif', 'ingredients'],
    export: ({ obat }) => obat.ingredients,
  },
  lacak_kedaluwarsa: {
    trade: 'expiry',
    field: 'trackExpiry',
    label: 'obat.csv.field.trackExpiry',
    aliases: ['lacak ed', 'track expiry'],
    export: ({ obat }) => yesOrNo(obat.trackExpiry),
  },
} as const satisfies Record<string, Column & { trade: string }>

type BaseColumn = keyof typeof BASE_COLUMNS
type TradeColumn = keyof typeof TRADE_COLUMNS
export type CsvColumn = BaseColumn | TradeColumn

/** Switches on the columns of a trade; one that is missing counts as off. */
export type EditionFlags = Partial<Record<(typeof TRADE_COLUMNS)[TradeColumn]['trade'], boolean>>

export const COLUMN_RULES: Readonly<Record<CsvColumn, Column>> = { ...BASE_COLUMNS, ...TRADE_COLUMNS }

export const CSV_COLUMNS = namesOf(BASE_COLUMNS)

export function csvColumns(flags: EditionFlags = {}): CsvColumn[] {
  return [...CSV_COLUMNS, ...namesOf(TRADE_COLUMNS).filter((column) => flags[TRADE_COLUMNS[column].trade])]
}

/** The field of the product form that a base column fills. */
export const draftFieldOf = (column: BaseColumn) => BASE_COLUMNS[column].field

/** The column that a header cell names, in any letters and with blanks, "_" or "-" between its words. */
export function columnOf(header: string, columns: readonly CsvColumn[]): CsvColumn | null {
  const name = normalizeHeader(header)
  return (
    columns.find((column) =>
      [normalizeHeader(column), ...(COLUMN_RULES[column].aliases ?? [])].includes(name),
    ) ?? null
  )
}

function normalizeHeader(text: string): string {
  return text.trim().toLowerCase().replace(/[_-]+/g, ' ').replace(/\s+/g, ' ')
}

function yesOrNo(value: boolean): string {
  return value ? 'ya' : 'tidak'
}

function namesOf<Name extends string>(columns: Readonly<Record<Name, unknown>>): readonly Name[] {
  // An object written out in this file has no other names than its type.
  return Object.keys(columns) as Name[]
}
