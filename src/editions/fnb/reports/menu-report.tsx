/*
 * Turns one load of sold products, unsold names and add-on rows into the figures, bar lists and
 * CSV of the menu report. `loadMenu` reads the chosen range, and the function given to
 * `ReportScaffold` works out everything else from that result. The rankings and sums are made once
 * at the top of that function and shared, so the screen and the export work from the same slow
 * sellers. The lists on screen are cut short, while the sums behind them run over all loaded rows.
 */
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { ReportSection } from '../../../reports/cards/report-section'
import { HBarList } from '../../../reports/charts/h-bar-list'
import { reportFileName } from '../../../reports/frame/report-file'
import { ReportScaffold } from '../../../reports/frame/report-scaffold'
import { roundSum, sumOf } from '../../../reports/frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../../reports/frame/use-report-data'
import { loadTopProducts, type ProductSalesRow } from '../../../reports/general/sales/sold-goods-store'
import { quantityText } from '../../../reports/maths/number-texts'
import { rankProducts, slowProducts } from '../../../reports/maths/rankings'
import { useTones } from '../../../theme/tokens'
import { AppText } from '../../../ui/text/app-text'
import { loadAddonRows } from './kitchen-rows-store'

/** The dishes and add-ons that sell, and those that do not. */
export function FnbMenuReport() {
  const t = useT()
  const locale = useLocale()
  const toneOf = useTones()
  // `loadMenu` stands at module level, so the hook is handed the same function on every render.
  const report = useReportData(loadMenu)
  const qtyText = (qty: number) => formatQty(qty, locale)
  // `value` stays a bare number for the bar, while `valueText` adds the row's own unit. Add-on
  // bars carry no `valueText` and rely on the `format` of their list.
  const barOf = ({ key, name, qty, unit, revenue }: ProductSalesRow) => ({
    key,
    label: name,
    value: qty,
    valueText: quantityText(qty, unit, locale),
    sub: formatRupiah(revenue),
  })
  // The cells follow the five CSV headings: kind, name, qty, revenue, orders. The last is left
  // blank because only add-on rows fill in an order count. The numbers stay unformatted, and each
  // `kind` needs its own `rf.menu.kind.` text.
  const csvRowsOf = (kind: 'top' | 'slow', products: readonly ProductSalesRow[]) =>
    products.map(({ name, qty, revenue }) => [t(`rf.menu.kind.${kind}`), name, qty, revenue, ''])
  return (
    <ReportScaffold report={report} title={t('rf.menu.title')} description={t('rf.menu.intro')}>
      {({ products, unsold, addons }, { range }) => {
        // With no product sold there are no figures, sections or export, even if `unsold` or
        // `addons` hold something.
        if (products.length === 0) return null
        const best = rankProducts(products, 'qty')
        // `slowProducts` is given `best` as well, so the ranking has to come first. The result may
        // be empty, and its section is then left out.
        const slow = slowProducts(products, best, 8)
        // Summed over all products and passed as the `total` of the top list, so its bars are set
        // against everything sold, not just against the dishes listed.
        const units = sumOf(products, 'qty')
        // This covers every add-on, although the list shows the first 8 only.
        const addonQty = sumOf(addons, 'qty')
        // `unsold.count` can be higher than the number of names that came with it. With a count of
        // 25 and 20 names, the text ends in " +5"; when both are equal, nothing is added.
        const unnamed = unsold.count - unsold.names.length
        // For the add-on revenue figure `roundSum` runs once, after adding. The list and the CSV
        // round each row by itself, so where rows hold fractions they need not add up exactly to
        // that figure.
        return {
          kpis: [
            { key: 'units', label: t('rf.menu.units'), value: qtyText(units) },
            { key: 'kinds', label: t('rf.menu.kinds'), value: String(products.length) },
            { key: 'aq', label: t('rf.menu.addonQty'), value: qtyText(addonQty) },
            {
              key: 'ar',
              label: t('rf.menu.addonRevenue'),
              value: formatRupiah(roundSum(sumOf(addons, 'revenue'))),
            },
          ],
          sections: (
            <>
              <ReportSection title={t('rf.menu.topTitle')} note={t('rf.menu.topNote')}>
                <HBarList items={best.map(barOf)} total={units} format={qtyText} />
              </ReportSection>
              {slow.length > 0 && (
                <ReportSection title={t('rf.menu.slowTitle')} note={t('rf.menu.slowNote')}>
                  <HBarList
                    items={slow.map(barOf)}
                    format={qtyText}
                    showShare={false}
                    color={toneOf('orange').fg}
                  />
                </ReportSection>
              )}
              {unsold.count > 0 && (
                <ReportSection
                  title={t('rf.menu.unsoldTitle', { count: unsold.count })}
                  note={t('rf.menu.unsoldNote')}
                >
                  <AppText>{unsold.names.join(', ') + (unnamed > 0 ? ` +${unnamed}` : '')}</AppText>
                </ReportSection>
              )}
              <ReportSection title={t('rf.menu.addonTitle')} note={t('rf.menu.addonNote')}>
                {addons.length === 0 ? (
                  <AppText tone="secondary">{t('rf.menu.addonNone')}</AppText>
                ) : (
                  <HBarList
                    items={addons.slice(0, 8).map(({ name, n, qty, revenue }) => ({
                      key: name,
                      label: name,
                      value: qty,
                      sub: t('rf.menu.addonSub', { orders: n, revenue: formatRupiah(roundSum(revenue)) }),
                    }))}
                    total={addonQty}
                    format={qtyText}
                    color={toneOf('violet').fg}
                  />
                )}
              </ReportSection>
            </>
          ),
          // Built only when called. The top part passes `products.length` instead of the default
          // used on screen, and all add-ons are written, not just 8. The kind cell tells the three
          // groups apart in the one table.
          exportCsv: () => ({
            filename: reportFileName('menu', range),
            csv: tableToCsv(
              (['kind', 'name', 'qty', 'revenue', 'orders'] as const).map((name) => t(`rf.menu.col.${name}`)),
              [
                ...csvRowsOf('top', rankProducts(products, 'qty', products.length)),
                ...csvRowsOf('slow', slow),
                ...addons.map(({ name, n, qty, revenue }) => [
                  t('rf.menu.kind.addon'),
                  name,
                  qty,
                  roundSum(revenue),
                  n,
                ]),
              ],
            ),
          }),
        }
      }}
    </ReportScaffold>
  )
}

async function loadMenu({ db, range: { from, to } }: ReportLoaderContext) {
  // The product query finishes before the add-on query starts. The spread puts the product fields
  // beside `addons`, which is the shape the render function takes apart.
  return { ...(await loadTopProducts(db, from, to)), addons: await loadAddonRows(db, from, to) }
}
