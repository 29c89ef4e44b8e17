/*
 * Pins the container rules from the product form through sale, loan and return to the reminder
 * message. The functions under test get plain literal data, with no database behind them. Two
 * small builders supply the defaults, so a test spells out only what matters to it.
 */
import { expect, test } from 'vitest'
import { containerDraftFrom, validateContainerFields } from '../../../catalog/product-form/container-draft'
import {
  containerReminderMessage,
  groupHolders,
  planDepotSwap,
  planForfeit,
} from '../containers/container-loans'
import { containerDepositDue, containerProblem, containerSaleEffects, wholeUnits } from './container-sales'
import type { ContainerMode } from './container-types'
import { type OpenLoan, planReturn } from './loan-returns'

/**
 * The deposit is per container, and the name repeats the product id unless a test overrides it.
 */
const line = (productId: string, mode: ContainerMode, qty: number, deposit = 45_000) => ({
  productId,
  name: productId,
  qty,
  container: { mode, deposit },
})

test('containers are counted whole', () => {
  // Halves go up, 2.5 as well as 1.5, and a negative count ends at zero.
  expect([0.4, 1.5, 2.5, -1].map(wholeUnits)).toEqual([0, 2, 3, 0])
})

test('a lent container takes a deposit and a customer, a part of one takes neither', () => {
  const cart = { customerId: null, lines: [line('galon', 'NEW', 2), line('tabung', 'NEW', 1, 150_000)] }
  // 2 × 45,000 + 1 × 150,000 = 240,000.
  expect(containerDepositDue(cart, 'TRANSFER')).toBe(240_000)
  expect(containerDepositDue(cart, 'KASBON')).toBe(0)
  expect(containerProblem(cart)).toBe('needs-customer')
  expect(containerProblem({ ...cart, customerId: 'c' })).toBeNull()
  // 0.4 of a container rounds to none, and a swap lends nothing, so the missing customer is no
  // problem here.
  const tooLittle = { customerId: null, lines: [line('galon', 'NEW', 0.4), line('galon', 'SWAP', 3)] }
  expect([containerDepositDue(tooLittle, 'CASH'), containerProblem(tooLittle)]).toEqual([0, null])
})

test('a sale counts empties and loans once per product', () => {
  // The two new lines of the same product round to 2 and 1, giving 3 containers and 3 × 45,000 =
  // 135,000. The first name is kept over the later one, and the line without a container is passed
  // over.
  const lines = [
    line('galon', 'NEW', 1.5),
    line('tabung', 'SWAP', 1),
    { ...line('galon', 'NEW', 1), name: 'renamed' },
    line('galon', 'SWAP', 2),
    { productId: 'beras', name: 'beras', qty: 4 },
  ]
  const galon = { productId: 'galon', name: 'galon', qty: 3 }
  const empties = [
    { productId: 'tabung', qty: 1 },
    { productId: 'galon', qty: 2 },
  ]
  expect(containerSaleEffects({ lines }, 'CASH')).toEqual({
    empties,
    loans: [{ ...galon, deposit: 135_000, method: 'CASH' }],
  })
  // On credit the containers still go out as loans, but with no deposit and so no method to pay
  // one back by.
  expect(containerSaleEffects({ lines }, 'KASBON')).toEqual({
    empties,
    loans: [{ ...galon, deposit: 0, method: null }],
  })
})

/**
 * A deposit of 100,000 over 3 containers does not divide evenly, which brings the rounding into
 * play.
 */
const loan = (fields: Partial<OpenLoan>): OpenLoan => ({
  id: 'a',
  qtyOut: 3,
  qtyReturned: 0,
  deposit: 100_000,
  depositRefunded: 0,
  paidBy: [],
  ...fields,
})

test('the refunds and the forfeited rest of a loan add up to its deposit, in whatever steps', () => {
  // Apart from 0, none of these divides by three, so a rupiah lost or gained in rounding would
  // show.
  for (const deposit of [0, 1, 45_001, 100_000]) {
    // The first four lists bring all three containers back; the last two leave some out, whose
    // share has to come from the forfeit.
    for (const steps of [[3], [2, 1], [1, 2], [1, 1, 1], [1], [2]]) {
      const state = loan({ deposit })
      for (const qty of steps) {
        const plan = planReturn([state], qty)
        if (!plan.ok) throw new Error(plan.reason)
        expect(plan.refund).toBeGreaterThanOrEqual(0)
        // The plan changes nothing itself, so the test books each step before asking for the next.
        state.qtyReturned += qty
        state.depositRefunded += plan.refund
      }
      const loss = planForfeit(state)
      expect(state.depositRefunded + (loss.ok ? loss.amount : 0)).toBe(deposit)
    }
  }
})

