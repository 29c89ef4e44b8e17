import { byName } from '../../../core/format/name-order'
import { tidyText } from '../../../core/format/words'
import { groupRows, sumOf } from '../../../reports/frame/row-sums'

export interface FarmerDebt {
  /** As written in the latest open purchase. */
  supplier: string
  owed: number
  purchases: number
  oldestAt: number
}

export interface OwedPurchase {
  supplier: string
  owed: number
  createdAt: number
}

/** A farmer has no record: names with the same key are one farmer. SQL cannot make it, its LOWER knows only ASCII. */
export const farmerKey = (name: string) => tidyText(name).toLowerCase()

/** The largest debt first. */
export function groupFarmerDebts(rows: readonly OwedPurchase[]): FarmerDebt[] {
  return groupRows(rows, ({ supplier }) => farmerKey(supplier))
    .map(([, owed]) => ({
      supplier: tidyText(
        owed.reduce((latest, row) => (row.createdAt >= latest.createdAt ? row : latest)).supplier,
      ),
      owed: sumOf(owed, 'owed'),
      purchases: owed.length,
      oldestAt: owed.reduce((oldest, { createdAt }) => Math.min(oldest, createdAt), Infinity),
    }))
    .sort((a, b) => b.owed - a.owed || byName({ name: a.supplier }, { name: b.supplier }))
}
