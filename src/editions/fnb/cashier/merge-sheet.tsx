/*
 * Lists the bills that can be folded into the one on the sheet, or says that there are none. A tap
 * merges at once, without a further question here.
 */
import { formatQty } from '../../../catalog/products/quantities'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { RecordRow } from '../../../ui/lists/record-row'
import { AppText } from '../../../ui/text/app-text'
import type { OpenTableBill } from '../bills/table-strip'
import { BillSheet, type BillSheetProps } from './bill-sheet'

interface MergeSheetProps extends BillSheetProps {
  /**
   * Shown as given, so the caller leaves out the sheet's own bill: mergeBills refuses to merge a
   * bill with itself.
   */
  bills: readonly OpenTableBill[]
  /**
   * Gets the order id of the tapped bill, the one that ends.
   */
  onMerge: (sourceId: string) => void
}

export function MergeSheet({ bills, onMerge, ...sheet }: MergeSheetProps) {
  const t = useT()
  const locale = useLocale()
  return (
    <BillSheet {...sheet} kind="merge">
      {bills.length === 0 && <AppText tone="secondary">{t('tb.mergeNone')}</AppText>}
      {bills.map(({ orderId, label, itemCount, total }) => (
        <RecordRow
          key={orderId}
          icon="restaurant-outline"
          iconTone="amber"
          title={label}
          subtitle={t('cashier.cartItems', { count: formatQty(itemCount, locale) })}
          amount={formatRupiah(total)}
          label={`${t('tb.mergeGo')} ${label}`}
          onPress={() => onMerge(orderId)}
        />
      ))}
    </BillSheet>
  )
}
