import { create } from 'zustand'
import { lineName } from '../../catalog/products/line-name'
import { newId } from '../../core/database/ids'
import type { CartCoupon } from '../../customers/coupons/coupon-rules'
import type { OrderType } from '../../editions/fnb/sale/order-types'
import { guardUnload } from '../../platform/unload-guard'
import {
  type AddProductOptions,
  addCustomItem,
  addProduct,
  type CartProduct,
  type CustomItem,
  removeLine,
  setLineDiscount,
  setLineNote,
  setOrderType,
  setQty,
  setStaff,
  setTableLabel,
} from './cart'
import { type Cart, type DiscountSpec, EMPTY_CART } from './cart-types'

/** One part of a table's bill is being paid. */
export interface SplitPayment {
  /** The table's held order. */
  heldOrderId: string
  /** What stays open. */
  rest: Cart
  /** The whole bill, in case the part is not paid after all. */
  original: Cart
}

/** What the cashier has in hand. */
interface InHand {
  cart: Cart
  /** The held order that the cart was loaded from: holding it again replaces that order. */
  heldOrderId: string | null
  split: SplitPayment | null
  /** Every dish of the table has been taken out since: it is this bill only for as long as it stays on a table. */
  isTableEmptied: boolean
  /** What was in hand before is among the held orders now, to make room for this. */
  hasParked: boolean
}

/** What a removal took away, for as long as it can be brought back. */
interface Removal {
  inHand: InHand
  /** The line that was removed; null when the whole cart was cleared. */
  name: string | null
}

interface CartState extends InHand {
  removed: Removal | null
  /** Moves on with every choice of a customer and with every new cart, so that a late answer finds itself late. */
  customerChoice: number
  /** How many carts were held or sold: what was looked for in one does not meet the next customer. */
  releases: number
  /** How many times the last line has gone, by whatever way. */
  emptyings: number
}

interface CartActions {
  addProduct(product: CartProduct, options?: AddProductOptions, qty?: number): void
  addCustomItem(item: CustomItem): void
  setQty(key: string, qty: number): void
  setLineNote(key: string, note: string): void
  setLineDiscount(key: string, spec: DiscountSpec | null): void
  removeLine(key: string): void
  /** A discount takes the place of a coupon, and the other way round. */
  setDiscount(discount: DiscountSpec | null): void
  setCoupon(coupon: CartCoupon | null): void
  setCustomer(
    customer: { id: string; name: string } | null,
    member?: { tier: string | null; percent: number } | null,
  ): void
  setRedeemPoints(points: number, pointValue: number): void
  setNote(note: string): void
  setTable(label: string): void
  setOrderType(orderType: OrderType | null): void
  setStaff(name: string | null): void
  load(cart: Cart, heldOrderId: string | null, hasParked?: boolean): void
  startSplit(part: Cart, split: SplitPayment): void
  clear(): void
  /** Both can be undone until anything else changes the cart. */
  removeLineWithUndo(key: string): void
  clearWithUndo(): void
  undoRemoval(): void
  forgetRemoval(): void
  /** Begins a choice that takes its time, and gives its number. */
  chooseCustomer(): number
}

const NOTHING_IN_HAND: InHand = {
  cart: EMPTY_CART,
  heldOrderId: null,
  split: null,
  isTableEmptied: false,
  hasParked: false,
}

