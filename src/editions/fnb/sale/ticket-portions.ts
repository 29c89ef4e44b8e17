import { createStore } from 'zustand/vanilla'
import { roundQty } from '../../../catalog/products/quantities'
import { guardUnload } from '../../../platform/unload-guard'

/**
 * Nobody at the counter waits for the kitchen's paper, yet only what was printed counts as sent. So a line
 * remembers what a ticket at the printer holds of it, wherever its bill goes meanwhile: into the cart, onto
 * another table, into a sale. Each copy of the line finds the ticket's outcome here.
 */
export interface TicketPortions {
  ticketId: string
  qty: number
}

interface TicketRun {
  state: 'printing' | 'printed' | 'failed'
  /** The order that it was asked for; by now its dishes may belong to another. */
  orderId: string
}

interface ToldLine {
  /** What was printed, or told by word. Below 0 where shares of whole dishes have left with their payers. */
  sentQty?: number | undefined
  onTicket?: readonly TicketPortions[] | undefined
}

/** The tickets of this run of the app, by id. */
export const ticketRuns = createStore<Readonly<Record<string, TicketRun>>>(() => ({}))

/** What tickets hold of the stored lines, by order item. */
const portionsByItem = new Map<string, readonly TicketPortions[]>()

/** How much of a line the kitchen knows of, or will as soon as the printer is done. */
export function toldQty({ sentQty = 0, onTicket = [] }: ToldLine): number {
  return roundQty(sentQty + sumOf(onTicket, ['printed', 'printing']))
}

/**
 * What a line keeps of this with another quantity: never more than that, so that a dish which is taken off and
 * ordered again later is cooked again. Nothing where the kitchen has not heard of it.
 */
export function toldAtMost({ sentQty, onTicket }: ToldLine, qty: number): ToldLine {
  const sent = sentQty === undefined ? undefined : Math.min(sentQty, qty)
  let left = roundQty(qty - (sent ?? 0))
  const portions = onTicket?.map((portion) => {
    const kept = Math.min(portion.qty, left)
    left = roundQty(left - kept)
    return { ...portion, qty: kept }
  })
  return { ...(sent !== undefined && { sentQty: sent }), ...(portions && { onTicket: portions }) }
}

/** For a line that is read from its row. Ask in the same step as the row arrives: a print may end in the next. */
export function portionsOf(itemId: string): readonly TicketPortions[] | undefined {
  const open = portionsByItem.get(itemId)?.filter(isOpen) ?? []
  return open.length > 0 ? open : undefined
}

/** Lets the open tickets follow a line into its new row, and gives what that row has to count as sent. */
export function followIntoRow(itemId: string, line: ToldLine & { qty: number }): number {
  const { sentQty = 0, onTicket = [] } = line
  if (onTicket.length === 0) return sentQty
  portionsByItem.set(itemId, onTicket.filter(isOpen))
  return Math.min(roundQty(sentQty + sumOf(onTicket, ['printed'])), line.qty)
}

/** Puts portions of stored lines on a ticket. One that failed before holds nothing of these lines any more. */
export function startTicket(
  ticketId: string,
  orderId: string,
  portions: readonly { itemId: string; qty: number }[],
): void {
  for (const [itemId, held] of portionsByItem) if (!held.some(isOpen)) portionsByItem.delete(itemId)
  for (const { itemId, qty } of portions) {
    leaveFailedTickets(itemId)
    portionsByItem.set(itemId, [...(portionsByItem.get(itemId) ?? []), { ticketId, qty }])
  }
  ticketRuns.setState({ [ticketId]: { state: 'printing', orderId } })
}

export function setTicketState(ticketId: string, state: TicketRun['state']): void {
  const run = ticketRuns.getState()[ticketId]
  if (run) ticketRuns.setState({ [ticketId]: { ...run, state } })
}

/** The stored lines that a ticket holds something of; some of the rows may be gone. */
export function rowsOnTicket(ticketId: string): { itemId: string; qty: number }[] {
  return [...portionsByItem].flatMap(([itemId, portions]) =>
    portions.filter((portion) => portion.ticketId === ticketId).map(({ qty }) => ({ itemId, qty })),
  )
}

export const failedTickets = (): { ticketId: string; orderId: string }[] =>
  Object.entries(ticketRuns.getState())
    .filter(([, { state }]) => state === 'failed')
    .map(([ticketId, { orderId }]) => ({ ticketId, orderId }))

/** The kitchen hears of the line in another way. */
export function leaveFailedTickets(itemId: string): void {
  const rest = portionsByItem.get(itemId)?.filter((portion) => stateOf(portion) !== 'failed') ?? []
  portionsByItem.set(itemId, rest)
}

const stateOf = ({ ticketId }: TicketPortions) => ticketRuns.getState()[ticketId]?.state
const isOpen = (portion: TicketPortions) => stateOf(portion) !== 'printed'

function sumOf(portions: readonly TicketPortions[], states: readonly TicketRun['state'][]): number {
  return portions.reduce((sum, portion) => {
    const state = stateOf(portion)
    return state && states.includes(state) ? sum + portion.qty : sum
  }, 0)
}

// Nobody could tell after a reload whether the paper came out.
ticketRuns.subscribe((runs) =>
  guardUnload(
    'kitchen-ticket',
    Object.values(runs).some(({ state }) => state === 'printing'),
  ),
)
