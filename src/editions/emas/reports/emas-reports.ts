/*
 * Registers the four gold reports as plain data, all in the group 'emas' and all requiring
 * goldPricing. Texts are given as translation keys, and each screen is imported only when its load
 * runs, so reading the list doesn't pull in the report code.
 */
import type { ReportDef } from '../../../reports/frame/report-slots'

export const EMAS_REPORTS: readonly ReportDef[] = [
  {
    id: 'gold-sold',
    titleKey: 'rem.sold.title',
    descKey: 'rem.sold.desc',
    icon: 'trending-up',
    tone: 'amber',
    group: 'emas',
    requires: ['goldPricing'],
    // Resolves to the component itself, not to its module, so the name picked here must match the
    // export.
    load: async () => (await import('./sold-report')).GoldSoldReport,
  },
  {
    id: 'gold-buyback',
    titleKey: 'rem.buyback.title',
    descKey: 'rem.buyback.desc',
    icon: 'swap-horizontal-outline',
    tone: 'teal',
    group: 'emas',
    requires: ['goldPricing'],
    load: async () => (await import('./buyback-report')).GoldBuybackReport,
  },
  {
    id: 'gold-stock',
    titleKey: 'rem.stock.title',
    descKey: 'rem.stock.desc',
    icon: 'diamond-outline',
    tone: 'violet',
    group: 'emas',
    requires: ['goldPricing'],
    load: async () => (await import('./stock-report')).GoldStockReport,
  },
  {
    id: 'gold-making',
    titleKey: 'rem.making.title',
    descKey: 'rem.making.desc',
    icon: 'construct-outline',
    tone: 'green',
    group: 'emas',
    requires: ['goldPricing'],
    load: async () => (await import('./making-report')).GoldMakingReport,
  },
]
