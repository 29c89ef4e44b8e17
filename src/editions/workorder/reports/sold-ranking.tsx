import { formatRupiah } from '../../../core/format/money'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { sumOf } from '../../../reports/frame/row-sums'
import { ChipGroup } from '../../../ui/controls/chips'
import type { SoldItem } from './sold-lines-store'

const SOLD_MEASURES = ['revenue', 'qty'] as const
export type SoldMeasure = (typeof SOLD_MEASURES)[number]

/** So many get a bar; the table has all. */
export const RANKED_BARS = 10

/** Of a list that stands by revenue, which then decides among equal quantities. */
export function rankedBy(list: readonly SoldItem[], measure: SoldMeasure): SoldItem[] {
  return list.toSorted((a, b) => b[measure] - a[measure])
}

interface SoldRankingProps {
  title: string
  /** All of them, as `rankedBy` gives them for the measure. */
  ranked: readonly SoldItem[]
  measure: SoldMeasure
  onMeasureChange: (measure: SoldMeasure) => void
  labelOf: (measure: SoldMeasure) => string
  subOf: (item: SoldItem) => string
  qtyOf: (item: SoldItem) => string
}

/** The best sellers as bars, by the measure that the reader picks. */
export function SoldRanking({
  title,
  ranked,
  measure,
  onMeasureChange,
  labelOf,
  subOf,
  qtyOf,
}: SoldRankingProps) {
  return (
    <ReportSection title={title}>
      <ChipGroup
        options={SOLD_MEASURES.map((value) => ({ value, label: labelOf(value) }))}
        value={measure}
        onChange={onMeasureChange}
      />
      <HBarList
        items={ranked.slice(0, RANKED_BARS).map((item) => ({
          key: item.key,
          label: item.name,
          sub: subOf(item),
          value: item[measure],
          valueText: measure === 'qty' ? qtyOf(item) : undefined,
        }))}
        total={sumOf(ranked, measure)}
        format={formatRupiah}
      />
    </ReportSection>
  )
}
