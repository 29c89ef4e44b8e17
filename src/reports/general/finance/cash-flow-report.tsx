/*
 * Shows, shift by shift, how the cash expected in the drawer comes about and how far the counted
 * cash is from it. loadCashFlow fetches the shifts, their single drawer entries and the cash that
 * moved outside any shift; CashFlowReport turns these into key figures, one section per shift and
 * a CSV export. Money going out is held as a positive amount and gets its minus sign only where it
 * is displayed or netted. The CSV columns and the state chips come from the tables at the end.
 */
import type { Ref } from 'react'
import { hasFeature, takesDeposits } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import type { Locale } from '../../../i18n/locale'
import type { Translator } from '../../../i18n/translate'
import { useLocale, useT, useTermT } from '../../../i18n/use-t'
import { tableToCsv } from '../../../platform/files/csv'
import { movementLabel } from '../../../sales/shifts/movement-label'
import type { Style } from '../../../theme/style'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Box, Row } from '../../../ui/layout/box'
import { useGrowingList } from '../../../ui/lists/use-growing-list'
import { AppText } from '../../../ui/text/app-text'
import type { FigureTone } from '../../cards/figure-tone'
import type { KpiItem } from '../../cards/kpi-grid'
import { ReportNote, ReportSection } from '../../cards/report-section'
import { ValueRow } from '../../cards/value-row'
import { reportFileName } from '../../frame/report-file'
import { ReportScaffold } from '../../frame/report-scaffold'
import { groupRows, sumOf } from '../../frame/row-sums'
import { type ReportLoaderContext, useReportData } from '../../frame/use-report-data'
import { dateTimeText } from '../../maths/date-texts'
import { stepText } from '../../maths/profit-loss'
import {
  ALL_SHIFTS,
  type DrawerEntry,
  loadDrawerEntries,
  loadShiftReports,
  loadUncountedCash,
  type ShiftReport,
  type UncountedCash,
} from './shift-report-store'

/** The drawer of every shift that was opened in the period. */
export function CashFlowReport() {
  const t = useT()
  const locale = useLocale()
  // `limit` only bounds how many sections are drawn. The key figures and the export work on all
  // shifts.
  const { limit, refAt } = useGrowingList(30)
  const report = useReportData(loadCashFlow)
  return (
    <ReportScaffold
      report={report}
      title={t('rc.cashFlow.title')}
      description={t('rc.cashFlow.intro')}
      emptyText={t('rc.cashFlow.none')}
    >
      {({ shifts, entriesOf, uncounted }, { range }) => {
        // Goes through every field of the record, so an amount added to UncountedCash is taken
        // into account without a change here.
        const isAllCounted = Object.values(uncounted).every((amount) => amount === 0)
        // A period without shifts is still reported if cash moved outside of them. Only when both
        // are absent is there nothing to show.
        if (shifts.length === 0 && isAllCounted) return null
        return {
          kpis: shiftKpis(shifts, t),
          sections: (
            <>
              {!isAllCounted && <UncountedSection cash={uncounted} />}
              {shifts.slice(0, limit).map((shift, place) => (
                <ShiftSection
                  key={shift.id}
                  shift={shift}
                  entries={entriesOf.get(shift.id) ?? []}
                  ref={refAt(place)}
                />
              ))}
            </>
          ),
          // Built only when the export is called. Passing undefined for the uncounted cash leaves
          // out the closing row.
          exportCsv: () => ({
            filename: reportFileName('kas', range),
            csv: shiftsCsv(shifts, isAllCounted ? undefined : uncounted, t, locale),
          }),
        }
      }}
    </ReportScaffold>
  )
}

/** They count shifts: without one they would say that nothing was sold. */
function shiftKpis(shifts: readonly ShiftReport[], t: Translator): KpiItem[] {
  if (shifts.length === 0) return []
  // An open shift has no counted cash and thus no difference, so it is in neither the sum nor the
  // count beside it.
  const closed = shifts.filter(({ countedCash }) => countedCash !== null)
  // The sum is signed: 5,000 short in one shift and 5,000 over in another give 0, which is shown
  // as balanced.
  const difference = closed.reduce((sum, { variance }) => sum + (variance ?? 0), 0)
  return [
    {
      key: 'variance',
      label: t('rc.cashFlow.variance'),
      ...differenceOf(difference, t),
      sub: t('rc.cashFlow.closedCount', { count: closed.length }),
      wide: true,
    },
    { key: 'sales', label: t('rc.cashFlow.cashSales'), value: formatRupiah(sumOf(shifts, 'cashSales')) },
    {
      key: 'out',
      label: t('rc.cashFlow.cashOut'),
      value: formatRupiah(sumOf(shifts, 'payOut') + sumOf(shifts, 'cashExpenses')),
      sub: t('rc.cashFlow.cashOutNote'),
    },
  ]
}

