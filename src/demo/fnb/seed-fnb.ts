/*
 * Writes the fnb demo menu and its held orders. Groups, options, products and variants go in
 * first, because the bill lines need their ids, which are handed on as maps by demo key. Each bill
 * is totalled from the demo data before its order row is written, and its lines follow once that
 * row has an id. Coupons are added after the frame has ended.
 */
import { NO_TAX } from '../../cashier/pricing/pricing'
import { MAX_MULTI } from '../../catalog/options/addon-limits'
import { insertColumns } from '../../core/database/columns'
import type { ShopDatabase, Statements } from '../../core/database/database'
import type { TaxConfig } from '../../core/shop/settings-store'
import { seedDemoCoupons, seedExtras } from '../demo-extras'
import { insertCategories, insertKeyed, insertRow, madeAt, productColumns } from '../demo-rows-store'
import { type DemoSeedOptions, needOf, seedInFrame } from '../seed-frame'
import {
  FNB_DEMO_CATEGORIES,
  FNB_DEMO_GROUPS,
  FNB_DEMO_PRODUCTS,
  FNB_DEMO_TABLES,
  type FnbDemoLine,
} from './fnb-data'
import { demoTableTotals, priceDemoLine } from './fnb-prices'

const need = needOf('FNB demo')

/** A small menu and two open tables: one that the kitchen knows of, and one that is still to be sent. */
export async function seedFnbDemoData(
  db: ShopDatabase,
  userId: string | null,
  { tax = NO_TAX, ...options }: DemoSeedOptions & { tax?: TaxConfig } = {},
) {
  // The tax has been taken out of these options, so the frame does not receive it; when the caller
  // gives none, the bills are totalled with NO_TAX.
  await seedInFrame(db, options, async (tx, at) => {
    const { groupIds, optionIds } = await writeAddons(tx, at)
    const menu = { ...(await writeProducts(tx, groupIds, at)), optionIds }
    for (const bill of FNB_DEMO_TABLES) {
      const { subtotal, grandTotal } = demoTableTotals(bill, tax)
      // As a HELD order with a table label, the bill turns up among the open tables.
      const orderId = await insertRow(tx, 'orders', {
        status: 'HELD',
        user_id: userId,
        table_label: bill.label,
        order_type: bill.orderType,
        subtotal,
        grand_total: grandTotal,
        ...madeAt(at),
      })
      for (const line of bill.lines) await writeLine(tx, orderId, line, menu)
    }
  })
  await seedExtras(db, seedDemoCoupons)
  return { products: FNB_DEMO_PRODUCTS.length, tables: FNB_DEMO_TABLES.length }
}

type Ids = ReadonlyMap<string, string>

async function writeAddons(tx: Statements, at: number) {
  // Turns the flags into limits: 'pedas' allows 1 to 1 choices, 'topping' 0 to MAX_MULTI.
  const groupIds = await insertKeyed(tx, 'addon_groups', FNB_DEMO_GROUPS, (group, sort) => ({
    name: group.name,
    is_required: Number(group.isRequired),
    min_select: Number(group.isRequired),
    max_select: group.multiple ? MAX_MULTI : 1,
    sort,
    ...madeAt(at),
  }))
  // One flat list gives one id map over all groups, while sort still starts at 0 within each
  // group.
  const options = FNB_DEMO_GROUPS.flatMap((group) =>
    group.options.map((option, sort) => ({ ...option, sort, groupId: need(groupIds, group.key) })),
  )
  const optionIds = await insertKeyed(tx, 'addon_options', options, ({ groupId, name, price, sort }) => ({
    group_id: groupId,
    name,
    price,
    sort,
    ...madeAt(at),
  }))
  return { groupIds, optionIds }
}

async function writeProducts(tx: Statements, groupIds: Ids, at: number) {
  const categoryIds = await insertCategories(tx, FNB_DEMO_CATEGORIES, at)
  const productIds = await insertKeyed(tx, 'products', FNB_DEMO_PRODUCTS, (product) =>
    productColumns({ ...product, trackStock: false }, need(categoryIds, product.categoryKey), at),
  )
  // Keyed by product and variant together, as in 'esteh/besar', because a variant key need only be
  // unique within its product. writeLine builds the same string, so change both together.
  const variantIds = new Map<string, string>()
  for (const { key, variants, addonGroupKeys } of FNB_DEMO_PRODUCTS) {
    const productId = need(productIds, key)
    for (const [sort, { key: variantKey, name, price, costPrice }] of variants.entries()) {
      const row = { product_id: productId, name, price, cost_price: costPrice, stock: 0, sort, ...madeAt(at) }
      variantIds.set(`${key}/${variantKey}`, await insertRow(tx, 'product_variants', row))
    }
    for (const groupKey of addonGroupKeys) {
      await insertColumns(tx, 'product_addons', { product_id: productId, group_id: need(groupIds, groupKey) })
    }
  }
  return { productIds, variantIds }
}

async function writeLine(
  tx: Statements,
  orderId: string,
  line: FnbDemoLine,
  { productIds, variantIds, optionIds }: Record<'productIds' | 'variantIds' | 'optionIds', Ids>,
) {
  const { productKey, variantKey, qty } = line
  const { name, unit, unitPrice, costPrice, total, addons } = priceDemoLine(line)
  // The snapshots copy name, unit and prices into the bill, so it keeps them when the menu
  // changes. price_snapshot already includes the add-ons: 30,000 for the first dish, with a total
  // of 60,000 for two.
  const itemId = await insertRow(tx, 'order_items', {
    order_id: orderId,
    product_id: need(productIds, productKey),
    variant_id: variantKey && need(variantIds, `${productKey}/${variantKey}`),
    name_snapshot: name,
    unit_snapshot: unit,
    price_snapshot: unitPrice,
    cost_snapshot: costPrice,
    qty,
    total,
    notes: line.note,
    sent_qty: line.sent ? qty : 0,
  })
  // These rows itemize add-ons that the item's price already holds, so adding them to the total
  // would count them twice. The qty of 1 is per unit: two portions with 'telur' still store 1.
  for (const addon of addons) {
    await insertRow(tx, 'order_item_addons', {
      order_item_id: itemId,
      option_id: need(optionIds, addon.key),
      name_snapshot: addon.name,
      price_snapshot: addon.price,
      qty: 1,
    })
  }
}
