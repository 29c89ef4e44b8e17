/*
 * Runs whole imports against a test shop, to check which stored product a row may change. Each
 * test stores products, sends lines through `problemsOfImport`, and then compares the reported
 * problems or the stored products with what it expects. The shop is opened again before each test,
 * because some tests compare the complete product list.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ShopDatabase } from '../../core/database/database'
import { openTestShop } from '../../core/testing/test-shop'
import { listProducts } from '../products/product-store'
import { addProduct, readProduct } from '../testing/catalog-fixtures'
import { importProducts, previewImport } from './import-products'
import { parseProductCsv } from './product-csv-reader'

let db: ShopDatabase

beforeEach(async () => {
  db = await openTestShop()
})

/** Imports what the preview lets through, as the page does. */
async function problemsOfImport(lines: readonly string[]) {
  const file = parseProductCsv(['nama;harga_jual;barcode;sku;stok', ...lines, ''].join('\n'))
  if (!file.ok) throw new Error(file.reason)
  const { rows, problems } = await previewImport(db, file)
  // Stands in for the rental lookup and reports nothing rented out.
  const rentalUsage = async () => ({ openRentals: 0, unitsBooked: 0 })
  await importProducts(db, rows, { userId: null, note: null, rentalUsage })
  return problems
}

const NOODLES = { name: 'Mie', barcode: '222', sku: 'MIN-0001', price: 3000, stock: 24 }
// Each case tempts the import to overwrite the noodles with barcode 222. In the first, barcode 111
// accounts for the other 'Mie', but the unknown 333 must still not be matched to the one left
// over.
test.each([
  {
    row: 'with the name of several, of which the file names all others by their codes',
    lines: ['Mie;3500;111;;40', 'Mie;9000;333;;5'],
    problems: [{ line: 3, fields: ['ambiguousName'] }],
  },
  {
    row: 'with its name, beside its own row that cannot be read',
    lines: ['Mie;3500;111;;40', 'Mie;15rb;222;;24', 'Mie;9000;333;;5'],
    problems: [{ line: 3, fields: ['price'] }],
  },
  {
    row: 'that was copied from its own, with the code',
    lines: ['Bihun;9000;222;;5', 'Mie;3000;222;;24'],
    problems: [{ line: 2, fields: ['barcode', 'codeOfOther'] }],
  },
  {
    row: 'of another shop, which counts its SKUs from 1 too',
    lines: ['Teh;9000;333;MIN-0001;5'],
    problems: [{ line: 2, fields: ['sku', 'codeOfOther'] }],
  },
  {
    row: 'of another shop without barcodes, which has the same goods under other SKUs',
    lines: ['Teh;9000;;MIN-0001;5'],
    problems: [{ line: 2, fields: ['sku', 'codeOfOther'] }],
  },
])('a product is not replaced by a row $row', async ({ lines, problems }) => {
  await addProduct(db, { name: 'Mie', barcode: '111' })
  const noodles = await addProduct(db, NOODLES)
  await addProduct(db, { name: 'Teh' })
  // The arrays must be equally long, so an extra problem on another line fails the test too.
  expect(await problemsOfImport(lines)).toMatchObject(problems)
  expect(await readProduct(db, noodles.id)).toEqual(noodles)
})

/** The milk in a new packing: its row was copied with the SKU, and got a barcode of its own. */
const COPY = 'Susu;7000;8992;SU1;5'
/**
 * Price and stock differ from those of the copy, so a wrong replacement would show as 7000 and 5.
 */
const MILK = { name: 'Susu', barcode: '8991', sku: 'SU1', price: 5000, stock: 40 }
test.each([
  { what: 'below its own', lines: ['Susu;5000;8991;SU1;40', COPY], problems: [3] },
  { what: 'above its own', lines: [COPY, 'Susu;5000;8991;SU1;40'], problems: [2] },
  {
    what: 'beside its own as a spreadsheet shortened it',
    lines: ['Susu;5000;8,991E+03;SU1;40', COPY],
    problems: [3],
  },
  { what: 'beside its own that cannot be read', lines: ['Susu;15rb;8991;SU1;40', COPY], problems: [2, 3] },
  { what: 'beside its own under a new name', lines: ['Susu lama;5000;8991;SU1;40', COPY], problems: [2, 3] },
  { what: 'beside its own without a barcode', lines: ['Susu;5000;;SU1;40', COPY], problems: [3] },
  {
    what: 'where the shop has no barcode',
    shop: { barcode: null },
    lines: ['Susu;5000;;SU1;40', COPY],
    problems: [3],
  },
])(
  'a row that was copied with its SKU replaces no product of its name: $what',
  async ({ shop, lines, problems }) => {
    const milk = await addProduct(db, { ...MILK, ...shop })
    expect((await problemsOfImport(lines)).map(({ line }) => line)).toEqual(problems)
    // The milk's own row repeats the stored values, so even when it is imported the product stays
    // equal, and no second one may appear.
    expect(await listProducts(db)).toEqual([milk])
  },
)

test('a first file with a copied row keeps the product that it was copied from', async () => {
  await problemsOfImport(['Susu;5000;8991;SU1;40', COPY])
  expect(await listProducts(db)).toMatchObject([MILK])
})

test('a corrected barcode reaches its product, also where the old one was given to another', async () => {
  const milk = await addProduct(db, MILK)
  await addProduct(db, { name: 'Teh', barcode: '111', sku: 'T1' })
  // One import moves 8991 from the milk to the tea, so the milk must be found although its old
  // barcode now stands on another row.
  await problemsOfImport(['Susu;5000;8992;SU1;40', 'Teh;1;8991;T1;1'])
  expect(await readProduct(db, milk.id)).toEqual({ ...milk, barcode: '8992' })
})