export const useCartStore = create<CartStore>()((set, get, store) => {
  // Whoever changes the cart, also by a direct update, comes through here.
  const edit = (update: Update) =>
    set((state) => settle(state, { ...state, ...(typeof update === 'function' ? update(state) : update) }))
  store.setState = edit
  const change = (operation: (cart: Cart) => Cart) => edit(({ cart }) => ({ cart: operation(cart) }))
  const replace = (next: Partial<InHand>) =>
    set(({ cart, customerChoice, emptyings }) => ({
      ...NOTHING_IN_HAND,
      ...next,
      removed: null,
      customerChoice: customerChoice + 1,
      emptyings: emptyings + Number(cart.lines.length > 0 && !next.cart?.lines.length),
    }))

  return {
    ...NOTHING_IN_HAND,
    removed: null,
    customerChoice: 0,
    releases: 0,
    emptyings: 0,

    addProduct: (product, options, qty) => change((cart) => addProduct(cart, product, newId(), qty, options)),
    addCustomItem: (item) => change((cart) => addCustomItem(cart, item, newId())),
    setQty: (key, qty) => change((cart) => setQty(cart, key, qty)),
    setLineNote: (key, note) => change((cart) => setLineNote(cart, key, note)),
    setLineDiscount: (key, spec) => change((cart) => setLineDiscount(cart, key, spec)),
    removeLine: (key) => change((cart) => removeLine(cart, key)),
    setDiscount: (discount) =>
      change((cart) => ({ ...cart, discount, coupon: discount ? null : cart.coupon })),
    setCoupon: (coupon) => change((cart) => ({ ...cart, coupon, discount: coupon ? null : cart.discount })),
    setCustomer(customer, member = null) {
      get().chooseCustomer()
      change((cart) => ({
        ...cart,
        customerId: customer?.id ?? null,
        customerName: customer?.name ?? null,
        isCustomerDeleted: undefined,
        memberTier: member?.tier ?? null,
        memberPercent: member?.percent ?? 0,
        redeemPoints: customer && customer.id === cart.customerId ? cart.redeemPoints : 0,
      }))
    },
    setRedeemPoints: (points, pointValue) =>
      change((cart) => ({ ...cart, redeemPoints: Math.max(Math.floor(points), 0), pointValue })),
    setNote: (note) => change((cart) => ({ ...cart, note })),
    setTable: (label) => change((cart) => setTableLabel(cart, label)),
    setOrderType: (orderType) => change((cart) => setOrderType(cart, orderType)),
    setStaff: (name) => change((cart) => setStaff(cart, name)),

    load: (cart, heldOrderId, hasParked = false) => replace({ cart, heldOrderId, hasParked }),
    startSplit: (part, split) => replace({ cart: part, split }),
    clear: () => replace({}),

    removeLineWithUndo(key) {
      const state = get()
      const line = state.cart.lines.find((candidate) => candidate.key === key)
      const cart = removeLine(state.cart, key)
      if (line && cart !== state.cart) edit({ cart, removed: removalFrom(state, lineName(line)) })
    },
    clearWithUndo() {
      const removed = removalFrom(get(), null)
      get().clear()
      set({ removed })
    },
    undoRemoval() {
      const { removed } = get()
      if (removed) replace(removed.inHand)
    },
    forgetRemoval: () => set({ removed: null }),

    chooseCustomer() {
      const customerChoice = get().customerChoice + 1
      set({ customerChoice })
      return customerChoice
    },
  }
})

type CartStore = CartState & CartActions

type Update = Partial<CartStore> | ((state: CartStore) => Partial<CartStore>)

const UNDO_TIME = 5000

function removalFrom(
  { cart, heldOrderId, split, isTableEmptied, hasParked }: InHand,
  name: string | null,
): Removal {
  return { inHand: { cart, heldOrderId, split, isTableEmptied, hasParked }, name }
}

/**
 * What a change leads to. A cart whose last line went is a new one, so that nothing of it passes to the next
 * customer; only a table keeps its bill while its dishes are swapped.
 */
function settle(before: CartState, after: CartStore): CartStore {
  const { cart, customerChoice } = after
  if (cart === before.cart) return after
  const isEmptied = cart.lines.length === 0 && before.cart.lines.length > 0
  // Undoing an earlier removal would take this change back as well.
  const removed = after.removed === before.removed ? null : after.removed
  const next = {
    ...after,
    removed: isEmptied ? (removed ?? removalFrom(before, nameOfOnly(before.cart))) : removed,
    isTableEmptied: after.isTableEmptied || isEmptied,
    emptyings: after.emptyings + Number(isEmptied),
  }
  if (!next.isTableEmptied || cart.tableLabel) return next
  const { lines, orderType } = cart
  const fresh = isEmptied ? EMPTY_CART : { ...EMPTY_CART, lines, orderType }
  return { ...next, ...NOTHING_IN_HAND, cart: fresh, customerChoice: customerChoice + 1 }
}

function nameOfOnly({ lines: [line, ...others] }: Cart): string | null {
  return line && others.length === 0 ? lineName(line) : null
}

useCartStore.subscribe(({ removed }, before) => {
  if (!removed || removed === before.removed) return
  setTimeout(() => {
    const store = useCartStore.getState()
    if (store.removed === removed) store.forgetRemoval()
  }, UNDO_TIME)
})

// The cart lives in memory only.
useCartStore.subscribe(({ cart }) => guardUnload('cart', cart.lines.length > 0))
