/*
 * Works out the figures of the container reports from rows that are already loaded, without
 * touching the database or formatting text. Loans, swaps and empties are merged by product, and
 * the merged rows are what the turnover totals add up. Refill lines get their rows and totals in
 * one go. Larger quantities sort first, and equal ones go by name.
 */
import { byName } from '../../../../core/format/name-order'
import { groupRows, roundSum, sumOf } from '../../../../reports/frame/row-sums'
import type { ContainerHolder } from '../../containers/container-loans'
import type { ContainerMode } from '../../sale/container-types'

interface NamedProduct {
  productId: string
  name: string
}

/**
 * `holders` counts item entries, so a customer counts once for a product as long as their `items`
 * list it once.
 */
export function outByItem(holders: readonly ContainerHolder[]) {
  const items = holders.flatMap((holder) => holder.items)
  return groupRows(items, (item) => item.productId)
    .map(([productId, own]) => ({
      productId,
      name: own[0]?.name ?? '',
      held: sumOf(own, 'held'),
      holders: own.length,
    }))
    .sort((a, b) => b.held - a.held || byName(a, b))
}

export interface TurnoverRow extends NamedProduct {
  outQty: number
  returnedQty: number
  lostQty: number
  swapQty: number
  /** Null for a product that is gone or no longer returnable. */
  emptyStock: number | null
}

export type LoanMoves = Omit<TurnoverRow, 'swapQty' | 'emptyStock'>
export type SwapRow = NamedProduct & { swapQty: number }
export type EmptiesRow = NamedProduct & { emptyStock: number }

/** The products that moved or have empties, each under the first name that the three lists give it. */
export function mergeTurnover(
  loans: readonly LoanMoves[],
  swaps: readonly SwapRow[],
  empties: readonly EmptiesRow[],
): TurnoverRow[] {
  const merged = new Map<string, TurnoverRow>()
  for (const row of [...loans, ...swaps, ...empties]) {
    // The order of the spreads matters: zeros first, then what earlier lists set, then the columns
    // of this row. A loan row with 5 out followed by a swap row with 3 gives outQty 5 and swapQty
    // 3. A second row for the same product within one list would replace the first, not add to it,
    // so each list must hold a product once.
    const known = merged.get(row.productId)
    merged.set(row.productId, { ...UNMOVED, ...known, ...row, name: known?.name ?? row.name })
  }
  return [...merged.values()]
    .filter(
      (row) => row.outQty + row.returnedQty + row.lostQty + row.swapQty > 0 || (row.emptyStock ?? 0) > 0,
    )
    .sort((a, b) => b.outQty + b.swapQty - (a.outQty + a.swapQty) || byName(a, b))
}

export function turnoverTotals(rows: readonly TurnoverRow[]) {
  return {
    out: sumOf(rows, 'outQty'),
    returned: sumOf(rows, 'returnedQty'),
    lost: sumOf(rows, 'lostQty'),
    swap: sumOf(rows, 'swapQty'),
    empties: rows.reduce((sum, row) => sum + (row.emptyStock ?? 0), 0),
  }
}

export interface RefillRow extends NamedProduct {
  mode: ContainerMode
  qty: number
  /** Of the contents alone, and not yet rounded. */
  revenue: number
}

export function summarizeRefill(rows: readonly RefillRow[]) {
  const items = groupRows(rows, (row) => row.productId)
    .map(([productId, own]) => {
      // Any mode other than SWAP lands in `lent` and so in the new quantities.
      const refills = own.filter(({ mode }) => mode === 'SWAP')
      const lent = own.filter(({ mode }) => mode !== 'SWAP')
      return {
        productId,
        name: own[0]?.name ?? '',
        refillQty: sumOf(refills, 'qty'),
        newQty: sumOf(lent, 'qty'),
        refillRevenue: roundSum(sumOf(refills, 'revenue')),
        newRevenue: roundSum(sumOf(lent, 'revenue')),
      }
    })
    .filter((item) => item.refillQty + item.newQty > 0)
    .sort((a, b) => b.refillQty + b.newQty - (a.refillQty + a.newQty) || byName(a, b))
  // Adds the revenues as rounded for each item, so the totals match the rows shown.
  return {
    refillQty: sumOf(items, 'refillQty'),
    newQty: sumOf(items, 'newQty'),
    refillRevenue: sumOf(items, 'refillRevenue'),
    newRevenue: sumOf(items, 'newRevenue'),
    items,
  }
}

/**
 * Read when `mergeTurnover` runs, by which time the module has loaded, so it may stand below its
 * use.
 */
const UNMOVED = { outQty: 0, returnedQty: 0, lostQty: 0, swapQty: 0, emptyStock: null }
