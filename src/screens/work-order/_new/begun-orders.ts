import type { Statements } from '../../../core/database/database'
import { isSameValue } from '../../../core/database/same-value'
import { HOUR } from '../../../core/format/day'
import { useAppStore } from '../../../core/shop/app-store'
import { getVehicle } from '../../../editions/workorder/vehicles/vehicle-store'
import type { OpenLine } from './line-composer'
import { subjectIdOf, type WorkOrderDraft } from './work-order-draft'

/** What has been typed for an order that is not saved. Somebody fetches his laundry while hers is written down. */
interface BegunOrder {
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

/** The last order that was begun, or a new one. Where it is opened for a vehicle or a customer, no other will do. */
export function openBegunOrder(start: WorkOrderDraft): BegunOrder {
  const now = Date.now()
  begun = begun.filter((order) => now - order.leftAt < KEPT_FOR && isBegun(order))
  const subject = subjectIdOf(start)
  const last = begun.findLast(
    ({ form }) => !subject || (form.current && subjectIdOf(form.current) === subject),
  )
  if (!last) return beginOrder(start)
  last.isFoundAgain = true
  return last
}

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

const isBegun = ({ start, form, line }: BegunOrder) =>
  line.current !== null || (form.current !== null && !isSameValue(form.current, start))
