/*
 * Shows the outstanding customer debt as a total, split by age, followed by the customers who are
 * overdue. It loads its own data through the focus hook instead of taking it from the overview,
 * because debt is counted as of now and not for the chosen period. SideLoad wraps the load and
 * hands the result to the render function, which shows nothing when the total is 0. Pressing an
 * overdue customer opens that customer's page.
 */
import type { Statements } from '../../../core/database/database'
import { useEveryFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore } from '../../../core/shop/app-store'
import { AGING_BUCKETS } from '../../../customers/kasbon/credit-rules'
import { useT } from '../../../i18n/use-t'
import { ReportNote } from '../../../reports/cards/report-section'
import { loadKasbonReceivables } from '../../../reports/overview/receivables-store'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { SectionTitle } from '../../../ui/cards/section-title'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { SideLoad } from './side-load'
import { WatchRow } from './watch-row'

/** What customers owe now, whatever the period. */
export function KasbonReceivablesSection() {
  const t = useT()
  const navigate = useNavigate()
  // The number of days allowed comes from the shop's settings and is handed on as the argument of
  // loadNow, so the ages follow the shop's own term.
  const load = useEveryFocusLoad(
    loadNow,
    useAppStore(({ settings }) => settings.kasbonDueDays),
  )
  return (
    <SideLoad load={load} title={t('kasbon.receivables')}>
      {({ total, buckets, overdue }) =>
        total > 0 && (
          <>
            <SectionTitle
              title={t('kasbon.receivables')}
              trailing={<AppText variant="heading">{formatRupiah(total)}</AppText>}
            />
            <Card>
              {AGING_BUCKETS.map((bucket) => (
                <Row key={bucket} style={LINE}>
                  <Row style={BUCKET}>
                    <StatusChip dot={false} tone={TONES[bucket]} label={t(`kasbon.bucket.${bucket}`)} />
                    <AppText variant="caption" tone="muted">
                      {t('kasbon.bucketCount', { count: buckets[bucket].count })}
                    </AppText>
                  </Row>
                  <AppText variant="label">{formatRupiah(buckets[bucket].amount)}</AppText>
                </Row>
              ))}
            </Card>
            {overdue.length > 0 && <ReportNote tone="secondary" text={t('kasbon.overdueList')} />}
            {overdue.map(({ customerId, name, days, amount }) => (
              <WatchRow
                key={customerId}
                name={name}
                onPress={() => navigate.push('customer/[id]', { id: customerId })}
              >
                <StatusChip dot={false} tone="warning" label={t('kasbon.daysLate', { days })} />
                <AppText variant="label">{formatRupiah(amount)}</AppText>
              </WatchRow>
            ))}
          </>
        )
      }
    </SideLoad>
  )
}

/**
 * The clock is read inside the function, so each run of the load measures lateness from that
 * moment. Defined outside the component, it keeps one identity across renders, as a hook that
 * compares its loader would need.
 */
const loadNow = (db: Statements, termDays: number) => loadKasbonReceivables(db, Date.now(), termDays)

/**
 * The keys have to cover each entry of AGING_BUCKETS, as the rows look up their tone here. Both
 * middle buckets share the warning tone, and danger is kept for the last one.
 */
const TONES = { CURRENT: 'neutral', D0_7: 'warning', D8_30: 'warning', D31: 'danger' } as const
const LINE: Style = { gap: 8 }
// Beside a long amount, the count goes below its chip.
const BUCKET: Style = { flex: 1, flexWrap: 'wrap', gap: '2px 8px' }
