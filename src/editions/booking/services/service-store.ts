import type { Columns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import type { ServiceLine } from './service-cart'
import {
  type BookedService,
  optionOf,
  type ServiceOption,
  type ServicePrice,
  serviceKey,
  serviceLineFor,
  serviceName,
  withOpenVariants,
} from './service-options'

/** Every active product that is not for rent; one with variants is offered only as those. Without the photos. */
export async function listServices(db: Statements): Promise<ServiceOption[]> {
  return (await db.getAll<ServiceRow>(SERVICES_SQL)).map(toServiceOption)
}

/** The line that settles a booked service. Reads its own product only, not the catalogue. */
export async function bookedServiceLine(
  db: Statements,
  booked: BookedService,
  qty = 1,
): Promise<ServiceLine> {
  return serviceLineFor(optionOf(await servicesOf(db, [booked]), booked), booked, qty)
}

/** The variants of which a booked service has yet to name one; none for most. */
export async function listOpenVariants(
  db: Statements,
  booked: Pick<BookedService, 'productId' | 'variantId'>,
): Promise<{ id: string; name: string; price: number }[]> {
  if (booked.variantId) return []
  return (await servicesOf(db, [booked])).flatMap(({ variantId: id, variantName: name, price }) =>
    id ? [{ id, name: name ?? '', price }] : [],
  )
}

/**
 * Records with what their service costs today; their own `price` is that of the day on which they were booked. Only
 * classes leave variants open.
 */
export async function withTodaysPrice<Booked extends BookedService>(
  db: Statements,
  records: readonly Booked[],
  { areClasses = false } = {},
): Promise<(Booked & { today: ServicePrice })[]> {
  const listed = await servicesOf(db, records)
  const services = areClasses ? withOpenVariants(listed) : listed
  return records.map((record) => ({
    ...record,
    today: optionOf(services, record) ?? { price: record.price, discountPrice: null },
  }))
}

/** The service as it was booked: queue tickets, appointments and sessions keep it in the same columns. */
export function bookedColumns(
  service: Pick<ServiceOption, 'productId' | 'variantId' | 'name' | 'variantName' | 'price'>,
): Columns {
  return {
    product_id: service.productId,
    variant_id: service.variantId,
    service_name: serviceName(service),
    price: service.price,
  }
}

const SELECT_SERVICES = `
  SELECT p.id AS productId, v.id AS variantId, p.name, v.name AS variantName, p.unit,
    IIF(v.id IS NULL, p.price, v.price) AS price,
    IIF(v.id IS NULL, p.discount_price, NULL) AS discountPrice,
    IIF(v.id IS NULL, p.cost_price, v.cost_price) AS costPrice,
    p.track_stock AS trackStock, IIF(v.id IS NULL, p.stock, v.stock) AS stock,
    p.duration_min AS durationMin, p.session_seats AS sessionSeats,
    EXISTS (SELECT 1 FROM product_images i WHERE i.product_id = p.id) AS hasPhoto
  FROM products p
  LEFT JOIN product_variants v ON v.product_id = p.id AND v.deleted_at IS NULL
  WHERE p.deleted_at IS NULL AND p.status = 1 AND p.rental_unit IS NULL`

const SERVICES_SQL = `${SELECT_SERVICES} ORDER BY p.name COLLATE NOCASE, v.sort, v.name COLLATE NOCASE`

async function servicesOf(
  db: Statements,
  booked: readonly Pick<BookedService, 'productId'>[],
): Promise<ServiceOption[]> {
  const ids = JSON.stringify(booked.map(({ productId }) => productId))
  const rows = await db.getAll<ServiceRow>(
    `${SELECT_SERVICES} AND p.id IN (SELECT value FROM json_each(?))`,
    [ids],
  )
  return rows.map(toServiceOption)
}

type ServiceRow = Omit<ServiceOption, 'key' | 'trackStock' | 'hasPhoto'> & {
  trackStock: number
  hasPhoto: number
}

function toServiceOption(row: ServiceRow): ServiceOption {
  return {
    ...row,
    key: serviceKey(row.productId, row.variantId),
    trackStock: row.trackStock === 1,
    hasPhoto: row.hasPhoto === 1,
  }
}
