import type { BookingMode } from './booking-mode'
import { BUILD_EDITION } from './build-constants'
import { readDevEdition } from './dev-edition'

/** The trades that this program serves. A build is one of them. */
export const EDITION_IDS = [
  'retail',
  'fnb',
  'booking',
  'rental',
  'laundry',
  'preorder',
  'agen',
  'devuveruv',
  'bengkel',
  'konter',
  'kos',
  'bangunan',
  'arena',
  'obat',
  'emas',
] as const

export type EditionId = (typeof EDITION_IDS)[number]

/** Every switch by which editions differ, all off until an edition turns them on. */
const NO_FEATURES = {
  /** Scanning at the cashier, barcodes in the catalogue. */
  barcode: false,
  /** Product labels. */
  labels: false,
  /** Wholesale prices from a set quantity on. */
  grosir: false,
  /** Dining tables and their bills. */
  tables: false,
  /** Pickup numbers and the pickup board. */
  queue: false,
  /** Dine-in, takeaway, delivery. */
  orderType: false,
  /** Kitchen tickets. */
  orderTicket: false,
  /** Service products and the choice of a booking mode. */
  services: false,
  queueTickets: false,
  appointments: false,
  /** Classes with seats. */
  sessions: false,
  workOrders: false,
  /** Who served, on service records and in reports. */
  staffName: false,
  rentals: false,
  /** Returnable gallons and cylinders with their deposits. */
  containers: false,
  delivery: false,
  /** Buying from farmers, and what the shop owes them. */
  purchase: false,
  vehicles: false,
  /** Agent banking and phone credit. */
  konterLedger: false,
  /** Rooms, contracts and monthly bills. */
  recurringBills: false,
  /** Several selling units for a product. */
  multiUnit: false,
  /** Delivery notes for produce. */
  deliveryNote: false,
  /** Delivery notes for building materials, and buying on tempo. */
  suratJalan: false,
  /** Stations billed by time. */
  timeBilling: false,
  /** Batches with expiry dates. */
  expiry: false,
  /** Gold priced by weight and day. */
  goldPricing: false,
}

export type FeatureName = keyof typeof NO_FEATURES
export type FeatureMap = Readonly<Record<FeatureName, boolean>>

export interface EditionDef {
  id: EditionId
  /** The product name, a blank and the edition's label: callers cut the front off to show the label alone. */
  appName: `Tokova Pocko ${string}`
  /** The colour palette of a new shop. */
  palette: string
  demo: Uppercase<EditionId>
  workOrderWording: 'booking' | 'po' | 'bengkel'
  features: FeatureMap
  /** What each booking mode switches on beside the features. */
  modes?: Readonly<Record<BookingMode, readonly FeatureName[]>>
}

