import { create } from 'zustand'
import { lineName } from '../../catalog/products/line-name'
import { newId } from '../../core/database/ids'
import { useAppStore } from '../../core/shop/app-store'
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

/** What a removal took away, for as long as it can be brought back. */
interface RemovedFromCart {
  cart: Cart
  heldOrderId: string | null
  /** The line that was removed; null when the whole cart was cleared. */
  name: string | null
}

interface CartState {
  cart: Cart
  /** The held order that the cart was loaded from: holding it again replaces that order. */
  heldOrderId: string | null
  split: SplitPayment | null
  removed: RemovedFromCart | null
  /** Moves on with every choice of a customer and with every new cart, so that a late answer finds itself late. */
  customerChoice: number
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
  load(cart: Cart, heldOrderId: string | null): void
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

export const useCartStore = create<CartState & CartActions>()((set, get) => {
  const change = (operation: (cart: Cart) => Cart) => set(({ cart }) => ({ cart: operation(cart) }))
  const replace = (next: Pick<CartState, 'cart' | 'heldOrderId' | 'split'>) =>
    set(({ customerChoice }) => ({ ...next, removed: null, customerChoice: customerChoice + 1 }))

  return {
    cart: EMPTY_CART,
    heldOrderId: null,
    split: null,
    removed: null,
    customerChoice: 0,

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

    load: (cart, heldOrderId) => replace({ cart, heldOrderId, split: null }),
    startSplit: (part, split) => replace({ cart: part, heldOrderId: null, split }),
    clear: () => replace({ cart: EMPTY_CART, heldOrderId: null, split: null }),

    removeLineWithUndo(key) {
      const { cart, heldOrderId } = get()
      const line = cart.lines.find((candidate) => candidate.key === key)
      const next = removeLine(cart, key)
      if (line && next !== cart) set({ cart: next, removed: { cart, heldOrderId, name: lineName(line) } })
    },
    clearWithUndo() {
      const { cart, heldOrderId, clear } = get()
      clear()
      set({ removed: { cart, heldOrderId, name: null } })
    },
    undoRemoval() {
      const { removed, load } = get()
      if (removed) load(removed.cart, removed.heldOrderId)
    },
    forgetRemoval: () => set({ removed: null }),

    chooseCustomer() {
      const customerChoice = get().customerChoice + 1
      set({ customerChoice })
      return customerChoice
    },
  }
})

// Whoever changes the cart, a direct update included: undoing a removal would now take that change back.
useCartStore.subscribe((state, previous) => {
  if (state.removed && state.removed === previous.removed && state.cart !== previous.cart)
    state.forgetRemoval()
})

// The cart lives in memory only.
useCartStore.subscribe(({ cart }) => guardUnload('cart', cart.lines.length > 0))

// Points pay what they are worth now. Without membership no control is left to take them back, and no
// sale could be stored with them.
useAppStore.subscribe(({ settings: { membershipEnabled, pointValue } }) => {
  const { cart, setRedeemPoints } = useCartStore.getState()
  if (cart.redeemPoints === 0) return
  if (membershipEnabled !== 1) setRedeemPoints(0, cart.pointValue)
  else if (pointValue !== cart.pointValue) setRedeemPoints(cart.redeemPoints, pointValue)
})
