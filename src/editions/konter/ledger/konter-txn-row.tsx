/*
 * Draws one transaction as a pressable row: what it was and for whom, its number and time, the
 * account, and a sum. That sum is worked out again from the amounts of the transaction, while the
 * profit below it is the one stored at booking. A void puts its chip in place of the profit and
 * strikes the sum.
 */
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useCan } from '../../../core/shop/app-store'
import { useDates } from '../../../i18n/use-dates'
import { useT } from '../../../i18n/use-t'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { RecordRow } from '../../../ui/lists/record-row'
import { AppText } from '../../../ui/text/app-text'
import { KONTER_TYPE_ICON, KONTER_TYPE_TONE, typeLabel } from '../konter-looks'
import { konterEffect } from './konter-rules'
import type { KonterTxn } from './txn-store'

/** One transaction of a day, with the cash that changed hands; it leads to its slip. */
export function KonterTxnRow({ txn }: { txn: KonterTxn }) {
  const t = useT()
  const dates = useDates()
  const navigate = useNavigate()
  // Without this right the profit is left out, but the void chip shows to everybody.
  const seesProfit = useCan('viewCost')
  // The row shows one of the two: for a withdrawal of 500,000 with a fee of 5000 it is the 500,000
  // handed out, for any other type what the customer paid.
  const { customerGets, customerPays } = konterEffect(txn)
  const isVoid = txn.status === 'VOID'
  return (
    <RecordRow
      icon={KONTER_TYPE_ICON[txn.type]}
      iconTone={KONTER_TYPE_TONE[txn.type]}
      title={[typeLabel(t, txn.type), txn.productName, txn.destination, txn.customerName]
        .filter(Boolean)
        .join(' · ')}
      // It ends in the number that a customer asks about.
      wholeTitle
      subtitle={[txn.number, dates.time(txn.createdAt)]}
      captions={[txn.accountName]}
      amount={formatRupiah(txn.type === 'TARIK_TUNAI' ? customerGets : customerPays)}
      underAmount={
        isVoid ? (
          <StatusChip tone="danger" label={t('konter.void')} />
        ) : (
          seesProfit && (
            <AppText variant="caption" tone={txn.profit < 0 ? 'danger' : 'success'}>
              {t('konter.feeShort', { amount: formatRupiah(txn.profit) })}
            </AppText>
          )
        )
      }
      struck={isVoid && 'amount'}
      onPress={() => navigate.push('konter/[id]', { id: txn.id })}
    />
  )
}