/**
 * Loads the three parts for one period. The entries are keyed by shift id, and a shift without
 * entries has no key, which is why the reader falls back to an empty list.
 */
async function loadCashFlow({ db, range }: ReportLoaderContext) {
  return {
    shifts: await loadShiftReports(db, range.from, range.to, ALL_SHIFTS),
    entriesOf: new Map(
      groupRows(await loadDrawerEntries(db, range.from, range.to), ({ shiftId }) => shiftId),
    ),
    uncounted: await loadUncountedCash(db, range),
  }
}

/** What came in or went out while no shift was open. */
function UncountedSection({ cash }: { cash: UncountedCash }) {
  const t = useT()
  // Expenses are negated before the rows are filtered and added, so the total is the net movement:
  // sales of 50,000 and expenses of 20,000 give 30,000. With a single row left, the total would
  // only repeat it and is not drawn.
  const rows = [
    { label: t('rc.cashFlow.cashSales'), amount: cash.cashSales },
    { label: t('rc.cashFlow.cashExpenses'), amount: -cash.cashExpenses },
    { label: t('konter.shiftLine'), amount: cash.konterCash },
  ].filter(({ amount }) => amount !== 0)
  // The later sentences appear only in editions whose features make them relevant.
  const note = [
    t('rc.cashFlow.uncountedNote'),
    ...(takesDeposits() || hasFeature('containers') ? [t('rc.cashFlow.uncountedDeposits')] : []),
    ...(hasFeature('purchase') || hasFeature('goldPricing') ? [t('rc.cashFlow.uncountedPurchases')] : []),
  ]
  return (
    <ReportSection title={t('rc.cashFlow.uncounted')} note={note.join(' ')}>
      {rows.map(({ label, amount }) => (
        <ValueRow key={label} label={label} value={movementText(amount)} />
      ))}
      {rows.length > 1 && (
        <ValueRow label={t('rs.total')} value={movementText(sumOf(rows, 'amount'))} strong />
      )}
    </ReportSection>
  )
}

/**
 * `entries` belong to this shift alone, and `ref` goes on the head row.
 */
interface ShiftSectionProps {
  shift: ShiftReport
  entries: readonly DrawerEntry[]
  ref: Ref<HTMLDivElement> | undefined
}

/**
 * Lists the drawer in the order of the calculation, from the opening balance down to the expected
 * cash. Opening, cash sales and expected cash are drawn even at zero, other movements only when
 * there are any, and counted cash and difference only when they are not null.
 */
function ShiftSection({ shift, entries, ref }: ShiftSectionProps) {
  const t = useTermT()
  const locale = useLocale()
  const { closedAt, nonCashSales, payIn, payOut, cashExpenses, konterCash, countedCash, variance } = shift
  // The chip gets the amount without its sign below, because the state itself tells whether cash
  // is over or short.
  const [stateKey, stateTone] = STATES[shift.varianceState]
  // Explains one sum by its entries, a line for each. If they do not add up to it, the remainder
  // gets a line of its own: a sum of 50,000 with entries of 20,000 and 25,000 shows 5,000 as
  // changed. The remainder can be negative.
  const entriesText = (type: DrawerEntry['type'], sum: number) => {
    const own = entries.filter((entry) => entry.type === type)
    // An expense may have been corrected since the close.
    const changed = sum - sumOf(own, 'amount')
    return [
      ...own.map((entry) => `${entryName(entry, t)}: ${formatRupiah(entry.amount)}`),
      ...(changed === 0 ? [] : [`${t('rc.cashFlow.changed')}: ${formatRupiah(changed)}`]),
    ].join('\n')
  }
  const ending =
    closedAt === null
      ? t('rc.cashFlow.open')
      : t('rc.cashFlow.until', { time: dateTimeText(closedAt, locale) })
  return (
    <ReportSection>
      <Row ref={ref} style={HEAD}>
        <Box style={TIMES}>
          <AppText as="h2" variant="heading">
            {dateTimeText(shift.openedAt, locale)}
          </AppText>
          <ReportNote text={joinPresent([ending, shift.openedBy])} tone="secondary" />
        </Box>
        <StatusChip label={t(stateKey, { amount: formatRupiah(Math.abs(variance ?? 0)) })} tone={stateTone} />
      </Row>
      <ValueRow label={t('shift.opening')} value={formatRupiah(shift.openingBalance)} />
      <ValueRow label={t('rc.cashFlow.cashSales')} value={formatRupiah(shift.cashSales)} />
      {nonCashSales !== 0 && (
        <ValueRow
          label={t('rc.cashFlow.nonCash')}
          sub={t('rc.cashFlow.nonCashNote')}
          value={formatRupiah(nonCashSales)}
        />
      )}
      {payIn > 0 && (
        <ValueRow
          label={t('rc.cashFlow.payIn')}
          sub={entriesText('PAY_IN', payIn)}
          value={movementText(payIn)}
        />
      )}
      {payOut > 0 && (
        <ValueRow
          label={t('rc.cashFlow.payOut')}
          sub={entriesText('PAY_OUT', payOut)}
          value={movementText(-payOut)}
        />
      )}
      {cashExpenses > 0 && (
        <ValueRow
          label={t('rc.cashFlow.cashExpenses')}
          sub={entriesText('EXPENSE', cashExpenses)}
          value={movementText(-cashExpenses)}
        />
      )}
      {konterCash !== 0 && <ValueRow label={t('konter.shiftLine')} value={movementText(konterCash)} />}
      <ValueRow label={t('rc.cashFlow.expected')} value={formatRupiah(shift.expectedCash)} strong />
      {countedCash !== null && (
        <ValueRow label={t('rc.cashFlow.counted')} value={formatRupiah(countedCash)} />
      )}
      {variance !== null && <ValueRow label={t('rc.cashFlow.diff')} {...differenceOf(variance, t)} />}
      {shift.notes && <ReportNote text={shift.notes} />}
    </ReportSection>
  )
}

