/** The columns of the product file. It is one format for the template, the export and the import. */

/** Switches on the columns of a trade; one that is missing counts as off. */
export interface EditionFlags {
  services?: boolean
  rentals?: boolean
  containers?: boolean
  multiUnit?: boolean
  expiry?: boolean
}

export const CSV_COLUMNS = [
  'nama',
  'harga_jual',
  'harga_modal',
  'kategori',
  'satuan',
  'stok',
  'batas_stok',
  'barcode',
  'sku',
  'harga_promo',
  'harga_grosir',
  'min_grosir',
] as const

const EDITION_COLUMNS = {
  services: ['duration_min'],
  rentals: ['rental_unit', 'rental_stock', 'deposit', 'late_fee_per_unit'],
  containers: ['returnable', 'container_deposit', 'empty_stock'],
  multiUnit: ['satuan_lain'],
  expiry: ['golongan', 'no_bpom', 'kandungan', 'lacak_kedaluwarsa'],
} as const satisfies Record<keyof EditionFlags, readonly string[]>

const FLAGS = ['services', 'rentals', 'containers', 'multiUnit', 'expiry'] as const

export type CsvColumn =
  (typeof CSV_COLUMNS)[number] | (typeof EDITION_COLUMNS)[keyof typeof EDITION_COLUMNS][number]

export function csvColumns(flags: EditionFlags = {}): CsvColumn[] {
  return [...CSV_COLUMNS, ...FLAGS.flatMap((flag) => (flags[flag] ? EDITION_COLUMNS[flag] : []))]
}

interface ColumnRule {
  /** The field that a problem line names. */
  field: string
  /** What a header may call the column, besides its own name. */
  aliases: readonly string[]
}

export const COLUMN_RULES: Readonly<Record<CsvColumn, ColumnRule>> = {
  nama: { field: 'name', aliases: ['nama produk', 'name', 'product', 'product name'] },
  harga_jual: { field: 'price', aliases: ['harga', 'price', 'selling price'] },
  harga_modal: { field: 'costPrice', aliases: ['modal', 'hpp', 'cost', 'cost price'] },
  kategori: { field: 'category', aliases: ['category'] },
  satuan: { field: 'unit', aliases: ['unit'] },
  stok: { field: 'stock', aliases: ['stock'] },
  batas_stok: { field: 'reorderPoint', aliases: ['stok minimum', 'reorder', 'low stock'] },
  barcode: { field: 'barcode', aliases: [] },
  sku: { field: 'sku', aliases: [] },
  harga_promo: { field: 'discountPrice', aliases: ['promo', 'promo price'] },
  harga_grosir: { field: 'grosirPrice', aliases: ['grosir', 'wholesale price'] },
  min_grosir: { field: 'grosirMinQty', aliases: ['minimal grosir', 'wholesale min qty'] },
  duration_min: { field: 'durationMin', aliases: ['durasi', 'durasi menit'] },
  rental_unit: { field: 'rentalUnit', aliases: ['satuan sewa'] },
  rental_stock: { field: 'rentalStock', aliases: ['unit sewa'] },
  deposit: { field: 'rentalDeposit', aliases: [] },
  late_fee_per_unit: { field: 'rentalLateFee', aliases: ['denda telat'] },
  returnable: { field: 'returnable', aliases: ['kemasan kembali'] },
  container_deposit: { field: 'containerDeposit', aliases: ['jaminan kemasan', 'jaminan'] },
  empty_stock: { field: 'emptyStock', aliases: ['stok kosong'] },
  satuan_lain: { field: 'units', aliases: ['other units', 'units'] },
  golongan: { field: 'drugClass', aliases: ['golongan obat', 'jenis obat', 'drug class'] },
  no_bpom: { field: 'bpomNo', aliases: ['bpom', 'nomor bpom', 'no registrasi bpom', 'bpom no'] },
  kandungan: { field: 'ingredients', aliases: ['zat aktif', 'ingredients'] },
  lacak_kedaluwarsa: { field: 'trackExpiry', aliases: ['lacak ed', 'track expiry'] },
}

/** The column that a header cell names, in any letters and with blanks, "_" or "-" between its words. */
export function columnOf(header: string, columns: readonly CsvColumn[]): CsvColumn | null {
  const name = normalizeHeader(header)
  return (
    columns.find((column) => [normalizeHeader(column), ...COLUMN_RULES[column].aliases].includes(name)) ??
    null
  )
}

function normalizeHeader(text: string): string {
  return text.trim().toLowerCase().replace(/[_-]+/g, ' ').replace(/\s+/g, ' ')
}
