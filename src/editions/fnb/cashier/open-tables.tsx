import { useState } from 'react'
import { cartTotals, itemCount } from '../../../cashier/cart/cart-figures'
import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { StripProps } from '../../../cashier/tab/cashier-slots'
import type { Statements } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { useT } from '../../../i18n/use-t'
import { tick } from '../../../platform/haptics'
import { SALE_REFUSALS } from '../../../sales/checkout/sale-error'
import { useAction } from '../../../ui/controls/use-action'
import { PressableNotice } from '../../../ui/feedback/notice'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import { switchAction, type TableChip, tableStrip } from '../bills/table-strip'
import { loadPickable } from '../tables/dining-table-store'
import { freeTableNames, pickerTables } from '../tables/dining-tables'
import { NewTableDialog } from './new-table-dialog'
import { TableStrip } from './table-chips'
import { startNewTable, stateOf, switchTable } from './table-switching'

/** On the cashier tab: the open bills, the way from one to another, and to a new one. */
export function OpenTables({ revision, onChanged }: StripProps) {
  const t = useT()
  const db = useDatabase()
  const cart = useCartStore((store) => store.cart)
  const settings = useAppStore((store) => store.settings)
  const load = useFocusLoad(loadTables, revision)
  const loaded = load.data ?? load.earlier
  const { tables = [], bills = [] } = loaded ?? {}
  const [isOpeningNew, setOpeningNew] = useState(false)
  const [holdFirst, setHoldFirst] = useState({ label: '', isAsking: false })
  const stopAsking = () => setHoldFirst({ ...holdFirst, isAsking: false })

  const change = (task: () => Promise<void>) => withCartLock(() => task().finally(onChanged))
  const switching = useAction((label: string) => change(() => switchTable(db, label)), { refusals: REFUSALS })
  const opening = useAction(
    (text: string) =>
      change(async () => {
        await startNewTable(db, text)
        setOpeningNew(false)
      }),
    { refusals: REFUSALS },
  )

  function onTableChip({ label, orderId, active }: TableChip) {
    const { heldOrderId, setTable } = useCartStore.getState()
    // The bill in hand, which has left its table for a moment: there is nothing to save first.
    if (!active && orderId !== null && orderId === heldOrderId) {
      tick()
      return withCartLock(async () => setTable(label))
    }
    if (switchAction(stateOf(cart), label) === 'hold-then-load')
      return setHoldFirst({ label, isAsking: true })
    tick()
    void switching.run(label)
  }

  const total = cartTotals(cart, taxConfigFrom(settings)).grandTotal
  return (
    <>
      {load.failed && <PressableNotice tone="danger" text={t('common.error')} onPress={load.reload} />}
      <TableStrip
        chips={tableStrip(bills, { label: cart.tableLabel, total, itemCount: itemCount(cart) })}
        isPending={!loaded && !load.failed}
        busy={switching.busy}
        onOpen={onTableChip}
        onNew={() => {
          opening.clearError()
          setOpeningNew(true)
        }}
      />
      <NewTableDialog
        visible={isOpeningNew}
        choices={freeTableNames(pickerTables(tables, bills, cart.tableLabel))}
        error={opening.error}
        busy={opening.busy}
        onEdit={opening.clearError}
        onClose={() => setOpeningNew(false)}
        onSubmit={opening.run}
      />
      <ConfirmDialog
        visible={holdFirst.isAsking}
        title={t('fnb.holdFirstTitle')}
        message={t('fnb.holdFirstBody', { label: holdFirst.label })}
        confirmLabel={t('fnb.holdFirstConfirm')}
        onCancel={stopAsking}
        onConfirm={() => {
          stopAsking()
          void switching.run(holdFirst.label)
        }}
      />
      {switching.error && (
        <ConfirmDialog
          visible
          title={t('fnb.table')}
          message={switching.error}
          confirmLabel={t('fnb.gotIt')}
          onCancel={switching.clearError}
          onConfirm={switching.clearError}
        />
      )}
    </>
  )
}

const loadTables = (db: Statements, _revision: number) => loadPickable(db)

const REFUSALS = [SALE_REFUSALS.with({ 'invalid-amount': 'common.error', 'held-gone': 'tb.err.notFound' })]
