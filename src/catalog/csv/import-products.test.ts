/*
 * Runs product files through the real reader, preview and import against a fresh test shop, and
 * then compares what is stored. The main promise is that an export read back changes nothing;
 * around it stand the rules for finding the product of a row, for empty cells, and for rows that
 * are refused. Helpers work on the shared `db` and `rentalUsage`, which the tests may replace on
 * the way. Many tests end with `stockFaults`, which has to come back empty after stock was
 * written.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import type { ShopDatabase } from '../../core/database/database'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { listUnits } from '../options/unit-store'
import { createCategory, listCategories } from '../products/category-store'
import { archiveProduct, listProducts } from '../products/product-store'
import { listMovements } from '../stock/stock-list-store'
import {
  addProduct,
  readProduct,
  receiveStock,
  setSetting,
  stockFaults,
  variantsOf,
} from '../testing/catalog-fixtures'
import { exportProducts } from './export-products'
import { importProducts, previewImport } from './import-products'
import { parseProductCsv } from './product-csv-reader'

/**
 * Reading and writing use the same flags, with all trades on, so that no column drops out on one
 * side only.
 */
const FLAGS = { services: true, rentals: true, containers: true, multiUnit: true, expiry: true }

let db: ShopDatabase
/**
 * Stands for the question how many rentals of a product are open. One test replaces it, so it is
 * set back before each test.
 */
let rentalUsage = async () => ({ openRentals: 0, unitsBooked: 0 })

beforeEach(async () => {
  db = await openTestShop()
  rentalUsage = async () => ({ openRentals: 0, unitsBooked: 0 })
})

async function importText(text: string) {
  // Faults that the reader sees by itself fail the test at once. What the shop's own data refuses
  // shows up later, in the result of the import.
  const file = parseProductCsv(text, { editions: FLAGS })
  if (!file.ok) throw new Error(file.reason)
  expect(file.problems).toEqual([])
  return importProducts(db, file.rows, { userId: null, note: 'File: produk.csv', rentalUsage })
}

/**
 * The two columns that the tests need throughout come first, so a row begins with name and price
 * and goes on in the order of `header`. The empty entry at the end gives the text its last line
 * break.
 */
const importRows = (header: string, ...rows: string[]) =>
  importText([`nama;harga_jual;${header}`, ...rows, ''].join('\n'))

/** All that the catalogue holds, without the times of the last change. */
async function everything() {
  // Tables are read directly and not through the stores, so that a needless stock movement or a
  // row written anew under another id shows up as well.
  const tables = [
    'products',
    'product_variants',
    'product_units',
    'categories',
    'stock_movements',
    'stock_batches',
  ]
  return Promise.all(
    tables.map(async (table) => {
      // SQLite promises no order without ORDER BY, and the comparison before and after depends on
      // it.
      const rows = await db.getAll<Record<string, unknown>>(`SELECT * FROM ${table} ORDER BY id`)
      return rows.map(({ updated_at: _, ...row }) => row)
    }),
  )
}

