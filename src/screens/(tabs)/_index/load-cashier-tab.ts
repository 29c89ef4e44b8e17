/*
 * Gathers in a single load what the parts of the cashier tab share, and reduces it to one plain
 * object; its inferred type is what they build on.
 */
import { hasShopData } from '../../../backup/export-store'
import type { CashierSlots } from '../../../cashier/tab/cashier-slots'
import { countExpiryAlerts } from '../../../catalog/batches/batch-action-store'
import { readCatalogue } from '../../../catalog/products/catalogue'
import { listCategories } from '../../../catalog/products/category-store'
import type { ShopDatabase } from '../../../core/database/database'
import { hasFeature } from '../../../core/edition/features'
import { canSeedDemoData } from '../../../demo/empty-shop-store'
import { countHeldOrders } from '../../../sales/held/held-order-store'
import { isShiftStale } from '../../../sales/shifts/drawer-reconciliation'
import { getOpenShift } from '../../../sales/shifts/shift-store'

export type CashierTab = Awaited<ReturnType<typeof loadCashierTab>>

/** Everything that the tab shows. Searching and choosing a category read nothing: they narrow this. */
export async function loadCashierTab(
  db: ShopDatabase,
  { buttons = [], sellers = [] }: CashierSlots,
  expiryAlertDays: number,
) {
  // The reads run side by side, and one that fails rejects the whole load. The counts keep the
  // order of `buttons`, since PendingButtons finds them by index.
  const [products, categories, heldCount, shift, expiryCount, buttonCounts, pieces] = await Promise.all([
    readCatalogue(db),
    listCategories(db),
    countHeldOrders(db),
    getOpenShift(db),
    hasFeature('expiry') ? countExpiryAlerts(db, expiryAlertDays) : 0,
    Promise.all(buttons.map((button) => button.count(db))),
    Promise.all(sellers.map((seller) => seller.listProductIds(db))),
  ])
  // Without a shift this gives 'open' too, but the value below is then 'closed'.
  const openShift = shift && isShiftStale(shift.openedAt, Date.now()) ? 'stale' : 'open'
  // With products in the catalogue the last two answers are already known, true and false, so
  // their reads are skipped. The `as const` keeps the shift states as exact words, which
  // SHIFT_LOOKS needs as keys.
  return {
    products,
    categories,
    heldCount,
    shift: shift ? openShift : 'closed',
    expiryCount,
    buttonCounts,
    pieceIds: new Set(pieces.flatMap((ids) => [...ids])),
    hasData: products.length > 0 || (await hasShopData(db)),
    offersDemo: products.length === 0 && (await canSeedDemoData(db)),
  } as const
}
