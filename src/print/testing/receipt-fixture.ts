/*
 * Supplies complete receipts and items for tests, with the given fields laid over the defaults.
 * Each call builds new objects.
 */
import { NO_SHARES } from '../../sales/orders/sale-shares'
import type { ReceiptData, ReceiptItem } from '../../sales/receipt/receipt-data'

/** A cash sale of one coffee; a test names only what it is about. */
export function makeReceipt(given: Partial<ReceiptData> = {}): ReceiptData {
  // These three are read ahead because `kasbonPaid` is worked out from them.
  const { grandTotal = 18_000, balanceDue = 0, refundedAmount = 0 } = given
  const isDebt = given.paymentMethod === 'KASBON'
  // Only `kasbonPaid` follows other fields: a KASBON sale of 50,000 with 10,000 refunded and
  // 15,000 owed gets 25,000. A test that changes `grandTotal` alone keeps the subtotal of 18,000
  // and the change of 2,000. `given` comes last, so an explicit `kasbonPaid` wins too.
  return {
    shop: {
      name: 'Kopi Senja',
      address: 'Jl. Melati 8',
      phone: '0812 3456 7890',
      footerTitle: '',
      footerMessage: '',
      info: '',
      infoPosition: 'bottom',
    },
    number: 'S-20260305-00007',
    status: 'PAID',
    paidAt: new Date(2026, 2, 5, 14, 7).getTime(),
    cashierName: 'Sari',
    staffName: null,
    customerName: null,
    tableLabel: null,
    orderType: null,
    queueNo: null,
    ...NO_SHARES,
    items: [makeItem()],
    subtotal: 18_000,
    discount: 0,
    discountSource: null,
    couponCode: null,
    pointsRedeemed: 0,
    pointsDiscount: 0,
    pointsEarned: 0,
    pointsBalance: null,
    serviceCharge: 0,
    serviceChargeRate: 0,
    tax: 0,
    taxRate: 0,
    taxInclusive: false,
    rounding: 0,
    grandTotal,
    paymentMethod: 'CASH',
    payments: [],
    cashReceived: 20_000,
    changeAmount: 2000,
    balanceDue,
    // Whatever is neither owed nor returned.
    kasbonPaid: isDebt ? Math.max(grandTotal - refundedAmount - balanceDue, 0) : 0,
    refundStatus: null,
    refundedAmount,
    note: null,
    ...given,
  }
}

/**
 * `total` is not recomputed: with `qty` 2 it stays 18,000 unless given as well.
 */
export function makeItem(given: Partial<ReceiptItem> = {}): ReceiptItem {
  return {
    name: 'Kopi Susu',
    qty: 1,
    unit: 'pcs',
    unitPrice: 18_000,
    total: 18_000,
    lineDiscount: 0,
    note: null,
    addons: [],
    ...given,
  }
}
