/*
 * Takes one shop through five CSV files, each written the way a spreadsheet program saves it, and
 * checks that the import changes one price and nothing else. Each run stores a coffee and a syrup,
 * builds the bytes of a file, and passes them through decoding, parsing, preview and import. The
 * products are then read again and compared with what was read before the import.
 */
import { expect, test } from 'vitest'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { decodeText } from '../../platform/files/text-encoding'
import { listUnits } from '../options/unit-store'
import { createCategory } from '../products/category-store'
import { addProduct, readProduct } from '../testing/catalog-fixtures'
import { importProducts, previewImport } from './import-products'
import { parseProductCsv } from './product-csv-reader'

/** The export of this shop, as programs saved it after the price of the coffee was changed to 16,000. */
async function openShop() {
  runWith('expiry', 'multiUnit')
  const db = await openTestShop()
  // The leading zeros of both codes get lost in the files, where they stand as 12345678905 and 7.
  // The import must find the product by them and still leave the stored codes as they are.
  const coffee = await addProduct(db, {
    name: 'Café ½ L',
    barcode: '012345678905',
    sku: '007',
    unit: 'kg',
    stock: 2.125,
    categoryId: await createCategory(db, 'Minuman'),
    reorderPoint: 0.5,
    grosirPrice: 9000,
    grosirMinQty: 2.5,
    units: [
      { name: 'ons', factor: 0.1, price: 1500, allowDecimal: true },
      { name: 'sak', factor: 40, price: 52_000, barcode: '0899' },
    ],
  })
  // MAR-0001 and 1/2 come back as dates, such as Mar-01 and 01-Feb. The files of Excel also
  // shorten the barcode to 8,99123E+12, which no longer identifies a product, so there the name
  // has to find it.
  const syrup = await addProduct(db, {
    name: 'Sirup "ABC", 1.5',
    barcode: '8991234567890',
    sku: 'MAR-0001',
    stock: -3,
    obat: { drugClass: 'JAMU', bpomNo: '1/2', ingredients: 'jahe;\nkunyit', trackExpiry: true },
  })
  return { db, coffee, syrup }
}

const HEADER =
  'nama;harga_jual;harga_modal;kategori;satuan;stok;batas_stok;barcode;sku;harga_promo;harga_grosir;min_grosir;satuan_lain;golongan;no_bpom;kandungan;lacak_kedaluwarsa'

// The lines differ in separator, decimal sign, date order and word for yes. The factor in
// ons:0,1:1500 keeps its comma in each of them, since that cell is text to the program.
test.each<{ program: string; encoding?: BufferEncoding; lines: string[] }>([
  {
    program: 'LibreOffice in Indonesian',
    lines: [
      HEADER,
      'Café ½ L;16000;;Minuman;kg;2.1250;0.5000;12345678905;7;;9000;2.5000;"ons:0,1:1500; sak:40:52000:0899";;;;tidak',
      '"Sirup ""ABC"", 1.5";10000;;;pcs;-3;;8991234567890;01/03/1;;;;;Jamu / herbal;01/02/26;"jahe;\nkunyit";ya',
    ],
  },
  {
    program: 'LibreOffice in English',
    lines: [
      HEADER,
      'Café ½ L;16000;;Minuman;kg;2.125;0.5;12345678905;7;;9000;2.5;"ons:0,1:1500; sak:40:52000:0899";;;;tidak',
      '"Sirup ""ABC"", 1.5";10000;;;pcs;-3;;8991234567890;03/01/1;;;;;Jamu / herbal;01/02/26;"jahe;\nkunyit";ya',
    ],
  },
  {
    program: 'Excel in Indonesian, with empty columns behind',
    encoding: 'latin1',
    lines: [
      `${HEADER};;`,
      'Café ½ L;Rp 16.000;;Minuman;kg;2.1250;0.5000;12345678905;7;;9000;2.5000;"ons:0,1:1500; sak:40:52000:0899";;;;tidak;;',
      '"Sirup ""ABC"", 1.5";Rp 10.000;;;pcs;-3;;8,99123E+12;Mar-01;;;;;Jamu / herbal;01-Feb;"jahe;\nkunyit";ya;;',
    ],
  },
  {
    program: 'Excel in English, with TRUE for a yes',
    encoding: 'latin1',
    lines: [
      HEADER.replaceAll(';', ','),
      'Café ½ L,16000,,Minuman,kg,2.125,0.5,12345678905,7,,9000,2.5,"ons:0,1:1500; sak:40:52000:0899",,,,FALSE',
      '"Sirup ""ABC"", 1.5",10000,,,pcs,-3,,8.99123E+12,1-Mar,,,,,Jamu / herbal,2-Jan,"jahe;\nkunyit",TRUE',
    ],
  },
  {
    program: 'Excel as Unicode text',
    encoding: 'utf16le',
    lines: [
      `\uFEFF${HEADER.replaceAll(';', '\t')}`,
      'Café ½ L\t16000\t\tMinuman\tkg\t2.1250\t0.5000\t12345678905\t7\t\t9000\t2.5000\t"ons:0,1:1500; sak:40:52000:0899"\t\t\t\ttidak',
      '"Sirup ""ABC"", 1.5"\t10000\t\t\tpcs\t-3\t\t8,99123E+12\tMar-01\t\t\t\t\tJamu / herbal\t01-Feb\t"jahe;\nkunyit"\tya',
    ],
  },
])('a file from $program changes the price and nothing else', async ({ encoding, lines }) => {
  const { db, coffee, syrup } = await openShop()
  const units = await listUnits(db, coffee.id)
  // Rows end in CRLF, while the line break inside the quoted ingredients stays a bare LF. Without
  // an encoding, Buffer writes UTF-8. The copy into a Uint8Array matters because a small Buffer
  // may share its memory with others, and bytes.buffer would then hold foreign bytes too.
  const bytes = Uint8Array.from(Buffer.from(lines.map((line) => `${line}\r\n`).join(''), encoding))
  const file = parseProductCsv(decodeText(bytes.buffer), { editions: { expiry: true, multiUnit: true } })
  if (!file.ok) throw new Error(file.reason)
  const { rows, problems } = await previewImport(db, file)
  expect(problems).toEqual([])
  const rentalUsage = async () => ({ openRentals: 0, unitsBooked: 0 })
  await importProducts(db, rows, { userId: null, note: null, rentalUsage })

  expect(await readProduct(db, coffee.id)).toEqual({ ...coffee, price: 16_000 })
  // The row repeats the syrup's own price, so even its shortened barcode and the SKU turned into a
  // date must leave no trace.
  expect(await readProduct(db, syrup.id)).toEqual(syrup)
  expect(await listUnits(db, coffee.id)).toEqual(units)
})
