import { type DateTexts, dateTexts } from '../core/format/date-format'
import { LOCALE_TAGS, type Locale } from './locale'
import { useLocale } from './use-t'

/** The named date formats of the chosen language: `dates.dayMonth(time)`. */
export const useDates = (): DateTexts => DATES[useLocale()]

/** The same for what is no component, such as a message or a document. */
export const DATES: Readonly<Record<Locale, DateTexts>> = {
  id: dateTexts(LOCALE_TAGS.id),
  en: dateTexts(LOCALE_TAGS.en),
}