export const EDITIONS: Readonly<Record<EditionId, EditionDef>> = {
  retail: {
    id: 'retail',
    appName: 'Tokova Pocko Retail',
    palette: 'indigo',
    demo: 'RETAIL',
    workOrderWording: 'booking',
    features: featuresWith('barcode', 'labels', 'grosir'),
  },
  fnb: {
    id: 'fnb',
    appName: 'Tokova Pocko FNB',
    palette: 'jeruk',
    demo: 'FNB',
    workOrderWording: 'booking',
    features: featuresWith('tables', 'orderType', 'queue', 'orderTicket'),
  },
  booking: {
    id: 'booking',
    appName: 'Tokova Pocko Booking',
    palette: 'tosca',
    demo: 'BOOKING',
    workOrderWording: 'booking',
    features: featuresWith('services', 'staffName'),
    modes: {
      WALK_IN: ['queueTickets'],
      APPOINTMENT: ['appointments'],
      WORK_ORDER: ['workOrders'],
      SESSION: ['sessions'],
    },
  },
  rental: {
    id: 'rental',
    appName: 'Tokova Pocko Rental',
    palette: 'fuksia',
    demo: 'RENTAL',
    workOrderWording: 'booking',
    features: featuresWith('rentals'),
  },
  laundry: {
    id: 'laundry',
    appName: 'Tokova Pocko Laundry',
    palette: 'langit',
    demo: 'LAUNDRY',
    workOrderWording: 'booking',
    features: featuresWith('workOrders', 'staffName'),
  },
  preorder: {
    id: 'preorder',
    appName: 'Tokova Pocko Pre-Order',
    palette: 'mawar',
    demo: 'PREORDER',
    workOrderWording: 'po',
    features: featuresWith('workOrders'),
  },
  agen: {
    id: 'agen',
    appName: 'Tokova Pocko Agen',
    palette: 'kunyit',
    demo: 'AGEN',
    workOrderWording: 'booking',
    features: featuresWith('barcode', 'labels', 'grosir', 'containers', 'delivery'),
  },
  devuveruv: {
    id: 'devuveruv',
    appName: 'Tokova Pocko Devuv Eruv',
    palette: 'daun',
    demo: 'DEVUVERUV',
    workOrderWording: 'booking',
    features: featuresWith('grosir', 'purchase', 'deliveryNote'),
  },
  bengkel: {
    id: 'bengkel',
    appName: 'Tokova Pocko Bengkel',
    palette: 'batu',
    demo: 'BENGKEL',
    workOrderWording: 'bengkel',
    features: featuresWith('barcode', 'labels', 'workOrders', 'staffName', 'vehicles'),
  },
  konter: {
    id: 'konter',
    appName: 'Tokova Pocko Konter',
    palette: 'cabai',
    demo: 'KONTER',
    workOrderWording: 'booking',
    features: featuresWith('barcode', 'labels', 'konterLedger'),
  },
  kos: {
    id: 'kos',
    appName: 'Tokova Pocko Kos',
    palette: 'kopi',
    demo: 'KOS',
    workOrderWording: 'booking',
    features: featuresWith('recurringBills'),
  },
  bangunan: {
    id: 'bangunan',
    appName: 'Tokova Pocko Bangunan',
    palette: 'nila',
    demo: 'BANGUNAN',
    workOrderWording: 'booking',
    features: featuresWith('barcode', 'labels', 'grosir', 'delivery', 'multiUnit', 'suratJalan'),
  },
  arena: {
    id: 'arena',
    appName: 'Tokova Pocko Arena',
    palette: 'lavender',
    demo: 'ARENA',
    workOrderWording: 'booking',
    features: featuresWith('timeBilling'),
  },
  obat: {
    id: 'obat',
    appName: 'Tokova Pocko Obat',
    palette: 'laguna',
    demo: 'OBAT',
    workOrderWording: 'booking',
    features: featuresWith('barcode', 'labels', 'expiry'),
  },
  emas: {
    id: 'emas',
    appName: 'Tokova Pocko Emas',
    palette: 'senja',
    demo: 'EMAS',
    workOrderWording: 'booking',
    features: featuresWith('barcode', 'labels', 'goldPricing'),
  },
}

export let EDITION: EditionId = resolveEdition(readDevEdition() ?? BUILD_EDITION)
export let EDITION_DEF: EditionDef = EDITIONS[EDITION]

/** For tests alone: an app is one edition from its start to its end. */
export function replaceEdition(edition: EditionDef): void {
  EDITION = edition.id
  EDITION_DEF = edition
}

export function resolveEdition(value: unknown): EditionId {
  const text = String(value ?? '')
    .trim()
    .toLowerCase()
  return EDITION_IDS.find((id) => id === text) ?? 'retail'
}

export function editionName(): string {
  return EDITION_DEF.appName
}

export function editionDemo(): EditionDef['demo'] {
  return EDITION_DEF.demo
}

export function editionPalette(): string {
  return EDITION_DEF.palette
}

export function featuresWith(...names: FeatureName[]): FeatureMap {
  const features = { ...NO_FEATURES }
  for (const name of names) features[name] = true
  return features
}
