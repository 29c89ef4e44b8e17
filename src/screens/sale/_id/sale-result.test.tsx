/*
 * Renders `SaleResult` to static markup and checks its words for a sale with both change and a
 * deposit refund. The order comes from a test shop, so only the refund is set by hand.
 */
import { renderToStaticMarkup as draw } from 'react-dom/server'
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { loadTexts } from '../../../i18n/translate'
import { getSoldOrder } from '../../../sales/orders/order-detail'
import { sell } from '../../../sales/testing/sale-fixtures'
import { wordsOf } from '../../../ui/testing/words-of'
import { SaleResult } from './sale-result'

test('cash that was given for a bill below its deposit goes back beside the rest of the deposit', async () => {
  await loadTexts('id')
  const db = await openTestShop()
  const fromDeposit = { amount: 50_000, method: 'CASH', note: 'DP' } as const
  const order = await getSoldOrder(db, (await sell(db, { fromDeposit, cashReceived: 100_000 })).id)
  if (!order) throw new Error('The sale is gone')
  // Laid over the stored order below, so the 40,000 does not depend on how the refund is
  // calculated.
  const depositRefund = { amount: 40_000, method: 'CASH' }
  const words = wordsOf(draw(<SaleResult order={{ ...order, depositRefund }} points={null} />))
  // The 100,000 must follow the change label and the 40,000 must come later. The unescaped dot
  // after `Rp` accepts any single character there, such as a non-breaking space.
  expect(words).toMatch(/Kembalian\W*Rp.100\.000.*Rp.40\.000/)
})
