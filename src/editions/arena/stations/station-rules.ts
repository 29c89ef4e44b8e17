/*
 * Matches packages to a station by group and lists the groups in use. A package without a group
 * suits every station, and letter case is ignored: "vip" suits "VIP".
 */
import type { ArenaPackage, ArenaStation } from '../arena-types'

/** Of a station's name and of its group, in characters. */
export const STATION_NAME_MAX = 30

export function packagesFor(packages: readonly ArenaPackage[], station: ArenaStation): ArenaPackage[] {
  const own = station.group.toLocaleLowerCase('id')
  return packages.filter(({ group }) => group === '' || group.toLocaleLowerCase('id') === own)
}

export function groupsOf(stations: readonly ArenaStation[]): string[] {
  return [...new Set(stations.map(({ group }) => group))].filter((group) => group !== '')
}
