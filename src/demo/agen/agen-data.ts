/*
 * Describes the demo shop of a water and gas seller and works out its loans and its delivery. The
 * entries refer to one another by key, not by database id; the seeding swaps the keys for the ids
 * of the inserted rows. Names, prices and deposits stand only in the item list, where both
 * functions look them up through itemOf.
 */
import type { MoneyMethod } from '../../core/shop/payment-methods'
import { CONTAINER_LABEL } from '../../editions/trade/sale/container-types'
import { DELIVERY_FEE_NAME } from '../../editions/trade/sale/delivery-rules'
import type { DemoCategory, DemoCustomer } from '../demo-rows-store'

/**
 * The key is what loans and the delivery refer to, so renaming one means changing it there as
 * well. The stock is the opening count, before the delivery takes its share. An item without a
 * container, such as "dus", is seeded as not returnable.
 */
interface AgenDemoItem {
  key: string
  categoryKey: string
  name: string
  price: number
  costPrice: number
  stock: number
  /** Of a returnable product. */
  container?: { deposit: number; empties: number }
}

/**
 * The deposit is not given here, since priceDemoLoan derives it from the item. The method tells
 * how that deposit was paid, and daysAgo counts back from the moment of seeding.
 */
interface AgenDemoLoan {
  customerKey: string
  itemKey: string
  qty: number
  method: MoneyMethod
  daysAgo: number
}

export const AGEN_DEMO_CATEGORIES: readonly DemoCategory[] = [
  { key: 'air', name: 'Air' },
  { key: 'gas', name: 'Gas LPG' },
]

export const AGEN_DEMO_ITEMS: readonly AgenDemoItem[] = [
  {
    key: 'galon',
    categoryKey: 'air',
    name: 'Galon Tirta Embun 19 L',
    price: 22_000,
    costPrice: 18_500,
    stock: 20,
    container: { deposit: 45_000, empties: 6 },
  },
  {
    key: 'lpg3',
    categoryKey: 'gas',
    name: 'Gas LPG 3 kg',
    price: 22_000,
    costPrice: 19_000,
    stock: 15,
    container: { deposit: 150_000, empties: 4 },
  },
  {
    key: 'lpg12',
    categoryKey: 'gas',
    name: 'Gas LPG 12 kg',
    price: 210_000,
    costPrice: 195_000,
    stock: 5,
    container: { deposit: 550_000, empties: 2 },
  },
  {
    key: 'dus',
    categoryKey: 'air',
    name: 'Air Mineral Dus 600 ml',
    price: 45_000,
    costPrice: 39_000,
    stock: 12,
  },
]

export const AGEN_DEMO_CUSTOMERS: readonly DemoCustomer[] = [
  { key: 'ratna', name: 'Bu Ratna', phone: '0812-0000-2101', address: 'Jl. Kenanga No. 12, RT 03/RW 05' },
  { key: 'warung', name: 'Warung Pak Darto', phone: '0857-0000-2102', address: 'Jl. Pasar Lama No. 7' },
]

/**
 * The deposits come to 2 × 45,000, 1 × 150,000 and 3 × 45,000, together 375,000 for 6 containers.
 * Changing a quantity or a deposit changes the totals that the seeding test expects.
 */
export const AGEN_DEMO_LOANS: readonly AgenDemoLoan[] = [
  { customerKey: 'ratna', itemKey: 'galon', qty: 2, method: 'CASH', daysAgo: 10 },
  { customerKey: 'warung', itemKey: 'lpg3', qty: 1, method: 'TRANSFER', daysAgo: 20 },
  { customerKey: 'warung', itemKey: 'galon', qty: 3, method: 'CASH', daysAgo: 5 },
]

/**
 * The const assertion keeps the mode as the literal 'SWAP' and not just a string, so it can serve
 * as a key of CONTAINER_LABEL.
 */
export const AGEN_DEMO_DELIVERY = {
  customerKey: 'warung',
  itemKey: 'galon',
  qty: 2,
  mode: 'SWAP',
  fee: 5000,
} as const

/**
 * Adds the item's name and the deposit for the whole quantity; an item without a container would
 * give a deposit of 0.
 */
export function priceDemoLoan(loan: AgenDemoLoan) {
  const { name, container } = itemOf(loan.itemKey)
  return { ...loan, name, deposit: loan.qty * (container?.deposit ?? 0) }
}

/** The lines of the sale that waits to be delivered. */
export function demoDeliveryOrder() {
  // The goods cost 2 × 22,000 and the fee 5,000, so the order totals 49,000. The fee is a line of
  // its own with no product key, which is how the seeding knows not to book stock for it.
  const { itemKey, qty, mode, fee } = AGEN_DEMO_DELIVERY
  const { name, price, costPrice } = itemOf(itemKey)
  return [
    {
      productKey: itemKey,
      name: `${name} · ${CONTAINER_LABEL[mode]}`,
      qty,
      unitPrice: price,
      costPrice,
      mode,
    },
    { productKey: null, name: DELIVERY_FEE_NAME, qty: 1, unitPrice: fee, costPrice: 0, mode: null },
  ]
}

/**
 * Throws on an unknown key, so a mistyped one stops the seeding instead of yielding a line without
 * a name or price.
 */
function itemOf(key: string): AgenDemoItem {
  const item = AGEN_DEMO_ITEMS.find((candidate) => candidate.key === key)
  if (!item) throw new Error(`Agen demo: unknown item ${key}`)
  return item
}
