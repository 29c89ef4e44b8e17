/*
 * Builds one cart from two tables' carts and leaves both inputs as they are. The target is the
 * base; the source adds its lines under new keys, its tables and its note.
 */
import type { Cart } from '../../../cashier/cart/cart-types'
import { joinPresent } from '../../../core/format/words'
import { MAX_JOINED_TABLES, normalizeTableLabel, TABLE_JOIN, tableNames } from '../sale/table-labels'

/** One bill for two tables' carts; null when they would sit at too many tables, or twice at one. */
export function mergeCarts(target: Cart, source: Cart, newKey: () => string): Cart | null {
  const names = [...tableNames(target.tableLabel), ...tableNames(source.tableLabel)]
  const label = names.join(TABLE_JOIN)
  // A table named on both sides counts once in the joined label: '1+2' with '2' gives three names
  // but two tables.
  if (names.length > MAX_JOINED_TABLES || tableNames(label).length < names.length) return null

  const member = target.customerId ? target : source
  // The discount and the coupon come from one cart together; the source's are dropped when the
  // target has either.
  const discounted = target.discount || target.coupon ? target : source
  return {
    ...target,
    lines: [...target.lines, ...source.lines.map((line) => ({ ...line, key: newKey() }))],
    tableLabel: normalizeTableLabel(label) || null,
    customerId: member.customerId,
    customerName: member.customerName,
    memberTier: member.memberTier,
    memberPercent: member.memberPercent,
    redeemPoints: member.redeemPoints,
    pointValue: member.pointValue,
    discount: discounted.discount,
    coupon: discounted.coupon,
    note: joinPresent([target.note.trim(), source.note.trim()]),
  }
}
