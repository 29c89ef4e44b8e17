/*
 * Checks how the cart of a service record is taken in, follows changes to its record and lets it
 * go, against a test database and the real cart store. Each test fills the cart, acts on it as a
 * cashier would and then reads the store or the held orders. The two stores outlive a test, so
 * both are emptied before the next one, which also opens its own database.
 */
import { beforeEach, expect, test } from 'vitest'
import { useCartStore } from '../../../cashier/cart/cart-store'
import { type Cart, EMPTY_CART } from '../../../cashier/cart/cart-types'
import { cartLine } from '../../../cashier/testing/cart-fixtures'
import type { ShopDatabase } from '../../../core/database/database'
import { openTestShop } from '../../../core/testing/test-shop'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { loadHeldOrder } from '../../../sales/held/load-held-order'
import { hold } from '../../../sales/testing/sale-fixtures'
import {
  dropFromCart,
  followInCart,
  putOffRecord,
  takeIntoCart,
  useServiceBlockStore,
} from './use-service-checkout'

let db: ShopDatabase
beforeEach(async () => {
  db = await openTestShop()
  useServiceBlockStore.getState().set(null)
  useCartStore.getState().clear()
})

const { load } = useCartStore.getState()
/**
 * It has a line but no service link, so takeIntoCart treats it as a plain sale that has to be
 * parked.
 */
const plain = { ...EMPTY_CART, lines: [cartLine()] }
/**
 * The same single line with a link added; the id doubles as the label, so carts differ only by id
 * and deposit.
 */
const linked = (id: string, deposit = 0): Cart => ({
  ...plain,
  serviceLink: { kind: 'APPOINTMENT', id, label: id, queueNo: null, deposit },
})
const held = () =>
  db.getAll<{ id: string }>("SELECT id FROM orders WHERE status = 'HELD' AND deleted_at IS NULL")

test.each(['new', 'held', 'held and deleted'])(
  'a plain cart that is %s is parked once, and the next one says so',
  async (origin) => {
    // 'gone' is an id without an order, so isHeld finds nothing to replace and the cart is parked
    // as a new order.
    const heldId = origin === 'held' ? await hold(db) : origin === 'new' ? null : 'gone'
    load(plain, heldId)
    expect(await takeIntoCart(db, linked('a'))).toBe(true)
    // The link is the same now, so this call only follows the record: nothing is parked again, and
    // hasParked is handed on as it was.
    expect(await takeIntoCart(db, linked('a'))).toBe(true)
    expect(useCartStore.getState()).toMatchObject({ cart: linked('a'), heldOrderId: null, hasParked: true })
    // One held order in all three cases, and not under heldId: an order that the cart came from is
    // replaced, not left beside the new one.
    expect(await held()).toEqual([{ id: expect.not.stringMatching(`^${heldId}$`) }])
  },
)

test('the same record keeps what the cashier changed, with its deposit of now; another one is kept out', async () => {
  load({ ...linked('a'), note: 'Pendek' }, null)
  expect(await takeIntoCart(db, linked('a', 5000))).toBe(true)
  expect(useServiceBlockStore.getState().blocking).toBeNull()
  expect(await takeIntoCart(db, linked('b'))).toBe(false)
  // The dialog names the record that is in the cart, not the one that was refused.
  expect(useServiceBlockStore.getState().blocking?.id).toBe('a')
  expect(useCartStore.getState().cart).toEqual({ ...linked('a', 5000), note: 'Pendek' })
  expect(await held()).toEqual([])
})

