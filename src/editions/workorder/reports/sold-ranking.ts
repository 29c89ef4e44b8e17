import type { SoldItem } from './sold-lines-store'

export const SOLD_MEASURES = ['revenue', 'qty'] as const
export type SoldMeasure = (typeof SOLD_MEASURES)[number]

/** So many get a bar; the table has all. */
export const RANKED_BARS = 10

/** Of a list that stands by revenue, which then decides among equal quantities. */
export function rankedBy(list: readonly SoldItem[], measure: SoldMeasure): SoldItem[] {
  return list.toSorted((a, b) => b[measure] - a[measure])
}
