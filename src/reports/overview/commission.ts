/*
 * Turns the sales of each cashier into a commission, and the result into a CSV table. The rows
 * made by `commissionRows` feed both the total and the export, so neither works out an amount
 * again.
 */
import { type DateRange, toIsoDate } from '../../core/format/dates'
import { byName } from '../../core/format/name-order'
import { tableToCsv } from '../../platform/files/csv'
import { sumOf } from '../frame/row-sums'
import type { StaffSales } from './commission-store'

export interface CommissionRow extends StaffSales {
  /** What the rate applies to. */
  base: number
  amount: number
}

/** The largest commission first. */
export function commissionRows(sales: readonly StaffSales[]): CommissionRow[] {
  return sales
    .map((row) => {
      // Refunds can push a sum below zero; the base then stays at 0, and so does the commission.
      const base = Math.max(0, Math.round(row.basis === 'SERVICE' ? row.serviceSales : row.netSales))
      return { ...row, base, amount: commissionAmount(base, row.rateBp) }
    })
    .sort((a, b) => b.amount - a.amount || b.base - a.base || byName(a, b))
}

export const commissionTotal = (rows: readonly CommissionRow[]) => sumOf(rows, 'amount')

/** Indonesian in either language. */
export function commissionToCsv(rows: readonly CommissionRow[], range: DateRange): string {
  // The range ends just before `to`, so one millisecond less gives its last day.
  const days = [range.from, range.to - 1].map((time) => toIsoDate(new Date(time)))
  return tableToCsv(
    HEADINGS,
    rows.map((row) => [
      ...days,
      row.name,
      row.basis === 'SERVICE' ? 'layanan' : 'penjualan',
      row.orders,
      row.netSales,
      row.serviceSales,
      row.base,
      row.rateBp / 100,
      row.amount,
    ]),
  )
}

function commissionAmount(base: number, rateBp: number): number {
  // A base of 100,000 at 200 basis points gives 100,000 * 200 / 10,000 = 2,000.
  return base > 0 && rateBp > 0 ? Math.round((base * rateBp) / 10_000) : 0
}

/**
 * In the order of the cells in `commissionToCsv`, where the two days come first.
 */
const HEADINGS = [
  'periode_dari',
  'periode_sampai',
  'staf',
  'dasar',
  'transaksi',
  'penjualan_bersih',
  'penjualan_layanan',
  'dasar_komisi',
  'persen',
  'komisi',
]
