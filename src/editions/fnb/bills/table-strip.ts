import { normalizeTableLabel, sameTable, sortTables, tablesOverlap } from '../sale/table-labels'

export interface OpenTableBill {
  /** The held order. */
  orderId: string
  label: string
  total: number
  itemCount: number
}

export interface TableChip extends Omit<OpenTableBill, 'orderId'> {
  /** Null for the cart's own table before it was saved. */
  orderId: string | null
  /** It is the cart's own table. */
  active: boolean
}

type Current = Pick<TableChip, 'total' | 'itemCount'> & { label: string | null }

/** The open tables, with the live cart in place of its stored bill. */
export function tableStrip(bills: readonly OpenTableBill[], current: Current): TableChip[] {
  const { total, itemCount } = current
  const chips: TableChip[] = bills.map((bill) =>
    sameTable(bill.label, current.label)
      ? { ...bill, total, itemCount, active: true }
      : { ...bill, active: false },
  )
  const label = normalizeTableLabel(current.label)
  if (label && !chips.some((chip) => chip.active)) {
    chips.push({ label, orderId: null, total, itemCount, active: true })
  }
  return sortTables(chips)
}

/** Whether another open bill sits at one of the label's tables. */
export function tableLabelError(
  label: string | null,
  bills: readonly Pick<OpenTableBill, 'orderId' | 'label'>[],
  ownOrderId: string | null,
): 'taken' | null {
  const isTaken = bills.some((bill) => bill.orderId !== ownOrderId && tablesOverlap(bill.label, label))
  return isTaken ? 'taken' : null
}

type SwitchAction = 'release' | 'load' | 'save-then-load' | 'hold-then-load'

/** What a tap on a table of the strip must do with the cart first. */
export function switchAction(
  cart: { label: string | null; lineCount: number },
  chipLabel: string,
): SwitchAction {
  if (sameTable(cart.label, chipLabel)) return 'release'
  if (cart.lineCount === 0) return 'load'
  return cart.label ? 'save-then-load' : 'hold-then-load'
}

type NewTableAction = 'assign' | 'save-then-start' | 'start-fresh'

/** What opening a new table must do with the cart first. */
export function newTableAction(cart: {
  label: string | null
  lineCount: number
  /** It was loaded from a held order, or saved as one. */
  held: boolean
}): NewTableAction {
  if (!cart.label) return 'assign'
  if (cart.lineCount > 0) return 'save-then-start'
  return cart.held ? 'start-fresh' : 'assign'
}
