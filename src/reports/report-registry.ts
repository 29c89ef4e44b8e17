/*
 * Decides which reports the hub shows and how they are laid out. `reportsOf` joins the common
 * lists with the plugged ones, `reportsByGroup` drops what the features do not allow and sorts the
 * rest into groups, and `dealGroups` spreads these over two columns. Whether a feature is on is
 * asked through a function passed in, so nothing here depends on a certain edition.
 */
import type { FeatureName } from '../core/edition/editions'
import {
  REPORT_GROUPS,
  REPORT_LIST_ORDER,
  type ReportDef,
  type ReportGroup,
  type ReportList,
  type ReportSlots,
} from './frame/report-slots'
import { GENERAL_REPORTS } from './general/general-reports'
import { OBAT_REPORTS } from './pharmacy/obat-reports'
import { RETAIL_REPORTS } from './retail/retail-reports'

export interface GroupOfReports {
  group: ReportGroup
  reports: ReportDef[]
}

type FeatureTest = (name: FeatureName) => boolean

/** The common reports and those that the editions plug in, in the order of the hub. */
export function reportsOf({ lists = [] }: ReportSlots): ReportDef[] {
  const all = [...COMMON_LISTS, ...lists]
  // The fixed order of names decides, not the order of loading. A list whose name is missing there
  // does not appear, and of two with the same name the first counts, a common one before a plugged
  // one.
  return REPORT_LIST_ORDER.flatMap((name) => all.find((list) => list.name === name)?.reports ?? [])
}

export function findReport(id: string | undefined, reports: readonly ReportDef[]): ReportDef | undefined {
  return reports.find((report) => report.id === id)
}

export function isAvailable({ requires = [] }: ReportDef, has: FeatureTest): boolean {
  // A report without requirements is available everywhere.
  return requires.every((name) => has(name))
}

export function visibleReports(has: FeatureTest, reports: readonly ReportDef[]): ReportDef[] {
  return reports.filter((report) => isAvailable(report, has))
}

/** Only groups that have something to show. */
export function reportsByGroup(has: FeatureTest, reports: readonly ReportDef[]): GroupOfReports[] {
  const visible = visibleReports(has, reports)
  return REPORT_GROUPS.map((group) => ({
    group,
    reports: visible.filter((report) => report.group === group),
  })).filter(({ reports }) => reports.length > 0)
}

/** Deals the groups out to two columns, each to the shorter one; a heading counts as a row. */
export function dealGroups(groups: readonly GroupOfReports[]): [GroupOfReports[], GroupOfReports[]] {
  const left: GroupOfReports[] = []
  const right: GroupOfReports[] = []
  const weightOf = (column: GroupOfReports[]) =>
    column.reduce((sum, { reports }) => sum + reports.length + 1, 0)
  // On a tie the left column gets the group, so the first one always lands there. Groups keep
  // their order within a column.
  for (const group of groups) (weightOf(right) < weightOf(left) ? right : left).push(group)
  return [left, right]
}

const COMMON_LISTS: readonly ReportList[] = [
  { name: 'general', reports: GENERAL_REPORTS },
  { name: 'retail', reports: RETAIL_REPORTS },
  { name: 'obat', reports: OBAT_REPORTS },
]
