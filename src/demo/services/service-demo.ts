/*
 * Describes demo data for a service shop as plain rows joined by keys, and turns a choice of
 * service and variant into the details a record notes. `demoService` builds the catalogue rows;
 * tickets, appointments, sessions and work order lines each carry a `DemoChoice`, which
 * `demoPrice` looks up in the same set. Keys are plain strings to the compiler, so a mistyped
 * service or variant shows up only when that lookup throws.
 */
import type { DepositMethod } from '../../core/shop/payment-methods'
import { serviceName } from '../../editions/booking/services/service-options'
import type { DemoCategory, DemoCustomer } from '../demo-rows-store'

/** A catalogue of services, and the records of today in one way of working. */
export interface ServiceDemoSet {
  categories: readonly DemoCategory[]
  services: readonly DemoService[]
  addonGroups?: readonly { key: string; name: string; options: readonly { name: string; price: number }[] }[]
  customers: readonly DemoCustomer[]
  staff: readonly string[]
  /** How many services run at the same time. */
  capacity: number
  /** Numbered in their order. */
  tickets?: readonly DemoTicket[]
  appointments?: readonly DemoAppointment[]
  workOrders?: readonly DemoWorkOrder[]
  sessions?: readonly DemoSession[]
}

interface DemoService {
  key: string
  categoryKey: string
  name: string
  unit: string
  price: number
  costPrice: number | null
  durationMin: number | null
  /** Null where none is kept. */
  stock: number | null
  /**
   * A variant's `price` replaces the service's own price and is not added to it. Without a
   * `costPrice` the variant takes the cost of its service.
   */
  variants: readonly { key: string; name: string; price: number; costPrice?: number }[]
  addonGroupKeys: readonly string[]
}

export interface DemoChoice {
  serviceKey: string
  variantKey?: string
}

interface DemoTicket extends DemoChoice {
  name: string
  staff?: string
  note?: string
  serving?: boolean
}

export interface DemoSlot extends DemoChoice {
  hour: number
  minute?: number
  staff?: string
}

interface DemoAppointment extends DemoSlot {
  customerKey: string
  deposit?: { amount: number; method: DepositMethod }
}

interface DemoSession extends DemoSlot {
  capacity: number
  bookings: readonly { customerKey: string; seats: number }[]
}

interface DemoWorkOrder {
  customerKey: string
  lines: readonly (DemoChoice & { qty: number; note?: string })[]
  status: 'RECEIVED' | 'IN_PROGRESS' | 'READY'
  promisedDays: number
  promisedHour: number
  /** In cash. */
  deposit?: number
  note?: string
}

export function demoService(
  key: string,
  categoryKey: string,
  name: string,
  price: number,
  rest: Partial<DemoService> = {},
): DemoService {
  const plain = {
    unit: 'pcs',
    costPrice: null,
    durationMin: null,
    stock: null,
    variants: [],
    addonGroupKeys: [],
  }
  // `rest` comes last, so it overrides both the defaults and the named arguments. A field passed
  // as an explicit `undefined` would also erase its default.
  return { key, categoryKey, name, price, ...plain, ...rest }
}

/** A service or one of its variants, as a record notes it. */
export function demoPrice(set: ServiceDemoSet, { serviceKey, variantKey }: DemoChoice) {
  const service = set.services.find(({ key }) => key === serviceKey)
  if (!service) throw new Error(`Booking demo: unknown service ${serviceKey}`)
  // Without a `variantKey` no variant matches, and the service's own name, price and cost apply.
  const variant = service.variants.find(({ key }) => key === variantKey)
  if (variantKey && !variant) throw new Error(`Booking demo: unknown variant ${serviceKey}/${variantKey}`)
  // `??` falls back only on a missing value, so a variant priced at 0 stays at 0. The cost can
  // still be null when neither has one.
  return {
    name: serviceName({ name: service.name, variantName: variant?.name ?? null }),
    unit: service.unit,
    price: variant?.price ?? service.price,
    cost: variant?.costPrice ?? service.costPrice,
    durationMin: service.durationMin,
  }
}
