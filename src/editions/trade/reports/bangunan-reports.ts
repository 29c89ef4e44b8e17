/*
 * Lists the reports on unit sales, delivery notes and customers for the report frame, each with
 * its texts, look, group and required features.
 */
import type { ReportDef } from '../../../reports/frame/report-slots'

export const BANGUNAN_REPORTS: readonly ReportDef[] = [
  {
    id: 'sales-units',
    titleKey: 'rb.units.title',
    descKey: 'rb.units.desc',
    icon: 'layers-outline',
    tone: 'teal',
    group: 'sales',
    requires: ['multiUnit'],
    // The import runs only when load is called, so the report's code is not pulled in by reading
    // this list. The other entries do the same.
    load: async () => (await import('./unit-sales-report')).UnitSalesReport,
  },
  {
    id: 'delivery-notes',
    titleKey: 'rb.notes.title',
    descKey: 'rb.notes.desc',
    icon: 'document-text-outline',
    tone: 'blue',
    group: 'agen',
    requires: ['suratJalan'],
    load: async () => (await import('./delivery-notes-report')).DeliveryNotesReport,
  },
  {
    id: 'tempo-customers',
    titleKey: 'rb.tempo.title',
    descKey: 'rb.tempo.desc',
    icon: 'wallet-outline',
    tone: 'orange',
    group: 'customers',
    requires: ['suratJalan'],
    load: async () => (await import('./tempo-customers-report')).TempoCustomersReport,
  },
]
