import type { Columns } from '../../../core/database/columns'
import type { Statements } from '../../../core/database/database'
import type { ServiceLine } from './service-cart'
import {
  type BookedService,
  optionOf,
  type ServiceOption,
  serviceKey,
  serviceLineFor,
  serviceName,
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
  const rows = await db.getAll<ServiceRow>(`${SELECT_SERVICES} AND p.id = ?`, [booked.productId])
  return serviceLineFor(optionOf(rows.map(toServiceOption), booked), booked, qty)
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
