/*
 * Filters stock movements by kind and sums them up for a period. The summary first narrows the
 * rows to real stock-ins, then groups them by local day and by supplier, and sumsOf values each
 * group in the same way as the whole. Everything is computed from the rows passed in, without
 * changing them.
 */
import { dayIndex } from '../../../core/format/day'
import { groupRows, roundSum } from '../../frame/row-sums'
import type { MovementRow } from './movement-store'

export const MOVEMENT_FILTERS = ['all', 'in', 'out', 'adjust'] as const
export type MovementFilter = (typeof MOVEMENT_FILTERS)[number]

interface MovementSummary {
  stockIns: number
  inValue: number
  /**
   * Stock-ins counted here add 0 to the values, so a number above zero means that the values are
   * incomplete.
   */
  inWithoutCost: number
  inDays: { day: number; value: number; times: number }[]
  /** By name, however it was typed. The highest value first; null stands for all stock-ins without a name. */
  suppliers: { supplier: string | null; value: number; times: number }[]
  adjustments: number
}

/** What came back by a cancel or a refund is only under "all". */
export function filterMovements(rows: readonly MovementRow[], filter: MovementFilter): MovementRow[] {
  return rows.filter(({ type }) => filter === 'all' || type === FILTERED_TYPES[filter])
}

/**
 * Suppliers are grouped by trimmed, lower-case name: ' Maju' and 'maju' fall together, shown as
 * the first row of the group has it, trimmed. A blank name becomes null and joins the nameless.
 */
export function summarizeMovements(rows: readonly MovementRow[], offsetMs: number): MovementSummary {
  const ins = rows.filter(({ type, qty }) => type === 'IN' && qty > 0)
  return {
    stockIns: ins.length,
    inValue: sumsOf(ins).value,
    inWithoutCost: ins.filter(({ unitCost }) => unitCost === null).length,
    inDays: groupRows(ins, ({ at }) => dayIndex(at, offsetMs))
      .map(([day, group]) => ({ day, ...sumsOf(group) }))
      .sort((a, b) => a.day - b.day),
    suppliers: groupRows(ins, ({ supplier }) => supplier?.trim().toLowerCase() || null)
      .map(([, group]) => ({ supplier: group[0]?.supplier?.trim() || null, ...sumsOf(group) }))
      .sort((a, b) => b.value - a.value || b.times - a.times),
    adjustments: filterMovements(rows, 'adjust').length,
  }
}

const FILTERED_TYPES = { in: 'IN', out: 'SALE', adjust: 'ADJUST' } as const

function sumsOf(ins: readonly MovementRow[]) {
  // Each line is rounded before it is added, so a total equals the sum of its lines.
  return {
    value: ins.reduce((sum, { qty, unitCost }) => sum + roundSum(qty * (unitCost ?? 0)), 0),
    times: ins.length,
  }
}
