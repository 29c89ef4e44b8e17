/*
 * Pins down how table labels are cleaned, compared, toggled and sorted, and what the strip of open
 * tables makes of them. Labels are typed by hand, so many cases mix case, spacing and bare numbers
 * that must still mean the same table. The later cases cover the action that a tap leads to and
 * the fields that an order ends up with.
 */
import { describe, expect, test } from 'vitest'
import { newTableAction, switchAction, tableLabelError, tableStrip } from '../bills/table-strip'
import { asOrderType } from './order-types'
import {
  fnbOrderFields,
  normalizeTableLabel,
  sameTable,
  sortTables,
  tablesOverlap,
  toggleTableName,
} from './table-labels'

// "Meja " is put before a bare number first and the cut to 20 characters comes after, so 15 digits
// remain. In the emoji case the 20th character is half of the emoji; it is dropped, and then the
// space before it.
test.each([
  [' 5 ', 'Meja 5'],
  ['05', 'Meja 05'],
  ['Teras+2', 'Teras + Meja 2'],
  ['meja  5 + Meja 5', 'meja 5'],
  ['1 + 1 + 2 + 3 + 4 + 5 + 6', 'Meja 1 + Meja 2 + Meja 3 + Meja 4 + Meja 5 + Meja 6'],
  ['1+2+3+4+5+6+7', 'Meja 1 + Meja 2 + Meja 3 + Meja 4 + Meja 5 + Meja 6'],
  ['Ruang keluarga besar di atas', 'Ruang keluarga besar'],
  ['Ruang keluarga VIP 🎉', 'Ruang keluarga VIP'],
  ['1234567890123456789', 'Meja 123456789012345'],
  [' + ', ''],
  [null, ''],
])('%j is stored as %j', (typed, stored) => {
  expect(normalizeTableLabel(typed)).toBe(stored)
  // A stored label goes through the same cleaning again whenever it is compared or toggled, so a
  // second pass must change nothing.
  expect(normalizeTableLabel(stored)).toBe(stored)
})

test.each([
  { a: '5', b: 'MEJA 5', same: true, overlap: true },
  { a: 'Meja 1 + Meja 2', b: 'meja 2 + MEJA 1', same: true, overlap: true },
  { a: 'Meja 1', b: 'Meja 1 + Meja 2', same: false, overlap: true },
  { a: '1', b: '11', same: false, overlap: false },
  { a: '', b: null, same: false, overlap: false },
])('$a and $b', ({ a, b, same, overlap }) => {
  // Both directions are tried because one label may hold all tables of the other and more, as
  // "Meja 1 + Meja 2" does with "Meja 1". Empty labels name no table and match nothing, not even
  // each other.
  expect([sameTable(a, b), sameTable(b, a)]).toEqual([same, same])
  expect(tablesOverlap(a, b)).toBe(overlap)
})

test('a table is added once and taken away again, and a seventh is left out', () => {
  expect(toggleTableName('Meja 1 + Meja 2', 'meja 1')).toBe('Meja 2')
  expect(toggleTableName('Meja 2', '1')).toBe('Meja 2 + Meja 1')
  expect(toggleTableName('1+2+3+4+5+6', '7')).toBe(normalizeTableLabel('1+2+3+4+5+6'))
})

test('tables stand in the order a person counts', () => {
  const labels = ['Meja 10', 'Teras', 'meja 2', 'Meja 1'].map((label) => ({ label }))
  expect(sortTables(labels).map((table) => table.label)).toEqual(['Meja 1', 'meja 2', 'Meja 10', 'Teras'])
})

describe('the open tables', () => {
  const bills = [
    { orderId: 'b', label: 'Meja 10', total: 10_000, itemCount: 1 },
    { orderId: 'a', label: 'Meja 2', total: 20_000, itemCount: 2 },
  ]

  test('show the live cart in place of its stored bill', () => {
    // The labels match despite their case. Total and item count come from the cart, the order id
    // and the spelling from the stored bill.
    const chips = tableStrip(bills, { label: 'meja 2', total: 25_000, itemCount: 3 })
    expect(chips).toEqual([
      { orderId: 'a', label: 'Meja 2', total: 25_000, itemCount: 3, active: true },
      { orderId: 'b', label: 'Meja 10', total: 10_000, itemCount: 1, active: false },
    ])
  })

  test('hold the cart that was not saved yet', () => {
    const chips = tableStrip([], { label: '3', total: 0, itemCount: 0 })
    expect(chips).toEqual([{ label: 'Meja 3', orderId: null, total: 0, itemCount: 0, active: true }])
    expect(tableStrip([], { label: null, total: 0, itemCount: 0 })).toEqual([])
  })

  test('refuse a table of another bill, not the own one', () => {
    // "2 + 3" clashes with bill 'a' over Meja 2 alone; naming 'a' as the own bill lifts the clash.
    expect(tableLabelError('2 + 3', bills, null)).toBe('taken')
    expect(tableLabelError('2 + 3', bills, 'a')).toBeNull()
    expect(tableLabelError('', bills, null)).toBeNull()
  })
})

// Lines in the cart are put away before another table loads: saved when the cart has a table, held
// when it has none.
test.each([
  { label: 'Meja 1', lineCount: 0, chip: '1', action: 'release' },
  { label: 'Meja 1', lineCount: 0, chip: '2', action: 'load' },
  { label: 'Meja 1', lineCount: 2, chip: '2', action: 'save-then-load' },
  { label: null, lineCount: 2, chip: '2', action: 'hold-then-load' },
])('a tap on $chip from $label with $lineCount lines: $action', ({ chip, action, ...cart }) => {
  expect(switchAction(cart, chip)).toBe(action)
})

// An empty cart with a table is started afresh only if it is held already; otherwise it just takes
// the new label.
test.each([
  { label: null, lineCount: 2, held: true, action: 'assign' },
  { label: 'Meja 1', lineCount: 2, held: false, action: 'save-then-start' },
  { label: 'Meja 1', lineCount: 0, held: true, action: 'start-fresh' },
  { label: 'Meja 1', lineCount: 0, held: false, action: 'assign' },
])('a new table from $label with $lineCount lines: $action', ({ action, ...cart }) => {
  expect(newTableAction(cart)).toBe(action)
})

// With types on, a missing type becomes DINE_IN and keeps the table. With types off, TAKEAWAY is
// dropped and the table stays. A queue number is drawn only where no table is left.
test.each([
  {
    orderType: 'TAKEAWAY',
    on: true,
    expected: { tableLabel: null, orderType: 'TAKEAWAY', takesQueueNo: true },
  },
  {
    orderType: null,
    on: true,
    expected: { tableLabel: 'Meja 5', orderType: 'DINE_IN', takesQueueNo: false },
  },
  {
    orderType: 'TAKEAWAY',
    on: false,
    expected: { tableLabel: 'Meja 5', orderType: null, takesQueueNo: false },
  },
] as const)('an order of type $orderType, types on: $on', ({ orderType, on, expected }) => {
  const features = { tables: true, orderType: on, queue: true }
  expect(fnbOrderFields({ tableLabel: '5', orderType }, features)).toEqual(expected)
})

test('an unknown order type is none', () => {
  expect([asOrderType('DELIVERY'), asOrderType('PICKUP'), asOrderType(null)]).toEqual([
    'DELIVERY',
    null,
    null,
  ])
})
