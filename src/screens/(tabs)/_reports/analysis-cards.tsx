/*
 * Breaks the period's sales down by time, payment method, product, category and staff member, with
 * commission at the end. The cards share two helpers: Ranking drops out when it has no rows and
 * numbers the rest, and Entry draws one line with its amount and, if asked, its share of the
 * whole. Only methods and categories pass a share, measured against the revenue of their own list.
 * Nothing is loaded here; it all comes from the overview.
 */
import type { ReactNode } from 'react'
import { formatQty } from '../../../catalog/products/quantities'
import { hasFeature } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { ReportSection } from '../../../reports/cards/report-section'
import { BarChart } from '../../../reports/charts/bar-chart'
import { NamedFigure } from '../../../reports/charts/named-figure'
import { sumOf } from '../../../reports/frame/row-sums'
import type { Overview } from '../../../reports/overview/load-overview'
import { percent } from '../../../reports/overview/overview-figures'
import { buildBars } from '../../../reports/overview/trend-bars'
import { methodName } from '../../../sales/payment/method-name'
import { categoryHue } from '../../../theme/colors/color-math'
import type { Style } from '../../../theme/style'
import { useTheme, useTones } from '../../../theme/tokens'
import { SectionTitle } from '../../../ui/cards/section-title'
import { methodLook } from '../../../ui/feedback/method-look'
import { Box, Row } from '../../../ui/layout/box'
import { AnimatedBar } from '../../../ui/motion/animated-bar'
import { IconBadge } from '../../../ui/pictures/icon-badge'
import { AppText } from '../../../ui/text/app-text'
import { CommissionCard } from './commission-card'

/** When, how, what and by whom it was sold. A card with nothing to show is left out. */
export function AnalysisCards({ overview }: { overview: Overview }) {
  const t = useT()
  const locale = useLocale()
  const theme = useTheme()
  const toneOf = useTones()
  const { trend, range, methods, products, categories, staff } = overview.report
  // The report's range is spread in last, so it wins over a range the overview might carry itself.
  // The unit that comes back with the bars picks the title, so title and bars agree on days or
  // months.
  const { bars, unit } = buildBars(trend, { ...overview, range })
  const trendTitle = t(unit === 'day' ? 'report.trendDay' : 'report.trendMonth')
  // Hues are picked with the whole list of names at hand, so the list is built once for all rows.
  // A category without a name stands in it as an empty string, which keeps the list the same
  // length as the rows.
  const categoryNames = categories.map(({ name }) => name ?? '')

  return (
    <>
      {bars.length > 0 && (
        <Box style={TREND}>
          <SectionTitle title={trendTitle} />
          <BarChart bars={bars} accessibilityLabel={trendTitle} />
        </Box>
      )}
      <Ranking title={t('report.methods')} rows={methods}>
        {({ method, orders, revenue }) => (
          <Entry
            leading={<IconBadge {...methodLook(method)} size={36} />}
            label={method ? methodName(method, t) : '-'}
            sub={t('transactions.count', { count: orders })}
            value={revenue}
            share={{ whole: sumOf(methods, 'revenue'), color: toneOf(methodLook(method).tone).fg }}
          />
        )}
      </Ranking>
      <Ranking title={t('report.topProducts')} rows={products}>
        {(product, place) => (
          <Entry
            leading={
              <AppText variant="label" tone="muted" style={PLACE}>
                {place}
              </AppText>
            }
            label={product.name}
            sub={`${formatQty(product.qty, locale)} ${product.unit}`}
            value={product.revenue}
          />
        )}
      </Ranking>
      <Ranking title={t('report.categories')} rows={categories}>
        {({ name, revenue }) => {
          // The null name means no category and gets the muted text colour in place of a hue. The
          // one colour goes to both the swatch and the bar, which ties the two together.
          const color = name === null ? theme.textMuted : categoryHue(name, categoryNames)
          return (
            <Entry
              leading={<Box style={SWATCH} frame={{ backgroundColor: color }} />}
              label={name ?? t('report.noCategory')}
              value={revenue}
              share={{ whole: sumOf(categories, 'revenue'), color }}
            />
          )
        }}
      </Ranking>
      <Ranking title={t('report.staff')} rows={hasFeature('staffName') ? staff : []}>
        {({ name, orders, revenue }) => (
          <Entry label={name} sub={t('report.staffOrders', { count: orders })} value={revenue} />
        )}
      </Ranking>
      {overview.commission.length > 0 && <CommissionCard overview={overview} />}
    </>
  )
}

/**
 * The second argument given to children is the place counted from 1, ready to be shown.
 */
interface RankingProps<Item> {
  title: string
  rows: readonly Item[]
  children: (row: Item, place: number) => ReactNode
}

/**
 * Returning null for an empty list is what removes the card along with its title. The staff card
 * relies on this: without the feature it passes an empty array. Rows keep the order they arrive
 * in, so any ranking must be done beforehand. The index is the key, so a place keeps its element
 * when the figures change.
 */
function Ranking<Item>({ title, rows, children }: RankingProps<Item>) {
  if (rows.length === 0) return null
  return (
    <ReportSection title={title}>
      <Box role="list" style={LIST}>
        {[...rows.entries()].map(([place, row]) => (
          <Box key={place} role="listitem" style={ENTRY}>
            {children(row, place + 1)}
          </Box>
        ))}
      </Box>
    </ReportSection>
  )
}

/**
 * Leaving out share removes both the percentage and the bar. Its whole is the sum that value is
 * measured against, in the same money unit.
 */
interface EntryProps {
  leading?: ReactNode
  label: string
  sub?: string
  value: number
  share?: { whole: number; color: string }
}

function Entry({ leading, label, sub, value, share }: EntryProps) {
  // Without a share the whole falls back to 0 and the result goes unused. With one, the bar is
  // drawn at no less than 2 percent so that a tiny share stays visible: 1 percent fills 0.02 of
  // the track but still reads "1%", while 40 percent fills 0.4. The bar is hidden from screen
  // readers because the text already gives the number.
  const pct = percent(value, share?.whole ?? 0)
  return (
    <>
      <Row style={LINE}>
        {leading}
        <NamedFigure label={label} sub={sub} value={formatRupiah(value)} share={undefined} />
        {share && <AppText variant="caption" tone="secondary" style={PERCENT}>{`${pct}%`}</AppText>}
      </Row>
      {share && (
        <Box aria-hidden>
          <AnimatedBar height={6} value={Math.max(pct, 2) / 100} color={share.color} />
        </Box>
      )}
    </>
  )
}

const TREND: Style = { gap: 8 }
const LIST: Style = { gap: 12 }
const ENTRY: Style = { gap: 6 }
const LINE: Style = { gap: 10 }
/**
 * The minimum width keeps names aligned when places go from one digit to two.
 */
const PLACE: Style = { minWidth: 22, flexShrink: 0, textAlign: 'center' }
const SWATCH: Style = { width: 10, height: 10, borderRadius: 5, flexShrink: 0 }
/**
 * The width is in em so that it grows with the caption's font size, and end alignment lines up the
 * percent signs.
 */
const PERCENT: Style = { minWidth: '2.6em', flexShrink: 0, textAlign: 'end' }
