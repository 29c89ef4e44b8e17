/*
 * Registers the pharmacy's stock reports: texts by dictionary key, icon, tone and the feature they
 * require. The screens themselves are not imported here, only reached through `load`.
 */
import type { ReportDef } from '../frame/report-slots'

/**
 * An id has to be unique in this list, and each entry requires `expiry`.
 */
export const OBAT_REPORTS: readonly ReportDef[] = [
  {
    id: 'obat-expiring',
    titleKey: 'ro.expiring.title',
    descKey: 'ro.expiring.desc',
    icon: 'hourglass-outline',
    tone: 'orange',
    group: 'stock',
    requires: ['expiry'],
    // The import runs when `load` is called, so the screen's module is not needed before. The
    // component is picked by its export name, which must change here if it is renamed there.
    load: async () => (await import('./expiring-report')).ObatExpiringReport,
  },
  {
    id: 'obat-expiry-loss',
    titleKey: 'ro.loss.title',
    descKey: 'ro.loss.desc',
    icon: 'trash-outline',
    tone: 'pink',
    group: 'stock',
    requires: ['expiry'],
    load: async () => (await import('./loss-report')).ObatLossReport,
  },
  {
    id: 'obat-class-turnover',
    titleKey: 'ro.class.title',
    descKey: 'ro.class.desc',
    icon: 'medkit-outline',
    tone: 'green',
    group: 'stock',
    requires: ['expiry'],
    load: async () => (await import('./class-turnover-report')).ObatClassTurnoverReport,
  },
  {
    id: 'obat-supplier-batches',
    titleKey: 'ro.supplier.title',
    descKey: 'ro.supplier.desc',
    icon: 'business-outline',
    tone: 'teal',
    group: 'stock',
    requires: ['expiry'],
    load: async () => (await import('./supplier-report')).ObatSupplierReport,
  },
]