test('a return takes the oldest loans first, pays as the deposits were paid, and says what is held when it is refused', () => {
  const paidBy = [
    { method: 'CASH', amount: 80_000 },
    { method: 'TRANSFER', amount: 20_000 },
  ] as const
  // Loan `a` has one container left and gets the rest of its deposit, 100,000 − 66,667 = 33,333.
  // The earlier refund counts against the cash first, leaving 80,000 − 66,667 = 13,333 in cash and
  // the whole 20,000 by transfer. Loan `b` gives a third of its deposit. `held` is the count
  // before the return, 1 + 3 = 4.
  const loans = [
    loan({ id: 'a', qtyReturned: 2, depositRefunded: 66_667, paidBy }),
    loan({ id: 'b', paidBy: [{ method: 'QRIS_STATIC', amount: 100_000 }] }),
  ]
  expect(planReturn(loans, 2)).toEqual({
    ok: true,
    parts: [
      {
        id: 'a',
        qty: 1,
        refund: 33_333,
        ways: [
          { method: 'CASH', amount: 13_333 },
          { method: 'TRANSFER', amount: 20_000 },
        ],
      },
      { id: 'b', qty: 1, refund: 33_333, ways: [{ method: 'QRIS_STATIC', amount: 33_333 }] },
    ],
    refund: 66_666,
    held: 4,
  })
  expect(planReturn(loans, 5)).toEqual({ ok: false, reason: 'too-many', held: 4 })
  // A part of a container is refused here, not rounded as it is in a sale.
  expect(planReturn(loans, 1.5)).toEqual({ ok: false, reason: 'invalid', held: 4 })
})

test('the depot takes no more empties than there are', () => {
  // Swapping all four empties is the upper limit. The stock may hold a fraction, since 1.5 becomes
  // 5.5, and the next case asks for one too many.
  expect(planDepotSwap({ stock: 1.5, emptyStock: 4 }, 4)).toEqual({ ok: true, stock: 5.5, emptyStock: 0 })
  expect(planDepotSwap({ stock: 1, emptyStock: 4 }, 5)).toEqual({ ok: false, reason: 'too-many' })
  expect(planDepotSwap({ stock: 1, emptyStock: 4 }, 0)).toEqual({ ok: false, reason: 'invalid' })
})

test('holders are listed by name with all they hold', () => {
  const row = { productId: 'galon', name: 'Galon', held: 2, deposit: 90_000, customerPhone: null, since: 1 }
  // The two rows of one customer merge into 2 + 1 = 3 held, and the customer holding nothing is
  // dropped. A lowercase name still sorts ahead of a later capital.
  const holders = groupHolders([
    { ...row, customerId: 's', customerName: 'Sari' },
    { ...row, customerId: 'b', customerName: 'budi' },
    { ...row, customerId: 's', customerName: 'Sari', name: 'Tabung', held: 1, deposit: 0 },
    { ...row, customerId: 'x', customerName: 'Ani', held: 0 },
  ])
  expect(holders.map(({ name, held, deposit }) => [name, held, deposit])).toEqual([
    ['budi', 2, 90_000],
    ['Sari', 3, 90_000],
  ])
  // A blank customer name leaves the greeting without a name or a stray space.
  expect(
    containerReminderMessage({ customerName: ' ', shopName: 'Toko', items: holders[1]?.items ?? [] }),
  ).toBe(
    'Halo, ini pengingat dari Toko. Kemasan kami yang masih di Anda: Galon ×2, Tabung ×1. ' +
      'Kalau sudah kosong, boleh ditukar isi ulang atau dikembalikan ya. Terima kasih 🙏',
  )
})

test('the container section of a product reports every fault at once', () => {
  // When the section is switched off, unreadable fields and variants do not matter.
  expect(validateContainerFields({ enabled: false, deposit: 'x', emptyStock: 'x' }, true)).toEqual({
    ok: true,
    value: null,
  })
  expect(validateContainerFields({ enabled: true, deposit: 'Rp', emptyStock: '1,5' }, true)).toEqual({
    ok: false,
    errors: { deposit: 'invalid', emptyStock: 'invalid', variants: 'blocked' },
  })
  // Terms turned into a draft and validated again must come back unchanged.
  const terms = { deposit: 45_000, emptyStock: 7 }
  expect(validateContainerFields(containerDraftFrom(terms))).toEqual({ ok: true, value: terms })
  // Blank fields count as zero, not as faults.
  const blank = { enabled: true, deposit: ' ', emptyStock: '' }
  expect(validateContainerFields(blank)).toEqual({ ok: true, value: { deposit: 0, emptyStock: 0 } })
})