describe('an export that is read back', () => {
  test('changes nothing', async () => {
    const categoryId = await createCategory(db, 'Minuman; dingin')
    // The values are chosen to be hard on a CSV file: separators, quotes and a line break inside
    // texts, first characters that a spreadsheet takes for a formula, a leading zero in the
    // barcode, and decimals in stock, factor and minimum.
    await addProduct(db, {
      name: '=Kopi "1,5" kg',
      categoryId,
      unit: 'Kg',
      stock: 12.5,
      costPrice: 8000,
      reorderPoint: 3,
      sku: '-A1',
      barcode: '0899',
      discountPrice: 9000,
      grosirPrice: 8500,
      grosirMinQty: 2.5,
      notes: 'catatan',
      units: [
        { name: 'ons', factor: 0.1, price: 1500, isDefault: true },
        { name: 'sak', factor: 40, price: 52_000, barcode: 'S1', allowDecimal: true },
      ],
      obat: { drugClass: 'JAMU', bpomNo: '+TR1', ingredients: 'jahe;\nkunyit', trackExpiry: true },
    })
    // The next products have what the first lacks: a reorder point without a stock, a rental, a
    // container, and variants that hold the stock themselves.
    await addProduct(db, { name: 'Untracked', reorderPoint: 4, durationMin: 30 })
    await addProduct(db, { name: 'Konsol', rental: { unit: 'WEEK', stock: 2, deposit: 500, lateFee: 5 } })
    await addProduct(db, { name: 'Galon', stock: 3, container: { deposit: 45_000, emptyStock: 7 } })
    await addProduct(db, {
      name: 'Kaos',
      stock: 0,
      variants: [{ name: 'L', stock: 3, costPrice: 5, sku: 'K-L' }],
    })
    const before = await everything()

    const file = await exportProducts(db, FLAGS)
    // All five rows are found and written again, so the equality below is the result of an update
    // and not of rows passed over.
    expect(await importText(file ?? '')).toMatchObject({ created: 0, updated: 5, skipped: [] })
    expect(await everything()).toEqual(before)
    expect(await stockFaults(db)).toEqual([])
  })

  test('finds two products of one name whose barcodes are stored with the gaps of their print', async () => {
    // Both products get the fixture's name, so the name cannot decide. The barcodes have to match
    // although they are stored with gaps.
    for (const barcode of ['8 991111 111113', '8 992222 222226']) await addProduct(db, { barcode })
    const file = await exportProducts(db, FLAGS)
    expect(await importText(file ?? '')).toMatchObject({ created: 0, updated: 2, ambiguous: [] })
  })

  /** What belongs to a product beyond its row in the file. A new field has its column or stands here. */
  const NOT_IN_FILE = [
    ...['id', 'categoryId', 'image', 'imageAt', 'notes', 'isOneOfAKind', 'sessionSeats', 'sessionSchedule'],
    ...['isPiece', 'variantCount', 'addonCount', 'hasOptions'],
  ]

  test('fills an empty shop with the same products', async () => {
    await addProduct(db, {
      name: 'Semen',
      categoryId: await createCategory(db, 'Bahan'),
      sku: 'S1',
      barcode: '899',
      unit: 'kg',
      costPrice: 8000,
      stock: 400,
      reorderPoint: 80,
      discountPrice: 9000,
      grosirPrice: 8500,
      grosirMinQty: 2.5,
      units: [{ name: 'sak', factor: 40 }],
      obat: { drugClass: 'JAMU', bpomNo: 'TR1', ingredients: 'jahe', trackExpiry: true },
    })
    await addProduct(db, {
      name: 'Tenda',
      durationMin: 30,
      rental: { unit: 'WEEK', stock: 2, deposit: 500, lateFee: 5 },
    })
    await addProduct(db, { name: 'Galon', stock: 3, container: { deposit: 45_000, emptyStock: 7 } })
    // Ids and the other fields of the list above cannot come through a file, so they are taken out
    // before the two shops are compared.
    const carried = async () =>
      (await listProducts(db)).map((product) =>
        Object.fromEntries(Object.entries(product).filter(([field]) => !NOT_IN_FILE.includes(field))),
      )
    const before = await carried()
    // Guards the test itself: a field without a truthy value in any of the products would compare
    // as equal even if no column carried it. A new product field therefore fails here until it
    // gets a value above or an entry in the list.
    const unset = Object.keys(before[0] ?? {}).filter((field) => !before.some((product) => product[field]))
    expect(unset, 'give these fields a value in a product above, or list them in NOT_IN_FILE').toEqual([])

    const file = (await exportProducts(db, FLAGS)) ?? ''
    // `importText` reads the variable `db` when it is called, so from here on it fills the new,
    // empty shop.
    db = await openTestShop()
    expect(await exportProducts(db, FLAGS)).toBeNull()
    expect(await importText(file)).toMatchObject({ created: 3 })
    expect(await carried()).toEqual(before)
    expect(await stockFaults(db)).toEqual([])
  })
})