test('a record that was changed sells what it holds now, beside what the cashier chose and rang up', async () => {
  const [sri, joko, soap] = [
    { id: 'sri', name: 'Bu Sri' },
    { id: 'joko', name: 'Pak Joko' },
    cartLine({ key: 'soap' }),
  ]
  // The name serves as line key, line name and note, so an assertion can tell which version of the
  // record a value came from.
  const booked = (name: string, customer: { id: string; name: string }): Cart => ({
    ...linked('a'),
    lines: [cartLine({ key: name, name })],
    customerId: customer.id,
    customerName: customer.name,
    note: name,
  })
  await takeIntoCart(db, booked('Potong', sri))
  // The note and the soap are now the cashier's, while the customer is left alone. So the change
  // below may replace the customer and the booked line, but not these two.
  useCartStore.setState(({ cart }) => ({ cart: { ...cart, note: 'Pendek', lines: [...cart.lines, soap] } }))
  await followInCart(db, async ({ id }) => (id === 'a' ? booked('Cat', joko) : null))
  const { cart } = useCartStore.getState()
  expect(cart).toMatchObject({ customerId: 'joko', customerName: 'Pak Joko', note: 'Pendek' })
  expect(cart.lines.map(({ key }) => key)).toEqual(['Cat', 'soap'])

  // Then it is canceled.
  dropFromCart('APPOINTMENT', 'b')
  // The very same object: for another record dropFromCart returns before it loads anything.
  expect(useCartStore.getState().cart).toBe(cart)
  dropFromCart('APPOINTMENT', 'a')
  expect(useCartStore.getState().cart).toMatchObject({ lines: [soap], serviceLink: undefined })
  // Who pays the rest is not the one who has canceled; only what was typed by hand stays.
  expect(useCartStore.getState().cart).toMatchObject({ customerId: null, customerName: null, note: 'Pendek' })
})

test('what is chosen anew at the record comes back, also where it had been taken out', async () => {
  const soap = cartLine({ key: 'soap' })
  const choice = (name: string) => ({ ...linked('a'), lines: [cartLine({ name })] })
  await takeIntoCart(db, choice('Umum'))
  // The record's own line is gone now, and only what was rung up remains.
  useCartStore.setState(({ cart }) => ({ cart: { ...cart, lines: [soap] } }))
  for (const name of ['Umum', 'Murid']) {
    // With isChosen set, a brought line that is missing from the cart no longer counts as removed
    // by the cashier. The first round brings 'Umum' back, the second replaces it with 'Murid', and
    // the soap stays behind it both times.
    await takeIntoCart(db, choice(name), true)
    expect(useCartStore.getState().cart.lines).toMatchObject([{ name }, soap])
  }
})

const [cut, colour] = ['Potong', 'Cat']
// inCart is what the cashier made of a booked Potong, changed what is left when the record turns
// into Cat, and ended what is left when it is dropped. With 1 seat booked and 2 in the cart, one
// becomes Cat and one stays Potong. With 3 booked and 2 kept, both become Cat, and dropping the
// record leaves nothing.
test.each([
  {
    done: 'a friend is paid along',
    inCart: { [cut]: 2 },
    changed: { [colour]: 1, [cut]: 1 },
    ended: { [cut]: 1 },
  },
  {
    done: 'the service was swapped',
    inCart: { [colour]: 1 },
    changed: { [colour]: 1 },
    ended: { [colour]: 1 },
  },
  {
    done: 'one of three seats is not paid',
    seats: 3,
    inCart: { [cut]: 2 },
    changed: { [colour]: 2 },
    ended: {},
  },
])('a record governs only what it brought: $done', async ({ seats = 1, inCart, changed, ended }) => {
  const booked = (name: string): Cart => ({
    ...linked('a'),
    lines: [cartLine({ key: `${name} booked`, name, qty: seats })],
  })
  // The key decides whose line it is: Potong keeps the key that the record brought, while Cat
  // comes under a key of its own, as goods rung up by hand.
  const change = () =>
    useCartStore.setState(({ cart }) => ({
      cart: {
        ...cart,
        lines: Object.entries(inCart).map(([name, qty]) =>
          cartLine({ key: name === cut ? `${cut} booked` : name, name, qty }),
        ),
      },
    }))
  const lines = () =>
    Object.fromEntries(useCartStore.getState().cart.lines.map(({ name, qty }) => [name, qty]))

  await takeIntoCart(db, booked(cut))
  change()
  // Taking the unchanged record again must not put back the quantities it was booked with.
  await takeIntoCart(db, booked(cut))
  expect(lines()).toEqual(inCart)
  await followInCart(db, async () => booked(colour))
  expect(lines()).toEqual(changed)

  // The drop is tested from a fresh start, because the record above has already turned into Cat.
  useCartStore.getState().clear()
  await takeIntoCart(db, booked(cut))
  change()
  dropFromCart('APPOINTMENT', 'a')
  expect(lines()).toEqual(ended)
})

