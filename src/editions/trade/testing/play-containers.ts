/*
 * Makes random moves on container loans and keeps a tally of them beside the books, in the purse
 * and the shelf of the played shop. Outside of lending, which goes through a whole sale, a move
 * calls the store first and changes the tally only after that, so a refused call leaves the tally
 * alone. The reckoning then holds the figures of the store against the tally and returns one
 * message for each difference.
 */
import { deepEqual } from 'node:assert/strict'
import { EMPTY_CART } from '../../../cashier/cart/cart-types'
import { playSale } from '../../../sales/testing/play-sale'
import type { EditionPlay } from '../../../sales/testing/play-shop'
import type { PlayedShop } from '../../../sales/testing/played-shop'
import { lineOf } from '../../../sales/testing/sale-fixtures'
import {
  containerSummary,
  depotSwap,
  forfeitLoans,
  listHolders,
  listReturnables,
  returnEmpties,
} from '../containers/container-loan-store'
import { loadDeposit } from '../reports/agen/container-report-store'
import { CONTAINER_BOOKS } from './container-books'
import { addReturnable } from './container-fixtures'

/** Gallons and cylinders that are lent, come back, get lost and go to the depot. */
export async function playContainers(shop: PlayedShop): Promise<EditionPlay> {
  const { db, random, userId, purse, shelf } = shop
  // A deposit that no count divides.
  const gas = { ...(await addReturnable(db, 'Gas')), container: { deposit: 33_333, emptyStock: 4 } }

  async function lend() {
    const mode = random.pick(['NEW', 'NEW', 'SWAP'] as const)
    const line = lineOf(gas, random.int(1, 5), { container: { mode, deposit: gas.container.deposit } })
    const { id: customerId, name: customerName } = random.pick(shop.customers)
    await playSale(shop, { ...EMPTY_CART, lines: [line], customerId, customerName })
  }

  // Flattens the holders to one entry per customer and product, so somebody who holds two products
  // can be drawn for either. It gives null while nobody holds anything, and the callers then skip
  // their move.
  async function someHolding() {
    const holdings = (await listHolders(db)).flatMap(({ customerId, items }) =>
      items.map((item) => ({ ...item, customerId })),
    )
    return holdings.length > 0 ? random.pick(holdings) : null
  }

  async function takeBack() {
    const holding = await someHolding()
    if (!holding) return
    const qty = random.int(1, holding.held + 1)
    // Both taps of a double tap share the holding and the quantity drawn above, so the second asks
    // for the same containers again. Each books only its own success.
    const tap = async () => {
      const { refund, otherRefund } = await returnEmpties(db, { ...holding, qty })
      purse.give(refund - otherRefund)
      shelf.lend(holding.customerId, holding.productId, -qty)
      shelf.addEmpties(holding.productId, qty)
    }
    // Waits for both taps even if one is refused, so that the other has finished its tally before
    // the errors are thrown.
    const results = await Promise.allSettled(random.chance(0.3) ? [tap(), tap()] : [tap()])
    const errors = results.flatMap((result) => (result.status === 'rejected' ? [result.reason] : []))
    if (errors.length > 0) throw new AggregateError(errors)
  }

  async function writeOff() {
    const holding = await someHolding()
    if (!holding) return
    const lost = await forfeitLoans(db, holding)
    shelf.lend(holding.customerId, holding.productId, -lost.qty)
    // The holding was read before the write-off, so a move running in between could change it. The
    // exact comparison is therefore left to a shop that is not hectic, while the tally above
    // follows what the store reports as lost.
    if (!shop.isHectic) deepEqual(lost, { qty: holding.held, amount: holding.deposit })
  }

  async function goToDepot() {
    const { id: productId, emptyStock } = random.pick(await listReturnables(db))
    // Noted before the swap, so the product counts as touched even if the swap is refused.
    shop.touched.products.push(productId)
    const qty = random.int(1, emptyStock + 1)
    await depotSwap(db, { productId, qty, userId })
    shelf.addEmpties(productId, -qty)
  }

  async function checkReckoning() {
    const { held, deposit } = await containerSummary(db)
    const holders = await listHolders(db)
    // The end lies one millisecond past the present, so a deposit booked in this very millisecond
    // is still counted.
    const flow = await loadDeposit(db, { from: 0, to: Date.now() + 1 })
    const products = await listReturnables(db)
    return [
      held !== shelf.lentOut() && `Customers hold ${shelf.lentOut()} containers, the books say ${held}`,
      holders.some(({ customerId, items }) =>
        items.some((item) => item.held !== shelf.lentTo(customerId, item.productId)),
      ) && 'The holders do not hold what they were lent',
      flow.taken - flow.refunded - flow.forfeited !== deposit &&
        'The deposits held are not what is left of them',
      ...products.map(
        ({ id, name, emptyStock }) =>
          emptyStock !== shelf.emptiesOf(id) &&
          `${shelf.emptiesOf(id)} empties of ${name} are on the shelf, the books say ${emptyStock}`,
      ),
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