test('empty cells leave a product as it is, filled ones change it', async () => {
  const product = await addProduct(db, {
    stock: 5,
    reorderPoint: 2,
    costPrice: 6000,
    discountPrice: 9000,
    grosirPrice: 8000,
    grosirMinQty: 10,
    container: { deposit: 45_000, emptyStock: 7 },
  })
  // The name is found in another case and takes over the new spelling. "ya" with no deposit column
  // confirms the container and leaves its 45000 and its 7 empties.
  await importRows('batas_stok;min_grosir;returnable', 'KOPI;12000;4;24;ya')
  // The spread is the point: stock, cost price, promo and container have no column in this file
  // and must be the same as before.
  expect(await readProduct(db, product.id)).toEqual({
    ...product,
    name: 'KOPI',
    price: 12_000,
    reorderPoint: 4,
    grosirMinQty: 24,
  })

  // The kept promo would now raise the price.
  await importRows('stok;harga_grosir', 'Kopi;9000;7;0')
  // The promo of 9000 is no longer below the price and goes. A 0 for the grosir price clears it,
  // where an empty cell would have kept it.
  expect(await readProduct(db, product.id)).toMatchObject({
    price: 9000,
    discountPrice: null,
    grosirPrice: null,
    stock: 7,
  })
  // The file gives a count, but the stock changes by a movement: from 5 to 7 is an ADJUST of 2,
  // with the file as its note.
  expect(await listMovements(db, product.id)).toContainEqual(
    expect.objectContaining({ type: 'ADJUST', qtyDelta: 2, note: 'File: produk.csv' }),
  )
})

test('rows find their product by barcode, then SKU, then name', async () => {
  const a = await addProduct(db, { name: 'A', barcode: '111', sku: 'S-A' })
  const b = await addProduct(db, { name: 'B' })
  const archived = await addProduct(db, { name: 'Lama', barcode: '999' })
  await archiveProduct(db, archived.id)
  // The barcode decides against the name: the row is called B2, yet it renames product A and not
  // B.
  expect(await importRows('barcode;sku', 'B2;1;111;')).toMatchObject({ updated: 1 })
  // The first row has an unknown barcode and is found by its SKU, so 222 becomes the new barcode
  // of A. The second has no code and is found by name. The third meets an archived product only,
  // which counts as absent, and is created although name and barcode are the same.
  const result = await importRows('barcode;sku', 'A3;1;222;S-A', 'b;5;;', 'Lama;1;999;')
  expect(result).toEqual({
    created: 1,
    updated: 2,
    skipped: [],
    ambiguous: [],
    notReturnable: [],
    notRentable: [],
  })
  expect(await readProduct(db, a.id)).toMatchObject({ name: 'A3', barcode: '222' })
  expect(await readProduct(db, b.id)).toMatchObject({ name: 'b', price: 5 })
})

test('two rows with one name and two codes are two products, whichever of them the shop has', async () => {
  // The file has three rows of one name, told apart by their barcodes alone.
  const noodles = ['Mie;3500;111;40', 'Mie;3000;222;24', 'Mie;9000;333;5']
  const all = [
    { barcode: '111', price: 3500, stock: 40 },
    { barcode: '222', price: 3000, stock: 24 },
    { barcode: '333', price: 9000, stock: 5 },
  ]
  // Five shops to begin with: an empty one, then one with a Mie that has no barcode, a barcode of
  // the file, or one that is not in it. Each must end with exactly the three rows, so even the Mie
  // with 999 is taken over by one row and not left beside them.
  for (const barcode of [undefined, null, '111', '222', '999']) {
    db = await openTestShop()
    if (barcode !== undefined) await addProduct(db, { name: 'Mie', barcode })
    await importRows('barcode;stok', ...noodles)
    const stored = await db.getAll('SELECT barcode, price, stock FROM products ORDER BY barcode')
    expect(stored, `beside ${barcode}`).toEqual(all)
  }

  // Which of them is meant, nobody can say: of new ones neither.
  const file = parseProductCsv(['nama;harga_jual;barcode', 'Teh;1;444', 'Teh;2;555', 'Teh;3;'].join('\n'))
  expect(file.ok && (await previewImport(db, file))).toMatchObject({
    rows: [{}, {}],
    problems: [{ line: 4 }],
  })
})

