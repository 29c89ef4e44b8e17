import { BOOKING_MODES } from '../../core/edition/booking-mode'
import { EDITIONS, type FeatureName } from '../../core/edition/editions'
import { featuresFor } from '../../core/edition/features'

/** Every edition, and one with booking modes in each of them. */
export const EVERY_SHOP = Object.values(EDITIONS).flatMap((edition) =>
  BOOKING_MODES.slice(0, edition.modes ? undefined : 1).map((bookingMode) => {
    const features = featuresFor(edition, { bookingMode })
    return { edition: edition.id, bookingMode, has: (name: FeatureName) => features[name] }
  }),
)
