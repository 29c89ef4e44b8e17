/*
 * Changes a cart by returning a new one, leaving the cart it was given untouched. Adding a product
 * first builds a complete line, then looks for a line that holds the same thing: a match goes
 * through setQty, anything else through append. Later edits find their line by its key, and
 * changeLine and removeLine return the same cart object when nothing changed, so callers can
 * compare by identity. Prices are settled in a line's pricing when it is built, and changing the
 * quantity does not touch them.
 */
import type { ProductVariant, UnitChoice } from '../../catalog/options/option-types'
import { fromBaseQty, unitCostFor, unitQty } from '../../catalog/options/units'
import type { Product } from '../../catalog/products/product-types'
import { roundQty } from '../../catalog/products/quantities'
import type { GoldLine } from '../../editions/emas/sale/gold-types'
import { goldVariantLabel } from '../../editions/emas/sale/gold-weights'
import type { OrderType } from '../../editions/fnb/sale/order-types'
import { normalizeTableLabel } from '../../editions/fnb/sale/table-labels'
import { toldAtMost } from '../../editions/fnb/sale/ticket-portions'
import type { LineContainer } from '../../editions/trade/sale/container-types'
import { CONTAINER_LABEL, sameContainer } from '../../editions/trade/sale/container-types'
import { fixedPrice, unitPriceFor } from '../pricing/pricing'
import { isLocked } from './cart-figures'
import type { Cart, CartLine, DiscountSpec, PickedAddon } from './cart-types'

/** What a cart line takes over from a product. */
export type CartProduct = Pick<
  Product,
  | 'id'
  | 'name'
  | 'unit'
  | 'price'
  | 'discountPrice'
  | 'grosirPrice'
  | 'grosirMinQty'
  | 'costPrice'
  | 'trackStock'
  | 'stock'
  | 'image'
>

export interface AddProductOptions {
  variant?: Pick<ProductVariant, 'id' | 'name' | 'price' | 'costPrice' | 'stock'> | null
  addons?: readonly PickedAddon[]
  container?: LineContainer | null
  /** Counts only without a variant and a container; a choice without an id is the base unit. */
  unit?: UnitChoice | null
  gold?: GoldLine | null
}

export interface CustomItem {
  name: string
  price: number
  qty: number
  /** 0 for a service, which no report then asks a cost price of. */
  cost?: number
}

/** Adds to the line that holds the same thing, else appends one. */
export function addProduct(
  cart: Cart,
  product: CartProduct,
  key: string,
  qty = 1,
  options: AddProductOptions = {},
): Cart {
  // A gold line has a quantity of one, so a second add of a product already in the cart changes
  // nothing.
  if (options.gold && cart.lines.some((line) => line.productId === product.id)) return cart
  // The line is built before the search, so that the comparison sees the options as they will be
  // stored, for example without a unit that a variant has overruled.
  const added = lineFor(product, key, qty, options)
  const match = cart.lines.find(
    (line) => isSameItem(line, added) && (!cart.serviceLink || costsAsMuch(line, added)),
  )
  // The matching line keeps its key, note, discount and pricing; the new key is dropped. setQty
  // then applies the rounding of the line's kind to the sum.
  if (match) return setQty(cart, match.key, match.qty + qty)
  return append(cart, added)
}

export function addCustomItem(cart: Cart, { name, price, qty, cost }: CustomItem, key: string): Cart {
  return append(cart, { ...customFields({ name, price, cost }), key, qty: roundQty(qty), note: '' })
}

/** What a line holds that has no product behind it. */
export function customFields(item: {
  name: string
  price: number
  unit?: string | null
  cost?: number | null | undefined
}) {
  // A cost of 0 survives, since ?? replaces only null and undefined; a cost that is not given
  // becomes null.
  return {
    productId: null,
    name: item.name,
    unit: item.unit ?? 'pcs',
    pricing: fixedPrice(item.price),
    costPrice: item.cost ?? null,
    trackStock: false,
    stock: 0,
    variantId: null,
    variantName: null,
    image: null,
    addons: [],
  }
}

/** Sets a quantity under the rules of the line's kind; nothing left takes the line away. */
export function setQty(cart: Cart, key: string, qty: number): Cart {
  const line = cart.lines.find((candidate) => candidate.key === key)
  if (!line || isLocked(line)) return cart
  const next = allowedQty(line, qty)
  // Written as a negation so that NaN, which is not greater than 0, also ends in removal.
  if (!(next > 0)) return removeLine(cart, key)
  // toldAtMost is spread last and gets the line as it was along with the new quantity, so what was
  // sent is lowered with it: three sent of three become two when the quantity drops to 2.
  return changeLine(cart, key, (current) => ({
    ...current,
    qty: next,
    ...toldAtMost(current, next),
  }))
}

export function removeLine(cart: Cart, key: string): Cart {
  // A locked line passes the filter even when its key matches. The length then tells whether
  // anything was removed.
  const lines = cart.lines.filter((line) => line.key !== key || isLocked(line))
  return lines.length === cart.lines.length ? cart : { ...cart, lines }
}

export function setLineNote(cart: Cart, key: string, note: string): Cart {
  // Returning the same line tells changeLine that nothing changed, so the cart keeps its identity.
  return changeLine(cart, key, (line) => (isLocked(line) ? line : { ...line, note }))
}

/** A locked line takes a discount too. */
export function setLineDiscount(cart: Cart, key: string, spec: DiscountSpec | null): Cart {
  return changeLine(cart, key, (line) => ({ ...line, lineDiscount: cleanDiscount(spec) }))
}

