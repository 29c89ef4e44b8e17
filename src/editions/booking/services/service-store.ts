import type { Statements } from '../../../core/database/database'
import type { ServiceLine } from './service-cart'
import {
  type BookedService,
  optionOf,
  type ServiceOption,
  serviceKey,
  serviceLineFor,
} from './service-options'

/** Every active product that is not for rent; one with variants is offered only as those. */
export async function listServices(db: Statements): Promise<ServiceOption[]> {
  return (await db.getAll<ServiceRow>(SERVICES_SQL)).map(toServiceOption)
}

/** For a catalogue of thousands, of which a page draws a few: those get theirs from `listServicePhotos`. */
export async function listServicesWithoutPhotos(db: Statements): Promise<ServiceOption[]> {
  return (await db.getAll<ServiceRow>(`${selectServices('NULL')} ${BY_NAME}`)).map(toServiceOption)
}

/** By product. */
export async function listServicePhotos(
  db: Statements,
  productIds: readonly string[],
): Promise<Map<string, string>> {
  const rows = await db.getAll<{ id: string; data: string }>(
    'SELECT product_id AS id, data FROM product_images WHERE product_id IN (SELECT value FROM json_each(?))',
    [JSON.stringify(productIds)],
  )
  return new Map(rows.map(({ id, data }) => [id, data]))
}

/** The line that settles a booked service. Reads its own product only, not the catalogue with all its photos. */
export async function bookedServiceLine(
  db: Statements,
  booked: BookedService,
  qty = 1,
): Promise<ServiceLine> {
  const rows = await db.getAll<ServiceRow>(`${SELECT_SERVICES} AND p.id = ?`, [booked.productId])
  return serviceLineFor(optionOf(rows.map(toServiceOption), booked), booked, qty)
}

const selectServices = (image: 'i.data' | 'NULL') => `
  SELECT p.id AS productId, v.id AS variantId, p.name, v.name AS variantName, p.unit,
    IIF(v.id IS NULL, p.price, v.price) AS price,
    IIF(v.id IS NULL, p.discount_price, NULL) AS discountPrice,
    IIF(v.id IS NULL, p.cost_price, v.cost_price) AS costPrice,
    p.track_stock AS trackStock, IIF(v.id IS NULL, p.stock, v.stock) AS stock,
    p.duration_min AS durationMin, p.session_seats AS sessionSeats, ${image} AS image
  FROM products p
  LEFT JOIN product_variants v ON v.product_id = p.id AND v.deleted_at IS NULL
  LEFT JOIN product_images i ON i.product_id = p.id
  WHERE p.deleted_at IS NULL AND p.status = 1 AND p.rental_unit IS NULL`

const BY_NAME = 'ORDER BY p.name COLLATE NOCASE, v.sort, v.name COLLATE NOCASE'
const SELECT_SERVICES = selectServices('i.data')
const SERVICES_SQL = `${SELECT_SERVICES} ${BY_NAME}`

type ServiceRow = Omit<ServiceOption, 'key' | 'trackStock'> & { trackStock: number }

function toServiceOption(row: ServiceRow): ServiceOption {
  return { ...row, key: serviceKey(row.productId, row.variantId), trackStock: row.trackStock === 1 }
}
