import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah } from '../../../core/format/money'
import { openShiftId } from '../../../core/shop/open-shift-store'
import type { TextKey } from '../../../i18n/dictionaries'
import { useTermT } from '../../../i18n/use-t'
import { type HeldDeposit, refundFor } from './deposit-rules'

/**
 * Words what becomes of a deposit, for the question before a cancel or a no-show. `fromDrawer` says that
 * `{amount}` is noted as leaving the drawer, so it is used only where that is true or there is no deposit.
 */
export function useDepositOutcome(): (held: HeldDeposit, kept: number, fromDrawer: TextKey) => string {
  const t = useTermT()
  const shiftId = useFocusLoad(openShiftId).data
  return ({ deposit, depositMethod }, kept, fromDrawer) =>
    deposit === 0 || (kept === 0 && depositMethod === 'CASH' && shiftId)
      ? t(fromDrawer, { amount: formatRupiah(deposit) })
      : t('fee.keptNote', { kept: formatRupiah(kept), refund: formatRupiah(refundFor(deposit, kept)) })
}
