/*
 * Holds the catalogue, customers and bookings of a small rental shop, tied together by string
 * keys. A booking carries only relative times and no amounts. Given the moment of seeding,
 * priceDemoBooking joins it with its item and works out the rest, so the same set fits whatever
 * day it is seeded on.
 */
import type { RentalTerms } from '../../catalog/products/product-types'
import { MINUTE } from '../../core/format/day'
import type { DepositMethod } from '../../core/shop/payment-methods'
import { calculateLinePrice } from '../../editions/rental/rentals/rental-prices'
import { rentalEnd, UNIT_MS } from '../../editions/rental/sale/rental-periods'
import type { DemoCategory, DemoCustomer } from '../demo-rows-store'

interface RentalDemoItem {
  key: string
  categoryKey: string
  name: string
  /** Of an item for rent, the rate. */
  price: number
  costPrice?: number
  /**
   * Its presence is what marks an item as being for rent; priceDemoBooking refuses an item without
   * it.
   */
  rental?: RentalTerms
  /** For sale. */
  stock?: number
}

interface RentalDemoBooking {
  itemKey: string
  customerKey: string
  qty: number
  startedHoursAgo: number
  /**
   * Counted in the unit of the item's rental terms, so 3 means three days for an item rented by
   * the day.
   */
  duration: number
  depositMethod: DepositMethod
}

export const RENTAL_DEMO_CATEGORIES: readonly DemoCategory[] = [
  { key: 'konsol', name: 'Konsol game' },
  { key: 'kamera', name: 'Kamera' },
  { key: 'outdoor', name: 'Outdoor' },
  { key: 'aksesoris', name: 'Aksesoris' },
]

export const RENTAL_DEMO_ITEMS: readonly RentalDemoItem[] = [
  {
    key: 'konsol',
    categoryKey: 'konsol',
    name: 'Konsol Game + 2 Stik',
    price: 150_000,
    rental: { unit: 'DAY', stock: 2, deposit: 500_000, lateFee: 75_000 },
  },
  {
    key: 'kamera',
    categoryKey: 'kamera',
    name: 'Kamera Mirrorless',
    price: 200_000,
    rental: { unit: 'DAY', stock: 1, deposit: 1_000_000, lateFee: 100_000 },
  },
  {
    key: 'tenda',
    categoryKey: 'outdoor',
    name: 'Tenda Dome 4 Orang',
    price: 50_000,
    rental: { unit: 'DAY', stock: 5, deposit: 100_000, lateFee: 25_000 },
  },
  {
    key: 'baterai',
    categoryKey: 'aksesoris',
    name: 'Baterai AA (2 pcs)',
    price: 20_000,
    costPrice: 12_000,
    stock: 10,
  },
]

export const RENTAL_DEMO_CUSTOMERS: readonly DemoCustomer[] = [
  { key: 'dimas', name: 'Dimas Wicaksana', phone: '0812-5550-0171' },
  { key: 'laras', name: 'Laras Anindita', phone: '0857-5550-0172' },
]

/** The first is within its time, the second past its end. */
export const RENTAL_DEMO_BOOKINGS: readonly RentalDemoBooking[] = [
  {
    itemKey: 'konsol',
    customerKey: 'dimas',
    qty: 1,
    startedHoursAgo: 24,
    duration: 3,
    depositMethod: 'CASH',
  },
  {
    itemKey: 'kamera',
    customerKey: 'laras',
    qty: 1,
    startedHoursAgo: 60,
    duration: 2,
    depositMethod: 'TRANSFER',
  },
]

export function priceDemoBooking(booking: RentalDemoBooking, now: number) {
  const item = RENTAL_DEMO_ITEMS.find(({ key }) => key === booking.itemKey)
  // An unknown key and an item that is only for sale both end here.
  if (!item?.rental) throw new Error(`Rental demo: ${booking.itemKey} is not a rental item`)
  const { name, price: rate } = item
  const { unit, deposit, lateFee: lateFeePerUnit } = item.rental
  // Seconds are cut off before the hours are taken away: seeded at 10:15:42 with 24 hours, the
  // rental starts at 10:15:00 the day before.
  const startAt = now - (now % MINUTE) - booking.startedHoursAgo * UNIT_MS.HOUR
  // The camera, out for 60 hours on a 2-day rental, ended 12 hours ago; the console, out for 24
  // hours of 3 days, has 48 hours left.
  const endAt = rentalEnd(startAt, booking.duration, unit)
  // For the console this gives 150,000 a day for 3 days, so 450,000 in rent, with a deposit of
  // 500,000.
  const { rentAmount, depositAmount } = calculateLinePrice({ ...booking, rate, deposit })
  return { ...booking, name, unit, rate, lateFeePerUnit, startAt, endAt, rentAmount, depositAmount }
}
