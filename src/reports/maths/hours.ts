export interface HourCell {
  hour: number
  /** 0 is Sunday. */
  dow: number
  orders: number
  revenue: number
}

export interface HourSlot {
  /** The hour of the day, or the weekday. */
  index: number
  orders: number
  revenue: number
}

export const byHour = (cells: readonly Omit<HourCell, 'dow'>[]) => slotsOf(cells, 24, ({ hour }) => hour)

/** Sunday first. */
export const byWeekday = (cells: readonly Omit<HourCell, 'hour'>[]) => slotsOf(cells, 7, ({ dow }) => dow)

export const mondayFirst = <Slot>(slots: readonly Slot[]) => [...slots.slice(1), ...slots.slice(0, 1)]

/** The slot with the most orders; among equals the one with more revenue, then the earlier one. */
export function busiest(slots: readonly HourSlot[]): HourSlot | null {
  const busy = slots.filter(({ orders }) => orders > 0)
  return busy.sort((a, b) => b.orders - a.orders || b.revenue - a.revenue)[0] ?? null
}

function slotsOf<Cell extends Omit<HourSlot, 'index'>>(
  cells: readonly Cell[],
  length: number,
  indexOf: (cell: Cell) => number,
): HourSlot[] {
  const slots = Array.from({ length }, (_, index) => ({ index, orders: 0, revenue: 0 }))
  for (const cell of cells) {
    const slot = slots[indexOf(cell)]
    if (!slot) continue
    slot.orders += cell.orders
    slot.revenue += cell.revenue
  }
  return slots
}
