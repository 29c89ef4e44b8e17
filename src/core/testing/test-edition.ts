import { onTestFinished } from 'vitest'
import type { BookingMode } from '../edition/booking-mode'
import {
  EDITION_DEF,
  EDITIONS,
  type EditionDef,
  type EditionId,
  type FeatureName,
  featuresWith,
  replaceEdition,
} from '../edition/editions'
import { applyFeatureSettings } from '../edition/features'

const OWN = EDITION_DEF

/** Runs the rest of this test as another edition. Call it in the test or in `beforeEach`. */
export function runAs(edition: EditionId, bookingMode?: BookingMode): void {
  become(EDITIONS[edition], bookingMode)
  onTestFinished(() => become(OWN))
}

/** Runs the rest of this test with these features and no others. */
export function runWith(...features: FeatureName[]): void {
  become({ ...OWN, features: featuresWith(...features) })
  onTestFinished(() => become(OWN))
}

function become(edition: EditionDef, bookingMode?: BookingMode) {
  replaceEdition(edition)
  applyFeatureSettings({ bookingMode })
}
