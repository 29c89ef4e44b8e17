import type { ReceiptData, ReceiptItem, ReceiptShop } from '../../sales/receipt/receipt-data'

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
  return {
    shop: {
      ...shop,
      name: shop.name || 'Warung Contoh',
      address: shop.address || 'Jl. Merdeka No. 10, Bandung',
      phone: shop.phone || '0812-3456-7890',
    },
    number: 'S-20261004-00001',
    isCanceled: false,
    paidAt: now,
    cashierName: 'Sari',
    staffName: null,
    customerName: 'Andi',
    tableLabel: tableAndQueue ? 'Meja 4' : null,
    orderType: orderType ? 'DINE_IN' : null,
    queueNo: tableAndQueue ? 12 : null,
    rental: null,
    arena: null,
    downPayment: 0,
    depositRefund: 0,
    fromTenantDeposit: 0,
    containers: null,
    deliveryAddress: null,
    gold: null,
    items: [
      { ...item('Kopi Susu', 2, 'gelas', 15_000), note: 'kurang manis', addons: ['Es batu'] },
      item('Roti Bakar Coklat Keju', 1, 'pcs', 18_000),
      item('Beras', 1.5, 'kg', 14_000),
    ],
    subtotal: 69_000,
    discount: 6900,
    discountLabel: 'Diskon member',
    pointsRedeemed: 0,
    pointsDiscount: 0,
    pointsEarned: 0,
    serviceCharge: 0,
    serviceChargeRate: 0,
    tax: 6831,
    taxRate: 11,
    taxInclusive: false,
    rounding: 69,
    grandTotal: 69_000,
    method: 'CASH',
    cashReceived: 100_000,
    change: 31_000,
    balanceDue: 0,
    note: null,
  }
}

function item(name: string, qty: number, unit: string, unitPrice: number): ReceiptItem {
  return { name, qty, unit, unitPrice, total: qty * unitPrice, discount: 0, note: null, addons: [] }
}
