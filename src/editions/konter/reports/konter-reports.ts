/*
 * Lists the four counter reports as plain data for the code that shows and opens them. Every entry
 * requires `konterLedger` and belongs to the group `konter`. The report modules are not imported
 * at the top: each entry's `load` fetches its own module on demand and resolves to the component,
 * so reading the list doesn't pull in the reports' code.
 */
import type { ReportDef } from '../../../reports/frame/report-slots'

export const KONTER_REPORTS: readonly ReportDef[] = [
  {
    id: 'konter-fees',
    titleKey: 'rk.fees.title',
    descKey: 'rk.fees.desc',
    icon: 'cash-outline',
    tone: 'green',
    group: 'konter',
    requires: ['konterLedger'],
    load: async () => (await import('./konter-fees-report')).KonterFeesReport,
  },
  {
    id: 'konter-daily',
    titleKey: 'rk.daily.title',
    descKey: 'rk.daily.desc',
    icon: 'bar-chart-outline',
    tone: 'blue',
    group: 'konter',
    requires: ['konterLedger'],
    load: async () => (await import('./konter-daily-report')).KonterDailyReport,
  },
  {
    id: 'konter-accounts',
    titleKey: 'rk.acc.title',
    descKey: 'rk.acc.desc',
    icon: 'wallet-outline',
    tone: 'teal',
    group: 'konter',
    requires: ['konterLedger'],
    load: async () => (await import('./konter-accounts-report')).KonterAccountsReport,
  },
  {
    id: 'konter-margin',
    titleKey: 'rk.margin.title',
    descKey: 'rk.margin.desc',
    icon: 'call-outline',
    tone: 'violet',
    group: 'konter',
    requires: ['konterLedger'],
    load: async () => (await import('./konter-margin-report')).KonterMarginReport,
  },
]
