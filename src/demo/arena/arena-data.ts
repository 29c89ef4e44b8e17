/*
 * Holds the fixed content of a demo arcade: stations with their rates, packages, snacks,
 * customers, play sessions and one reservation. The entries refer to each other by short string
 * keys or by group name and carry no database ids, since those come into being when the rows are
 * written. Play is given as minutes from a starting point, so the same lists fit whatever day the
 * demo is filled.
 */
import type { PaymentMethod } from '../../core/shop/payment-methods'
import type { PackageInput, StationInput } from '../../editions/arena/arena-types'
import type { DemoCategory, DemoCustomer } from '../demo-rows-store'

/**
 * A package belongs to a station through this exact group name, so both lists draw on the same
 * constants.
 */
const [REGULAR, PRO, BILLIARDS] = ['Konsol Reguler', 'Konsol Pro', 'Biliar']

/**
 * The bounds are minutes after midnight: 18 * 60 = 1080 is 18:00, and 0 is the midnight that ends
 * the evening. The const assertion keeps 'HOURS' a literal type, also after the spread into the
 * rates below.
 */
const EVENING = { altKind: 'HOURS', altFrom: 18 * 60, altTo: 0 } as const
const regular = { group: REGULAR, rate: 8000, altRate: 10_000, ...EVENING }
const pro = { group: PRO, rate: 12_000, altRate: 15_000, ...EVENING }
/**
 * The second rate goes by the day of the week here, so it has no hours.
 */
const table = {
  group: BILLIARDS,
  rate: 30_000,
  altRate: 35_000,
  altKind: 'WEEKEND',
  altFrom: null,
  altTo: null,
} as const

/**
 * The order of this list becomes the sort order of the stations. Numbers run on from one console
 * group to the next, konsol1 to konsol4 and then konsol5 and konsol6, so that the keys stay
 * unique.
 */
export const ARENA_DEMO_STATIONS: readonly (StationInput & { key: string })[] = [
  ...[1, 2, 3, 4].map((no) => ({ key: `konsol${no}`, name: `Konsol ${no}`, ...regular })),
  ...[5, 6].map((no) => ({ key: `konsol${no}`, name: `Konsol ${no}`, ...pro })),
  ...[1, 2].map((no) => ({ key: `meja${no}`, name: `Meja ${no}`, ...table })),
]

/**
 * Group and minutes together must be unique, because a play finds its package by that pair: 120
 * minutes cost 13,000 on konsol2 but 55,000 on meja2.
 */
export const ARENA_DEMO_PACKAGES: readonly PackageInput[] = [
  { name: 'Paket 1 jam', minutes: 60, price: 7000, group: REGULAR },
  { name: 'Paket 2 jam', minutes: 120, price: 13_000, group: REGULAR },
  { name: 'Paket 3 jam', minutes: 180, price: 18_000, group: REGULAR },
  { name: 'Paket 1 jam', minutes: 60, price: 11_000, group: PRO },
  { name: 'Paket 2 jam', minutes: 120, price: 20_000, group: PRO },
  { name: 'Paket 2 jam', minutes: 120, price: 55_000, group: BILLIARDS },
]

export const ARENA_DEMO_CATEGORIES: readonly DemoCategory[] = [
  { key: 'makanan', name: 'Makanan' },
  { key: 'minuman', name: 'Minuman' },
]

/** What is made to order has no stock. */
export const ARENA_DEMO_PRODUCTS = [
  { key: 'mi', categoryKey: 'makanan', name: 'Mi Goreng Instan', price: 10_000, costPrice: 5000, stock: 40 },
  {
    key: 'keripik',
    categoryKey: 'makanan',
    name: 'Keripik Kentang',
    price: 12_000,
    costPrice: 8500,
    stock: 24,
  },
  { key: 'roti', categoryKey: 'makanan', name: 'Roti Bakar', price: 15_000, costPrice: 7000, stock: 0 },
  { key: 'teh', categoryKey: 'minuman', name: 'Teh Manis Kemasan', price: 6000, costPrice: 3800, stock: 48 },
  { key: 'air', categoryKey: 'minuman', name: 'Air Mineral 600 ml', price: 5000, costPrice: 2500, stock: 48 },
  { key: 'kopi', categoryKey: 'minuman', name: 'Kopi Susu', price: 8000, costPrice: 3000, stock: 0 },
  { key: 'esTeh', categoryKey: 'minuman', name: 'Es Teh', price: 5000, costPrice: 1500, stock: 0 },
].map((product) => ({ ...product, trackStock: product.stock > 0 }))

