/*
 * Plays random weeks of a shop that lends containers and checks that its books still balance.
 * `openDistributor` joins the play with four moves, the claims of `CONTAINER_BOOKS` and a
 * reckoning of its own. Each move acts through the real stores and tells the played shop what
 * cash, debt and records should have changed, so that the two can be compared.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { runAs } from '../../../core/testing/test-edition'
import { openTestShop } from '../../../core/testing/test-shop'
import { type EditionPlay, playShop } from '../../../sales/testing/play-shop'
import { moveCash, moveDebt, type PlayedShop } from '../../../sales/testing/played-shop'
import {
  containerSummary,
  depotSwap,
  forfeitLoans,
  listHolders,
  listReturnables,
  returnEmpties,
} from '../containers/container-loan-store'
import { loadDeposit, loadOutRows } from '../reports/agen/container-report-store'
import { CONTAINER_BOOKS } from './container-books'
import { addReturnable, sellContainers } from './container-fixtures'

// The fake clock would otherwise leak into later tests.
afterEach(() => {
  vi.useRealTimers()
})

test('the books of a distributor balance after every move of busy weeks', async () => {
  runAs('agen')
  // Only `Date` is faked, so real timers and promises go on running while `wait` moves the
  // calendar.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 10, 9) })
  const wait = (time: number) => vi.advanceTimersByTime(time)
  const report = await playShop(await openTestShop(), { seed: 22, moves: 600, wait, join: openDistributor })
  // Guards against a run that passes because hardly anything happened.
  for (const name of ['lend', 'take back', 'write off', 'depot'])
    expect(report[name]?.done, name).toBeGreaterThan(5)
  // Refusals must occur as well, or the limits on taking back were not tried.
  expect(report['take back']?.refused).toBeGreaterThan(0)
}, 60_000)

/**
 * The deposit of 33,333 is set on the object only, not on the stored product; `sellContainers`
 * takes it from there for the cart line.
 */
async function openDistributor(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId } = shop
  // A deposit that no count divides.
  const gas = { ...(await addReturnable(db, 'Gas')), container: { deposit: 33_333, emptyStock: 4 } }

  async function lend() {
    const customerId = random.pick(shop.customers).id
    const method = random.pick(['CASH', 'CASH', 'TRANSFER', 'KASBON'] as const)
    const qty = random.int(1, 5)
    const { id, grandTotal, balanceDue } = await sellContainers(db, gas, {
      qty,
      customerId,
      method,
      fee: 3000,
    })
    // The deposit is not part of `grandTotal`, so a cash sale of 2 brings in 66,666 on top of it.
    // The other methods put nothing in the drawer.
    const cash = method === 'CASH' ? grandTotal + qty * gas.container.deposit : 0
    shop.sales.push({ id, customerId, cash, debt: balanceDue })
    shop.touched.orders.push(id)
    moveCash(shop, cash)
    moveDebt(shop, customerId, balanceDue)
  }

  async function someHolding() {
    const holdings = await loadOutRows(db)
    return holdings.length > 0 ? random.pick(holdings) : null
  }

  async function takeBack() {
    const holding = await someHolding()
    if (!holding) return
    // The bound goes one past what is held, to provoke a refusal.
    const qty = random.int(1, holding.held + 1)
    const tap = async () => {
      // `refund` leaves the drawer and `otherRefund` is added back, so only the difference between
      // them moves the cash.
      const { refund, otherRefund } = await returnEmpties(db, { ...holding, qty })
      moveCash(shop, otherRefund - refund)
    }
    // Sometimes two taps come at once. `allSettled` waits for both, so the cash of the one that
    // succeeds is booked before the error of the other is thrown.
    const results = await Promise.allSettled(random.chance(0.3) ? [tap(), tap()] : [tap()])
    const errors = results.flatMap((result) => (result.status === 'rejected' ? [result.reason] : []))
    if (errors.length > 0) throw new AggregateError(errors)
  }

  async function writeOff() {
    const holding = await someHolding()
    // Writing off takes the whole holding and keeps its whole deposit; no cash moves, so none is
    // booked here.
    if (holding)
      expect(await forfeitLoans(db, holding)).toEqual({ qty: holding.held, amount: holding.deposit })
  }

  async function goToDepot() {
    const { id: productId, emptyStock } = random.pick(await listReturnables(db))
    shop.touched.products.push(productId)
    await depotSwap(db, { productId, qty: random.int(1, emptyStock + 1), userId })
  }

  // Compares the summary with two other routes to the same figures: the holders added up, and the
  // deposits taken less those refunded and forfeited since time 0. A check that holds gives false
  // and is filtered out, so an empty list means that the books agree.
  async function checkReckoning() {
    const { held, deposit } = await containerSummary(db)
    const holders = await listHolders(db)
    const flow = await loadDeposit(db, { from: 0, to: Date.now() + 1 })
    return [
      holders.reduce((sum, holder) => sum + holder.held, 0) !== held && 'The holders do not hold what is out',
      flow.taken - flow.refunded - flow.forfeited !== deposit &&
        'The deposits held are not what is left of them',
    ].filter((fault) => fault !== false)
  }

  return {
    ...CONTAINER_BOOKS,
    checkReckoning,
    moves: [
      ['lend', 30, lend],
      ['take back', 25, takeBack],
      ['write off', 6, writeOff],
      ['depot', 8, goToDepot],
    ],
  }
}
