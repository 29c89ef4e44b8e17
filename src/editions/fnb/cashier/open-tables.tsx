/*
 * Draws the open bills as chips on the cashier tab and moves the cart between them. The stored
 * tables and bills are loaded again per `revision` and laid out together with the live cart, whose
 * total comes from the store and not from the database. A tap on a chip first enters what is still
 * typed, then asks or switches at once. Switching and starting a table run under the cart lock and
 * report through `onChanged`. Refusals of a switch show in a dialog, those of a new table inside
 * its own.
 */
import { useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { cartTotals, itemCount } from '../../../cashier/cart/cart-figures'
import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import { TypedEntriesContext, useTypedEntries } from '../../../cashier/cart-panel/typed-entries'
import { useCouponEntry } from '../../../cashier/cart-panel/use-coupon-entry'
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
import { useTapGuard } from '../../../ui/controls/use-tap-guard'
import { Notice, PressableNotice } from '../../../ui/feedback/notice'
import { ConfirmDialog } from '../../../ui/overlays/confirm-dialog'
import { switchAction, type TableChip, tableStrip } from '../bills/table-strip'
import { tablesOverlap } from '../sale/table-labels'
import { loadPickable } from '../tables/dining-table-store'
import { freeTableNames, pickerTables } from '../tables/dining-tables'
import { NewTableDialog } from './new-table-dialog'
import { TableStrip } from './table-chips'
import { startNewTable, stateOf, switchTable } from './table-switching'
import { useTypedTable } from './use-typed-table'

/** On the cashier tab: the open bills, the way from one to another, and to a new one. */
export function OpenTables(props: StripProps) {
  // The provider has to sit above `Tables`: the hooks called there register their typed entries
  // through this context, and a component does not see a provider that it renders itself.
  const typed = useTypedEntries()
  return (
    <TypedEntriesContext value={typed.register}>
      <Tables {...props} enterBefore={typed.enterBefore} />
      {typed.error && <Notice tone="danger" text={typed.error} />}
    </TypedEntriesContext>
  )
}

type TablesProps = StripProps & Pick<ReturnType<typeof useTypedEntries>, 'enterBefore'>

function Tables({ revision, onChanged, enterBefore }: TablesProps) {
  const t = useT()
  const db = useDatabase()
  const cart = useCartStore((store) => store.cart)
  const heldOrderId = useCartStore((store) => store.heldOrderId)
  // The cart panel may be closed while something still stands typed in it.
  const typedTable = useTypedTable(cart, heldOrderId)
  // Mounted for the coupon what `useTypedTable` is for the table. Its result is not used here, and
  // the callback does nothing.
  useCouponEntry(cart, () => undefined)
  const settings = useAppStore((store) => store.settings)
  const load = useFocusLoad(loadTables, revision)
  // While a new load runs, the earlier rows stay in use, so that the strip does not empty itself
  // after every change. It counts as pending only with neither of the two and no failure.
  const loaded = load.data ?? load.earlier
  const { tables = [], bills = [] } = loaded ?? {}
  const [isOpeningNew, setOpeningNew] = useState(false)
  // The label outlives the question: `stopAsking` clears `isAsking` alone, so the message of the
  // dialog keeps its table name when it closes.
  const [holdFirst, setHoldFirst] = useState({ label: '', isAsking: false })
  const stopAsking = () => setHoldFirst({ ...holdFirst, isAsking: false })

  // `onChanged` also runs after a failure. `switchTable` may have stored the cart already when
  // loading the other bill fails, and the strip must show that too.
  const change = (task: () => Promise<void>) => withCartLock(() => task().finally(onChanged))
  const { isSecondTap, noteMove } = useTapGuard()
  const lastMoved = useRef('')
  const noteMoveOf = (label: string) => {
    lastMoved.current = label
    noteMove()
  }
  // The move is noted after the switch has succeeded. A refused one leaves `lastMoved` as it was.
  const switching = useAction(
    (label: string) => change(() => switchTable(db, label)).then(() => noteMoveOf(label)),
    { refusals: REFUSALS },
  )
  // The dialog closes after the table was started. If `startNewTable` throws, the line that closes
  // it is skipped, and the dialog stays open with the error.
  const opening = useAction(
    (text: string) =>
      change(async () => {
        await startNewTable(db, text)
        setOpeningNew(false)
      }),
    { refusals: REFUSALS },
  )

  // The order of the cases matters. With the cart on A1 and "B2" typed while B2 is open, a tap on
  // B2 sets the typed text back to A1. `flushSync` renders that before `enterBefore` runs, so the
  // entry registered by then is empty and B2 is not refused as taken.
  function onTableChip({ label, orderId, active }: TableChip) {
    // The bill in hand, which has left its table for a moment: there is nothing to save first.
    if (!active && orderId !== null && orderId === heldOrderId) {
      // The cart still holds this bill's id, so putting the label back is enough. Loading it from
      // the database would bring back the stored lines in place of those in hand.
      tick()
      noteMoveOf(label)
      return withCartLock(async () => useCartStore.getState().setTable(label))
    }
    // The second half of a double tap would put away what the first has opened.
    if (label === lastMoved.current && isSecondTap()) return
    // Whoever typed the name of an open table was told to tap it here.
    if (!active && tablesOverlap(typedTable.text, label))
      flushSync(() => typedTable.type(cart.tableLabel ?? ''))
    // The cart is read from the store here, not from the render: entering a typed table name may
    // just have changed its label, and `switchAction` decides by that label.
    enterBefore(() => {
      if (switchAction(stateOf(useCartStore.getState().cart), label) === 'hold-then-load')
        return setHoldFirst({ label, isAsking: true })
      tick()
      void switching.run(label)
    })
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
        onNew={() =>
          enterBefore(() => {
            opening.clearError()
            setOpeningNew(true)
          })
        }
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
          // `holdFirst` is still the value of this render after `stopAsking`, so the switch goes
          // to the table that was asked about.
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

/**
 * The revision is not needed for reading; it is the argument that tells one load from the next.
 * Defined outside the component, the function stays the same one on every render.
 */
const loadTables = (db: Statements, _revision: number) => loadPickable(db)

const REFUSALS = [SALE_REFUSALS.with({ 'invalid-amount': 'common.error', 'held-gone': 'tb.err.notFound' })]
