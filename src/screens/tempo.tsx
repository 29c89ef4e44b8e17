/*
 * Shows what customers owe on credit sales, with a summary above and one card per customer. The
 * loader reads the rows, groups them by customer and measures them against the present moment.
 * Summary and cards work from that one list, so their figures belong to the same load. Pressing a
 * card opens the customer's own page.
 */
import type { Statements } from '../core/database/database'
import { useFocusLoad } from '../core/database/use-focus-load'
import { formatRupiah } from '../core/format/money'
import { useNavigate } from '../core/routes/navigate'
import { useAppStore } from '../core/shop/app-store'
import { type TempoCustomer, tempoByCustomer, tempoTotals } from '../editions/trade/tempo/tempo-rules'
import { loadTempoRows } from '../editions/trade/tempo/tempo-store'
import { useDates } from '../i18n/use-dates'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { StatTiles } from '../ui/cards/stat-tiles'
import { StatusChip } from '../ui/feedback/status-chip'
import { Row } from '../ui/layout/box'
import { RecordRow } from '../ui/lists/record-row'
import { ListPage } from '../ui/page/list-page'
import { Icon } from '../ui/pictures/icon'
import { AppText } from '../ui/text/app-text'

/** Who still owes on credit sales, project by project. */
export function TempoScreen() {
  const t = useT()
  // The number of due days comes from the shop's settings and is handed to the loader, because
  // which sales count as late depends on it.
  const dueDays = useAppStore(({ settings }) => settings.kasbonDueDays)
  const customers = useFocusLoad(listTempoCustomers, dueDays)
  return (
    <ListPage
      load={customers}
      maxColumns={1}
      above={(list) => (
        <>
          <AppText tone="secondary">{t('bgn.tempo.intro')}</AppText>
          {list.length > 0 && <TempoSummary customers={list} />}
        </>
      )}
      renderRow={(customer) => <TempoCard customer={customer} />}
      empty={{ art: 'reports', compact: true, title: t('bgn.tempo.empty') }}
    />
  )
}

/**
 * Lateness is measured at the moment of loading. A page left open keeps those figures until it
 * loads again.
 */
async function listTempoCustomers(db: Statements, dueDays: number) {
  const customers = tempoByCustomer(await loadTempoRows(db, dueDays), Date.now())
  // The list goes by an id on each row, while the grouped customers carry customerId, so the same
  // value is set under both names.
  return customers.map((customer) => ({ ...customer, id: customer.customerId }))
}

/**
 * Shown only when the list has customers, so the totals are never taken over an empty list.
 */
function TempoSummary({ customers }: { customers: readonly TempoCustomer[] }) {
  const t = useT()
  // The total called customers is a number and is renamed to count, since the list already has
  // that name here. The overdue tile turns to the danger tone only above zero.
  const { owed, overdue, customers: count, sales } = tempoTotals(customers)
  return (
    <>
      <StatTiles
        stats={[
          { label: t('bgn.tempo.owed'), value: formatRupiah(owed) },
          {
            label: t('bgn.tempo.overdue'),
            value: formatRupiah(overdue),
            tone: overdue > 0 ? 'danger' : undefined,
          },
        ]}
      />
      <AppText variant="caption" tone="muted">
        {t('bgn.tempo.customers', { count, sales })}
      </AppText>
    </>
  )
}

/**
 * The chips answer two separate questions, so a customer can have both, one or neither. Lateness
 * is tested against null and not for truth, so a value of 0 days would still show its chip. The
 * limit chip needs an amount above zero. The row around them is left out when neither applies, so
 * it takes no space.
 */
function TempoCard({ customer }: { customer: TempoCustomer }) {
  // These amounts are for the customer as a whole. The project lines at the end of the card take
  // their own owed and sales from each project, and that inner owed hides this one. A credit limit
  // of null or 0 leaves the limit out of the subtitle.
  const { customerId, name, owed, overdue, nextDueAt, creditLimit, lateDays, overLimit, projects } = customer
  const t = useT()
  const dates = useDates()
  const navigate = useNavigate()
  return (
    <RecordRow
      title={name}
      subtitle={[
        t('bgn.tempo.nextDue', { date: dates.date(nextDueAt) }),
        creditLimit ? t('bgn.tempo.limit', { limit: formatRupiah(creditLimit) }) : null,
      ]}
      amount={formatRupiah(owed)}
      trailing={<Icon name="chevron-forward" size={18} style={CHEVRON} />}
      label={`${name} ${formatRupiah(owed)}. ${t('bgn.tempo.pay')}`}
      onPress={() => navigate.push('customer/[id]', { id: customerId })}
    >
      {(lateDays !== null || overLimit > 0) && (
        <Row style={CHIPS}>
          {lateDays !== null && (
            <StatusChip
              tone="danger"
              dot={false}
              label={`${t('bgn.tempo.late', { days: lateDays })} · ${formatRupiah(overdue)}`}
            />
          )}
          {overLimit > 0 && (
            <StatusChip
              tone="warning"
              dot={false}
              label={t('bgn.tempo.overLimit', { amount: formatRupiah(overLimit) })}
            />
          )}
        </Row>
      )}
      {projects.map(({ project, owed, sales }) => (
        <AppText key={project ?? ''} variant="caption">
          {t('bgn.tempo.project', {
            project: project ?? t('bgn.tempo.noProject'),
            amount: formatRupiah(owed),
            count: sales,
          })}
        </AppText>
      ))}
    </RecordRow>
  )
}

/**
 * Both chips can carry long amounts, so they may wrap onto a second line on a narrow screen.
 */
const CHIPS: Style = { flexWrap: 'wrap', gap: 6 }
const CHEVRON: Style = { opacity: 0.5 }