/**
 * For an expense `name` is its own label; for other movements it is the reason that movementLabel
 * words. The count is added from two upwards, and a deleted entry stays listed with a mark.
 */
function entryName({ type, name, count, isDeleted }: DrawerEntry, t: Translator): string {
  const label = type === 'EXPENSE' ? (name ?? '') : movementLabel({ type, reason: name }, t)
  return joinPresent([label, count > 1 && `${count}×`, isDeleted && t('rc.cashFlow.deleted')])
}

/**
 * `outside` is partial because cash outside shifts has no opening, counted or expected amount.
 * Such fields become empty cells, not zeros.
 */
function shiftsCsv(
  shifts: readonly ShiftReport[],
  outside: Partial<Record<(typeof CSV_AMOUNTS)[number][1], number>> | undefined,
  t: Translator,
  locale: Locale,
): string {
  // Filtered once and then used for the heading, the shifts and the closing row, so that the
  // columns stay aligned when the konter column is left out.
  const amounts = CSV_AMOUNTS.filter(([, field]) => field !== 'konterCash' || hasFeature('konterLedger'))
  // Three leading cells come before the amounts in every row; the closing row fills the first two
  // with null to put its label in the third. Amounts are written as raw numbers, not as formatted
  // money.
  return tableToCsv(
    [
      t('rc.cashFlow.col.opened'),
      t('rc.cashFlow.col.closed'),
      t('rc.cashFlow.col.by'),
      ...amounts.map(([key]) => t(key)),
    ],
    shifts.map((shift) => [
      dateTimeText(shift.openedAt, locale),
      shift.closedAt === null ? null : dateTimeText(shift.closedAt, locale),
      shift.openedBy,
      ...amounts.map(([, field]) => shift[field]),
    ]),
    outside && [
      null,
      null,
      t('rc.cashFlow.uncounted'),
      ...amounts.map(([, field]) => outside[field] ?? null),
    ],
  )
}

/**
 * The result is spread into key figures and value rows alike, so its keys must keep the names of
 * their props. Only a shortage gets the danger tone; a surplus stays neutral.
 */
function differenceOf(amount: number, t: Translator): { value: string; tone: FigureTone } {
  return {
    value: amount === 0 ? t('shift.balanced') : movementText(amount),
    tone: amount < 0 ? 'danger' : 'default',
  }
}

/**
 * The sign is the caller's job: outflows have to be passed as negative amounts.
 */
const movementText = (amount: number) => stepText({ amount, total: false }, formatRupiah)

/**
 * Translation key and chip tone for each varianceState of a shift. `as const` keeps the keys as
 * literals, which the typed lookup in ShiftSection relies on.
 */
const STATES = {
  PENDING: ['rc.cashFlow.open', 'info'],
  BALANCED: ['shift.balanced', 'success'],
  OVER: ['shift.over', 'warning'],
  SHORT: ['shift.short', 'danger'],
} as const

/**
 * Heading key and ShiftReport field of each amount, in the order of the CSV columns. The type of
 * `outside` in shiftsCsv is derived from the field names here.
 */
const CSV_AMOUNTS = [
  ['shift.opening', 'openingBalance'],
  ['rc.cashFlow.cashSales', 'cashSales'],
  ['rc.cashFlow.payIn', 'payIn'],
  ['rc.cashFlow.payOut', 'payOut'],
  ['rc.cashFlow.cashExpenses', 'cashExpenses'],
  ['konter.shiftLine', 'konterCash'],
  ['rc.cashFlow.expected', 'expectedCash'],
  ['rc.cashFlow.counted', 'countedCash'],
  ['rc.cashFlow.diff', 'variance'],
] as const

const HEAD: Style = { alignItems: 'flex-start', gap: 8 }
/**
 * Takes the free width, so the status chip beside it stays at the end of the row.
 */
const TIMES: Style = { flex: 1, gap: 2 }
