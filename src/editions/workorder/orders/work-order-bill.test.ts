/*
 * Checks that the ticket of a work order tells the same total as the till, before and after the
 * pick-up. Orders are read back through the billing code and printed as text, so the price, the
 * member discount and the layout are tested together.
 */
import { expect, test, vi } from 'vitest'
import { cartTotals } from '../../../cashier/cart/cart-figures'
import { cartLine } from '../../../cashier/testing/cart-fixtures'
import { DEFAULT_SETTINGS, taxConfigFrom } from '../../../core/shop/settings-store'
import { openTestShop } from '../../../core/testing/test-shop'
import { membershipFrom } from '../../../customers/membership/membership-rules'
import { addCustomer, addOrderRow, addTier } from '../../../customers/testing/customer-fixtures'
import { receiptToText } from '../../../print/receipt/receipt-lines'
import { refund } from '../../../sales/testing/sale-fixtures'
import { settle } from '../../booking/testing/booking-fixtures'
import { addWorkOrder, makeReady, workLine } from '../testing/work-order-fixtures'
import { workOrderBill } from './work-lines'
import { getBilledWorkOrder } from './work-order-bill'
import { cancelWorkOrder, workOrderCart } from './work-order-store'
import { renderWorkOrderTicket } from './work-order-ticket'

const settings = { ...DEFAULT_SETTINGS, membershipEnabled: 1, taxRate: 11 }

async function openWithMember() {
  const db = await openTestShop()
  const customer = await addCustomer(db)
  await addTier(db, { minSpend: 100, discountPercent: 10 })
  // Each call reads the order anew and prices it by the settings passed in, so a test can change
  // the tier, the membership or the status between two reads.
  const read = async (id: string, present = settings) => {
    const order = await getBilledWorkOrder(db, id, membershipFrom(present))
    if (!order) throw new Error(`No work order ${id}`)
    const { lines, width } = renderWorkOrderTicket(order, present)
    return { order, ticket: receiptToText(lines, width), bill: workOrderBill(order, taxConfigFrom(present)) }
  }
  return { db, customer, read }
}

test('a member is told what the till will charge, by the tier of today', async () => {
  const { db, customer, read } = await openWithMember()
  const items = [workLine({ qty: 1.5, price: 9999 }), workLine({ qty: 1, price: 7777 })]
  const id = await addWorkOrder(db, { customerId: customer.id, items })
  expect((await read(id)).ticket).not.toContain('Diskon')

  // Spending exactly the minimum of 100 is enough to reach the tier.
  await addOrderRow(db, customer, { grand_total: 100 })
  const { order, ticket, bill } = await read(id)
  const cart = { ...workOrderCart(order), memberPercent: 10 }
  expect(bill).toEqual(cartTotals(cart, taxConfigFrom(settings)))
  // 1.5 × 9,999 rounds to 14,999, and with 7,777 that makes 22,776. The discount of 10% rounds to
  // 2,278, the tax of 11% on the remaining 20,498 rounds to 2,255, and the total is 22,753.
  expect(ticket).toMatch(/Subtotal +22.776\nDiskon member +-2.278\nPPN 11% +2.255\nTOTAL +Rp 22.753/)

  // No discount is left when membership is off, when the order names no customer, or once the
  // order is cancelled.
  expect((await read(id, { ...settings, membershipEnabled: 0 })).bill.discount).toBe(0)
  expect((await read(await addWorkOrder(db))).bill.discount).toBe(0)
  await cancelWorkOrder(db, id)
  expect((await read(id)).bill.discount).toBe(0)
})

test('after the pick-up the ticket has the goods and the total of the sale, and asks for nothing', async () => {
  const { db, read } = await openWithMember()
  const id = await addWorkOrder(db, { deposit: 20_000 })
  await makeReady(db, id)
  const cart = workOrderCart((await read(id)).order)
  const part = cartLine({ name: 'Kampas rem', price: 65_000 })
  const discount = { type: 'AMOUNT', value: 5000 } as const
  const sale = await settle(db, { ...cart, lines: [...cart.lines, part], discount })

  const { order, ticket } = await read(id)
  expect(order.items.map(({ name }) => name)).toEqual(['Cuci kering', 'Kampas rem'])
  // The pattern ends right after the total, so a line about the deposit or a sum still due would
  // fail it.
  expect(ticket).toMatch(
    /Kampas rem\n1 x 65.000 +65.000\n-+\nSubtotal +115.000\nDiskon +-5.000\n=+\nTOTAL +Rp 110.000$/,
  )

  // The part cost 65,000 out of 115,000 and bears its share of the 5,000 discount, so 65,000 ×
  // 110,000 / 115,000 gives back 62,174.
  await refund(db, sale.id, [0, 1])
  expect((await read(id)).ticket).toMatch(/TOTAL +Rp 110.000\nDiretur +-62.174$/)
  vi.setSystemTime(Date.now() + 1000)
  await refund(db, sale.id, [5, 0])
  expect((await read(id)).ticket).toContain('*** DIRETUR ***')
})
