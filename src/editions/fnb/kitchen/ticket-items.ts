import type { CartLine } from '../../../cashier/cart/cart-types'
import { roundQty } from '../../../catalog/products/quantities'
import { toldQty } from '../sale/ticket-portions'

export interface KitchenTicketItem {
  name: string
  qty: number
  addons: string[]
  note: string | null
}

export interface KitchenOrderLine extends KitchenTicketItem {
  id: string
  /** How much of it the kitchen has been told, or will be by a ticket at the printer. */
  sentQty: number
  /** What others pay of the same dishes in equal shares. */
  sharedQty: number
}

type Quantities = Pick<CartLine, 'qty' | 'sentQty' | 'onTicket'>

/** A reprint lists the whole order in whole dishes, any other ticket what is new to the kitchen. */
export function ticketItems(lines: readonly KitchenOrderLine[], reprint: boolean): KitchenTicketItem[] {
  if (!reprint) return unsentItems(lines)
  return allItems(lines.map((line) => ({ ...line, qty: roundQty(line.qty + line.sharedQty) })))
}

export const hasUnsent = (lines: readonly Quantities[]) => lines.some((line) => unsentQty(line) > 0)

export const isFollowUp = (lines: readonly Quantities[]) => lines.some((line) => toldQty(line) > 0)

/** Reads a stored ticket's items. What is damaged is left out: one row must not break a history. */
export function parseTicketItems(text: string | null): KitchenTicketItem[] {
  return elementsOf(text).flatMap((element) => {
    if (typeof element !== 'object' || element === null) return []
    const { name, qty, addons, note }: Partial<Record<keyof KitchenTicketItem, unknown>> = element
    if (typeof name !== 'string') return []
    return {
      name,
      qty: (typeof qty !== 'object' && Number(qty)) || 0,
      addons: Array.isArray(addons) ? addons.map(textOf) : [],
      note: typeof note === 'string' ? note : null,
    }
  })
}

export const unsentQty = (line: Quantities) => roundQty(line.qty - toldQty(line))

export function unsentItems(lines: readonly KitchenOrderLine[]): KitchenTicketItem[] {
  return allItems(lines.map((line) => ({ ...line, qty: unsentQty(line) })))
}

// The members stand in the order in which a ticket is stored.
function allItems(lines: readonly KitchenOrderLine[]): KitchenTicketItem[] {
  return lines
    .filter(({ qty }) => qty > 0)
    .map(({ name, qty, addons, note }) => ({ name, qty, addons, note }))
}

function elementsOf(text: string | null): unknown[] {
  try {
    const value: unknown = JSON.parse(text ?? '[]')
    return Array.isArray(value) ? value : []
  } catch {
    return []
  }
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))
