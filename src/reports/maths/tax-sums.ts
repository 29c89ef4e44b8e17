import { sumOf } from '../frame/row-sums'

export interface TaxFigures {
  orders: number
  /** With tax and service charge. */
  revenue: number
  tax: number
  serviceCharge: number
}

/** The sales that were taxed. */
export function taxBase({ revenue, tax, serviceCharge }: TaxFigures): number {
  return revenue - tax - serviceCharge
}

export function taxTotals(rows: readonly TaxFigures[]): TaxFigures & { base: number } {
  const sums = {
    orders: sumOf(rows, 'orders'),
    revenue: sumOf(rows, 'revenue'),
    tax: sumOf(rows, 'tax'),
    serviceCharge: sumOf(rows, 'serviceCharge'),
  }
  return { ...sums, base: taxBase(sums) }
}