/** A table means eating in, where the cart knows an order type at all. */
export function setTableLabel(cart: Cart, label: string | null): Cart {
  const tableLabel = normalizeTableLabel(label) || null
  // Giving a table turns TAKEAWAY into DINE_IN, while clearing it leaves the order type alone.
  return { ...cart, tableLabel, orderType: tableLabel && cart.orderType ? 'DINE_IN' : cart.orderType }
}

export function setOrderType(cart: Cart, orderType: OrderType | null): Cart {
  // Every value but DINE_IN clears the table, null included.
  return { ...cart, orderType, tableLabel: orderType === 'DINE_IN' ? cart.tableLabel : null }
}

export function setStaff(cart: Cart, name: string | null): Cart {
  return { ...cart, staffName: name?.trim() || null }
}

/**
 * The spreads at the end overwrite the plain defaults, so their order matters. The variant comes
 * last: with a container as well, its name replaces the container's label, while the container
 * itself stays on the line.
 */
function lineFor(product: CartProduct, key: string, qty: number, options: AddProductOptions): CartLine {
  const { variant, addons = [], container, gold } = options
  const unit = !variant && !container && options.unit?.id ? options.unit : null
  const { price, discountPrice, grosirPrice, grosirMinQty } = product
  // A gold piece, variant or unit has one price at any quantity. Without them the product's own
  // prices are carried along, so that the wholesale price can still depend on the quantity later.
  const fixed = gold ?? variant ?? unit
  return {
    key,
    productId: product.id,
    name: product.name,
    unit: product.unit,
    qty: roundQty(qty),
    note: '',
    pricing: fixed ? fixedPrice(fixed.price) : { price, discountPrice, grosirPrice, grosirMinQty },
    costPrice: product.costPrice,
    trackStock: product.trackStock,
    stock: product.stock,
    variantId: null,
    variantName: null,
    image: product.image,
    addons: [...addons],
    ...(unit && unitFields(product, unit, qty)),
    ...(gold && { gold: { ...gold }, qty: 1, variantName: goldVariantLabel(gold) }),
    ...(container && {
      container: { ...container },
      qty: unitQty(qty, false) || 1,
      variantName: CONTAINER_LABEL[container.mode],
    }),
    ...(variant && {
      variantId: variant.id,
      variantName: variant.name,
      costPrice: variant.costPrice,
      stock: variant.stock,
    }),
  }
}

/**
 * Converts cost and stock from the base unit: at a factor of 12, a cost of 6000 becomes 72,000 and
 * a stock of 100 becomes 8.333. A quantity that rounds to 0 starts at 1.
 */
function unitFields(product: CartProduct, unit: UnitChoice, qty: number) {
  return {
    unit: unit.name,
    unitId: unit.id ?? undefined,
    unitFactor: unit.factor,
    unitDecimal: unit.allowDecimal,
    qty: unitQty(qty, unit.allowDecimal) || 1,
    costPrice: unitCostFor(product.costPrice, unit.factor),
    stock: fromBaseQty(product.stock, unit.factor),
  }
}

/** What a booking or a work order has brought keeps its price: one more piece of it may cost another today. */
function costsAsMuch(line: CartLine, added: CartLine): boolean {
  // Both pricings are asked at the joint quantity, because merging may itself reach the wholesale
  // minimum.
  const qty = line.qty + added.qty
  return unitPriceFor(line.pricing, qty) === unitPriceFor(added.pricing, qty)
}

/**
 * Names count only where there is no product id, as two such items would otherwise both match on
 * null. Price, note and discount are not compared.
 */
export function isSameItem(line: CartLine, added: CartLine): boolean {
  return (
    line.productId === added.productId &&
    (line.productId !== null || line.name === added.name) &&
    line.variantId === added.variantId &&
    line.unitId === added.unitId &&
    sameContainer(line.container, added.container) &&
    sameAddons(line.addons, added.addons)
  )
}

/**
 * The order of addons does not matter, and a missing qty counts as 1. The lengths must agree, or a
 * line with one addon would match one that has the same addon and another.
 */
function sameAddons(held: readonly PickedAddon[], added: readonly PickedAddon[]): boolean {
  return (
    held.length === added.length &&
    held.every(({ id, qty = 1 }) => added.some((addon) => addon.id === id && (addon.qty ?? 1) === qty))
  )
}

/**
 * Gold is all or nothing. The test for false is deliberate in effect: a plain line has no
 * unitDecimal, and undefined must still allow fractions.
 */
function allowedQty(line: Pick<CartLine, 'gold' | 'container' | 'unitDecimal'>, qty: number): number {
  if (line.gold) return qty > 0 ? 1 : 0
  if (line.container || line.unitDecimal === false) return unitQty(qty, false)
  return roundQty(qty)
}

/**
 * Zero, negative and NaN values mean no discount. A percentage is capped at 100 but keeps its
 * decimals, whereas an amount is rounded, 1500.6 to 1501.
 */
function cleanDiscount(spec: DiscountSpec | null): DiscountSpec | null {
  if (!spec || !(spec.value > 0)) return null
  const value = spec.type === 'PERCENT' ? Math.min(spec.value, 100) : Math.round(spec.value)
  return { type: spec.type, value }
}

/** A quantity that rounds to nothing makes no line: a sale with one could never be stored. */
function append(cart: Cart, line: CartLine): Cart {
  return line.qty > 0 ? { ...cart, lines: [...cart.lines, line] } : cart
}

/**
 * Lines that are not changed keep their identity, and the cart is copied only if the change
 * returned a different line object. A change must therefore return a new line instead of altering
 * the one it gets.
 */
function changeLine(cart: Cart, key: string, change: (line: CartLine) => CartLine): Cart {
  let changed = false
  const lines = cart.lines.map((line) => {
    if (line.key !== key) return line
    const next = change(line)
    changed ||= next !== line
    return next
  })
  return changed ? { ...cart, lines } : cart
}
