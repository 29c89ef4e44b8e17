import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Cart } from '../../../cashier/cart/cart-types'
import { useTypedEntry } from '../../../cashier/cart-panel/typed-entries'
import { useCartText } from '../../../cashier/cart-panel/use-cart-text'
import { useDatabase } from '../../../core/database/database-context'
import { hasFeature } from '../../../core/edition/features'
import { useT } from '../../../i18n/use-t'
import { listOpenTables } from '../bills/table-bill-store'
import { tableLabelError } from '../bills/table-strip'
import { DEFAULT_ORDER_TYPE } from '../sale/order-types'
import { normalizeTableLabel, sameTable } from '../sale/table-labels'

/**
 * The name that is typed for the cart's table, also while its row is closed. Holding, paying and a tap on another table
 * take it along.
 */
export function useTypedTable(cart: Cart, heldOrderId: string | null) {
  const t = useT()
  const db = useDatabase()
  const isDineIn = !hasFeature('orderType') || (cart.orderType ?? DEFAULT_ORDER_TYPE) === 'DINE_IN'
  const label = cart.tableLabel ?? ''
  const { typed, type } = useCartText('table', cart)
  // Nor does it pass to another table.
  const text = typed && typed.cart.tableLabel === cart.tableLabel ? typed.text : label

  const name = normalizeTableLabel(text)
  useTypedEntry(isDineIn && !sameTable(name, label) ? name : '', async () => {
    let isTaken = false
    await withCartLock(async () => {
      isTaken = tableLabelError(name, await listOpenTables(db), heldOrderId) !== null
      if (!isTaken) useCartStore.getState().setTable(name)
    })
    // Its row may be closed by now, and another table under the finger.
    return isTaken ? `${name}: ${t('fnb.tableTaken')}` : null
  })
  return { text, type, isDineIn }
}
