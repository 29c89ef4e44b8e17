import type { Translator } from '../../../../i18n/translate'
import type { Named } from './work-report-store'

/** How the tables name a work order. */
export const orderLabel = (t: Translator, { number, customer }: Named) =>
  `${number} · ${customer ?? t('rl.noName')}`
