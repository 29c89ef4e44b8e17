/*
 * Tests that one printed UPC symbol is recognised in each form in which a reader may report it,
 * first on the bare function and then through the scan lookup.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../core/testing/test-shop'
import { addProduct } from '../testing/catalog-fixtures'
import { findScanTarget } from './scan-lookup'
import { otherUpcForms } from './upc'

// In 04252614 the seventh digit, 1, says where the zeros were left out: 42, 1, four zeros, 526.
// The next three rows go back from the long form and cover the endings 6, 3 and 4. The last three
// have no other form: a wrong check digit, a thirteen-digit code without a leading zero, and eight
// characters that are not all digits.
test.each([
  ['0036000291452', ['036000291452']],
  ['036000291452', ['0036000291452']],
  ['04252614', ['0042100005264', '042100005264']],
  ['0012345000065', ['012345000065', '01234565']],
  ['0012300000451', ['012300000451', '01234531']],
  ['0012340000053', ['012340000053', '01234543']],
  ['036000291453', []],
  ['8991002101630', []],
  ['SKU-0001', []],
])('%s is also read as %j', (code, forms) => {
  expect(otherUpcForms(code)).toEqual(forms)
})

test('a product is found by what the camera makes of its printed code, unless another holds just that', async () => {
  const db = await openTestShop()
  await addProduct(db, { name: 'Printed', barcode: '036000291452' })
  expect((await findScanTarget(db, '0036000291452'))?.product.name).toBe('Printed')
  // The code as scanned is looked up before its other forms, so the new product takes over from
  // the one found a line earlier.
  await addProduct(db, { name: 'Exact', barcode: '0036000291452' })
  expect((await findScanTarget(db, '0036000291452'))?.product.name).toBe('Exact')
})