test('a name that several products have finds none of them, unless a code decides', async () => {
  await addProduct(db, { name: 'Sirup', price: 5000, stock: 2 })
  await addProduct(db, { name: 'SIRUP', price: 7000, stock: 9 })
  await addProduct(db, { name: 'sirup', price: 9000, stock: 4, sku: 'S3' })
  const before = await everything()
  const text = (await exportProducts(db, FLAGS)) ?? ''
  // Lines count from the header as 1. The two syrups without a code are left alone, and the third
  // is found by its SKU.
  expect(await importText(text)).toMatchObject({ created: 0, updated: 1, ambiguous: [2, 3] })
  expect(await everything()).toEqual(before)

  // A row for each case: no code, a bad price, a known SKU, an unknown SKU and a new name. The
  // unknown S4 does not make a new product: the name is asked next, and several products have it.
  const file = parseProductCsv('nama;harga_jual;sku\nSirup;1;\nTeh;x;\nSirup;1;S3\nSirup;1;S4\nKopi;1;\n')
  expect(file.ok && (await previewImport(db, file))).toMatchObject({
    rows: [{ line: 4 }, { line: 6 }],
    problems: [
      { line: 2, name: 'Sirup', fields: ['ambiguousName'] },
      { line: 3, fields: ['price'] },
      { line: 5, fields: ['ambiguousName'] },
    ],
  })
})

test('a preview names the products that get another name, and a copied row takes none of them', async () => {
  for (const sku of ['MIN-0001', 'MIN-0002']) await addProduct(db, { name: `Air ${sku}`, sku })
  const rows = ['Air 600 ml;1;MIN-0001', 'Air 1500 ml;2;MIN-0001', 'AIR MIN-0002;1;MIN-0002']
  const file = parseProductCsv(['nama;harga_jual;sku', ...rows].join('\n'))
  expect(file.ok && (await previewImport(db, file))).toMatchObject({
    renamed: [{ from: 'Air MIN-0001', to: 'Air 600 ml' }],
    problems: [{ line: 3, fields: ['sku', 'codeOfOther'] }],
  })
})

test('a preview names what the shop does not have yet: a corrected name without a code among it', async () => {
  const addedBy = async (...rows: string[]) => {
    const file = parseProductCsv(['nama;harga_jual', ...rows].join('\n'))
    return file.ok && (await previewImport(db, file)).added
  }
  // In an empty shop everything would be new, so the list stays empty instead of repeating the
  // whole file.
  expect(await addedBy('Kopi;1', 'Teh;1'), 'the first file').toEqual([])
  await addProduct(db, { name: 'Kopi' })
  // "Kopi Hitam" may be Kopi with a corrected name, and without a code the import can only add it,
  // so the owner is told. Teh stands there once for its two rows, and Gula, with 15rb as its
  // price, is not named.
  expect(await addedBy('Kopi Hitam;1', 'KOPI;1', 'Teh;1', 'teh;1', 'Gula;15rb')).toEqual([
    'Kopi Hitam',
    'Teh',
  ])
})

test('a preview counts the products that get another stock', async () => {
  for (const name of ['Gula', 'Garam', 'Teh']) await addProduct(db, { name, stock: 38 })
  await addProduct(db, { name: 'Kaos', variants: [{ stock: 3 }] })
  // Only Gula counts, and once, although two rows change it. Garam keeps its 38, Teh has an empty
  // cell, Kaos holds its stock in variants, and Baru has no stock yet that could change.
  const rows = ['Gula;1;40', 'gula;1;41', 'Garam;1;38', 'Teh;1;', 'Kaos;1;9', 'Baru;1;5']
  const file = parseProductCsv(['nama;harga_jual;stok', ...rows].join('\n'))
  expect(file.ok && (await previewImport(db, file)).stockChanges).toBe(1)
})

