/*
 * Shows the products sold in a period as a ranking by a chosen metric, then the slow sellers and
 * those that did not sell. One load brings the product rows and the unsold list; the rankings are
 * worked out from these rows while rendering. The slow list is made after the best one, because it
 * leaves out what is already shown there. The CSV export takes all loaded products, whatever
 * metric is chosen on screen.
 */
import { useState } from 'react'
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import type { Locale } from '../../../i18n/locale'
import type { Translator } from '../../../i18n/translate'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { useTones } from '../../../theme/tokens'
import { ChipGroup } from '../../../ui/controls/chips'
import { AppText } from '../../../ui/text/app-text'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { HBarList, type RankedItem } from '../../charts/h-bar-list'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { sumOf } from '../../frame/row-sums'
import { useReportData } from '../../frame/use-report-data'
import { percentOf, quantityText, wholePercent } from '../../maths/number-texts'
import {
  type ProductMetric,
  productMargin,
  productProfit,
  rankProducts,
  slowProducts,
} from '../../maths/rankings'
import { loadTopProducts, type ProductSalesRow } from './sold-goods-store'

/**
 * The order of the chips. Each value is also the end of a translation key and a key of
 * `valueTexts` in `topItem`, so a new metric needs both, and a case in `barValue` if it is not a
 * field of the row.
 */
const METRICS = ['qty', 'revenue', 'margin'] as const

/** What sells best, what sells slowly and what did not sell at all. */
export function TopProductsReport() {
  const t = useT()
  const locale = useLocale()
  const toneOf = useTones()
  const [metric, setMetric] = useState<ProductMetric>('qty')
  const report = useReportData(({ db, range }) => loadTopProducts(db, range.from, range.to))
  return (
    <ReportScaffold report={report} title={t('rc.topProducts.title')} description={t('rc.topProducts.intro')}>
      {({ products, unsold }, { range }) => {
        // Without a single sale there is no content at all, not even the list of unsold products.
        if (products.length === 0) return null
        // Counted over all products and not just the ranked ones, so the note can appear while
        // each visible row has a cost.
        const uncosted = products.filter(({ cost }) => cost === null).length
        const best = rankProducts(products, metric)
        const slow = slowProducts(products, best)
        // The names are capped by the query but the count is not: 25 unsold products with 10 names
        // end in "+15".
        const unnamed = unsold.count - unsold.names.length
        return {
          kpis: [
            { key: 'kinds', label: t('rc.topProducts.kinds'), value: String(products.length) },
            {
              key: 'items',
              label: t('rc.topProducts.items'),
              value: formatQty(sumOf(products, 'qty'), locale),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rc.topProducts.topTitle')}>
                <ChipGroup
                  scroll
                  options={METRICS.map((value) => ({ value, label: t(`rc.topProducts.sort.${value}`) }))}
                  value={metric}
                  onChange={setMetric}
                />
                <HBarList
                  items={best.map((row) => topItem(row, metric, t, locale))}
                  total={products.reduce((sum, row) => sum + barValue(row, metric), 0)}
                  format={formatRupiah}
                />
                {uncosted > 0 && <ReportNote text={t('rc.topProducts.costNote', { count: uncosted })} />}
              </ReportSection>
              {slow.length > 0 && (
                <ReportSection title={t('rc.topProducts.slowTitle')} note={t('rc.topProducts.slowNote')}>
                  <HBarList
                    items={slow.map(({ key, name, qty, unit, revenue }) => ({
                      key,
                      label: name,
                      value: qty,
                      valueText: quantityText(qty, unit, locale),
                      sub: formatRupiah(revenue),
                    }))}
                    format={String}
                    showShare={false}
                    color={toneOf('orange').fg}
                  />
                </ReportSection>
              )}
              {unsold.count > 0 && (
                <ReportSection
                  title={t('rc.topProducts.unsoldTitle', { count: unsold.count })}
                  note={t('rc.topProducts.unsoldNote')}
                >
                  <AppText as="p">{`${unsold.names.join(', ')}${unnamed > 0 ? ` +${unnamed}` : ''}`}</AppText>
                </ReportSection>
              )}
            </>
          ),
          // Gets `products` and not `best`, so the file is not cut to the length of the ranking on
          // screen.
          exportCsv: () => ({ filename: reportFileName('produk', range), csv: productsCsv(products, t) }),
        }
      }}
    </ReportScaffold>
  )
}

/**
 * Makes one bar of the ranking. The chosen metric decides the bar and the text beside it; the line
 * below has the quantity and, where there is one, a remark on the margin.
 */
function topItem(row: ProductSalesRow, metric: ProductMetric, t: Translator, locale: Locale): RankedItem {
  const quantity = quantityText(row.qty, row.unit, locale)
  const profit = productProfit(row)
  const margin = productMargin(row)
  // Under `margin` the main text is the profit in rupiah; the percentage goes into the remark. A
  // dash stands for a profit that cannot be known without a cost.
  const valueTexts = {
    qty: quantity,
    revenue: formatRupiah(row.revenue),
    margin: profit === null ? '-' : formatRupiah(profit),
  }
  // What was only given away has a cost, but no margin to speak of.
  const remark =
    margin === null
      ? row.cost === null && t('rc.topProducts.noCost')
      : t('rc.topProducts.margin', { percent: wholePercent(margin) })
  // `remark` is false when the margin is null although the cost is known, and then the quantity
  // stands alone.
  return {
    key: row.key,
    label: row.name,
    value: barValue(row, metric),
    valueText: valueTexts[metric],
    sub: remark ? `${quantity} · ${remark}` : quantity,
  }
}

/**
 * One row for each product, by quantity. The length passed to `rankProducts` is its limit, so none
 * is cut off.
 */
function productsCsv(products: readonly ProductSalesRow[], t: Translator): string {
  // The cells below are listed by position, so a column added or moved here must be added or moved
  // there too.
  const columns = ['product', 'unit', 'qty', 'revenue', 'cost', 'profit', 'margin'] as const
  return tableToCsv(
    columns.map((name) => t(`rc.topProducts.col.${name}`)),
    rankProducts(products, 'qty', products.length).map((row) => {
      const margin = productMargin(row)
      // Figures go in as plain numbers, without currency or percent signs: a margin of 0.4567
      // becomes 45.7. Unknown ones are null and not 0.
      return [
        row.name,
        row.unit,
        row.qty,
        row.revenue,
        row.cost,
        productProfit(row),
        margin === null ? null : percentOf(margin),
      ]
    }),
  )
}

/**
 * The length of a bar, which cannot be negative: a loss and an unknown profit both count as 0,
 * though their texts differ. The total of the ranking is summed from the same values over all
 * products, so a loss does not shrink it and inflate the other shares.
 */
const barValue = (row: ProductSalesRow, metric: ProductMetric) =>
  Math.max(0, metric === 'margin' ? (productProfit(row) ?? 0) : row[metric])
