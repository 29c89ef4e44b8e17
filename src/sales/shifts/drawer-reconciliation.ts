/*
 * Works out how much cash a shift's drawer should hold and how far the counted cash is from it,
 * without touching a database. Expenses and counter work are turned into extra movements, run
 * through the same sum as the drawer's own, and then taken out of the pay-in and pay-out totals
 * again. Amounts become whole numbers on the way in, so the later comparisons are exact.
 */
import { startOfDay } from '../../core/format/day'

export interface DrawerAmount {
  type: string
  amount: number
}

type VarianceState = 'PENDING' | 'BALANCED' | 'OVER' | 'SHORT'

interface ReconciledShift {
  openingBalance: number
  cashSales: number
  nonCashSales: number
  payIn: number
  payOut: number
  expectedCash: number
  countedCash: number | null
  variance: number | null
  varianceState: VarianceState
}

export interface ShiftFigures extends ReconciledShift {
  cashExpenses: number
  /** Signed: what counter work brought into the drawer less what it took out. */
  konterCash: number
}

/**
 * A missing amount counts as 0, but a missing count means that the drawer has not been counted.
 */
interface ShiftAmounts {
  openingBalance?: number
  cashSales?: number
  nonCashSales?: number
  movements?: readonly DrawerAmount[]
  countedCash?: number | null
}

/** What should be in the drawer, and how far the count is from it. */
function reconcileShift({ movements = [], countedCash, ...amounts }: ShiftAmounts): ReconciledShift {
  const openingBalance = whole(amounts.openingBalance)
  const cashSales = whole(amounts.cashSales)
  const isPayIn = ({ type }: DrawerAmount) => type === 'PAY_IN'
  const payIn = sumOf(movements.filter(isPayIn))
  // Whatever is not PAY_IN lowers the drawer, an unknown type included.
  const payOut = sumOf(movements.filter((movement) => !isPayIn(movement)))
  const expectedCash = openingBalance + cashSales + payIn - payOut
  // A count of 0 is a real count of an empty drawer, so it must not fall in with null.
  const counted = countedCash === null || countedCash === undefined ? null : whole(countedCash)
  const variance = counted === null ? null : counted - expectedCash
  return {
    openingBalance,
    cashSales,
    nonCashSales: whole(amounts.nonCashSales),
    payIn,
    payOut,
    expectedCash,
    countedCash: counted,
    variance,
    varianceState: varianceState(variance),
  }
}

/** The same with cash expenses and counter work, which stand beside the drawer's own movements. */
export function reconcileDrawer({
  cashExpenses,
  konterCash,
  ...amounts
}: ShiftAmounts & { cashExpenses?: number; konterCash?: number }): ShiftFigures {
  const expenses = Math.max(whole(cashExpenses), 0)
  const konter = whole(konterCash)
  const konterIn = Math.max(konter, 0)
  // The signed amount is split so that one side is 0: -30,000 gives 0 in and 30,000 out.
  const konterOut = Math.max(-konter, 0)
  const figures = reconcileShift({
    ...amounts,
    movements: [
      ...(amounts.movements ?? []),
      { type: 'PAY_OUT', amount: expenses },
      { type: 'PAY_IN', amount: konterIn },
      { type: 'PAY_OUT', amount: konterOut },
    ],
  })
  // Expected cash keeps the expenses and counter work, while the totals show the drawer's own
  // movements. Own pay-outs of 5,000 with 20,000 of expenses and 30,000 of counter work sum to
  // 55,000 and are reported as 5,000.
  return {
    ...figures,
    payIn: figures.payIn - konterIn,
    payOut: figures.payOut - expenses - konterOut,
    cashExpenses: expenses,
    konterCash: konter,
  }
}

/** A shift that was opened on an earlier day mixes that day's money with today's. */
export function isShiftStale(openedAt: number, now: number): boolean {
  return startOfDay(openedAt) < startOfDay(now)
}

export function varianceState(variance: number | null): VarianceState {
  if (variance === null) return 'PENDING'
  if (variance === 0) return 'BALANCED'
  return variance > 0 ? 'OVER' : 'SHORT'
}

function sumOf(movements: readonly DrawerAmount[]): number {
  // A negative amount counts as 0, since the direction comes from the type and not from the sign.
  return movements.reduce((sum, { amount }) => sum + Math.max(whole(amount), 0), 0)
}

function whole(amount: number | undefined): number {
  return amount !== undefined && Number.isFinite(amount) ? Math.round(amount) : 0
}