describe('a file that went through a spreadsheet', () => {
  const HEADER = 'barcode;sku'

  test('finds its products by codes that changed their form, and leaves these as they are stored', async () => {
    // Both codes begin with zeros, which a spreadsheet drops when it takes them for numbers.
    const codes = { barcode: '012345678905', sku: '007' }
    const shampoo = await addProduct(db, { name: 'Sampo', ...codes })
    await addProduct(db, { name: 'Sabun', barcode: '8991234567890' })
    expect(await importRows(HEADER, 'Sampo 2x;7;12345678905;')).toMatchObject({ created: 0, updated: 1 })
    // The spreadsheet shows long numbers with six digits: 12345678905 turns into 1,23457E+10 and
    // 8991234567890 into 8,99123E+12. Such a form is matched against the stored codes and the
    // names.
    expect(await importRows(HEADER, 'SAMPO;8;1,23457E+10;7', 'Sabun;9;8,99123E+12;')).toMatchObject({
      created: 0,
      updated: 2,
    })
    // Name and price come from the file, but the codes stay as stored. Writing the damaged form
    // back would make the product impossible to scan.
    expect(await readProduct(db, shampoo.id)).toMatchObject({ name: 'SAMPO', price: 8, ...codes })
    expect(await listProducts(db)).toMatchObject([{ barcode: '8991234567890', price: 9 }, { price: 8 }])
  })

  test('tells apart what only the form of their codes or names made alike', async () => {
    // Without their zeros the two barcodes are the same, so one scanned form could mean either
    // product.
    const [zeros, plain] = [
      await addProduct(db, { name: 'Kopi 茶', barcode: '0012345' }),
      await addProduct(db, { name: 'B', barcode: '12345' }),
    ]
    await addProduct(db, { name: 'Teh 茶', sku: 'T1' })
    // A question mark stands where a character was lost in saving. In the first row the name leads
    // to the barcode with zeros, and the second matches 12345 as it is. "Teh ?" is found by T1 and
    // keeps its real character, while "Teh 水" differs from the stored name in a character that was
    // not lost and is a new product.
    await importRows(HEADER, 'Kopi ?;1;12345;', 'C;2;12345;', 'Teh ?;3;;T1', 'Teh 水;4;;')
    expect(await readProduct(db, zeros.id)).toMatchObject({ price: 1, barcode: '0012345' })
    expect(await readProduct(db, plain.id)).toMatchObject({ name: 'C', price: 2, barcode: '12345' })
    expect(await listProducts(db, { search: 'teh' })).toMatchObject([{ name: 'Teh 水' }, { name: 'Teh 茶' }])
  })

  test('has a problem where a shortened code belongs to no product that the row means', async () => {
    await addProduct(db, { name: 'Sabun', barcode: '8991234567890' })
    // In turn: the right code under a foreign name, the right name with a foreign code, a
    // shortened SKU where the product has none, a name that is itself a shortened number, and a
    // row where name and code agree.
    const rows = [
      'Baru;1;8,99123E+12;',
      'Sabun;1;8,99124E+12;',
      'Sabun;1;;1E+05',
      '8,99124E+12;1;;',
      'Sabun;1;8,99123E+12;',
    ]
    const file = parseProductCsv(['nama;harga_jual;barcode;sku', ...rows].join('\n'))
    // The row that fits gets the full barcode of the store in its input, not the shortened one.
    expect(file.ok && (await previewImport(db, file))).toMatchObject({
      rows: [{ line: 6, input: { barcode: '8991234567890' } }],
      problems: [{ fields: ['barcode'] }, { fields: ['barcode'] }, { fields: ['sku'] }, { fields: ['name'] }],
    })
    // The import refuses the same row by itself, so nothing depends on a preview having been made.
    // Storing 8,99123E+12 as the code of a new product would be wrong for good.
    expect(await importRows(HEADER, rows[0] ?? '')).toMatchObject({
      created: 0,
      skipped: [{ line: 2, field: 'barcode' }],
    })
  })
})

