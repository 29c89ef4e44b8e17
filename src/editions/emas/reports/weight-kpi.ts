import type { Translator } from '../../../i18n/translate'

/** The figure that leads a report of gold: its grams, and how many pieces they are. */
export function weightKpi(t: Translator, grams: string, count: number) {
  return {
    key: 'grams',
    label: t('rem.kpi.grams'),
    value: grams,
    sub: t('rem.kpi.pieces', { count }),
    wide: true,
  }
}
