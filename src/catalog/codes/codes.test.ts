/*
 * Tests the rules behind product codes from the pure functions up to the database. The first half
 * feeds plain values to the SKU, barcode, scale label and random digit helpers. The block at the
 * end runs the automatic codes against a test shop, where settings, edition and codes already
 * stored decide what is given out. Randomness comes in through a parameter or through a spy on
 * `crypto`, so that a chosen draw can be replayed.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { runWith } from '../../core/testing/test-edition'
import { openTestShop } from '../../core/testing/test-shop'
import { createCategory } from '../products/category-store'
import { archiveProduct } from '../products/product-store'
import { addProduct, productInput, setSetting } from '../testing/catalog-fixtures'
import { fillProductCodes, newProductSku, newUniqueBarcode } from './automatic-code-store'
import {
  barcodeValueOf,
  findDuplicateCodes,
  generateInternalEan13,
  isCode128Encodable,
  isValidEan13,
  parseScaleBarcode,
  randomDigits,
} from './barcodes'
import { categoryCode, nextSku, variantSku } from './sku-formats'

// One test below switches the edition halfway, so each test begins again from the call without
// arguments.
beforeEach(() => runWith())

// Accents fall away before the split, so "Café Kopi" counts as two plain words and gives CK. A
// single word gives up to three letters, several words give at most four initials, and a name
// without a letter or digit ends like no name at all.
test.each([
  ['Minuman Dingin', 'MD'],
  ['Makanan', 'MAK'],
  ['Es', 'ES'],
  ['Café Kopi', 'CK'],
  ['Kué', 'KUE'],
  ['a b c d e', 'ABCD'],
  ['!?', 'PRD'],
  [null, 'PRD'],
])('the category %s gives %s', (name, prefix) => {
  expect(categoryCode(name)).toBe(prefix)
})

// In the first list "md-0007 " counts as 7, because case and outer blanks are ignored.
// "MD-0003-01" has more than digits after the prefix, and "XMD-0050" does not start with it, so 8
// comes next. The padding is a minimum: 9999 goes on to five digits. The last number is beyond
// what a JavaScript number holds exactly, so the count must stay in BigInt.
test.each([
  { existing: ['MD-0001', 'md-0007 ', 'MD-0003-01', 'XMD-0050', null], next: 'MD-0008' },
  { existing: [], next: 'MD-0001' },
  { existing: ['MD-9999'], next: 'MD-10000' },
  { existing: ['MD-90071992547409930001'], next: 'MD-90071992547409930002' },
])('after $existing comes $next', ({ existing, next }) => {
  expect(nextSku('MD', existing)).toBe(next)
})

test('a variant SKU counts in two digits', () => {
  // Two digits are a minimum here too, and position 100 keeps its third.
  expect([variantSku('MD-0001', 3), variantSku('MD-0001', 100)]).toEqual(['MD-0001-03', 'MD-0001-100'])
})

test('barcodes print in the symbology that can carry them', () => {
  // The digits before the last, weighted 1 and 3 in turn, add up to 22 + 75 = 97, and 3 fills that
  // up to 100. The next line holds the same code with a blank before it, which the check does not
  // trim away.
  expect(isValidEan13('2001234567893')).toBe(true)
  expect(isValidEan13(' 2001234567893')).toBe(false)
  expect(['', 'a\tb', 'é'].some(isCode128Encodable)).toBe(false)
  expect(isCode128Encodable('AB-1 /x~')).toBe(true)
  // A barcode of blanks counts as none, so the SKU steps in, without its outer blanks.
  expect(barcodeValueOf({ barcode: '  ', sku: ' A1 ' })).toBe('A1')
  expect(barcodeValueOf({})).toBe('')
})

test('labels warn of a code that two rows hold', () => {
  // Case and outer blanks do not tell codes apart, so the first two rows both hold AB7. It is
  // asked for twice and reported once. XY9 has a single holder, and the empty code is no duplicate
  // although the last row has no code at all.
  const rows = [{ barcode: 'ab7' }, { sku: ' AB7 ', barcode: 'ab7' }, { sku: 'XY9' }, {}]
  expect(findDuplicateCodes(['AB7', 'AB7', '', 'XY9'], rows)).toEqual(['AB7'])
})

// In the first code 00042 is the number of the goods and 01250 the weight in grams, hence 1.25 kg.
// The others fail in turn by a wrong check digit, a weight of zero and a start other than 21.
test.each([
  ['2100042012509', { plu: '00042', kg: 1.25 }],
  ['2100042012501', null],
  ['2100042000001', null],
  ['3000042012501', null],
])('the scale barcode %s means %o', (code, meaning) => {
  // The check digit of each but the second fits, so that only the named fault refuses it.
  expect(parseScaleBarcode(code)).toEqual(meaning)
})

test('random digits are even: bytes that would favour low digits are dropped', () => {
  // A byte has 256 values, so 250 to 255 would give the digits 0 to 5 one chance more than the
  // others. Here 250 and 255 are dropped, 249 gives 9, 10 gives 0 and 7 gives 7. The 3 is left
  // over.
  const bytes = Uint8Array.from([250, 255, 249, 10, 7, 3])
  expect(randomDigits(3, () => bytes)).toBe('907')
})

test('a barcode that stays taken fails instead of looping', async () => {
  // The same bytes on every draw and a check that calls each candidate taken leave no way to
  // succeed, so the promise settles only because the number of attempts has an end.
  const bytes = (count: number) => new Uint8Array(count)
  await expect(generateInternalEan13(async () => true, bytes)).rejects.toThrow(
    'Could not find a free barcode',
  )
})

describe('automatic codes', () => {
  test('fill what is blank, where the shop and its trade want it', async () => {
    const db = await openTestShop()
    const categoryId = await createCategory(db, 'Minuman Dingin')
    const input = productInput({ categoryId })
    // With neither setting switched on, the input comes back as it went in.
    expect(await fillProductCodes(db, input)).toEqual(input)

    await setSetting(db, 'autoSku', '1')
    await setSetting(db, 'autoBarcode', '1')
    // Both settings are on now, yet only the SKU is filled: the barcode also needs the edition
    // that is switched on next.
    expect(await fillProductCodes(db, input)).toEqual({ ...input, sku: 'MD-0001' })

    runWith('barcode')
    // A typed SKU stays, even with the automatic one switched on. The barcode is random, so the
    // test can check its form but not its value.
    const filled = await fillProductCodes(db, { ...input, sku: 'typed' })
    expect(filled.sku).toBe('typed')
    expect(filled.barcode).toSatisfy(isValidEan13)
  })

  test('never hand out a number or a code twice, deleted ones included', async () => {
    const db = await openTestShop()
    const categoryId = await createCategory(db, 'Minuman Dingin')
    // This product holds the highest MD number and is archived below. Its 12 must go on counting,
    // or a later product would get the code of an old label.
    const old = await addProduct(db, { sku: 'md-0012', barcode: '2001234567893' })
    await addProduct(db, { name: 'B', sku: 'MD-0009', variants: [{ sku: 'MD-0003-01' }, { sku: 'MD-0010' }] })
    // MDX-0099 shares the first letters but not the prefix with its hyphen. If it counted, the
    // next number would be 100 instead of 13.
    await addProduct(db, { name: 'C', sku: 'MDX-0099' })
    await archiveProduct(db, old.id)
    expect(await newProductSku(db, categoryId)).toBe('MD-0013')
    // Asking reserves nothing: PRD-0001 is free until a product is stored with it.
    expect(await newProductSku(db, null)).toBe('PRD-0001')
    // A scan does not tell a barcode from a SKU, so barcodes of products and variants also block a
    // number, whatever their case. With 1 and 2 gone, 3 is next.
    await addProduct(db, { name: 'D', barcode: 'prd-0001', variants: [{ barcode: 'PRD-0002' }] })
    expect(await newProductSku(db, null)).toBe('PRD-0003')

    // These bytes become the digits 1 to 9, which with the leading 200 and the check digit 3 make
    // the barcode of the archived product.
    const taken = Uint8Array.from([1, 2, 3, 4, 5, 6, 7, 8, 9])
    // Only the first draw is replaced. The second goes through to the real `getRandomValues`, so
    // the retry can find a free code.
    const random = vi.spyOn(crypto, 'getRandomValues').mockImplementationOnce((array) => {
      if (array instanceof Uint8Array) array.set(taken)
      return array
    })
    expect(await newUniqueBarcode(db)).not.toBe('2001234567893')
    // Two draws prove that the first candidate was really made and refused. The inequality above
    // would also hold if the replayed bytes had not been used.
    expect(random).toHaveBeenCalledTimes(2)
    // The spy sits on the global `crypto` and has to go before other tests draw from it.
    random.mockRestore()
  })
})
