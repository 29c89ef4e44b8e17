/*
 * Shows a bill as a pressable row and its status as a coloured chip. The row takes its status,
 * sums and lateness from billState at the time handed in and keeps no state of its own, so a bill
 * turns late on screen only when it is rendered with a later time.
 */
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useLocale, useT } from '../../../i18n/use-t'
import { dateText } from '../../../reports/maths/date-texts'
import type { StatusTone } from '../../../theme/colors/tones'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { RecordRow } from '../../../ui/lists/record-row'
import { billState, type KosBillState } from '../billing/bill-state'
import { periodLabel } from '../billing/period-texts'
import type { KosBill } from './bill-types'

interface BillRowProps {
  bill: KosBill
  now: number
  /** Without the tenant, its period names the row. */
  showTenant?: boolean
}

/** A bill in a list; it leads to its page. */
export function BillRow({ bill, now, showTenant = true }: BillRowProps) {
  const t = useT()
  const locale = useLocale()
  const navigate = useNavigate()
  // OVERDUE hides that a part was paid, so the row adds a PARTIAL chip when a late bill has money
  // on it. The amount is what remains, or the total once nothing does: a settled bill of 1,000,000
  // shows that and not 0.
  const { status, paid, remaining, late } = billState(bill, now)
  const period = periodLabel(bill.periodStart, bill.periodEnd, locale)
  return (
    <RecordRow
      title={showTenant ? `${bill.tenantName ?? '-'} · ${bill.subject}` : period}
      subtitle={showTenant && period}
      captions={[t('kos.bill.dueOn', { date: dateText(bill.dueAt, locale) })]}
      chips={
        <>
          <BillStatusChip status={status} />
          {late && paid > 0 && <BillStatusChip status="PARTIAL" />}
        </>
      }
      amount={formatRupiah(remaining > 0 ? remaining : bill.total)}
      amountTone={late ? 'danger' : undefined}
      outline={late && 'danger'}
      onPress={() => navigate.push('kos/bill/[id]', { id: bill.id })}
    />
  )
}

export function BillStatusChip({ status }: Pick<KosBillState, 'status'>) {
  const t = useT()
  // The text key is built from the status, so a new status needs a translation under the same
  // name.
  return <StatusChip label={t(`kos.bill.status.${status}`)} tone={BILL_TONE[status]} />
}

/**
 * Typed as a full record, so a status without a tone does not compile.
 */
const BILL_TONE: Record<KosBillState['status'], StatusTone> = {
  PAID: 'success',
  PARTIAL: 'warning',
  UNPAID: 'info',
  OVERDUE: 'danger',
  VOID: 'neutral',
  REFUNDED: 'neutral',
}
