/*
 * Runs one scanned code against many states of the product form and compares the change that comes
 * back. The result has three kinds: an object with the new fields, an empty object where the code
 * already stands in the right place, and null where it must not be entered. Each case names only
 * the fields that matter, and the rest is filled in as an empty form without variants.
 */
import { expect, test } from 'vitest'
import { unitFieldsOf, variantFieldsOf } from './option-editors'
import { withScannedCode } from './scanned-code'

const CODE = '8991234567891'
const dus = (barcode: string) => ({
  id: null,
  name: 'dus',
  factor: 24,
  price: 240_000,
  barcode,
  allowDecimal: false,
  isDefault: false,
})
/**
 * A `row` of null describes a unit not yet in the list; a number is the index of the finished row
 * being edited. That row is left out of the duplicate check, so carton 0 can get back the code
 * that its stored row still holds.
 */
const unitEditor = (barcode = '', row: number | null = null) => ({ row, fields: unitFieldsOf(dus(barcode)) })
const variantEditor = { row: null, fields: variantFieldsOf() }
const own = { barcode: CODE }

// A size whose product has the code changes nothing, while a carton takes it even then, and the
// product's own barcode is not part of the change.
test.each([
  { what: 'the product has none yet', draft: {}, change: own },
  { what: 'the same stands there in groups', draft: { barcode: '8 991234 567891' }, change: own },
  { what: 'the product has another one', draft: { barcode: '1' }, change: null },
  {
    what: 'a carton is being described',
    draft: { barcode: '1', unitEditor: unitEditor() },
    change: { unitEditor: unitEditor(CODE) },
  },
  {
    what: 'a size is being described',
    draft: { variantEditor },
    change: { variantEditor: { row: null, fields: { ...variantEditor.fields, barcode: CODE } } },
  },
  { what: 'the size has that of its product', draft: { ...own, variantEditor }, change: {} },
  {
    what: 'the carton had been taken for its product',
    draft: { ...own, unitEditor: unitEditor() },
    change: { unitEditor: unitEditor(CODE) },
  },
  {
    what: 'a finished carton is read into the next unit',
    draft: { units: [dus(CODE)], unitEditor: unitEditor() },
    change: null,
  },
  { what: 'the carton has another one', draft: { unitEditor: unitEditor('1') }, change: null },
  {
    what: 'the cursor stands in the price of a piece',
    draft: { unitEditor: unitEditor() },
    outside: true,
    change: own,
  },
  { what: 'the finished carton is read again', draft: { units: [dus(CODE)] }, change: {} },
  {
    what: 'a finished carton has lost its own again',
    draft: { units: [dus(CODE)], unitEditor: unitEditor('', 0) },
    change: { unitEditor: unitEditor(CODE, 0) },
  },
  { what: 'it may be either', draft: { unitEditor: unitEditor(), variantEditor }, change: null },
  { what: 'the editor is out of sight', draft: { unitEditor: unitEditor() }, isPlain: false, change: own },
])('a scanned code, where $what', ({ draft, outside = false, isPlain = true, change }) => {
  const empty = { barcode: '', variants: [], variantEditor: null, units: [], unitEditor: null }
  expect(withScannedCode({ ...empty, ...draft }, { isPlain, hasVariants: false }, CODE, outside)).toEqual(
    change,
  )
})
