import type { DepositMethod } from '../../../core/shop/payment-methods'
import { groupRows, sumOf } from '../../../reports/frame/row-sums'
import type { HeldAppointmentRow } from './booking-report-store'
import type { OpenWorkOrderRow } from './work-order-flow-store'

/** A deposit that the shop owes back, or that is still to pay a sale. */
export interface HeldDepositRow {
  key: string
  /** The appointment's service, or the work order's number. */
  label: string
  customer: string | null
  held: number
  method: DepositMethod | null
  /** The appointment's start, or the work order's reception. */
  at: number
}

export function heldFromAppointments(rows: readonly HeldAppointmentRow[]): HeldDepositRow[] {
  return largestFirst(
    rows.map(({ id, name, startAt, ...row }) => ({ ...row, key: id, label: name, at: startAt })),
  )
}

export function heldFromWorkOrders(rows: readonly OpenWorkOrderRow[]): HeldDepositRow[] {
  return largestFirst(
    rows.map(({ id, number, createdAt, customer, held, method }) => ({
      key: id,
      label: number,
      at: createdAt,
      customer,
      held,
      method,
    })),
  )
}

export function heldSummary(rows: readonly HeldDepositRow[]) {
  return {
    total: sumOf(rows, 'held'),
    count: rows.length,
    byMethod: groupRows(rows, ({ method }) => method ?? ('NONE' as const))
      .map(([method, some]) => ({ method, amount: sumOf(some, 'held'), count: some.length }))
      .sort((a, b) => b.amount - a.amount),
    oldest: rows.toSorted((a, b) => a.at - b.at)[0] ?? null,
  }
}

const largestFirst = (rows: readonly HeldDepositRow[]) =>
  rows.filter(({ held }) => held > 0).sort((a, b) => b.held - a.held || a.at - b.at)
