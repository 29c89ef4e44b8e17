/*
 * Checks how product files are read: which files are refused, which rows become problems and under
 * which field keys, and which values the accepted cells give. Most cases go through `read`, which
 * throws when a whole file is refused, or through `readCells`, which wraps a few cells in a file
 * of one row. The template of the writer is read back too, so that reader and writer keep to the
 * same columns and notations.
 */
import { describe, expect, test } from 'vitest'
import { parseDrugClass } from './drug-class-words'
import { csvColumns } from './product-csv-columns'
import { type ImportRow, parseProductCsv } from './product-csv-reader'
import { productTemplateCsv } from './product-csv-writer'

const ALL = { services: true, rentals: true, containers: true, multiUnit: true, expiry: true }

/**
 * Throwing on a refused file narrows the result, so that the tests can use rows and problems
 * directly, and a failure shows the reason.
 */
function read(text: string, editions = ALL) {
  const result = parseProductCsv(text, { editions })
  if (!result.ok) throw new Error(result.reason)
  return result
}

/** One row with the given cells after a name and a price. */
function readCells(cells: Record<string, string>): ImportRow | string[] | undefined {
  // The semicolon as separator lets a case hold amounts such as 12,500 without quotes. The price
  // of 15000 has no mark between its thousands, so it gives the reader no hint about the
  // quantities beside it.
  const header = ['nama', 'harga_jual', ...Object.keys(cells)].join(';')
  const { rows, problems } = read(`${header}\nKopi;15000;${Object.values(cells).join(';')}\n`)
  // An accepted row comes back as the row itself, a refused one as its list of field keys, so one
  // helper serves both tables below.
  return rows[0] ?? problems[0]?.fields
}

// Records with only blank cells are dropped before the header is taken, so ';;' counts as nothing.
// A header without records is empty too, but only after both required columns were found.
test.each([
  { text: '', reason: 'empty' },
  { text: ';;\n\n;', reason: 'empty' },
  { text: 'nama;harga_jual\n', reason: 'empty' },
  { text: 'produk apa\tharga\nKopi\t5000', reason: 'no-name-column' },
  { text: 'Name;stok\nKopi;1', reason: 'no-price-column' },
])('a file without what it needs is refused: $reason', ({ text, reason }) => {
  expect(parseProductCsv(text)).toEqual({ ok: false, reason })
})

test('headers are known by many names, the first of two counts, strangers are listed', () => {
  // Both 'Selling-Price' and 'price' mean the selling price. The first position wins, so the price
  // is 15000 and not 1. With expiry off, 'golongan' is no known column and ends up among the
  // ignored ones.
  const { rows, ignored } = read(
    '\uFEFFNAMA  PRODUK,Selling-Price,HPP,price,warna,golongan\nKopi,15000,8000,1,merah,x\n',
    {
      ...ALL,
      expiry: false,
    },
  )
  expect(rows).toMatchObject([{ line: 2, input: { name: 'Kopi', price: 15_000, costPrice: 8000 } }])
  expect(ignored).toEqual(['warna', 'golongan'])
})

test('blank lines do not count, lines within a cell neither, and a wrong row does not stop the others', () => {
  const { rows, problems } = read('nama;harga_jual\n\n"Kopi\nsusu";15.000\n;\n ;x\nTeh;Rp 5.000,00\n')
  expect(rows.map((row) => [row.line, row.input.price])).toEqual([
    [2, 15_000],
    [4, 5000],
  ])
  expect(problems).toMatchObject([{ line: 3, name: '', fields: ['name', 'price'] }])
})

