/*
 * Turns a loaded sale into the status label and the rows of label and value that its page shows.
 * Rows are built by two small helpers that return a list of one or none, so they can be spread in
 * place and vanish when they do not apply. The rows run from the subtotal to the grand total, then
 * through payment, people and later payments to what is still owed or was refunded.
 */
import { formatReceiptDay } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { DEPOSIT_NOTE } from '../../../editions/kos/sale/deposit-payments'
import type { TextKey } from '../../../i18n/dictionaries'
import type { Translator } from '../../../i18n/translate'
import type { DebtPayment, OrderDetail } from '../../../sales/orders/order-detail'
import { isPaidBefore } from '../../../sales/orders/order-payments'
import { methodName } from '../../../sales/payment/method-name'
import type { StatusTone } from '../../../theme/colors/tones'

/**
 * One row of the card. The optional parts change only how it looks or add a second line of text.
 */
interface Fact {
  label: string
  value: string
  caption?: string
  strong?: boolean
  tone?: 'danger'
}

/** The one word for where a sale stands. */
export function orderState({ status, refundStatus, balanceDue }: OrderDetail): {
  label: TextKey
  tone: StatusTone
} {
  // The order of these tests decides. A canceled sale reads as canceled even if it was refunded,
  // and a partly refunded sale with a balance left reads as partly refunded, not as unpaid.
  if (status === 'CANCELED') return { label: 'detail.canceled', tone: 'danger' }
  if (refundStatus === 'FULL') return { label: 'detail.refundFull', tone: 'neutral' }
  if (refundStatus === 'PARTIAL') return { label: 'detail.refundPartial', tone: 'warning' }
  return balanceDue > 0
    ? { label: 'detail.unpaid', tone: 'danger' }
    : { label: 'detail.paid', tone: 'success' }
}

/** How a sale's total came about, how it was paid and what became of it: only what applies. */
export function orderFacts(order: OrderDetail, t: Translator): Fact[] {
  const { rounding, orderType, queueNo, pointsEarned, taxInclusive } = order
  // Service and tax are the same two amounts either way, but their place differs. When prices
  // include them, they are worded as included and stand below the grand total. Otherwise they are
  // part of the sum and stand above it.
  const extras = taxInclusive
    ? [
        ...money(t('detail.serviceIncluded'), order.serviceCharge),
        ...money(t('detail.taxIncluded'), order.tax),
      ]
    : [...money(t('detail.service'), order.serviceCharge), ...money(t('detail.tax'), order.tax)]
  // The discount contains the points discount, so that is taken off to avoid showing it twice:
  // 15,000 with 5,000 from points gives rows of 10,000 and 5,000. Rounding can be negative, and
  // since money drops such amounts, its size and its sign are passed separately: -200 becomes 200
  // with a minus.
  return [
    { label: t('total.subtotal'), value: formatRupiah(order.subtotal) },
    ...money(discountLabel(order, t), order.discount - order.pointsDiscount, '-'),
    ...money(t('coupon.total.points', { count: order.pointsRedeemed }), order.pointsDiscount, '-'),
    ...(taxInclusive ? [] : extras),
    ...money(t('total.rounding'), Math.abs(rounding), rounding > 0 ? '+' : '-'),
    { label: t('total.grand'), value: formatRupiah(order.grandTotal), strong: true },
    ...(taxInclusive ? extras : []),
    ...money(t('agen.jaminanRow'), order.containers?.deposit ?? 0),
    ...paymentFacts(order, t),
    ...fact(t('detail.customer'), order.customerName),
    ...fact(t('fnb.table'), order.tableLabel),
    ...fact(t('fnb.orderType'), orderType && t(`fnb.orderType.${orderType}`)),
    ...fact(t('fnb.queue'), Boolean(queueNo) && String(queueNo)),
    ...fact(t('coupon.detail.pointsEarned'), pointsEarned > 0 && `+${pointsEarned}`),
    ...fact(t('detail.cashier'), order.cashierName),
    ...order.debtPayments.map((payment) => debtPaymentFact(payment, t)),
    ...money(t('detail.balance'), order.balanceDue).map((debt): Fact => ({ ...debt, tone: 'danger' })),
    ...money(t('detail.refunded'), order.refundedAmount),
  ]
}

function discountLabel({ discountSource, couponCode }: OrderDetail, t: Translator): string {
  // A coupon discount without a code cannot be named, so it falls through to the plain discount
  // label.
  if (discountSource === 'COUPON' && couponCode) return t('coupon.total.coupon', { code: couponCode })
  return t(discountSource === 'MEMBER' ? 'coupon.total.member' : 'total.discount')
}

function paymentFacts(order: OrderDetail, t: Translator): Fact[] {
  const { payments, paymentMethod, cashReceived, changeAmount, gold, deposit } = order
  const isSplit = payments.length > 1
  // Gold traded in and a deposit are listed apart from the ordinary payments, and come first.
  // Either one is left out when the sale has none.
  const held = [
    ...money(methodName('OTHER', t), gold?.trade?.amount ?? 0),
    ...(deposit ? money(`${t(deposit.label)} · ${methodName(deposit.method, t)}`, deposit.amount) : []),
  ]
  // For a sale that isPaidBefore recognises, the method and cash rows are skipped and only the
  // held amounts remain.
  if (isPaidBefore(order)) return held
  const methods = [
    ...held,
    ...(isSplit
      ? payments.map(({ method, amount }) => ({
          label: `${t('detail.split')} · ${methodName(method, t)}`,
          value: formatRupiah(amount),
        }))
      : fact(t('detail.method'), paymentMethod && methodName(paymentMethod, t))),
  ]
  // Received and change belong to cash. They show for a split sale or a cash sale, and only if a
  // received amount was recorded. The test is against null, so a recorded 0 still shows.
  if (cashReceived === null || !(isSplit || paymentMethod === 'CASH')) return methods
  return [
    ...methods,
    { label: t('detail.received'), value: formatRupiah(cashReceived) },
    { label: t('detail.change'), value: formatRupiah(changeAmount) },
  ]
}

/**
 * A payment that carries the deposit note is named as coming from the deposit, whatever method is
 * stored with it.
 */
const debtPaymentFact = ({ at, method, note, amount }: DebtPayment, t: Translator): Fact => ({
  label: t('detail.kasbonPaid'),
  caption: joinPresent([
    formatReceiptDay(at),
    note === DEPOSIT_NOTE ? t('kos.bill.fromDeposit') : methodName(method, t),
  ]),
  value: formatRupiah(amount),
})

/**
 * Gives one row, or none when the value is empty, false or null. That lets callers write a
 * condition in front of the value, as the queue number and the points do.
 */
const fact = (label: string, value: string | false | null): Fact[] => (value ? [{ label, value }] : [])
/**
 * Only amounts above zero make a row, so zero and negative ones disappear. The sign is put in
 * front of the formatted text and has no part in the test.
 */
const money = (label: string, amount: number, sign = '') =>
  fact(label, amount > 0 && sign + formatRupiah(amount))
