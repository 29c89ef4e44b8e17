import type { ServiceLine } from './service-cart'

/** One thing that can be booked: a product, or one of its variants. */
export interface ServiceOption extends Omit<ServiceLine, 'qty' | 'note'> {
  key: string
  productId: string
  durationMin: number | null
  sessionSeats: number | null
  hasPhoto: boolean
}

/** The service as a record noted it when it was booked. The name holds that of the variant. */
export interface BookedService {
  productId: string | null
  variantId: string | null
  serviceName: string
  price: number
}

export function serviceKey(productId: string, variantId: string | null): string {
  return `${productId}:${variantId ?? ''}`
}

export function serviceName({ name, variantName }: Pick<ServiceOption, 'name' | 'variantName'>): string {
  return variantName ? `${name} · ${variantName}` : name
}

/** Null once the service has left the catalogue. */
export function optionOf(
  options: readonly ServiceOption[],
  { productId, variantId }: Pick<BookedService, 'productId' | 'variantId'>,
): ServiceOption | null {
  const key = productId && serviceKey(productId, variantId)
  return options.find((option) => option.key === key) ?? null
}

/** At today's price; a service that is gone is sold under the name and at the price that were booked. */
export function serviceLineFor(
  option: ServiceOption | null,
  booked: BookedService,
  qty = 1,
  note = '',
): ServiceLine {
  if (!option) return { ...UNLISTED, name: booked.serviceName, price: booked.price, qty, note }
  const { key: _key, durationMin: _duration, sessionSeats: _seats, hasPhoto: _photo, ...line } = option
  return { ...line, qty, note }
}

const UNLISTED = {
  productId: null,
  variantId: null,
  variantName: null,
  unit: 'pcs',
  discountPrice: null,
  costPrice: null,
  trackStock: false,
  stock: 0,
}
