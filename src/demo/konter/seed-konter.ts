/*
 * Writes the konter sample data inside seedInFrame and returns how many accounts, transactions and
 * products it holds. Accessories, accounts and tariffs go in first, dated 30 days back; the day
 * follows, because its entries need the account ids. writeDay books them through the ledger's own
 * write functions instead of inserting rows itself.
 */
import type { ShopDatabase, Statements } from '../../core/database/database'
import { DAY, MINUTE } from '../../core/format/day'
import { openShiftId } from '../../core/shop/open-shift-store'
import { writeKonterTxn, writeKonterVoid } from '../../editions/konter/ledger/txn-store'
import { insertKeyed, insertRow, madeAt, productColumns } from '../demo-rows-store'
import { bookOpeningStock } from '../demo-sale-store'
import { type DemoSeedOptions, needOf, seedInFrame } from '../seed-frame'
import {
  demoTxnFigures,
  KONTER_DEMO_ACCOUNTS,
  KONTER_DEMO_CATEGORY,
  KONTER_DEMO_PRICES,
  KONTER_DEMO_PRODUCTS,
  KONTER_DEMO_SHIFT_OPENING,
  KONTER_DEMO_TIERS,
  KONTER_DEMO_TXNS,
} from './konter-data'

const need = needOf('Konter demo')

/** The last seven hours of a counter with a few phone accessories beside it. */
export function seedKonterDemoData(db: ShopDatabase, userId: string | null, options: DemoSeedOptions = {}) {
  return seedInFrame(db, options, async (tx, now) => {
    const openedAt = now - 30 * DAY
    await writeAccessories(tx, userId, openedAt)
    const accountIds = await insertKeyed(tx, 'konter_accounts', KONTER_DEMO_ACCOUNTS, (account, index) => ({
      name: account.name,
      kind: account.kind,
      opening_balance: account.openingBalance,
      low_balance: account.lowBalance,
      sort: index + 1,
      ...madeAt(openedAt),
    }))
    await writeTariffs(tx, openedAt)
    await options.onProgress?.(0.75)
    await writeDay(tx, userId, now, accountIds)
    return {
      accounts: KONTER_DEMO_ACCOUNTS.length,
      txns: KONTER_DEMO_TXNS.length,
      products: KONTER_DEMO_PRODUCTS.length,
    }
  })
}

async function writeAccessories(tx: Statements, userId: string | null, at: number) {
  const categoryId = await insertRow(tx, 'categories', { name: KONTER_DEMO_CATEGORY, sort: 1, ...madeAt(at) })
  // The stock is split off from the product's columns and booked as a quantity change, which needs
  // the id of the inserted product.
  for (const { stock, ...goods } of KONTER_DEMO_PRODUCTS) {
    const columns = productColumns({ ...goods, reorderPoint: 3 }, categoryId, at)
    const productId = await insertRow(tx, 'products', columns)
    await bookOpeningStock(tx, { productId, qtyDelta: stock, userId, at })
  }
}

async function writeTariffs(tx: Statements, at: number) {
  for (const { type, maxAmount, fee } of KONTER_DEMO_TIERS) {
    await insertRow(tx, 'konter_fee_tiers', { type, max_amount: maxAmount, fee, ...madeAt(at) })
  }
  for (const [index, { type, name, nominal, cost, price }] of KONTER_DEMO_PRICES.entries()) {
    await insertRow(tx, 'konter_price_items', {
      type,
      name,
      nominal,
      cost,
      price,
      sort: index + 1,
      ...madeAt(at),
    })
  }
}

async function writeDay(
  tx: Statements,
  userId: string | null,
  now: number,
  accountIds: ReadonlyMap<string, string>,
) {
  // The earliest entry lies 400 minutes back, so a shift opened here starts 430 minutes back:
  // seeded at 14:30, the shift opens at 07:20 and the first entry falls at 07:50. Taking the
  // maximum keeps this right even if the list is reordered.
  const firstAt = now - Math.max(...KONTER_DEMO_TXNS.map(({ minutesAgo }) => minutesAgo)) * MINUTE
  // A shift that is already open is used as it stands, with its own opening balance. Opening a new
  // one takes a user; with neither, the shift id is null.
  const shiftId =
    (await openShiftId(tx)) ?? (userId && (await openDemoShift(tx, userId, firstAt - 30 * MINUTE)))
  for (const txn of KONTER_DEMO_TXNS) {
    const at = now - txn.minutesAgo * MINUTE
    // Type, amount, fee, cost, price and product name come from demoTxnFigures, and optional
    // values that are absent become null. feeManual is false because the fee was found in the
    // tiers.
    const input = {
      ...demoTxnFigures(txn),
      accountId: need(accountIds, txn.accountKey),
      feeManual: false,
      destination: txn.destination,
      customerName: txn.customerName ?? null,
      customerPhone: null,
      refNo: txn.refNo ?? null,
      note: null,
    }
    const { id } = await writeKonterTxn(tx, input, { userId, shiftId, at })
    // The void refers to the entry just written and must come after it in time: sold 180 minutes
    // ago, voided 178 minutes ago.
    if (txn.voided)
      await writeKonterVoid(tx, id, { reason: 'Salah nomor tujuan', userId, shiftId, at: at + 2 * MINUTE })
  }
}

/**
 * The shift stays open after the seeding, so the user can carry on with it.
 */
function openDemoShift(tx: Statements, userId: string, at: number): Promise<string> {
  return insertRow(tx, 'shifts', {
    status: 'OPEN',
    opened_by: userId,
    opened_at: at,
    opening_balance: KONTER_DEMO_SHIFT_OPENING,
  })
}
