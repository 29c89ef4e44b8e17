/*
 * Builds a fixed example sale on which a layout can be shown before there is a real one. The
 * shop's own details are kept, and a blank name, address or phone gets an example value.
 */
import { NO_SHARES } from '../../sales/orders/sale-shares'
import type { ReceiptData, ReceiptItem, ReceiptShop } from '../../sales/receipt/receipt-data'

/**
 * `tableAndQueue` switches the table label and the queue number together; passing `now` makes the
 * result repeatable.
 */
interface SampleOptions {
  shop: ReceiptShop
  tableAndQueue?: boolean
  orderType?: boolean
  now?: number
}

/** A made-up sale under the shop's own name, to show what a layout does. */
export function sampleReceiptData({
  shop,
  tableAndQueue = false,
  orderType = false,
  now = Date.now(),
}: SampleOptions): ReceiptData {
  // The amounts are written out, not computed, and must agree: 30,000 + 18,000 + 21,000 = 69,000;
  // less 6,900 is 62,100; 11% tax adds 6,831, and rounding 69 gives 69,000. Cash of 100,000 leaves
  // 31,000 change.
  return {
    shop: {
      ...shop,
      name: shop.name || 'Warung Contoh',
      address: shop.address || 'Jl. Merdeka No. 10, Bandung',
      phone: shop.phone || '0812-3456-7890',
    },
    number: 'S-20261004-00001',
    status: 'PAID',
    paidAt: now,
    cashierName: 'Sari',
    staffName: null,
    customerName: 'Andi',
    tableLabel: tableAndQueue ? 'Meja 4' : null,
    orderType: orderType ? 'DINE_IN' : null,
    queueNo: tableAndQueue ? 12 : null,
    ...NO_SHARES,
    items: [
      {
        ...item('Kopi Susu', 2, 'gelas', 15_000),
        note: 'kurang manis',
        addons: [{ name: 'Es batu', price: 0, qty: 1 }],
      },
      item('Roti Bakar Coklat Keju', 1, 'pcs', 18_000),
      item('Beras', 1.5, 'kg', 14_000),
    ],
    subtotal: 69_000,
    discount: 6900,
    discountSource: 'MEMBER',
    couponCode: null,
    pointsRedeemed: 0,
    pointsDiscount: 0,
    pointsEarned: 0,
    pointsBalance: null,
    serviceCharge: 0,
    serviceChargeRate: 0,
    tax: 6831,
    taxRate: 11,
    taxInclusive: false,
    rounding: 69,
    grandTotal: 69_000,
    paymentMethod: 'CASH',
    payments: [],
    cashReceived: 100_000,
    changeAmount: 31_000,
    balanceDue: 0,
    kasbonPaid: 0,
    refundStatus: null,
    refundedAmount: 0,
    note: null,
  }
}

/**
 * A caller that wants a note or addons spreads the result first and sets them after it.
 */
function item(name: string, qty: number, unit: string, unitPrice: number): ReceiptItem {
  return { name, qty, unit, unitPrice, total: qty * unitPrice, lineDiscount: 0, note: null, addons: [] }
}
