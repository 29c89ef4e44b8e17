import { releaseCart } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Cart } from '../../../cashier/cart/cart-types'
import type { ShopDatabase } from '../../../core/database/database'
import { useAppStore } from '../../../core/shop/app-store'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { membershipFrom } from '../../../customers/membership/membership-rules'
import { SaleError } from '../../../sales/checkout/sale-error'
import { holdOrder } from '../../../sales/held/held-order-store'
import { loadHeldOrder } from '../../../sales/held/load-held-order'
import { listOpenTables, mergeBills, transferTable } from '../bills/table-bill-store'
import { newTableAction, switchAction, tableLabelError } from '../bills/table-strip'
import { normalizeTableLabel, sameTable } from '../sale/table-labels'

/** What the table controls do with the cart in hand. Each runs inside `withCartLock`. */

/** Parks what is in the cart, and opens the table unless it was the cart's own. */
export async function switchTable(db: ShopDatabase, label: string): Promise<void> {
  const { cart, clear } = useCartStore.getState()
  const action = switchAction(stateOf(cart), label)
  if (cart.lines.length > 0) await holdCart(db)
  else clear()
  if (action !== 'release') await openTableBill(db, label)
}

/** Puts the cart on a free table; a cart that sits on another one is left there, and a new one begins. */
export async function startNewTable(db: ShopDatabase, text: string): Promise<void> {
  const label = normalizeTableLabel(text)
  const bills = await listOpenTables(db)
  const { cart, heldOrderId, clear, setTable } = useCartStore.getState()
  if (!label || sameTable(cart.tableLabel, label)) return
  const action = newTableAction({ ...stateOf(cart), held: heldOrderId !== null })
  // A cart that has not been saved yet takes its tables too, as soon as it is left on them.
  const left = action === 'save-then-start' ? [{ orderId: '', label: cart.tableLabel ?? '' }] : []
  if (tableLabelError(label, [...bills, ...left], action === 'assign' ? heldOrderId : null)) {
    throw new SaleError('table-taken')
  }
  if (action === 'save-then-start') await holdCart(db)
  if (action === 'start-fresh') clear()
  setTable(label)
}

/** Stores the bill and keeps it in hand; gives its new id. */
export async function saveBill(db: ShopDatabase): Promise<string> {
  const orderId = await storeCart(db)
  const { cart, load } = useCartStore.getState()
  load(cart, orderId)
  return orderId
}

export async function moveBill(db: ShopDatabase, orderId: string, text: string): Promise<void> {
  const label = await transferTable(db, orderId, text)
  useCartStore.getState().setTable(label)
}

export async function mergeIntoBill(db: ShopDatabase, orderId: string, sourceId: string): Promise<void> {
  const { settings } = useAppStore.getState()
  const merged = await mergeBills(db, orderId, sourceId, taxConfigFrom(settings), membershipFrom(settings))
  useCartStore.getState().load(merged, orderId)
}

export const stateOf = ({ tableLabel, lines }: Cart) => ({ label: tableLabel, lineCount: lines.length })

async function holdCart(db: ShopDatabase): Promise<void> {
  const { cart } = useCartStore.getState()
  await storeCart(db)
  releaseCart(cart)
}

function storeCart(db: ShopDatabase): Promise<string> {
  const { cart, heldOrderId } = useCartStore.getState()
  const { settings, currentUser } = useAppStore.getState()
  const userId = currentUser?.id ?? null
  return holdOrder(db, { cart, tax: taxConfigFrom(settings), userId, replaceId: heldOrderId })
}

/** By its table, as a bill has another id after every save. */
async function openTableBill(db: ShopDatabase, label: string): Promise<void> {
  const orderId = (await listOpenTables(db)).find((bill) => sameTable(bill.label, label))?.orderId
  if (!orderId) return
  const bill = await loadHeldOrder(db, orderId, membershipFrom(useAppStore.getState().settings))
  // What was tapped while the bill was on its way was meant for this table.
  const { cart, load } = useCartStore.getState()
  if (bill) load({ ...bill, lines: [...bill.lines, ...cart.lines] }, orderId)
}
