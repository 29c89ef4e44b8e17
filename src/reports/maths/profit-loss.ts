import { type PlExtras, plExtrasNet } from '../overview/profit-extras'

export interface ProfitLossInput extends PlExtras {
  /** The sold lines before the order discount, and after it. */
  gross: number
  afterDiscount: number
  /** With tax and service charge. */
  revenue: number
  tax: number
  cogs: number
  expenses: number
}

export interface ProfitLossStep {
  key:
    | 'gross'
    | 'discount'
    | 'service'
    | 'netSales'
    | 'cogs'
    | 'grossProfit'
    | 'konterIncome'
    | 'forfeitedDeposits'
    | 'stockLoss'
    | 'expenses'
    | 'netProfit'
  amount: number
  /** A running result, where other steps are changes. */
  total: boolean
}

export interface ProfitLossFigures {
  steps: ProfitLossStep[]
  netSales: number
  grossProfit: number
  netProfit: number
  /** Fractions of the net sales. */
  margin: number
  netMargin: number
}

/** From sales to net profit; each result is the one before it plus the changes between them. */
export function profitLossSteps(input: ProfitLossInput): ProfitLossFigures {
  const { gross, afterDiscount, revenue, tax, cogs, expenses, konterIncome, forfeitedDeposits, stockLoss } =
    input
  const netSales = revenue - tax
  const grossProfit = netSales - cogs
  const netProfit = grossProfit + plExtrasNet(input) - expenses
  const steps = [
    result('gross', gross),
    afterDiscount !== gross && gain('discount', afterDiscount - gross),
    netSales !== afterDiscount && gain('service', netSales - afterDiscount),
    result('netSales', netSales),
    cost('cogs', cogs),
    result('grossProfit', grossProfit),
    konterIncome !== undefined && gain('konterIncome', konterIncome),
    forfeitedDeposits !== undefined && gain('forfeitedDeposits', forfeitedDeposits),
    stockLoss !== undefined && cost('stockLoss', stockLoss),
    cost('expenses', expenses),
    result('netProfit', netProfit),
  ].filter((step) => step !== false)
  const shareOf = (amount: number) => (netSales > 0 ? amount / netSales : 0)
  return {
    steps,
    netSales,
    grossProfit,
    netProfit,
    margin: shareOf(grossProfit),
    netMargin: shareOf(netProfit),
  }
}

/** Where each step's bar begins and ends, on a scale that always holds zero. */
export function waterfallLayout<Step extends Pick<ProfitLossStep, 'amount' | 'total'>>(
  steps: readonly Step[],
) {
  let running = 0
  const rows = steps.map((step) => {
    const from = step.total ? 0 : running
    running = from + step.amount
    return { ...step, from, to: running }
  })
  const ends = rows.map(({ to }) => to)
  return { rows, min: Math.min(0, ...ends), max: Math.max(0, ...ends) }
}

/** "− Rp 500" or "+ Rp 500" for a change; a result reads as it is. */
export function stepText(
  { amount, total }: Pick<ProfitLossStep, 'amount' | 'total'>,
  format: (value: number) => string,
): string {
  return total ? format(amount) : `${amount < 0 ? '−' : '+'} ${format(Math.abs(amount))}`
}

type StepMaker = (key: ProfitLossStep['key'], amount: number) => ProfitLossStep

const result: StepMaker = (key, amount) => ({ key, amount, total: true })
const gain: StepMaker = (key, amount) => ({ key, amount, total: false })
// Taken from 0, so that no cost is a negative zero.
const cost: StepMaker = (key, amount) => gain(key, 0 - amount)
