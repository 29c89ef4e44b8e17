/*
 * Gives farm tests a ready purchase and the rule that its payments must satisfy. `buy` records
 * through the real store, and `FARM_BOOKS` then looks for purchases whose paid amount differs from
 * their payments.
 */
import type { ShopDatabase } from '../../../core/database/database'
import { type EditionBooks, sumOf } from '../../../sales/testing/claims'
import { type PurchaseInput, recordPurchase } from '../purchases/purchase-store'

/** Buys 100 kg at 5,000 and pays it all in cash, unless told otherwise. */
export function buy(db: ShopDatabase, product: { id: string }, fields: Partial<PurchaseInput> = {}) {
  // `fields` comes last so that it replaces the defaults; a key passed as undefined replaces one
  // too.
  return recordPurchase(db, {
    productId: product.id,
    supplier: 'Pak Budi',
    grossKg: 100,
    deductionPct: 0,
    pricePerKg: 5000,
    method: 'CASH',
    locale: 'id',
    moisture: null,
    costMethod: 'LAST',
    userId: null,
    ...fields,
  })
}

export const FARM_BOOKS: EditionBooks = {
  claims: [
    {
      claim: 'What is paid on a purchase is the sum of its payments',
      // Returns the purchases that break the claim, whether too much or too little was booked.
      sql: () => `
        SELECT b.id, b.paid_amount, ${sumOf('p.amount', 'purchase_payments p WHERE p.purchase_id = b.id')} AS paid
        FROM purchases b WHERE paid <> b.paid_amount`,
    },
  ],
}