test.each(['saved', 'put off'])(
  'what was rung up beside a record that is %s waits for its customer, as a plain sale',
  async (way) => {
    const { id: customerId, name: customerName } = await addCustomer(db)
    const [cut, tea] = [cartLine({ name: 'Potong', price: 60_000 }), cartLine({ name: 'Teh' })]
    const serviceLink = {
      kind: 'APPOINTMENT',
      id: 'a',
      label: '10:30',
      queueNo: null,
      deposit: 20_000,
    } as const
    const booked = { lines: [cut, tea], customerId, customerName, note: 'Pendek', serviceLink }
    await takeIntoCart(db, { ...EMPTY_CART, ...booked })
    // The getter itself, not a snapshot, so each store() below sees the cart as the last call left
    // it.
    const store = useCartStore.getState
    // A friend's haircut is paid along, and nobody wants the tea.
    store().setQty(cut.key, 2)
    store().removeLine(tea.key)
    store().addCustomItem({ name: 'Pomade', price: 45_000, qty: 1 })
    // Putting off a record that is not in the cart must leave the cart alone.
    putOffRecord({ ...serviceLink, id: 'b' })
    expect(store().cart.serviceLink?.id).toBe('a')

    if (way === 'put off') putOffRecord(serviceLink)
    // When saved, the cart is held with its link still on it, so the split happens on the way
    // through the held order; when put off, it has already happened in the store. Either way the
    // record takes 1 of the 2 Potong with it, and the Pomade stays whole.
    const rest = way === 'put off' ? store().cart : await loadHeldOrder(db, await hold(db, store().cart))
    expect(rest?.lines.map(({ name, qty }) => [name, qty])).toEqual([
      ['Potong', 1],
      ['Pomade', 1],
    ])
    expect(rest).toMatchObject({ customerId, customerName, note: 'Pendek' })
    expect(rest?.serviceLink).toBeUndefined()
  },
)

test('a record with nothing beside it is saved whole, with the name that was written down for it', async () => {
  // A name without a customer id cannot be attached as a customer, so it exists only as text in
  // the cart.
  await takeIntoCart(db, { ...linked('a'), customerName: 'Rudi', note: 'Pendek' })
  const { cart } = useCartStore.getState()
  // The record's line is kept, as otherwise nothing would be left to hold, and the written name
  // goes in front of the note.
  expect(await loadHeldOrder(db, await hold(db, cart))).toMatchObject({
    lines: [{ qty: 1 }],
    note: 'Rudi · Pendek',
  })
  if (cart.serviceLink) putOffRecord(cart.serviceLink)
  expect(useCartStore.getState().cart).toBe(EMPTY_CART)
})

test('a record whose last line was taken out goes to the cashier again', async () => {
  await takeIntoCart(db, linked('a', 5000))
  // The cart was empty before, so there was nothing to park.
  expect(useCartStore.getState().hasParked).toBe(false)
  useCartStore.getState().removeLineWithUndo(plain.lines[0]?.key ?? '')
  // The record is the same, but the cart has lost its only line; that line must return together
  // with the deposit of 5000.
  expect(await takeIntoCart(db, linked('a', 5000))).toBe(true)
  expect(useCartStore.getState().cart).toEqual(linked('a', 5000))
})

test.each([
  ['was changed', () => followInCart(db, async () => null)],
  ['was canceled', () => dropFromCart('APPOINTMENT', 'a')],
])('a record that %s after it was taken out of the cart does not come back as it was', async (_, change) => {
  await takeIntoCart(db, linked('a'))
  useCartStore.getState().clearWithUndo()
  // Both ways forget the removed cart before they look at the one in hand. That order matters, as
  // the cart in hand is empty here and they stop right after.
  await change()
  useCartStore.getState().undoRemoval()
  expect(useCartStore.getState().cart).toBe(EMPTY_CART)
})

test('a cart that cannot be parked stays', async () => {
  load(plain, null)
  // Each new order now fails, so holdOrder throws inside takeIntoCart.
  await db.exec("CREATE TRIGGER full BEFORE INSERT ON orders BEGIN SELECT RAISE(ABORT, 'full'); END")
  await expect(takeIntoCart(db, linked('a'))).rejects.toThrow('full')
  // The prepared cart is loaded only after the parking has succeeded, so a failure leaves the same
  // cart object in place.
  expect(useCartStore.getState().cart).toBe(plain)
})
