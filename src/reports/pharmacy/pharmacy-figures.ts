/*
 * Turns the rows that the store reads into figures by drug class, product and supplier, without
 * touching the database. The three exported functions follow one path: group the rows, sum each
 * group, sort the result. Money goes through `sumRupiah`, which rounds before it adds, while
 * quantities are added first and rounded once at the end. The current time and the number of days
 * are passed in, so the same input gives the same result.
 */
import { isExpired } from '../../catalog/batches/batch-rules'
import { asDrugClass } from '../../catalog/products/drug-classes'
import { roundQty } from '../../catalog/products/quantities'
import { byName } from '../../core/format/name-order'
import { groupRows, roundSum, sumOf } from '../frame/row-sums'
import type { ClassSales, ClassStock, ExpiryLossRow, SupplierLot } from './pharmacy-store'

/** The sales of so many days against today's stock, for each class that has either. */
export function classTurnover(sales: readonly ClassSales[], stock: readonly ClassStock[], days: number) {
  // Both kinds of row get the same shape, with zeroes for what the other kind knows. A class with
  // sales but no stock, or the reverse, so still forms a group.
  const rows = [
    ...sales.map((row) => ({ ...row, value: 0 })),
    ...stock.map((row) => ({ ...row, qty: 0, revenue: 0, cogs: 0 })),
  ]
  // Unknown class names fall together under null here, so one group can hold several sales rows
  // and several stock rows.
  return groupRows(rows, (row) => asDrugClass(row.drugClass))
    .map(([drugClass, group]) => {
      const cogs = sumRupiah(group, (row) => row.cogs)
      const stockValue = sumRupiah(group, (row) => row.value)
      // A ratio whose divisor would be zero is null: no turnover without stock value, no days of
      // stock without cost of sales. Less than one day counts as one, so that a daily cost can be
      // worked out.
      return {
        drugClass,
        qty: roundQty(sumOf(group, 'qty')),
        revenue: sumRupiah(group, (row) => row.revenue),
        cogs,
        stockValue,
        turnover: stockValue > 0 ? Math.round((cogs / stockValue) * 100) / 100 : null,
        daysOfStock: cogs > 0 ? Math.round(stockValue / (cogs / Math.max(days, 1))) : null,
      }
    })
    .filter(({ revenue, stockValue }) => revenue > 0 || stockValue > 0)
    .sort((a, b) => b.revenue - a.revenue || b.stockValue - a.stockValue)
}

/** The write-offs by product, the dearest first. */
export function expiryLoss(rows: readonly ExpiryLossRow[]) {
  const items = groupRows(rows, (row) => row.productId)
    .map(([key, group]) => ({
      key,
      name: group[0]?.name ?? '',
      unit: group[0]?.unit ?? '',
      qty: roundQty(sumOf(group, 'qty')),
      value: sumRupiah(group, (row) => row.value),
      count: group.length,
    }))
    .sort((a, b) => b.value - a.value || byName(a, b))
  // The totals add up the finished items, so they agree with the rows shown. The count is that of
  // write-offs, not of products: three of one product give one item and a count of 3.
  return {
    items,
    totalValue: sumOf(items, 'value'),
    totalQty: roundQty(sumOf(items, 'qty')),
    count: rows.length,
  }
}

/** The batches by supplier, however its name was typed; those without one stand under "". */
export function supplierBatches(lots: readonly SupplierLot[], now: number) {
  // A missing name and one of mere spaces both become the empty key and share a group.
  return groupRows(lots, (lot) => (lot.supplier ?? '').trim().toLowerCase())
    .map(([, group]) => {
      // A batch that is used up cannot expire any more, whatever its date.
      const expired = group.filter((lot) => lot.qty > 0 && isExpired(lot.expiryAt, now))
      // The name shown is the spelling of the first lot in the group, so the order of the input
      // decides between "PT Sehat" and "pt sehat". A lot without a unit cost adds to the
      // quantities but counts as 0 in both values.
      return {
        supplier: group[0]?.supplier?.trim() ?? '',
        batches: group.length,
        qtyIn: roundQty(sumOf(group, 'qtyIn')),
        valueIn: sumRupiah(group, (lot) => lot.qtyIn * (lot.unitCost ?? 0)),
        onHand: roundQty(sumOf(group, 'qty')),
        expiredQty: roundQty(sumOf(expired, 'qty')),
        expiredValue: sumRupiah(expired, (lot) => lot.qty * (lot.unitCost ?? 0)),
      }
    })
    .sort((a, b) => b.valueIn - a.valueIn || byName({ name: a.supplier }, { name: b.supplier }))
}

/** Each amount is rounded by itself. */
function sumRupiah<Row>(rows: readonly Row[], amountOf: (row: Row) => number): number {
  // As whole amounts are added, the sum does not depend on how the rows are grouped: the totals of
  // the groups make up the total of all rows.
  return rows.reduce((sum, row) => sum + roundSum(amountOf(row)), 0)
}
