/*
 * Follows a dining table from its form through the picker and the store to its printed QR code.
 * The store cases run on a test shop with a held order, since the rules on renaming and deleting
 * depend on open bills. The print cases compare exact dots and bytes, so a change in layout shows
 * up here.
 */
import { expect, test } from 'vitest'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { qrMatrix } from '../../../print/images/qr-matrix'
import { encodeRaster } from '../../../print/printer/escpos-encoder'
import { deleteHeldOrder } from '../../../sales/held/held-order-store'
import { hold } from '../../../sales/testing/sale-fixtures'
import { deleteDiningTable, getDiningTable, listDiningTables, saveDiningTable } from './dining-table-store'
import { pickerTables, tableQrPayload, validateTableForm } from './dining-tables'
import { encodeTableQrEscpos, qrRaster, qrScale } from './table-qr-cards'
import { buildTableQrSheetHtml } from './table-qr-sheet'

const table = (name: string, active = true) => ({ id: name, name, seats: 4, active })

test.each([
  ['Teras', '4 kursi', {}],
  ['7', '07', { name: 'name-taken' }],
  [' + ', '99', { name: 'name-required' }],
  ['Teras + 2', '100', { name: 'name-plus', seats: 'seats-invalid' }],
  ['Teras', '', { seats: 'seats-invalid' }],
])('the form with "%s" and "%s" seats', (name, seats, errors) => {
  // "7" becomes "Meja 7", which clashes with "meja 7" whatever the case. Seats of "07" and "99"
  // pass, "100" and an empty text do not.
  expect(validateTableForm({ name, seats }, [table('meja 7')])).toEqual(errors)
})

test("a picker knows the cart's own tables, those of other bills and the free ones", () => {
  const tables = [table('Meja 1'), table('Meja 2'), table('Meja 3'), table('Meja 4', false)]
  const bills = [
    { orderId: 'other', label: 'meja 1 + Meja 2', total: 5000, itemCount: 1 },
    { orderId: 'own', label: 'Meja 3', total: 9000, itemCount: 1 },
  ]
  // The cart's label wins over the other bill that also names Meja 1. Meja 3 counts as free
  // because only the cart's own bill sits there, and the inactive Meja 4 is left out.
  expect(pickerTables(tables, bills, 'MEJA 1', 'own').map(({ state, total }) => [state, total])).toEqual([
    ['current', null],
    ['busy', 5000],
    ['free', null],
  ])
})

test('a table under an open bill keeps its name and is not deleted', async () => {
  runAs('fnb')
  const db = await openTestShop()
  await saveDiningTable(db, null, table('10', false))
  const id = await saveDiningTable(db, null, table('3'))
  const bill = await hold(db, { tableLabel: 'Meja 2 + Meja 3' })

  // Only the case of the name changes, so the save goes through although the bill is open. The
  // refusals below then carry the new spelling.
  await saveDiningTable(db, id, { ...table('MEJA 3'), seats: 6 })
  const inUse = { reason: 'in-use', tableName: 'MEJA 3' }
  await expect(saveDiningTable(db, id, table('30'))).rejects.toMatchObject(inUse)
  await expect(deleteDiningTable(db, id)).rejects.toMatchObject(inUse)
  expect(await listDiningTables(db)).toMatchObject([{ name: 'MEJA 3', seats: 6 }, { name: 'Meja 10' }])
  expect(await listDiningTables(db, { activeOnly: true })).toHaveLength(1)

  await deleteHeldOrder(db, bill)
  await deleteDiningTable(db, id)
  expect(await getDiningTable(db, id)).toBeNull()
})

// The side counts four blank modules at each edge: (29 + 8) * 8 = 296, while a scale of 9 would
// give 333 and pass the 320 allowed. The offset is half of what is left, rounded down: (576 - 287)
// / 2 gives 144.
test.each([
  { modules: 29, width: 384, scale: 8, side: 296, offset: 44 },
  { modules: 33, width: 576, scale: 7, side: 287, offset: 144 },
])(
  'a code of $modules modules stands in the middle of $width dots',
  ({ modules, width, scale, side, offset }) => {
    expect(qrScale(modules, 320)).toBe(scale)
    const dark = Array.from({ length: modules }, () => Array.from({ length: modules }, () => true))
    const { data, height } = qrRaster(dark, width, scale)
    // Each byte is padded to eight digits, so a dot's place in the text is row * width + column.
    const bits = Array.from(data, (byte) => byte.toString(2).padStart(8, '0')).join('')
    const margin = 4 * scale
    expect(height).toBe(side)
    // With every module dark, the first and last set bits are the code's corners. For 29 modules
    // the first is 32 * 384 + 44 + 32 = 12364.
    expect(bits.indexOf('1')).toBe(margin * width + offset + margin)
    expect(bits.lastIndexOf('1')).toBe((side - margin - 1) * width + offset + side - margin - 1)
  },
)

test('a card is its code and its name in large type', () => {
  const card = { id: '01ARZ3NDEKTSV4RRFFQ69G5FAV', name: 'Meja 1' }
  const code = encodeRaster(qrRaster(qrMatrix(tableQrPayload(card.id)), 384, 8))
  const text = (value: string) => Array.from(value, (character) => character.charCodeAt(0))
  // The printer is reset and centred before the code. The name is bold and doubled in both
  // directions, and both are switched off again before the feed. An empty shop name adds no line.
  expect([...encodeTableQrEscpos([card], { shopName: '', widthDots: 384, columns: 32 })]).toEqual([
    ...text('\x1b@\x1ba\x01'),
    ...code,
    ...text('\n\x1bE\x01\x1d!\x11Meja 1\n\x1d!\x00\x1bE\x00\x1bd\x04\x1b@'),
  ])
})

test('names are text on the sheet, never markup', () => {
  const html = buildTableQrSheetHtml([table('<b>1')], 'A & "B"')
  expect(html).toContain('&lt;b&gt;1')
  expect(html).toContain('A &amp; &quot;B&quot;')
})
