/*
 * Lists the four reports on rooms and rent, with their texts, icons and what they require, and
 * leaves each component unloaded until its `load` is called.
 */
import type { ReportDef } from '../../../reports/frame/report-slots'

export const KOS_REPORTS: readonly ReportDef[] = [
  {
    id: 'kos-occupancy',
    titleKey: 'rk.occ.title',
    descKey: 'rk.occ.desc',
    icon: 'home-outline',
    tone: 'teal',
    group: 'kos',
    requires: ['recurringBills'],
    // The dynamic import keeps the report's module out of the initial load. `load` must give the
    // component itself, not the module, hence the named export picked after the await.
    load: async () => (await import('./occupancy-report')).KosOccupancyReport,
  },
  {
    id: 'kos-arrears',
    titleKey: 'rk.arr.title',
    descKey: 'rk.arr.desc',
    icon: 'alarm-outline',
    tone: 'orange',
    group: 'kos',
    requires: ['recurringBills'],
    load: async () => (await import('./arrears-report')).KosArrearsReport,
  },
  {
    id: 'kos-income',
    titleKey: 'rk.inc.title',
    descKey: 'rk.inc.desc',
    icon: 'cash-outline',
    tone: 'green',
    group: 'kos',
    requires: ['recurringBills'],
    load: async () => (await import('./income-report')).KosIncomeReport,
  },
  {
    id: 'kos-deposits',
    titleKey: 'rk.dep.title',
    descKey: 'rk.dep.desc',
    icon: 'lock-closed-outline',
    tone: 'violet',
    group: 'kos',
    requires: ['recurringBills'],
    load: async () => (await import('./deposits-report')).KosDepositsReport,
  },
]
