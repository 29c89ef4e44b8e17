/*
 * Asks for a reason and a PIN in one prompt, then voids the transaction and reloads the page it
 * stands on. The button only opens the prompt; nothing is written before the PIN is confirmed. The
 * reason is held here and not in the prompt, so it is at hand when the confirmation arrives.
 */
import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { useUserId } from '../../../core/shop/app-store'
import { KONTER_REFUSALS } from '../../../editions/konter/ledger/konter-error'
import { voidKonterTxn } from '../../../editions/konter/ledger/txn-store'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { useAction } from '../../../ui/controls/use-action'
import { TextField } from '../../../ui/fields/text-field'
import { PinConfirm } from '../../../ui/pin/pin-prompt'
import { ErrorText } from '../../../ui/text/error-text'

/** Voids a transaction once the owner has given their PIN. */
export function VoidButton({ id, reload }: { id: string; reload: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  const [isAsking, setAsking] = useState(false)
  const [reason, setReason] = useState('')
  // The reload is chained to the void, so it runs only if the void went through. KONTER_REFUSALS
  // is handed over so that the action can put the ledger's refusals into words.
  const undo = useAction(() => voidKonterTxn(db, { id, reason, userId }).then(reload), {
    refusals: [KONTER_REFUSALS],
  })
  return (
    <>
      <ErrorText text={undo.error} />
      <Button label={t('konter.voidAction')} variant="danger" onPress={() => setAsking(true)} />
      <PinConfirm
        visible={isAsking}
        title={t('konter.voidAction')}
        message={t('konter.voidBody')}
        onConfirmed={() => undo.run().then(() => setAsking(false))}
        onCancel={() => setAsking(false)}
      >
        <TextField
          label={t('konter.voidReason')}
          autoComplete="off"
          value={reason}
          onChangeText={setReason}
        />
      </PinConfirm>
    </>
  )
}
