import { roundQty } from '../../../catalog/products/quantities'
import { byName } from '../../../core/format/name-order'
import { groupRows, roundSum, sumOf } from '../../../reports/frame/row-sums'

/** What one product sold in one unit. */
export interface UnitSalesRow {
  productId: string
  name: string
  unit: string
  /** How many base units one of it holds. */
  factor: number
  baseUnit: string
  qty: number
  revenue: number
  orders: number
}

interface UnitSalesLine extends Pick<UnitSalesRow, 'unit' | 'factor' | 'qty' | 'revenue' | 'orders'> {
  baseQty: number
}

interface ProductUnitSales extends Pick<UnitSalesRow, 'productId' | 'name' | 'baseUnit' | 'revenue'> {
  baseQty: number
  /** The largest unit first. */
  units: UnitSalesLine[]
}

/** A sale that is delivered, with its surat jalan where it has one. */
export interface NoteRow {
  orderId: string
  number: string
  customer: string | null
  address: string | null
  status: 'PENDING' | 'DELIVERED'
  paidAt: number
  deliveredAt: number | null
  driver: string | null
  noteNumber: string | null
  plate: string | null
  issuedAt: number | null
  fee: number
}

export function unitSalesByProduct(rows: readonly UnitSalesRow[]): ProductUnitSales[] {
  return groupRows(rows, ({ productId }) => productId)
    .map(([productId, sold]) => {
      const { name = '', baseUnit = '' } = sold[0] ?? {}
      const units = sold.map(lineOf).sort((a, b) => b.factor - a.factor || b.revenue - a.revenue)
      return {
        productId,
        name,
        baseUnit,
        baseQty: roundQty(sumOf(units, 'baseQty')),
        revenue: sumOf(units, 'revenue'),
        units,
      }
    })
    .sort((a, b) => b.revenue - a.revenue || byName(a, b))
}

/** By the unit's name alone, whatever it holds of which product. */
export function revenueByUnit(rows: readonly UnitSalesRow[]) {
  return groupRows(rows.map(lineOf), ({ unit }) => unit)
    .map(([unit, lines]) => ({ unit, lines: lines.length, revenue: sumOf(lines, 'revenue') }))
    .sort((a, b) => b.revenue - a.revenue || a.unit.localeCompare(b.unit))
}

/** The share of the revenue that came through other units than the base one, smaller ones too. */
export function bigUnitShare(products: readonly ProductUnitSales[]): number {
  const total = sumOf(products, 'revenue')
  const others = products.flatMap(({ units }) => units).filter(({ factor }) => factor !== 1)
  return total > 0 ? sumOf(others, 'revenue') / total : 0
}

export function noteTotals(rows: readonly NoteRow[]) {
  const total = rows.length
  const delivered = rows.filter(isDelivered).length
  const withNote = rows.filter(hasNote).length
  const fees = rows.reduce((sum, { fee }) => sum + roundSum(fee), 0)
  return { total, delivered, pending: total - delivered, withNote, withoutNote: total - withNote, fees }
}

/** A delivery without a surat jalan is no trip. Those without a plate come last. */
export function tripsByVehicle(rows: readonly NoteRow[]) {
  return groupRows(rows.filter(hasNote), ({ plate }) => plate)
    .map(([plate, trips]) => ({ plate, trips: trips.length, delivered: trips.filter(isDelivered).length }))
    .sort(
      (a, b) =>
        Number(a.plate === null) - Number(b.plate === null) ||
        b.trips - a.trips ||
        (a.plate ?? '').localeCompare(b.plate ?? ''),
    )
}

export const isDelivered = ({ status }: NoteRow) => status === 'DELIVERED'

const hasNote = ({ noteNumber }: NoteRow) => noteNumber !== null

function lineOf({ unit, factor, qty, revenue, orders }: UnitSalesRow): UnitSalesLine {
  return {
    unit,
    factor,
    qty: roundQty(qty),
    baseQty: roundQty(qty * factor),
    revenue: roundSum(revenue),
    orders,
  }
}