// An amount with a comma before exactly three digits is refused, as 12,500 could mean 12500 or
// 12.5. A quantity such as 1.500 is refused even without grouped prices in the file, because three
// decimals that end in 0 look like thousands. 'constructor' is a property that plain objects
// inherit, so it must not pass as a known rental unit.
test.each<{ cells: Record<string, string>; fields: string[] }>([
  { cells: { harga_modal: '1,5E+06' }, fields: ['costPrice'] },
  { cells: { harga_modal: '12,500' }, fields: ['costPrice'] },
  { cells: { harga_modal: '12500.00' }, fields: ['costPrice'] },
  { cells: { returnable: 'ya', container_deposit: '45,000' }, fields: ['containerDeposit'] },
  { cells: { harga_modal: '15rb' }, fields: ['costPrice'] },
  { cells: { harga_modal: '1333.33333' }, fields: ['costPrice'] },
  { cells: { harga_modal: '-500' }, fields: ['costPrice'] },
  { cells: { stok: '1.500' }, fields: ['stock'] },
  { cells: { min_grosir: '1,250' }, fields: ['grosirMinQty'] },
  { cells: { stok: '3', batas_stok: 'lima' }, fields: ['reorderPoint'] },
  { cells: { stok: '', batas_stok: 'lima' }, fields: ['reorderPoint'] },
  { cells: { satuan_lain: 'sak:40:54000.00' }, fields: ['units'] },
  { cells: { satuan_lain: 'ton:1.000:1.400.000' }, fields: ['units'] },
  { cells: { harga_grosir: '12,500', min_grosir: '5' }, fields: ['grosirPrice'] },
  { cells: { rental_unit: 'hari', rental_stock: '2', deposit: '45,000' }, fields: ['rentalDeposit'] },
  { cells: { sku: 'x'.repeat(41), golongan: 'permen' }, fields: ['sku', 'drugClass'] },
  { cells: { duration_min: '0' }, fields: ['durationMin'] },
  { cells: { rental_unit: '', rental_stock: '2' }, fields: ['rentalUnit'] },
  { cells: { rental_unit: 'constructor' }, fields: ['rentalUnit'] },
  { cells: { rental_unit: 'hari', deposit: 'x' }, fields: ['rentalStock', 'rentalDeposit'] },
  { cells: { returnable: 'mungkin' }, fields: ['returnable'] },
  { cells: { returnable: '', container_deposit: '5' }, fields: ['returnable'] },
  { cells: { returnable: 'ya', empty_stock: '1.5' }, fields: ['emptyStock'] },
  { cells: { satuan: 'kg', satuan_lain: 'KG:1:5' }, fields: ['units'] },
  { cells: { golongan: 'tidak' }, fields: ['drugClass'] },
  { cells: { no_bpom: 'x'.repeat(41) }, fields: ['bpomNo'] },
  { cells: { lacak_kedaluwarsa: 'besok' }, fields: ['trackExpiry'] },
])('$cells is a problem with $fields', ({ cells, fields }) => {
  // `toEqual` also compares the order: errors of the form come first, then those of the edition
  // cells, then misread cells. A field that fails twice is listed once.
  expect(readCells(cells)).toEqual(fields)
})

// A stock of 0 is set and tracked, while an empty cell sets none. For -3 the sign is taken off
// before the form checks the number and put back afterwards. 2.125 stays a fraction because no
// price here is grouped, and 0.250 because thousands do not start with 0. Cells without a meaning
// are not judged: a rental ignores 'lima' as its reorder level, and a product that is no rental
// ignores a deposit of 45,000.
test.each<{ cells: Record<string, string>; row: object }>([
  { cells: { stok: '0' }, row: { stock: 0, input: { trackStock: true } } },
  { cells: { stok: '-3' }, row: { stock: -3 } },
  { cells: { stok: '2.125' }, row: { stock: 2.125 } },
  { cells: { stok: '0.250' }, row: { stock: 0.25 } },
  {
    cells: { stok: '', batas_stok: '-' },
    row: { stock: null, reorderPoint: null, input: { trackStock: false, unit: 'pcs' } },
  },
  { cells: { harga_modal: 'Rp 12.500,00' }, row: { input: { costPrice: 12_500 } } },
  { cells: { harga_modal: 'Rp12.500,-' }, row: { input: { costPrice: 12_500 } } },
  { cells: { harga_modal: '1333,33333' }, row: { input: { costPrice: 1333 } } },
  {
    cells: { rental_unit: 'Hari', rental_stock: '2', stok: '9' },
    row: {
      stock: null,
      input: { trackStock: false },
      edition: { rental: { unit: 'DAY', stock: 2, deposit: 0 } },
    },
  },
  { cells: { rental_unit: 'tidak', rental_stock: 'x' }, row: { edition: { rental: null } } },
  {
    cells: { returnable: 'YA' },
    row: { input: { trackStock: true }, edition: { container: { deposit: 0, emptyStock: 0 } } },
  },
  { cells: { rental_unit: 'tidak', deposit: '45,000' }, row: { edition: { rental: null } } },
  { cells: { returnable: 'tidak', container_deposit: '45,000' }, row: { edition: { container: null } } },
  { cells: { rental_unit: 'jam', rental_stock: '1', batas_stok: 'lima' }, row: { reorderPoint: null } },
  {
    cells: { satuan_lain: 'sak:40:54.000:SMN:40 : A' },
    row: { edition: { units: [{ price: 54_000, barcode: 'SMN:40 : A' }] } },
  },
  { cells: { satuan_lain: 'tidak' }, row: { edition: { units: [] } } },
  {
    cells: { golongan: '-', no_bpom: 'x'.repeat(40), lacak_kedaluwarsa: '-' },
    row: { edition: { obat: { drugClass: null, bpomNo: 'x'.repeat(40), trackExpiry: false } } },
  },
])('$cells is read', ({ cells, row }) => {
  expect(readCells(cells)).toMatchObject(row)
})

