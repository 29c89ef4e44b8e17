/*
 * Writes product rows as CSV text, either from stored products or as a template with sample rows.
 * Both exports take their columns from `csvColumns` for the given flags, put those keys in the
 * header row and fill each row in the same order, so header and cells cannot drift apart. A column
 * without a value becomes a null cell, which keeps the later cells under their own headers.
 */
import { type CsvCell, toCsv } from '../../platform/files/csv'
import { DRUG_CLASS_CSV } from './drug-class-words'
import {
  COLUMN_RULES,
  type CsvColumn,
  csvColumns,
  type EditionFlags,
  type ExportedProduct,
} from './product-csv-columns'

type FileRow = Partial<Record<CsvColumn, CsvCell>>

/** Every product as one row, in the order given. */
export function productsToCsv(products: readonly ExportedProduct[], flags: EditionFlags = {}): string {
  const columns = csvColumns(flags)
  return toCsv([columns, ...products.map((product) => columns.map((column) => exportCell(column, product)))])
}

/**
 * A fractional quantity gets four decimals, so 1.125 leaves as 1.1250. With three decimals the
 * reader could take it for thousands and refuse the row. Whole numbers and amounts of money pass
 * unchanged.
 */
function exportCell(column: CsvColumn, product: ExportedProduct): CsvCell {
  const cell = COLUMN_RULES[column].export(product) ?? null
  const isFraction = typeof cell === 'number' && !Number.isInteger(cell)
  // Where times are written with a point, a spreadsheet may take 2.5 kilos for five past two: 2.05.
  return isFraction && COLUMN_RULES[column].holds === 'quantity' ? cell.toFixed(4) : cell
}

/** A file to fill in, with samples for what the trade sells. */
export function productTemplateCsv(flags: EditionFlags = {}): string {
  // Each trade adds its sample only with its flag, because its columns exist only then.
  const samples = [
    ...BASE_SAMPLES,
    ...(flags.services ? [SERVICE_SAMPLE] : []),
    ...(flags.rentals ? [RENTAL_SAMPLE] : []),
    ...(flags.containers ? [CONTAINER_SAMPLE] : []),
    ...(flags.multiUnit ? [UNITS_SAMPLE] : []),
    ...(flags.expiry ? PHARMACY_SAMPLES : []),
  ]
  const columns = csvColumns(flags)
  // `??` keeps a stock of 0 in the file; `||` would empty that cell.
  return toCsv([columns, ...samples.map((row) => columns.map((column) => row[column] ?? null))])
}

/**
 * The coffee has no `stok`, so it is read back as untracked, while the rice sets a stock of 20.
 */
const BASE_SAMPLES: readonly FileRow[] = [
  { nama: 'Kopi susu', harga_jual: 15_000, harga_modal: 8000, kategori: 'Minuman', satuan: 'gelas' },
  {
    nama: 'Beras 5 kg',
    harga_jual: 65_000,
    harga_modal: 58_000,
    kategori: 'Sembako',
    satuan: 'pak',
    stok: 20,
    batas_stok: 5,
    barcode: '8991234567890',
  },
]

const SERVICE_SAMPLE: FileRow = {
  nama: 'Potong rambut',
  harga_jual: 35_000,
  kategori: 'Layanan',
  satuan: 'pcs',
  duration_min: 30,
}

/**
 * The count stands in `rental_stock`, since the reader ignores `stok` on a rental.
 */
const RENTAL_SAMPLE: FileRow = {
  nama: 'Konsol game',
  harga_jual: 150_000,
  kategori: 'Konsol',
  satuan: 'unit',
  rental_unit: 'hari',
  rental_stock: 2,
  deposit: 500_000,
  late_fee_per_unit: 50_000,
}

const CONTAINER_SAMPLE: FileRow = {
  nama: 'Air minum galon 19 L',
  harga_jual: 22_000,
  harga_modal: 18_500,
  kategori: 'Air',
  satuan: 'galon',
  stok: 20,
  batas_stok: 5,
  returnable: 'ya',
  container_deposit: 45_000,
  empty_stock: 5,
}

const UNITS_SAMPLE: FileRow = {
  nama: 'Semen curah',
  harga_jual: 1400,
  harga_modal: 1250,
  kategori: 'Semen',
  satuan: 'kg',
  stok: 400,
  batas_stok: 80,
  satuan_lain: 'sak:40:54000',
}

/**
 * The first sample sets a stock of zero and so tracks it; the second leaves it out and sets none.
 */
const PHARMACY_SAMPLES: readonly FileRow[] = [
  {
    nama: 'Paracetamol 500 mg strip 10 tablet',
    harga_jual: 4000,
    harga_modal: 3000,
    kategori: 'Obat',
    satuan: 'strip',
    stok: 0,
    batas_stok: 10,
    golongan: DRUG_CLASS_CSV.BEBAS,
    no_bpom: 'DBL1234567890A1',
    kandungan: 'Paracetamol 500 mg',
    lacak_kedaluwarsa: 'ya',
  },
  {
    nama: 'Bedak bayi 100 g',
    harga_jual: 15_000,
    harga_modal: 11_000,
    kategori: 'Kosmetik',
    satuan: 'pcs',
    golongan: 'kosmetik',
    lacak_kedaluwarsa: 'tidak',
  },
]