test('a stock below zero is counted as it stands, and opens a new product', async () => {
  const { id } = await addProduct(db, { name: 'Lama', stock: 2 })
  // The first row sets an existing product to -3, and the second opens a product at -1.5. Both
  // must leave the books in balance.
  await importRows('stok', 'Lama;1;-3', 'Baru;1;-1.5000')
  expect(await readProduct(db, id)).toMatchObject({ stock: -3 })
  expect(await listProducts(db)).toMatchObject([{ name: 'Baru', stock: -1.5 }, {}])
  expect(await stockFaults(db)).toEqual([])
})

test('a lower count takes what is missing out of the batches', async () => {
  runWith('expiry')
  const product = await addProduct(db, { name: 'Sirup', stock: 0 })
  await receiveStock(db, product, { qty: 5, batchNo: 'B1' })
  // The count falls from 5 to 2, and the missing 3 come out of batch B1. Otherwise the batches
  // would add up to more than the stock.
  await importRows('stok', 'Sirup;1;2')
  expect(await db.getAll('SELECT qty FROM stock_batches')).toEqual([{ qty: 2 }])
  expect(await stockFaults(db)).toEqual([])
})

test('two rows of one new product keep its automatic codes', async () => {
  await setSetting(db, 'autoSku', '1')
  expect(
    await importRows('harga_modal;kategori', 'Teh;4000;1500;Minuman', 'teh;5000;;MINUMAN'),
  ).toMatchObject({
    created: 1,
    updated: 1,
  })
  expect(await listProducts(db)).toMatchObject([{ sku: 'MIN-0001', price: 5000, costPrice: 1500 }])
  expect(await listCategories(db)).toMatchObject([{ name: 'Minuman', productCount: 1 }])

  // Numbers go on from what the file itself brings.
  await importRows('kategori;sku', 'Susu;1;Minuman;min-0006', 'Sirup;1;Minuman;', 'Air;1;Minuman;')
  expect((await listProducts(db)).map(({ sku }) => sku)).toEqual([
    'MIN-0008',
    'MIN-0007',
    'min-0006',
    'MIN-0001',
  ])
})

test('a refused row leaves nothing behind, and the others are imported', async () => {
  await addProduct(db, { name: 'Lain', barcode: 'abc', units: [{ barcode: 'U1' }] })
  const product = await addProduct(db, { name: 'Semen', stock: 5, units: [{ name: 'sak' }] })
  const units = await listUnits(db, product.id)
  // The first row wants a barcode that another product holds in small letters. In the second only
  // the barcode of a new unit is taken, and yet its stock of 9 must not remain either. The last
  // row has no conflict and goes through.
  const result = await importRows(
    'barcode;stok;kategori;satuan_lain;golongan',
    'Baru;1;ABC;9;X;;keras',
    'Semen;1;;9;;"sak:40:1; dus:2:1:U1";keras',
    'Baik;1;;9;;;',
  )
  expect(result).toMatchObject({
    created: 1,
    updated: 0,
    skipped: [
      { line: 2, field: 'barcode' },
      { line: 3, field: 'barcode' },
    ],
  })
  // Product and units are compared in full, because a row that failed halfway could have left its
  // price or its first unit.
  expect(await readProduct(db, product.id)).toEqual(product)
  expect(await listUnits(db, product.id)).toEqual(units)
  expect((await listProducts(db)).map(({ name }) => name)).toEqual(['Baik', 'Lain', 'Semen'])
  expect(await stockFaults(db)).toEqual([])
})

test('any other failure undoes the whole run', async () => {
  // The trigger raises an error that has nothing to do with the codes of a row, and only at the
  // third product, when two are already written.
  await db.exec(
    "CREATE TRIGGER full BEFORE INSERT ON products WHEN NEW.name = 'C' BEGIN SELECT RAISE(ABORT, 'disk'); END",
  )
  await expect(importRows('kategori', 'A;1;K', 'B;1;K', 'C;1;K')).rejects.toThrow('disk')
  // Products and the category are gone together: such an error is thrown to the caller and not
  // listed under `skipped`.
  expect(await listProducts(db)).toEqual([])
  expect(await listCategories(db)).toEqual([])
})

