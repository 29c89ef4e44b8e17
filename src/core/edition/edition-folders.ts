import { BOOKING_MODES } from './booking-mode'
import type { EditionDef, FeatureName } from './editions'
import { featuresFor } from './features'

/** The folders of `editions/`, in the order in which their entries stand in a slot. */
export const EDITION_FOLDERS = [
  'rental',
  'kos',
  'arena',
  'fnb',
  'booking',
  'workorder',
  'trade',
  'konter',
  'emas',
] as const

type EditionFolder = (typeof EDITION_FOLDERS)[number]

/** The folders whose pages and whose plug a build of the edition needs, in any booking mode. */
export function foldersOf(edition: EditionDef): Record<'pages' | 'plugs', EditionFolder[]> {
  const features = possibleFeaturesOf(edition)
  const canSwitchOn = (name: FeatureName) => features.has(name)
  return {
    pages: EDITION_FOLDERS.filter((folder) => FEATURES[folder].own.some(canSwitchOn)),
    plugs: EDITION_FOLDERS.filter((folder) => plugFeaturesOf(folder).some(canSwitchOn)),
  }
}

/** The features that are on in at least one booking mode. */
export function possibleFeaturesOf(edition: EditionDef): ReadonlySet<string> {
  const switches = BOOKING_MODES.flatMap((bookingMode) =>
    Object.entries(featuresFor(edition, { bookingMode })),
  )
  return new Set(switches.filter(([, isOn]) => isOn).map(([name]) => name))
}

/** The features that entries of the folder's plug may name. */
export function plugFeaturesOf(folder: EditionFolder): FeatureName[] {
  const { own, serves = [] } = FEATURES[folder]
  return [...own, ...serves]
}

/** `serves`: features of other trades that use this folder's plug, but none of its pages. */
const FEATURES: Record<EditionFolder, { own: FeatureName[]; serves?: FeatureName[] }> = {
  rental: { own: ['rentals'] },
  kos: { own: ['recurringBills'] },
  arena: { own: ['timeBilling'] },
  fnb: { own: ['tables', 'queue', 'orderType', 'orderTicket'] },
  booking: {
    own: ['services', 'queueTickets', 'appointments', 'sessions'],
    serves: ['workOrders', 'staffName'],
  },
  workorder: { own: ['workOrders', 'vehicles'] },
  trade: { own: ['containers', 'delivery', 'purchase', 'deliveryNote', 'suratJalan', 'multiUnit'] },
  konter: { own: ['konterLedger'] },
  emas: { own: ['goldPricing'] },
}
