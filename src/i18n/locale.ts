/** The supported languages; the first one is the fallback. */
export const LOCALES = ['id', 'en'] as const
export type Locale = (typeof LOCALES)[number]

/** Reads a stored language; whatever is not English is Indonesian. */
export function localeOf(stored: string): Locale {
  return stored === 'en' ? 'en' : 'id'
}

/** The language for dates and numbers: British English puts the day first, as Indonesians do. */
export const LOCALE_TAGS: Readonly<Record<Locale, string>> = { id: 'id-ID', en: 'en-GB' }
