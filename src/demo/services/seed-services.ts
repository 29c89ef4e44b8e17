/*
 * Seeds a complete service set in one transaction and works out the staff settings that may go
 * with it. The catalogue and customers come first, as they yield the id maps that insertRecords
 * needs. Within the catalogue, categories and add-on groups precede the products, and each product
 * precedes its variants and links. The staff settings are only returned, not written.
 */
import { insertColumns } from '../../core/database/columns'
import type { ShopDatabase, Statements } from '../../core/database/database'
import type { ShopSettings } from '../../core/shop/settings-store'
import { staffNamesText } from '../../editions/booking/sale/staff-names'
import {
  insertCategories,
  insertCustomers,
  insertKeyed,
  insertRow,
  madeAt,
  productColumns,
} from '../demo-rows-store'
import { bookOpeningStock } from '../demo-sale-store'
import type { DemoResult } from '../demo-sets'
import { type DemoSeedOptions, seedInFrame } from '../seed-frame'
import { insertRecords, need } from './seed-records'
import type { ServiceDemoSet } from './service-demo'

export function seedServiceDemo(
  db: ShopDatabase,
  userId: string | null,
  set: ServiceDemoSet,
  options: DemoSeedOptions = {},
) {
  return seedInFrame(db, options, async (tx, now) => {
    const catalogueIds = await insertCatalogue(tx, set, userId, now)
    const customerIds = await insertCustomers(tx, set.customers, now)
    await insertRecords({ tx, set, userId, now, catalogueIds, customerIds })
    // A session counts once however many bookings it has, and a work order once however many
    // lines. The bakery gives 5 services and 2 records.
    const { tickets = [], appointments = [], workOrders = [], sessions = [] } = set
    return {
      services: set.services.length,
      records: tickets.length + appointments.length + workOrders.length + sessions.length,
    }
  })
}

/** The set's staff, with what else goes with them, for a shop that has named none of its own. */
export function staffSettings(
  { staff }: ServiceDemoSet,
  settings: ShopSettings,
  others: Partial<ShopSettings> = {},
): Pick<DemoResult, 'settings'> {
  // Names made up of spaces alone count as none. In a shop with staff the result is an empty
  // object, so the other settings are held back as well.
  return settings.staffNames.trim() ? {} : { settings: { staffNames: staffNamesText(staff), ...others } }
}

/** Gives the ids of the products by their keys, and those of the variants by "service/variant". */
async function insertCatalogue(tx: Statements, set: ServiceDemoSet, userId: string | null, now: number) {
  const categoryIds = await insertCategories(tx, set.categories, now)
  const groupIds = await insertAddonGroups(tx, set, now)
  // A stock of null means that the service is not counted, while 0 is still tracked.
  const ids = await insertKeyed(tx, 'products', set.services, (service) => ({
    ...productColumns(
      { ...service, trackStock: service.stock !== null },
      need(categoryIds, service.categoryKey),
      now,
    ),
    duration_min: service.durationMin,
  }))
  for (const { key, stock, variants, addonGroupKeys } of set.services) {
    const productId = need(ids, key)
    // Both null and 0 skip the booking; the 12 loaves of Roti Sobek get one opening movement.
    if (stock) await bookOpeningStock(tx, { productId, qtyDelta: stock, userId, at: now })
    for (const [sort, { key: variantKey, name, price, costPrice = null }] of variants.entries()) {
      const row = {
        product_id: productId,
        name,
        price,
        cost_price: costPrice,
        stock: 0,
        sort,
        ...madeAt(now),
      }
      // The variant's id joins the product ids in the same map, so one lookup by key serves both
      // when the records are written.
      ids.set(`${key}/${variantKey}`, await insertRow(tx, 'product_variants', row))
    }
    for (const groupKey of addonGroupKeys)
      await insertColumns(tx, 'product_addons', { product_id: productId, group_id: need(groupIds, groupKey) })
  }
  return ids
}

async function insertAddonGroups(tx: Statements, { addonGroups = [] }: ServiceDemoSet, now: number) {
  // Nothing has to be chosen from a group, and at most each of its options: three options give a
  // range of 0 to 3.
  const ids = await insertKeyed(tx, 'addon_groups', addonGroups, ({ name, options }, sort) => ({
    name,
    is_required: 0,
    min_select: 0,
    max_select: options.length,
    sort,
    ...madeAt(now),
  }))
  // Options need the id of their group, so they follow once the groups are in; their order starts
  // again at 0 in each group.
  for (const { key, options } of addonGroups)
    for (const [sort, option] of options.entries())
      await insertRow(tx, 'addon_options', { group_id: need(ids, key), ...option, sort, ...madeAt(now) })
  return ids
}
