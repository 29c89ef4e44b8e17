import { daysSince, startOfMinute } from '../../../core/format/day'
import { Refusal } from '../../../core/support/refusal'
import { datedNumber, dateKey } from '../../../sales/checkout/document-numbers'
import type { HeldDeposit } from '../../booking/deposits/deposit-rules'
import type { WorkOrderItem } from './work-lines'

export const WORK_ORDER_STATUSES = ['RECEIVED', 'IN_PROGRESS', 'READY', 'PICKED_UP', 'CANCELED'] as const
export type WorkOrderStatus = (typeof WORK_ORDER_STATUSES)[number]

/** Something that a customer leaves or orders, and pays when collecting it. */
export interface WorkOrder extends HeldDeposit {
  id: string
  number: string
  status: WorkOrderStatus
  customerId: string | null
  customerName: string | null
  customerPhone: string | null
  promisedAt: number | null
  depositRefunded: number
  note: string | null
  /** Once it is picked up, whoever its sale names, if anybody. */
  staffName: string | null
  /** The sale that settled it. */
  orderId: string | null
  createdAt: number
  readyAt: number | null
  readyNotifiedAt: number | null
  unclaimedNotifiedAt: number | null
  /** Once it is picked up, those of its sale. */
  items: WorkOrderItem[]
  /** Without tax and discounts. */
  total: number
  /** What its customer paid, once it is picked up. */
  saleTotal: number | null
  servis: Servis | null
}

/** What a workshop's work order says of its vehicle. */
export interface Servis {
  vehicleId: string
  plate: string
  /** Brand and model. */
  vehicle: string
  odometerKm: number | null
  complaint: string | null
  nextServiceAt: number | null
  nextServiceKm: number | null
}

/** "bad-status": it is gone, closed, or no longer in the status that the caller saw. */
export class WorkOrderError extends Refusal<'empty' | 'bad-status'> {
  override name = 'WorkOrderError'
}

export const isOpenWorkOrder = (status: WorkOrderStatus) => status !== 'PICKED_UP' && status !== 'CANCELED'

export const canPickUp = (status: WorkOrderStatus) => status === 'READY'

export const canCancel = isOpenWorkOrder

/** There is no way back and no skipping. Pick-up and cancelling are no steps. */
export function nextStatus(status: WorkOrderStatus): 'IN_PROGRESS' | 'READY' | null {
  if (status === 'RECEIVED') return 'IN_PROGRESS'
  return status === 'IN_PROGRESS' ? 'READY' : null
}

export const isNextStep = (from: WorkOrderStatus, to: WorkOrderStatus | null) =>
  to !== null && nextStatus(from) === to

export const workOrderSequenceName = (date: Date) => `wo-${dateKey(date)}`

/** "T-20260310-001" */
export const formatWorkOrderNumber = (date: Date, count: number) => datedNumber('T', date, count)

/** One that is ready is never overdue, however late it was. */
export function isOverdue(
  { status, promisedAt }: Pick<WorkOrder, 'status' | 'promisedAt'>,
  now: number,
): boolean {
  return nextStatus(status) !== null && promisedAt !== null && startOfMinute(now) > promisedAt
}

type Waiting = Pick<WorkOrder, 'status' | 'readyAt'>

/** Whole periods of 24 hours, not days of the calendar. */
export function daysWaiting({ status, readyAt }: Waiting, now: number): number | null {
  return status === 'READY' && readyAt !== null ? daysSince(readyAt, now) : null
}

/** A limit of 0 days flags nothing. */
export function isUnclaimed(order: Waiting, now: number, unclaimedDays: number): boolean {
  return unclaimedDays > 0 && (daysWaiting(order, now) ?? 0) >= unclaimedDays
}

/** What is furthest along comes first, then what was promised soonest. */
export function sortWorkOrders<Order extends Pick<WorkOrder, 'status' | 'promisedAt' | 'number'>>(
  orders: readonly Order[],
): Order[] {
  const promised = (order: Order) => order.promisedAt ?? Number.MAX_SAFE_INTEGER
  return orders.toSorted(
    (a, b) => RANK[a.status] - RANK[b.status] || promised(a) - promised(b) || byNumber(a, b),
  )
}

export const byNumber = (a: { number: string }, b: { number: string }) =>
  Number(a.number > b.number) - Number(a.number < b.number)

const RANK = { READY: 0, IN_PROGRESS: 1, RECEIVED: 2, PICKED_UP: 3, CANCELED: 3 }
