/*
 * Ties the shared void button to the ledger: that button hands over the reason, and the action
 * here adds the transaction and the user, voids it and then reloads.
 */
import { useDatabase } from '../../../core/database/database-context'
import { useUserId } from '../../../core/shop/app-store'
import { KONTER_REFUSALS } from '../../../editions/konter/ledger/konter-error'
import { voidKonterTxn } from '../../../editions/konter/ledger/txn-store'
import { useT } from '../../../i18n/use-t'
import { useAction } from '../../../ui/controls/use-action'
import { VoidButton } from '../../../ui/pin/void-button'

/** Voids a transaction once the owner has given their PIN. */
export function VoidTxnButton({ id, reload }: { id: string; reload: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  // The reason arrives as an argument of the run, so no state is kept here. A void that fails
  // skips the reload.
  const undo = useAction((reason: string) => voidKonterTxn(db, { id, reason, userId }).then(reload), {
    refusals: [KONTER_REFUSALS],
  })
  return (
    <VoidButton
      label={t('konter.voidAction')}
      message={t('konter.voidBody')}
      reasonLabel={t('konter.voidReason')}
      action={undo}
    />
  )
}
