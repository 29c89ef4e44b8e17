import { promoPrice } from '../../../catalog/products/promo-price'
import { formatRupiah } from '../../../core/format/money'
import type { Translator } from '../../../i18n/translate'
import { groupRows } from '../../../reports/frame/row-sums'
import type { ServiceLine } from './service-cart'

/** One thing that can be booked: a product, or one of its variants. */
export interface ServiceOption extends Omit<ServiceLine, 'qty' | 'note'> {
  key: string
  productId: string
  durationMin: number | null
  sessionSeats: number | null
  hasPhoto: boolean
  /** It has variants, and whoever pays says which: the price is the lowest. */
  isOpen?: boolean
}

/** What a service costs, before any member discount. */
export type ServicePrice = Pick<ServiceOption, 'price' | 'discountPrice' | 'isOpen'>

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

/** With each service that has variants also as itself, for a class that leaves them open. */
export function withOpenVariants(services: readonly ServiceOption[]): ServiceOption[] {
  return groupRows(services, ({ productId }) => productId).flatMap(([productId, own]) => {
    const [first] = own
    if (!first?.variantId) return own
    const price = Math.min(...own.map((variant) => variant.price))
    const key = serviceKey(productId, null)
    return [{ ...first, key, variantId: null, variantName: null, price, isOpen: true }, ...own]
  })
}

/** What the till takes today. */
export function servicePriceText({ price, discountPrice, isOpen }: ServicePrice, t: Translator): string {
  const text = formatRupiah(promoPrice({ price, discountPrice }).price)
  return isOpen ? t('product.from', { price: text }) : text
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