// The prices of the whole file decide how a quantity is read. 'Rp 65.000' makes the point a
// thousands mark, so 1.125 is refused on another row while 1,125 is still a fraction. The price
// 65,000 is itself refused, yet its comma counts as a mark.
test.each([
  { price: 'Rp 65.000', stock: '1.125', isRead: false },
  { price: '"65,000"', stock: '"1,125"', isRead: false },
  { price: '65000', stock: '1.125', isRead: true },
  { price: 'Rp 65.000', stock: '"1,125"', isRead: true },
])('where one price is $price, the stock of another product $stock is read: $isRead', (file) => {
  const { rows } = read(`nama;harga_jual;stok\nSemen;${file.price};20\nPaku;500;${file.stock}\n`)
  expect(rows.find(({ input }) => input.name === 'Paku')?.stock).toBe(file.isRead ? 1.125 : undefined)
})

test('a shop without wholesale prices does not look at them', () => {
  const text = 'nama;harga_jual;harga_grosir;min_grosir\nKopi;15000;12,500;x\n'
  // Both columns lose their position, so their cells read as empty and neither 12,500 nor x is
  // checked.
  expect(parseProductCsv(text, { withGrosir: false })).toMatchObject({ rows: [{ line: 2 }], problems: [] })
})

test('blank lines before the header do not decide the separator', () => {
  expect(read('\uFEFF\r\n \nnama;harga_jual\nKopi;15000\n').rows).toMatchObject([
    { input: { price: 15_000 } },
  ])
})

// Case, outer spaces and doubled inner spaces make no difference, and an empty word gives no
// class.
test.each(['Obat keras', 'KERAS', ' rx ', 'obat  resep'])('"%s" is a prescription drug', (word) => {
  expect(parseDrugClass(word)).toBe('KERAS')
  expect([parseDrugClass('Jamu/herbal'), parseDrugClass('BEBAS_TERBATAS'), parseDrugClass('')]).toEqual([
    'JAMU',
    'BEBAS_TERBATAS',
    null,
  ])
})

describe('a damaged file', () => {
  const HEADER = 'nama;harga_jual;kategori'
  // In the first text the category takes in a line break and separators. The two stray quotes make
  // an even count, so only the swallowed row inside the name gives them away. In the last text the
  // end comes after 'Teh;50', whose second cell is the price.
  test.each([
    {
      damage: 'a quote that swallows rows',
      text: `${HEADER}\nKopi;15000;"Minuman\nTeh;5000;Minuman\n`,
      problem: 'category',
    },
    {
      damage: 'two stray quotes in names',
      text: `${HEADER}\nPipa 3";9000;A\nPipa 5";9500;A\n`,
      problem: 'name',
    },
    { damage: 'an end inside its last row', text: `${HEADER}\nKopi;15000;A\nTeh;50`, problem: 'price' },
  ])('with $damage gives a problem, not a wrong product', ({ text, problem }) => {
    const { rows, problems } = read(text)
    expect(problems.at(-1)?.fields).toContain(problem)
    // Only the whole coffee row before the damage may be imported.
    expect(rows.filter((row) => row.input.name !== 'Kopi')).toEqual([])
  })

  // The first text ends in an empty but present third cell, so its last row is not short. In the
  // second the short row is the only one, and no longer row exists to compare it with.
  test('is not seen in a whole one that ends without a line end', () => {
    expect(read(`${HEADER}\nKopi;15000;A\nTeh;5000;`).problems).toEqual([])
    expect(read(`${HEADER}\nKopi;15000`).problems).toEqual([])
  })
})

test.each([{}, { services: true }, { multiUnit: true, expiry: true }, ALL])(
  'the template for %o is ready to import',
  (flags) => {
    // The reader gets the same flags as the writer, with all others off, so a sample column that
    // the flags do not allow would show up as ignored.
    const { rows, problems, ignored } = read(productTemplateCsv(flags), { ...NONE, ...flags })
    expect(problems).toEqual([])
    expect(ignored).toEqual([])
    expect(rows.length).toBeGreaterThan(1)
  },
)

const NONE = { services: false, rentals: false, containers: false, multiUnit: false, expiry: false }

test('columns of a trade follow the base ones', () => {
  // Expiry is given first, yet the duration column comes first: the order does not follow that of
  // the flags.
  expect(csvColumns({ expiry: true, services: true }).slice(csvColumns().length)).toEqual([
    'duration_min',
    'golongan',
    'no_bpom',
    'kandungan',
    'lacak_kedaluwarsa',
  ])
})
