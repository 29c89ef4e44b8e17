import { wholeUnits } from './container-sales'
import type { ContainerMode } from './container-types'
import { type LoanReturn, type OpenLoan, planReturn } from './loan-returns'

/** A line of a sale of which some comes back full. */
export interface ReturnedLine {
  productId: string | null
  containerMode: ContainerMode | null
  /** In the unit sold: before this return, and with it. */
  refundedQty: number
  qty: number
}

/** An open loan of whoever bought the goods. */
export interface BuyerLoan extends OpenLoan {
  productId: string
}

export interface ContainerReturn {
  /** The empties that a refill brought in go home with the customer. */
  empties: { productId: string; qty: number }[]
  loans: LoanReturn[]
  /** Some can no longer come back full: they came back empty, or were written off. */
  isTooMany: boolean
}

/** Undoes for containers that come back full what their sale did to empties and loans. */
export function planGoodsReturn(
  lines: readonly ReturnedLine[],
  loans: readonly BuyerLoan[],
): ContainerReturn {
  const lent = [...countsOf(lines, 'NEW')].map(([productId, qty]) => {
    const own = loans.filter((loan) => loan.productId === productId)
    const plan = planReturn(own, qty)
    return plan.ok ? plan.parts : null
  })
  return {
    empties: [...countsOf(lines, 'SWAP')].map(([productId, qty]) => ({ productId, qty })),
    loans: lent.flatMap((parts) => parts ?? []),
    isTooMany: lent.includes(null),
  }
}

/** How many empties the buyer goes home with in place of what comes back full. */
export function emptiesToGiveBack(lines: readonly ReturnedLine[]): number {
  return [...countsOf(lines, 'SWAP').values()].reduce((sum, qty) => sum + qty, 0)
}

/** Whole containers by product. The difference of two counts: many small returns come to what was sold. */
function countsOf(lines: readonly ReturnedLine[], mode: ContainerMode): Map<string, number> {
  const counts = new Map<string, number>()
  for (const { productId, containerMode, refundedQty, qty } of lines) {
    const units = wholeUnits(refundedQty + qty) - wholeUnits(refundedQty)
    if (productId && containerMode === mode && units > 0)
      counts.set(productId, (counts.get(productId) ?? 0) + units)
  }
  return counts
}
