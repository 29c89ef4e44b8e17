/*
 * Gathers the parts of a receipt that the shop's editions store beside the order. One entry
 * function asks each edition's store in turn, within the statements it is given, and puts null or
 * 0 where a part does not apply. Two local queries fill what no edition store answers: money paid
 * under certain notes, and containers counted per mode. Nothing is written here.
 */
import type { Statements } from '../../core/database/database'
import { hasFeature } from '../../core/edition/features'
import { getArenaReceipt } from '../../editions/arena/sale/arena-receipt-store'
import { getDepositRefund } from '../../editions/booking/sale/deposit-refund-store'
import { goldReceiptExtras } from '../../editions/emas/sale/gold-receipt-store'
import { DEPOSIT_NOTE } from '../../editions/kos/sale/deposit-payments'
import { getRentalReceipt } from '../../editions/rental/sale/rental-receipt-store'
import { orderContainerDeposit, orderDeliveryAddress } from '../../editions/trade/sale/trade-sale-store'
import { HELD_MONEY_NOTES } from '../checkout/sale-input'
import type { ContainerReceiptBlock, ReceiptData } from './receipt-data'

/** What the editions add to a receipt. */
export type ReceiptBlocks = Pick<
  ReceiptData,
  | 'rental'
  | 'arena'
  | 'downPayment'
  | 'depositRefund'
  | 'fromTenantDeposit'
  | 'containers'
  | 'deliveryAddress'
  | 'gold'
>

/**
 * Parts behind a feature are not queried when it is off, so their tables are not touched. Rental,
 * down payment and deposit refund are read for every order, whatever the features.
 */
export async function loadReceiptBlocks(db: Statements, orderId: string): Promise<ReceiptBlocks> {
  const { downPayment, keptDownPayment } = HELD_MONEY_NOTES
  return {
    rental: await getRentalReceipt(db, orderId),
    arena: hasFeature('timeBilling') ? await getArenaReceipt(db, orderId) : null,
    downPayment: await paidWithNote(db, orderId, downPayment, keptDownPayment),
    depositRefund: (await getDepositRefund(db, orderId))?.amount ?? 0,
    fromTenantDeposit: hasFeature('recurringBills') ? await paidWithNote(db, orderId, DEPOSIT_NOTE) : 0,
    containers: hasFeature('containers') ? await containersOf(db, orderId) : null,
    deliveryAddress: hasFeature('delivery') ? await orderDeliveryAddress(db, orderId) : null,
    gold: hasFeature('goldPricing') ? await goldReceiptExtras(db, orderId) : null,
  }
}

/**
 * The notes travel as one JSON array in one parameter, so the SQL stays the same for one note or
 * several. Rows of type REFUND are left out and do not lower the sum.
 */
async function paidWithNote(db: Statements, orderId: string, ...notes: string[]): Promise<number> {
  const row = await db.getFirst<{ total: number }>(
    `SELECT COALESCE(SUM(amount), 0) AS total FROM payments
     WHERE order_id = ? AND type = 'SALE' AND note IN (SELECT value FROM json_each(?))`,
    [orderId, JSON.stringify(notes)],
  )
  return row?.total ?? 0
}

async function containersOf(db: Statements, orderId: string): Promise<ContainerReceiptBlock | null> {
  const counts = await db.getFirst<{ swap: number; fresh: number }>(
    `SELECT COALESCE(SUM(ROUND(qty)) FILTER (WHERE container_mode = 'SWAP'), 0) AS swap,
       COALESCE(SUM(ROUND(qty)) FILTER (WHERE container_mode = 'NEW'), 0) AS fresh
     FROM order_items WHERE order_id = ?1`,
    [orderId],
  )
  // Null leaves the whole block out, and the deposit is then not looked up. Each line is rounded
  // before it is summed, so two lines of 1.4 count as 2, not 3.
  if (!counts || (counts.swap === 0 && counts.fresh === 0)) return null
  return { ...counts, deposit: await orderContainerDeposit(db, orderId) }
}
