/*
 * Asks which product's containers are lost, shows the deposit at stake and writes the loans off
 * after a second confirmation. The chosen product id drives everything: the item found by it
 * supplies the amounts shown, and the id goes to the store. Success is reported to the parent in
 * words; closing the sheet is the parent's task.
 */
import { useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { formatRupiah } from '../../core/format/money'
import { CONTAINER_REFUSALS, forfeitLoans } from '../../editions/trade/containers/container-loan-store'
import type { ContainerHolder } from '../../editions/trade/containers/container-loans'
import { useT } from '../../i18n/use-t'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { useAction } from '../../ui/controls/use-action'
import { Notice } from '../../ui/feedback/notice'
import { ConfirmDialog } from '../../ui/overlays/confirm-dialog'
import { Sheet } from '../../ui/overlays/sheet'
import { AppText } from '../../ui/text/app-text'
import { HeldItems } from './held-items'

interface LostSheetProps {
  holder: ContainerHolder
  onClose: () => void
  /** Told what was written off, in words. */
  onDone: (notice: string) => Promise<void>
}

/** Writes off all that a customer holds of one product, and keeps its deposit. */
export function LostSheet({ holder: { customerId, name, items }, onClose, onDone }: LostSheetProps) {
  const t = useT()
  const db = useDatabase()
  // Starting with the first item means that a customer who holds one product needs no choice.
  const [productId, setProductId] = useState(items[0]?.productId ?? '')
  const [isAsking, setAsking] = useState(false)
  const forfeit = useAction(
    async () => {
      // The notice uses the count and amount the store returns, not those on screen, so it tells
      // what was really written off.
      const { qty, amount } = await forfeitLoans(db, { customerId, productId })
      await onDone(t('agen.lostDone', { count: qty, amount: formatRupiah(amount), name }))
    },
    { refusals: [CONTAINER_REFUSALS] },
  )
  const item = items.find((held) => held.productId === productId)
  // Stands after the hooks, whose order must not change between renders. It applies when there are
  // no items, or when a new holder no longer has the chosen product.
  if (!item) return null
  const amount = formatRupiah(item.deposit)

  // The button in the sheet only opens the dialog; the write-off itself is the action handed to
  // the dialog.
  return (
    <>
      <Sheet
        visible
        onClose={onClose}
        title={`${t('agen.lost')} · ${name}`}
        footer={
          <ButtonRow>
            <Button label={t('common.cancel')} variant="secondary" onPress={onClose} />
            <Button
              label={t('agen.lostSave')}
              variant="danger"
              onPress={() => {
                // The dialog shares this action, so an error from an earlier try is cleared before
                // it opens again.
                forfeit.clearError()
                setAsking(true)
              }}
            />
          </ButtonRow>
        }
      >
        <HeldItems label={t('agen.lost')} items={items} value={productId} onChange={setProductId} />
        <AppText tone="secondary">{t('agen.lostBody')}</AppText>
        <Notice tone="warning" icon="wallet-outline" text={t('agen.lostKeep', { amount })} />
      </Sheet>
      <ConfirmDialog
        visible={isAsking}
        destructive
        title={t('agen.lostConfirmTitle')}
        message={t('agen.lostConfirm', { count: item.held, name: item.name, amount })}
        confirmLabel={t('agen.lostSave')}
        action={forfeit}
        onCancel={() => setAsking(false)}
      />
    </>
  )
}
