/*
 * Lists the one report on purchases from farmers for the report frame, and imports its code when
 * load is called.
 */
import type { ReportDef } from '../../../reports/frame/report-slots'

export const DEVUVERUV_REPORTS: readonly ReportDef[] = [
  {
    id: 'purchases-farmers',
    titleKey: 'rb.title',
    descKey: 'rb.desc',
    icon: 'download-outline',
    tone: 'green',
    group: 'stock',
    requires: ['purchase'],
    load: async () => (await import('./purchase-farmers-report')).PurchaseFarmersReport,
  },
]
