/*
 * Checks the refund arithmetic on plain values, without a database. Quantities are tried at the
 * edges of their range, and amounts and points are followed over two refunds of one sale, where
 * the second has to make up exactly what the first left.
 */
import { expect, test } from 'vitest'
import {
  normalizeRefundQty,
  quoteRefund,
  type RefundableLine,
  refundPoints,
  refundQtyOk,
  selectAll,
} from './refund-rules'

const line = (fields: Partial<RefundableLine>): RefundableLine => ({
  id: 'a',
  unitPrice: 30_000,
  qty: 2,
  refundedQty: 0,
  allowDecimal: true,
  ...fields,
})

test.each([
  { of: { qty: 3, refundedQty: 1, allowDecimal: false }, asked: 5, qty: 2, ok: false },
  { of: { qty: 3, refundedQty: 1, allowDecimal: false }, asked: 1.5, qty: 1, ok: false },
  { of: { qty: 3, refundedQty: 1 }, asked: 1.5, qty: 1.5, ok: true },
  { of: { qty: 2.5, allowDecimal: false }, asked: 2.4, qty: 2, ok: false },
  { of: { qty: 2.5, allowDecimal: false }, asked: 2.5, qty: 2.5, ok: true },
  { of: {}, asked: -1, qty: 0, ok: false },
  { of: {}, asked: Number.NaN, qty: 0, ok: false },
])('of $asked from $of takes $qty', ({ of, asked, qty, ok }) => {
  expect(normalizeRefundQty(line(of), asked)).toBe(qty)
  expect(refundQtyOk(line(of), asked)).toBe(ok)
})

test('takes its share of the total, and the last one all that is left', () => {
  const sale = { subtotal: 100_000, grandTotal: 95_000 }
  const other = line({ id: 'b', qty: 1, unitPrice: 40_000 })
  // One unit is 30,000 of the 100,000 subtotal, and 30% of 95,000 is 28,500.
  const first = quoteRefund({ ...sale, alreadyRefunded: 0, lines: [line({}), other], selection: { a: 1 } })
  expect(first).toEqual({ amount: 28_500, itemsValue: 30_000, isFull: false, valid: true })

  const left = [line({ refundedQty: 1 }), other]
  // Nothing remains afterwards, so the amount is 95,000 - 28,500 and not a rounded share.
  const last = quoteRefund({ ...sale, alreadyRefunded: 28_500, lines: left, selection: selectAll(left) })
  expect(last).toMatchObject({ amount: 66_500, isFull: true, valid: true })
  expect(quoteRefund({ ...sale, alreadyRefunded: 0, lines: left, selection: {} }).valid).toBe(false)
})

test('moves exactly the points of the sale in the end', () => {
  const sale = { grandTotal: 100_000, pointsRedeemed: 50, pointsEarned: 10, balance: 100 }
  expect(refundPoints({ ...sale, alreadyRefunded: 0, amount: 40_000 })).toEqual({
    returned: 20,
    takenBack: 4,
  })
  // The shares are cumulative: 50 - 20 redeemed points and 10 - 4 earned ones remain for the
  // second refund.
  expect(refundPoints({ ...sale, alreadyRefunded: 40_000, amount: 60_000 })).toEqual({
    returned: 30,
    takenBack: 6,
  })
  // The 10 earned points are already spent, and what is taken back stops at the balance of 0.
  const spent = { ...sale, pointsRedeemed: 0, balance: 0 }
  expect(refundPoints({ ...spent, alreadyRefunded: 0, amount: 100_000 })).toEqual({
    returned: 0,
    takenBack: 0,
  })
})