/**
 * Sessions take the name and key from this constant, so they agree with the customer row.
 */
const HENDRA = { key: 'hendra', name: 'Pak Hendra', phone: '0812-5550-0141' }
const YOGA = { key: 'yoga', name: 'Mas Yoga', phone: '0857-5550-0172' }
export const ARENA_DEMO_CUSTOMERS: readonly DemoCustomer[] = [HENDRA, YOGA]

export interface DemoPlay {
  /** In minutes from the list's own starting point; without an end it still runs. */
  stretches: readonly (readonly [stationKey: string, start: number, end?: number])[]
  /** Names the package of the first station's group. */
  pkgMinutes?: number
  name?: string
  /**
   * Links the session to a customer row; a name alone leaves it without one.
   */
  customerKey?: string
  /** Quantities by product key. */
  snacks?: Readonly<Record<string, number>>
}

/** Counted from the midnight that starts yesterday. */
export const FINISHED_PLAY: readonly (DemoPlay & { method: PaymentMethod })[] = [
  { stretches: [['konsol1', 600, 680]], name: 'Rizky', snacks: { teh: 1 }, method: 'CASH' },
  { stretches: [['konsol2', 660, 780]], pkgMinutes: 120, snacks: { mi: 1, esTeh: 1 }, method: 'CASH' },
  { stretches: [['meja1', 780, 880]], name: HENDRA.name, snacks: { kopi: 2 }, method: 'QRIS_STATIC' },
  {
    stretches: [['konsol5', 840, 905]],
    pkgMinutes: 60,
    name: 'Dimas',
    snacks: { keripik: 1 },
    method: 'CASH',
  },
  {
    stretches: [
      ['konsol4', 900, 940],
      ['konsol6', 940, 990],
    ],
    name: 'Fajar',
    snacks: { air: 2 },
    method: 'QRIS_STATIC',
  },
  { stretches: [['konsol3', 1035, 1140]], name: 'Bayu', snacks: { mi: 2, teh: 2 }, method: 'CASH' },
  { stretches: [['meja2', 1140, 1260]], pkgMinutes: 120, snacks: { roti: 1, esTeh: 3 }, method: 'CASH' },
  {
    stretches: [['konsol1', 1170, 1305]],
    pkgMinutes: 120,
    name: 'Andi',
    snacks: { keripik: 1 },
    method: 'QRIS_STATIC',
  },
  { stretches: [['konsol5', 1200, 1330]], name: 'Galih', snacks: { teh: 1, mi: 1 }, method: 'CASH' },
  { stretches: [['konsol6', 1260, 1380]], pkgMinutes: 120, method: 'CASH' },
]

/** Counted from the present minute: open play, a package about to end, one that is over, and a pause. */
export const LIVE_PLAY: readonly DemoPlay[] = [
  { stretches: [['konsol1', -50]], name: 'Raka', snacks: { teh: 1, keripik: 1 } },
  { stretches: [['konsol2', -117]], pkgMinutes: 120, name: 'Ilham' },
  { stretches: [['konsol5', -68]], pkgMinutes: 60, name: 'Tio', snacks: { mi: 1 } },
  { stretches: [['konsol3', -40, -15]] },
  { stretches: [['meja1', -35]], name: HENDRA.name, customerKey: HENDRA.key, snacks: { kopi: 2 } },
]

/**
 * No live play uses meja2, which leaves the table free to show the reservation.
 */
export const DEMO_RESERVATION = {
  stationKey: 'meja2',
  inMinutes: 45,
  minutes: 120,
  customer: YOGA,
  deposit: 20_000,
}
