/*
 * Checks what a typed stock draft means for stock and cost, and which errors it reports. Each case
 * changes only a few fields of an empty draft and a common setting.
 */
import { expect, test } from 'vitest'
import { EMPTY_STOCK_DRAFT, readStockDraft, type StockDraft } from './stock-draft'

type Setting = Parameters<typeof readStockDraft>[1]
const SHELF: Setting = { stock: 10, cost: 1000, factor: 1, costMethod: 'LAST', needsBatch: false }
const read = (draft: Partial<StockDraft>, setting?: Partial<Setting>) =>
  readStockDraft({ ...EMPTY_STOCK_DRAFT, ...draft }, { ...SHELF, ...setting })

// With AVERAGE, 10 pieces at 1000 and 5 at 1300 make 16500 over 15, so 1100. With a factor of 12,
// two units at 12000 become 24 pieces at 1000 each. A count replaces the stock and ignores price
// and expiry.
test.each<[Partial<StockDraft>, Partial<Setting>, object]>([
  [{ qty: '5', price: '1300' }, {}, { stockAfter: 15, costAfter: 1300 }],
  [{ qty: '5', price: '1300' }, { costMethod: 'AVERAGE' }, { costAfter: 1100 }],
  [{ qty: '2', price: '12000' }, { factor: 12 }, { qty: 24, stockAfter: 34, unitCost: 1000 }],
  [{ qty: '2,5', price: '0' }, {}, { qty: 2.5, unitCost: 0, costAfter: 0 }],
  [{ qty: '5' }, {}, { unitCost: null, costAfter: null }],
  [{ qty: '1', expiry: '31-12-2026' }, {}, { expiryAt: new Date(2026, 11, 31).getTime() }],
  [
    { mode: 'COUNT', qty: '3', price: '500', expiry: '2026-12-31' },
    {},
    { stockAfter: 3, unitCost: null, expiryAt: null },
  ],
])('%o with %o means %o', (draft, setting, meaning) => {
  expect(read(draft, setting)).toMatchObject(meaning)
})

// Zero is refused as a received quantity but is a valid count, which also skips the batch and
// expiry checks.
test.each<[Partial<StockDraft>, boolean, object]>([
  [{ qty: '0' }, false, { qty: 'stock.qtyRequired' }],
  [{ qty: '-3' }, false, { qty: 'stock.qtyRequired' }],
  [{ mode: 'COUNT', qty: '0', expiry: 'x' }, true, {}],
  [{ qty: '1', expiry: '2026-02-30' }, false, { expiry: 'stockcost.expiryInvalid' }],
  [{ qty: '1', batchNo: ' ' }, true, { batchNo: 'obat.batchMissing', expiry: 'obat.expiryMissing' }],
])('%o, batch needed: %s, has the errors %o', (draft, needsBatch, errors) => {
  expect(read(draft, { needsBatch }).errors).toEqual(errors)
})