test('variants keep their own prices and stock, and forbid containers and rental', async () => {
  const product = await addProduct(db, {
    name: 'Kaos',
    stock: 0,
    variants: [{ price: 700, stock: 3 }, { price: 900 }],
  })
  const variants = await variantsOf(db, product)
  // The price, cost and stock in these rows have no place on a product whose variants carry their
  // own.
  const result = await importRows(
    'harga_modal;stok;returnable;satuan_lain;rental_unit;rental_stock;duration_min',
    'Kaos;5;5;99;ya;sak:2:5;;;45',
    'Kaos;5;5;;;;hari;2;',
  )
  // Both rows count as updated although a part of them was refused. The lists name the lines, so
  // the owner can see which part was left out.
  expect(result).toMatchObject({ updated: 2, notReturnable: [2], notRentable: [3] })
  // The duration is the one value of the two rows that changes the product.
  expect(await readProduct(db, product.id)).toEqual({ ...product, durationMin: 45 })
  expect(await variantsOf(db, product)).toEqual(variants)
})

test('a stock switches counting on only where the product has one of its own', async () => {
  const coffee = await addProduct(db, { name: 'Kopi', variants: [{ name: 'S' }, { name: 'L' }] })
  const rental = { unit: 'DAY' as const, stock: 3, deposit: 0, lateFee: 0 }
  const tent = await addProduct(db, { name: 'Tenda', rental })
  // Neither product has a stock of its own: one has variants, the other counts its pieces in the
  // rental terms. If the 24 or the 0 were stored, counting would start on a product that is not
  // counted.
  await importRows('stok', 'Kopi;10000;24', 'Tenda;10000;0')
  expect(await readProduct(db, coffee.id)).toEqual(coffee)
  expect(await readProduct(db, tent.id)).toEqual(tent)
})

test('what is for rent or has variants takes no other price from a file', async () => {
  // This promo was valid until the file turns the product into a rental. It has to go then,
  // although the file brings a promo as well.
  await addProduct(db, { name: 'Tenda', discountPrice: 9000 })
  const shirts = await addProduct(db, { name: 'Kaos', discountPrice: 8500, variants: [{ price: 9000 }] })
  expect(shirts.discountPrice).toBeNull()
  // Price, promo, grosir price and minimum. Taken alone they are a valid set, so what refuses the
  // last three is the rental or the variants.
  const cells = '9000;8000;7000;10'
  await importRows(
    'harga_promo;harga_grosir;min_grosir;rental_unit;rental_stock',
    `Tenda;${cells};hari;2`,
    `Kursi;${cells};hari;2`,
    `Kaos;${cells};;`,
  )
  // Read from the table, which shows what is stored for the existing rental, the new one and the
  // product with variants alike.
  const stored = await db.getAll('SELECT price, discount_price, grosir_price FROM products')
  expect(stored).toEqual(Array(3).fill({ price: 9000, discount_price: null, grosir_price: null }))
})

test('rentals in progress keep their terms', async () => {
  const rental = { unit: 'DAY' as const, stock: 3, deposit: 500, lateFee: 50 }
  const product = await addProduct(db, { name: 'Konsol', rental })
  // From here on one rental is open, with two of the three units out.
  rentalUsage = async () => ({ openRentals: 1, unitsBooked: 2 })
  const header = 'rental_unit;rental_stock;late_fee_per_unit'
  // Ending the rental is refused while one is open, and so is a stock of 1, which is less than the
  // 2 units booked.
  expect(await importRows(header, 'Konsol;1;tidak;;', 'Konsol;1;hari;1;')).toMatchObject({
    notRentable: [2, 3],
  })
  expect((await readProduct(db, product.id)).rental).toEqual(rental)
  // A stock of 2 still covers what is booked, so these terms go through. The deposit of 500 stays,
  // since the file has no column for it.
  expect(await importRows(header, 'Konsol;1;minggu;2;75')).toMatchObject({ notRentable: [] })
  expect((await readProduct(db, product.id)).rental).toEqual({
    unit: 'WEEK',
    stock: 2,
    deposit: 500,
    lateFee: 75,
  })
})
