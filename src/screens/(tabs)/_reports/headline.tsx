/*
 * Shows the main figures of the period: revenue in a large card, then four tiles for gross profit,
 * expenses, net profit and cash in. The profits and the margin are derived from the report
 * together with the extras, while the rest is read from the report as it stands. The skeleton
 * shares the tile grid with the real content, so both switch between two and four columns at the
 * same width.
 */
import type { ReactNode } from 'react'
import { formatQty } from '../../../catalog/products/quantities'
import { takesDeposits } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { useLocale, useT } from '../../../i18n/use-t'
import { ReportNote } from '../../../reports/cards/report-section'
import type { Overview } from '../../../reports/overview/load-overview'
import { derive } from '../../../reports/overview/overview-figures'
import type { ToneName } from '../../../theme/colors/tones'
import type { Style } from '../../../theme/style'
import { useCardStyles } from '../../../ui/cards/card'
import { HeroCard } from '../../../ui/cards/hero-card'
import { Skeleton } from '../../../ui/feedback/placeholders'
import { Box, Row } from '../../../ui/layout/box'
import { columnsFor } from '../../../ui/layout/layout'
import type { IconName } from '../../../ui/pictures/icon'
import { IconBadge } from '../../../ui/pictures/icon-badge'
import { AppText } from '../../../ui/text/app-text'
import { FitText } from '../../../ui/text/fit-text'

/** What was sold, and what is left of it. */
export function Headline({ overview, width }: { overview: Overview; width: number }) {
  const t = useT()
  const locale = useLocale()
  const { report, extras, periodLabel } = overview
  // Both profits can be below zero, and their tiles then turn to the danger tone.
  const { grossProfit, netProfit, margin } = derive(report, extras)
  // An amount that is undefined adds nothing to the note, whereas an amount of 0 is still
  // mentioned. If none is present, the joined note is an empty string and the tile leaves the line
  // out.
  const netNote = (['konterIncome', 'forfeitedDeposits', 'stockLoss'] as const).flatMap((name) => {
    const amount = extras[name]
    return amount === undefined ? [] : t(`report.netNote.${name}`, { amount: formatRupiah(amount) })
  })
  // The line stands alone as the caption unless there is tax, in which case it becomes the first
  // of two lines.
  const sold = `${t('transactions.count', { count: report.orders })} · ${t('report.itemsSold', { count: formatQty(report.itemsSold, locale) })}`
  return (
    <>
      <HeroCard
        label={`${t('report.revenue')} · ${periodLabel}`}
        value={formatRupiah(report.revenue)}
        caption={report.tax > 0 ? [sold, t('report.taxNote', { amount: formatRupiah(report.tax) })] : sold}
      />
      <Tiles width={width}>
        <Stat
          icon="trending-up"
          tone="green"
          label={t('report.grossProfit')}
          value={grossProfit}
          note={t('report.margin', { percent: Math.round(margin * 100) })}
          negative={grossProfit < 0}
        />
        <Stat icon="wallet-outline" tone="orange" label={t('report.expenses')} value={report.expenses} />
        <Stat
          icon="stats-chart"
          tone="blue"
          label={t('report.netProfit')}
          value={netProfit}
          note={netNote.join(' · ')}
          negative={netProfit < 0}
        />
        <Stat
          icon="cash-outline"
          tone="teal"
          label={t('report.cashIn')}
          value={report.cashIn}
          note={joinPresent([t('report.cashInHint'), takesDeposits() && t('report.cashInDeposits')])}
        />
      </Tiles>
      {report.uncostedLines > 0 && (
        <ReportNote tone="danger" text={t('report.costWarning', { count: report.uncostedLines })} />
      )}
    </>
  )
}

/**
 * The placeholder tiles are 96 high, the minimum height of a real tile, which limits the jump when
 * the figures arrive.
 */
export function HeadlineSkeleton({ width }: { width: number }) {
  return (
    <>
      <Skeleton height={132} radius={16} />
      <Tiles width={width}>
        {[1, 2, 3, 4].map((tile) => (
          <Skeleton key={tile} height={96} radius={16} />
        ))}
      </Tiles>
      <Skeleton height={160} radius={16} />
    </>
  )
}

/** Four in a row or two, never three. */
function Tiles({ width, children }: { width: number; children: ReactNode }) {
  // Room for three columns still gives two, because four tiles in threes would leave one alone on
  // the second row. The four-column style comes last in the array to override the two-column one.
  return <Box style={[TILES, columnsFor(width, 160, 4, 8) === 4 && FOUR_ACROSS]}>{children}</Box>
}

/**
 * Whether a figure counts as negative is told by the caller and not read from the value, so a tile
 * that doesn't pass it, such as expenses, keeps the default tone.
 */
interface StatProps {
  icon: IconName
  tone: ToneName
  label: string
  value: number
  note?: string
  negative?: boolean
}

/**
 * The amount is fitted to the tile by shrinking to no less than 0.6 of its size, so a long sum in
 * a narrow column stays legible. The group is labelled with the same text as its caption.
 */
function Stat({ icon, tone, label, value, note, negative = false }: StatProps) {
  const { card } = useCardStyles()
  return (
    <Box role="group" aria-label={label} style={[card, TILE]}>
      <Row style={NAME}>
        <IconBadge icon={icon} tone={tone} size={28} />
        <AppText variant="caption" tone="secondary">
          {label}
        </AppText>
      </Row>
      <FitText
        variant="heading"
        minScale={0.6}
        tone={negative ? 'danger' : 'default'}
        text={formatRupiah(value)}
      />
      {note && <ReportNote text={note} />}
    </Box>
  )
}

/**
 * A minimum of 0 lets the columns become narrower than their content, which keeps them equally
 * wide even when one holds a long amount.
 */
const TILES: Style = { display: 'grid', gridTemplateColumns: 'repeat(2, minmax(0, 1fr))', gap: 8 }
const FOUR_ACROSS: Style = { gridTemplateColumns: 'repeat(4, minmax(0, 1fr))' }
const TILE: Style = { gap: 4, padding: 12, minHeight: 96 }
/**
 * The minimum height reserves space for a label that wraps, so the amounts of neighbouring tiles
 * stay level.
 */
const NAME: Style = { gap: 8, minHeight: 36 }
