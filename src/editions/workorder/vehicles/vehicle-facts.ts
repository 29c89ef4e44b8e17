import { joinPresent } from '../../../core/format/words'
import type { Translator } from '../../../i18n/translate'
import { formatKm, type Vehicle, vehicleName } from './vehicle-rules'

/** "Motor · Bebek 125 · 12.500 km", or another last fact in place of the odometer. */
export function vehicleFacts(
  t: Translator,
  vehicle: Vehicle,
  last: string | number | null = odometerOf(vehicle),
): string {
  return joinPresent([t(`veh.kind.${vehicle.kind}`), vehicleName(vehicle), last])
}

const odometerOf = ({ odometerKm }: Vehicle) => (odometerKm === null ? null : formatKm(odometerKm))
