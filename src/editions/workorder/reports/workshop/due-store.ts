import { addDays } from '../../../../core/format/dates'
import type { SnapshotLoaderContext } from '../../../../reports/frame/use-report-data'
import { daysUntil } from '../../vehicles/next-service'
import { listDueVehicles } from '../../vehicles/vehicle-store'

/** In days after today. */
export const DUE_HORIZONS = [7, 14, 30] as const

/** The vehicles that are due up to the horizon's last day, and all that are overdue, however long. */
export async function loadDueList({ db, now }: Pick<SnapshotLoaderContext, 'db' | 'now'>, horizon: number) {
  const vehicles = await listDueVehicles(db, {
    from: Number.MIN_SAFE_INTEGER,
    to: addDays(now, horizon + 1),
  })
  const list = vehicles.map((vehicle) => ({
    ...vehicle,
    days: daysUntil(vehicle.nextServiceAt, now),
    isReminded: vehicle.remindedFor === vehicle.nextServiceAt,
  }))
  const overdue = list.filter(({ days }) => days < 0).length
  return {
    list,
    horizon,
    overdue,
    soon: list.length - overdue,
    reminded: list.filter(({ isReminded }) => isReminded).length,
  }
}
