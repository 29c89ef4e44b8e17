/*
 * Lists the routes a sale passes through, from the till and cart to payment, receipt and refund.
 * Each loader imports its screen on demand. The entries from `(tabs)` have no title, and the page
 * after a sale has neither title, area nor icon.
 */
import type { Routes } from '../../frame/route'

export const routes = {
  index: {
    area: 'sales',
    icon: 'keypad-outline',
    // The page shown after a sale pushes `index` to begin the next one, so renaming this key means
    // changing that page too.
    load: async () => (await import('../../(tabs)/index')).CashierScreen,
  },
  transactions: {
    area: 'sales',
    icon: 'receipt-outline',
    isWide: true,
    load: async () => (await import('../../(tabs)/transactions')).TransactionsScreen,
  },
  cart: {
    title: 'cart.title',
    area: 'sales',
    icon: 'cart-outline',
    load: async () => (await import('../../cart')).CartScreen,
  },
  held: {
    title: 'held.title',
    area: 'sales',
    icon: 'pause-circle-outline',
    isWide: true,
    load: async () => (await import('../../held')).HeldOrdersScreen,
  },
  payment: {
    title: 'payment.title',
    area: 'sales',
    icon: 'card-outline',
    load: async () => (await import('../../payment')).PaymentScreen,
  },
  'receipt/[id]': {
    title: 'receipt.title',
    area: 'sales',
    icon: 'receipt-outline',
    load: async () => (await import('../../receipt/[id]')).ReceiptScreen,
  },
  'refund/[id]': {
    title: 'refund.title',
    area: 'sales',
    icon: 'refresh-outline',
    load: async () => (await import('../../refund/[id]')).RefundScreen,
  },
  'sale/[id]': {
    transition: 'rise',
    // This entry gives only a transition and a loader, so code that reads the table must cope with
    // a missing title, area and icon.
    load: async () => (await import('../../sale/[id]')).SaleDoneScreen,
  },
  'transaction/[id]': {
    title: 'detail.title',
    area: 'sales',
    icon: 'receipt-outline',
    load: async () => (await import('../../transaction/[id]')).TransactionDetailScreen,
  },
} satisfies Routes
