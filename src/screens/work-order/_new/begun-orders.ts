import type { Statements } from '../../../core/database/database'
import { isSameValue } from '../../../core/database/same-value'
import { HOUR } from '../../../core/format/day'
import { useAppStore } from '../../../core/shop/app-store'
import { getVehicle } from '../../../editions/workorder/vehicles/vehicle-store'
import type { OpenLine } from './line-composer'
import { type OrderSubject, subjectIdOf, type WorkOrderDraft } from './work-order-draft'

/** What has been typed for an order that is not saved. Somebody fetches his laundry while hers is written down. */
export interface BegunOrder {
  /** Tells one form from the next. */
  number: number
  start: WorkOrderDraft
  /** What the form holds, and the line that is not on its list yet. */
  form: { current: WorkOrderDraft | null }
  line: { current: OpenLine | null }
  /** When its page was left. */
  leftAt: number
  /** It was there already when its page opened. */
  isFoundAgain: boolean
}

// Later than this, nobody expects to find it again.
const KEPT_FOR = HOUR

let begun: readonly BegunOrder[] = []
let lastNumber = 0

// Whoever unlocks next may be somebody else.
useAppStore.subscribe(({ locked }) => {
  if (locked) begun = []
})

/** Whoever sees a wrong owner here leaves to correct him: the order must not be saved for the one before. */
export async function followVehicles(db: Statements): Promise<void> {
  for (const order of begun) {
    const id = order.form.current?.vehicle?.id
    const vehicle = id ? await getVehicle(db, id) : null
    const follow = (draft: WorkOrderDraft) => (id && draft.vehicle?.id === id ? { ...draft, vehicle } : draft)
    order.start = follow(order.start)
    order.form.current &&= follow(order.form.current)
  }
}

/** The order that was in hand last, or a new one. Where it is opened for a vehicle or a customer, no other will do. */
export function openBegunOrder(start: WorkOrderDraft): BegunOrder {
  begun = begun.filter(isWaiting)
  const last = begun.findLast((order) => !subjectIdOf(start) || isFor(order, start))
  if (!last) return beginOrder(start)
  last.isFoundAgain = true
  // Whoever leaves it now expects it, not the one that was begun after it.
  begun = [...begun.filter((order) => order !== last), last]
  return last
}

/** Whether an order that was begun for them waits beside the one in hand. */
export const hasBegunOrder = (subject: OrderSubject) =>
  begun.some((order) => isWaiting(order) && isFor(order, subject))

/** Opens the order of somebody else while `order` waits. */
export function openBeside(order: BegunOrder, start: WorkOrderDraft): BegunOrder {
  order.leftAt = Date.now()
  const next = openBegunOrder(start)
  // The form is told of nobody but whom its page was opened for.
  next.form.current ??= start
  return next
}

export function beginOrder(start: WorkOrderDraft): BegunOrder {
  lastNumber += 1
  const kept = { form: { current: null }, line: { current: null }, leftAt: 0, isFoundAgain: false }
  const order: BegunOrder = { number: lastNumber, start, ...kept }
  begun = [...begun, order]
  return order
}

export function forgetOrder(order: BegunOrder): void {
  begun = begun.filter((other) => other !== order)
}

const isFor = ({ form }: BegunOrder, subject: OrderSubject) =>
  form.current !== null && subjectIdOf(form.current) === subjectIdOf(subject)

const isWaiting = (order: BegunOrder) => Date.now() - order.leftAt < KEPT_FOR && isBegun(order)

const isBegun = ({ start, form, line }: BegunOrder) =>
  line.current !== null || (form.current !== null && !isSameValue(form.current, start))

/** Whether it holds more than the name of whose it is. */
export function hasEntries(order: BegunOrder): boolean {
  const { customer, vehicle } = order.form.current ?? order.start
  return isBegun({ ...order, start: { ...order.start, customer, vehicle } })
}
