/*
 * Draws the two cards at the top of the bill page: one with tenant, period and due date, the other
 * with lines, totals and payments. Both derive their status figures from billState with the `now`
 * they are handed, so they agree on whether the bill is late. The second card can also remove a
 * line, after which it asks the page to reload and is drawn from the new detail.
 */
import { useState } from 'react'
import { formatQty } from '../../../../catalog/products/quantities'
import { useDatabase } from '../../../../core/database/database-context'
import { formatReceiptDate } from '../../../../core/format/clock'
import { formatRupiah } from '../../../../core/format/money'
import { billState, isEditable } from '../../../../editions/kos/billing/bill-state'
import { periodLabel } from '../../../../editions/kos/billing/period-texts'
import { isMeasured, signedAmount } from '../../../../editions/kos/bills/bill-lines'
import { BillStatusChip } from '../../../../editions/kos/bills/bill-row'
import { removeBillLine } from '../../../../editions/kos/bills/bill-store'
import type { BillPayment, KosBillDetail } from '../../../../editions/kos/bills/bill-types'
import { KOS_REFUSALS } from '../../../../editions/kos/kos-error'
import { DEPOSIT_NOTE } from '../../../../editions/kos/sale/deposit-payments'
import { useLocale, useT } from '../../../../i18n/use-t'
import { dateText } from '../../../../reports/maths/date-texts'
import { methodName } from '../../../../sales/payment/method-name'
import type { Style } from '../../../../theme/style'
import { Card } from '../../../../ui/cards/card'
import { Divider } from '../../../../ui/cards/divider'
import { KeyValueRow } from '../../../../ui/cards/key-value-row'
import { SectionTitle } from '../../../../ui/cards/section-title'
import { IconButton } from '../../../../ui/controls/icon-button'
import { useAction } from '../../../../ui/controls/use-action'
import { Box, Row } from '../../../../ui/layout/box'
import { showAfterTap } from '../../../../ui/layout/bring-into-view'
import { AppText } from '../../../../ui/text/app-text'
import { ErrorText } from '../../../../ui/text/error-text'

interface BillCardProps {
  /**
   * `now` is the moment the detail was loaded, in milliseconds. Passing another clock to one of
   * the cards could make them disagree about lateness.
   */
  detail: KosBillDetail
  now: number
}

export function BillHead({ detail: { bill, orderNumber }, now }: BillCardProps) {
  const t = useT()
  const locale = useLocale()
  // `late` drives the outline, the colour of the due date and the caption with the days, so these
  // three appear and vanish together.
  const { status, late, daysLate } = billState(bill, now)
  return (
    <Card outline={late && 'danger'}>
      <Box>
        <SectionTitle title={bill.tenantName ?? '-'} trailing={<BillStatusChip status={status} />} />
        <AppText tone="secondary">{`${bill.subject} · ${periodLabel(bill.periodStart, bill.periodEnd, locale)}`}</AppText>
      </Box>
      <KeyValueRow
        label={t('kos.bill.due')}
        value={dateText(bill.dueAt, locale)}
        tone={late ? 'danger' : undefined}
      />
      {late && (
        <AppText variant="caption" tone="danger">
          {t('kos.bill.lateDays', { days: daysLate })}
        </AppText>
      )}
      {orderNumber && <KeyValueRow label={t('kos.bill.number')} value={orderNumber} />}
    </Card>
  )
}

/**
 * The total, the refund and the paid sum are separate rows, and a refund is shown negated. What
 * remains is listed only while the status is OPEN. A measured line also shows its working, such as
 * 12, kWh, × and the price; an empty unit is filtered out so that no double space is left. The
 * rent line never gets a remove button, even while the bill is editable.
 */
