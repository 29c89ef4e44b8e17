import { sumOf } from '../frame/row-sums'

export interface TaxFigures {
  orders: number
  /** With tax and service charge. */
  revenue: number
  tax: number
  serviceCharge: number
  /** What was taxed, by the terms of each sale: it may hold the service charge. */
  base: number
  /** The revenue of sales without tax. */
  untaxedRevenue: number
  /** The service charge on which a taxed sale had no tax. */
  untaxedService: number
}

interface TaxStep {
  key: 'untaxed' | 'tax' | 'service' | 'rounding'
  amount: number
}

export function taxTotals(rows: readonly TaxFigures[]): TaxFigures {
  return {
    orders: sumOf(rows, 'orders'),
    revenue: sumOf(rows, 'revenue'),
    tax: sumOf(rows, 'tax'),
    serviceCharge: sumOf(rows, 'serviceCharge'),
    base: sumOf(rows, 'base'),
    untaxedRevenue: sumOf(rows, 'untaxedRevenue'),
    untaxedService: sumOf(rows, 'untaxedService'),
  }
}

/** What leads from the revenue to the base: the amounts to add, those of nothing left out. */
export function stepsToBase({ revenue, tax, base, untaxedRevenue, untaxedService }: TaxFigures): TaxStep[] {
  const rounding = base - (revenue - untaxedRevenue - tax - untaxedService)
  const steps: TaxStep[] = [
    { key: 'untaxed', amount: -untaxedRevenue },
    { key: 'tax', amount: -tax },
    { key: 'service', amount: -untaxedService },
    { key: 'rounding', amount: rounding },
  ]
  return steps.filter(({ amount }) => amount !== 0)
}
