import { resolveBookingMode } from './booking-mode'
import { EDITION_DEF, type EditionDef, type FeatureMap, type FeatureName } from './editions'

interface FeatureSettings {
  bookingMode?: string
}

let current = featuresFor(EDITION_DEF, {})

/** Whether this build, in the shop's booking mode, has the feature. Tells nobody when it changes. */
export function hasFeature(name: FeatureName): boolean {
  return current[name] === true
}

/** Whether customers pay ahead: a deposit counts on the day of the sale that it pays. */
export function takesDeposits(): boolean {
  return DEPOSIT_FEATURES.some(hasFeature)
}

const DEPOSIT_FEATURES = ['appointments', 'workOrders', 'rentals', 'recurringBills', 'timeBilling'] as const

/** Only the booking edition's own mode changes anything while the app runs. */
export function applyFeatureSettings(settings: FeatureSettings): void {
  current = featuresFor(EDITION_DEF, settings)
}

export function featuresFor(edition: EditionDef, settings: FeatureSettings): FeatureMap {
  const features = { ...edition.features }
  for (const name of edition.modes?.[resolveBookingMode(settings.bookingMode)] ?? []) features[name] = true
  return features
}