export function BillLines({ detail, now, reload }: BillCardProps & { reload: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const locale = useLocale()
  const { bill, lines, payments } = detail
  const { paid, remaining, late } = billState(bill, now)
  // useState keeps the lines of the first render and ignores later ones, which makes them the
  // yardstick for what is new. Opened with rent and water, a bill that reloads with parking added
  // has one id not found here, and only that row gets the showAfterTap ref. Reading `lines`
  // directly would leave nothing to compare with.
  const [linesAtOpening] = useState(lines)
  // `finally` reloads after a refusal as well, so a line or state that changed meanwhile is shown
  // as it now is. The rejection still travels on to useAction, whose error is printed below the
  // lines.
  const remove = useAction((lineId: string) => removeBillLine(db, bill.id, lineId).finally(reload), {
    refusals: [KOS_REFUSALS],
  })
  // Builds one line of text per payment: date, source and amount. A payment whose note equals
  // DEPOSIT_NOTE is named as coming from the deposit, whatever its method. Otherwise 'OTHER' is
  // shown under the name of 'TRANSFER'; the stored method isn't touched.
  const paymentText = ({ at, method, amount, note }: BillPayment) =>
    [
      formatReceiptDate(at),
      note === DEPOSIT_NOTE
        ? t('kos.bill.fromDeposit')
        : methodName(method === 'OTHER' ? 'TRANSFER' : method, t),
      formatRupiah(amount),
    ].join(' · ')

  return (
    <Card>
      {lines.map((line) => (
        // The form that adds a line folds up below: the page would be left at the kuitansi.
        <Row
          key={line.id}
          ref={linesAtOpening.some(({ id }) => id === line.id) ? undefined : showAfterTap}
          style={LINE}
        >
          <Box style={NAME}>
            <AppText>{line.name}</AppText>
            {isMeasured(line) && (
              <AppText variant="caption" tone="muted">
                {[formatQty(line.qty, locale), line.unit, '×', formatRupiah(line.price)]
                  .filter(Boolean)
                  .join(' ')}
              </AppText>
            )}
          </Box>
          {isEditable(bill) && line.kind !== 'RENT' && (
            <IconButton
              icon="close-circle-outline"
              label={t('kos.bill.removeLine', { name: line.name })}
              style={REMOVE}
              onPress={() => void remove.run(line.id)}
            />
          )}
          <AppText variant="label" tone={line.kind === 'DISCOUNT' ? 'success' : 'default'}>
            {signedAmount(line)}
          </AppText>
        </Row>
      ))}
      <ErrorText text={remove.error} />
      <Divider />
      <KeyValueRow strong label={t('kos.bill.total')} value={formatRupiah(bill.total)} />
      {bill.refunded > 0 && <KeyValueRow label={t('detail.refunded')} value={formatRupiah(-bill.refunded)} />}
      {paid > 0 && <KeyValueRow label={t('kos.bill.paid')} value={formatRupiah(paid)} />}
      {bill.status === 'OPEN' && (
        <KeyValueRow
          label={t('kos.bill.remaining')}
          value={formatRupiah(remaining)}
          tone={late ? 'danger' : undefined}
        />
      )}
      {payments.length > 0 && (
        <AppText variant="caption" tone="secondary" style={LINES}>
          {payments.map(paymentText).join('\n')}
        </AppText>
      )}
      {isEditable(bill) && (
        <AppText variant="caption" tone="muted">
          {t('kos.bill.editableHint')}
        </AppText>
      )}
    </Card>
  )
}

/**
 * The scroll margin leaves 16 units of room around a row that is scrolled into view, so a new line
 * doesn't stick to the edge.
 */
const LINE: Style = { gap: 4, scrollMargin: 16 }
const NAME: Style = { flex: 1 }
/**
 * The negative margin takes back some of the button's height, so removable lines need not stand
 * taller than the rent line.
 */
const REMOVE: Style = { marginBlock: -6 }
/**
 * Payments are joined with '\n', and 'pre-line' is what keeps those breaks. Without it they would
 * run on as one paragraph.
 */
const LINES: Style = { whiteSpace: 'pre-line' }
