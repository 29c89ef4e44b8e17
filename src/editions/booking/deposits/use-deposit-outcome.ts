import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah } from '../../../core/format/money'
import { openShiftId } from '../../../core/shop/open-shift-store'
import type { TextKey } from '../../../i18n/dictionaries'
import { useTermT } from '../../../i18n/use-t'
import { type HeldDeposit, refundFor } from './deposit-rules'
import { givenBack } from './given-back'

/**
 * Words what becomes of a deposit, for the question before a cancel or a no-show. `fromDrawer` says that
 * `{amount}` is noted as leaving the drawer, so it is used only where that is true. Without a deposit only its
 * first sentence is, which says what happens to the booking.
 */
export function useDepositOutcome(): (held: HeldDeposit, kept: number, fromDrawer: TextKey) => string {
  const t = useTermT()
  const shiftId = useFocusLoad(openShiftId).data
  return ({ deposit, depositMethod }, kept, fromDrawer) => {
    const said = t(fromDrawer, { amount: formatRupiah(deposit) })
    if (deposit === 0) return said.slice(0, said.indexOf('.') + 1)
    if (kept === 0 && depositMethod === 'CASH' && shiftId) return said
    return t('fee.keptNote', {
      kept: formatRupiah(kept),
      refund: givenBack(refundFor(deposit, kept), depositMethod, t),
    })
  }
}
