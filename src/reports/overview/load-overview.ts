/*
 * Gathers what the reports tab shows of one period: the report, the extra profit figures, the
 * blocks of the edition and the commission. The period is settled first, and then all the reading
 * happens within one `readSteadily` call, one step after another. `namedDays` later works on the
 * finished overview, to give a file real dates even when the period has no start.
 */
import type { Statements } from '../../core/database/database'
import { editionName } from '../../core/edition/editions'
import { hasFeature } from '../../core/edition/features'
import { addDays, type DateRange, type RangeKind, rangeFor } from '../../core/format/dates'
import { DAY, localOffsetMs } from '../../core/format/day'
import type { Locale } from '../../i18n/locale'
import type { Translator } from '../../i18n/translate'
import { readSteadily } from '../frame/steady-reading'
import { type CommissionRow, commissionRows } from './commission'
import { loadCommission } from './commission-store'
import { loadReport, type OverviewReport } from './load-report'
import type { EditionBlock, OverviewSlots } from './overview-slots'
import { loadPlExtras, type PlExtras, plExtrasFor } from './profit-extras'

/** A named period is worked out at each load: the tab may stay open over midnight. */
export type OverviewPeriod = RangeKind | { range: DateRange; label: string }

/** All that the reports tab shows of one period, with that period's name. */
export interface Overview {
  periodLabel: string
  now: number
  offsetMs: number
  report: OverviewReport
  extras: PlExtras
  /**
   * Undefined when the edition has no summary or its summary gives no rows.
   */
  edition: EditionBlock | undefined
  cards: EditionBlock[]
  commission: CommissionRow[]
}

interface Shop {
  slots: OverviewSlots
  t: Translator
  locale: Locale
}

export function loadOverview(
  db: Statements,
  period: OverviewPeriod,
  { slots, t, locale }: Shop,
): Promise<Overview> {
  // Read once, so that the range, the blocks and the result all share the same moment.
  const now = Date.now()
  const offsetMs = localOffsetMs()
  const { range, label } =
    typeof period === 'string'
      ? { range: rangeFor(period, new Date(now)), label: t(`report.range.${period}`) }
      : period
  const { from, to } = range
  const context = { db, range, now, offsetMs, t, locale }

  // The callback only reads and builds its result anew, so it can be run more than once.
  return readSteadily(db, async () => {
    const report = await loadReport(db, from, to, offsetMs)
    const extras = await loadPlExtras(db, from, to, plExtrasFor(hasFeature))
    // Only the first summary is used, while all the cards are loaded, in the order of their slots.
    const rows = await slots.summaries?.[0]?.(context)
    const title = t('polish.summary.title', { edition: editionName().replace('Tokova Pocko ', '') })
    const cards = []
    for (const loadCard of slots.cards ?? []) cards.push(await loadCard(context))
    const commission = commissionRows(await loadCommission(db, from, to))
    return {
      periodLabel: label,
      now,
      offsetMs,
      report,
      extras,
      edition: rows && { title, rows },
      cards,
      commission,
    }
  })
}

/** The days that a file names. "All time" has no calendar dates: it runs from the first sale to today. */
export function namedDays({ report: { range, trend }, offsetMs }: Overview, now: Date): DateRange {
  // A start of 0 is the mark of "All time".
  if (range.from > 0) return range
  const firstDay = trend[0]?.day
  // A day index times `DAY` is midnight UTC; taking off the offset gives local midnight. Day 1 at
  // seven hours ahead is 86,400,000 - 25,200,000 = 61,200,000. Without sales the range starts now.
  // The extra day is there because ranges end just before `to`.
  return { from: firstDay === undefined ? now.getTime() : firstDay * DAY - offsetMs, to: addDays(now, 1) }
}
