/*
 * Describes the workshop reports for the report list: their text keys, look, group, required
 * features and loader. The component modules are imported only when `load` is called, so the whole
 * list can be shown without them.
 */
import type { ReportDef } from '../../../reports/frame/report-slots'

export const BENGKEL_REPORTS: readonly ReportDef[] = [
  {
    id: 'bengkel-jasa',
    titleKey: 'rbk.jasa.title',
    descKey: 'rbk.jasa.desc',
    icon: 'construct-outline',
    tone: 'teal',
    group: 'bengkel',
    requires: ['vehicles'],
    load: async () => (await import('./workshop/jasa-report')).BengkelJasaReport,
  },
  {
    id: 'bengkel-parts',
    titleKey: 'rbk.parts.title',
    descKey: 'rbk.parts.desc',
    icon: 'cog-outline',
    tone: 'blue',
    group: 'bengkel',
    requires: ['vehicles'],
    load: async () => (await import('./workshop/parts-report')).BengkelPartsReport,
  },
  {
    id: 'bengkel-mechanics',
    titleKey: 'rbk.mech.title',
    descKey: 'rbk.mech.desc',
    icon: 'people-outline',
    tone: 'violet',
    group: 'bengkel',
    requires: ['vehicles', 'staffName'],
    // The one entry here that requires staffName besides vehicles; a change to the shared
    // requirements of this group must leave that extra one in place.
    load: async () => (await import('./workshop/mechanics-report')).BengkelMechanicsReport,
  },
  {
    id: 'bengkel-due',
    titleKey: 'rbk.due.title',
    descKey: 'rbk.due.desc',
    icon: 'car-sport-outline',
    tone: 'orange',
    group: 'bengkel',
    requires: ['vehicles'],
    load: async () => (await import('./workshop/due-report')).BengkelDueReport,
  },
]
