/*
 * Lists the arena reports as plain definitions: translation keys, an icon, a tone and a group,
 * plus a loader for the component. The loaders import their module on the first call, so the list
 * can be read without pulling in the report code.
 */
import type { ReportDef } from '../../../reports/frame/report-slots'

export const ARENA_REPORTS: readonly ReportDef[] = [
  {
    id: 'arena-usage',
    titleKey: 'rarena.usage.title',
    descKey: 'rarena.usage.desc',
    icon: 'speedometer-outline',
    tone: 'blue',
    group: 'arena',
    requires: ['timeBilling'],
    // The component is a named export, so the loader takes it out of the module once the import
    // has resolved.
    load: async () => (await import('./arena-usage-report')).ArenaUsageReport,
  },
  {
    id: 'arena-revenue',
    titleKey: 'rarena.revenue.title',
    descKey: 'rarena.revenue.desc',
    icon: 'cash-outline',
    tone: 'green',
    group: 'arena',
    requires: ['timeBilling'],
    load: async () => (await import('./arena-revenue-report')).ArenaRevenueReport,
  },
  {
    id: 'arena-hours',
    titleKey: 'rarena.hours.title',
    descKey: 'rarena.hours.desc',
    icon: 'time-outline',
    tone: 'amber',
    group: 'arena',
    requires: ['timeBilling'],
    load: async () => (await import('./arena-hours-report')).ArenaHoursReport,
  },
  {
    id: 'arena-mix',
    titleKey: 'rarena.mix.title',
    descKey: 'rarena.mix.desc',
    icon: 'pie-chart-outline',
    tone: 'pink',
    group: 'arena',
    requires: ['timeBilling'],
    load: async () => (await import('./arena-mix-report')).ArenaMixReport,
  },
]
