import { EDITION_IDS, type EditionId } from '../../core/edition/editions'
import { mergeDesktopTexts, mergeTexts } from '../../i18n/dictionaries'
import type { Locale } from '../../i18n/locale'

/** What a help text has in double quotes. */
export function quotesOf(text: string): string[] {
  return [...text.matchAll(/"([^"]*)"/g)].map(([, quote = '']) => quote)
}

const known = new Map<string, string[]>()

/**
 * Whether the edition's screens can show the quote, as a whole text or as its opening words. An open
 * value is "..." or "N" in a quote.
 */
export function isOnScreen(quote: string, locale: Locale, edition: EditionId): boolean {
  const texts = known.get(locale + edition) ?? screenTexts(locale, edition).map(plain)
  known.set(locale + edition, texts)
  const words = plain(quote).replace(/\.$/, '')
  return texts.some((text) => text.startsWith(words) && !/[\p{L}\d]/u.test(text.charAt(words.length)))
}

/** Without help itself, other editions' wordings, and the common ones that this edition words anew. */
function screenTexts(locale: Locale, edition: EditionId): string[] {
  const texts = mergeTexts(locale)
  const isForeign = (key: string) =>
    EDITION_IDS.some((other) => {
      const base = key.slice(0, -other.length - 1)
      return other !== edition && key.endsWith(`.${other}`) && (base in texts || base.startsWith('term.'))
    })
  return [...Object.entries(texts), ...Object.entries(mergeDesktopTexts(locale))]
    .filter(
      ([key]) =>
        !/^help\..*\.(title|body|tips)\b/.test(key) && !isForeign(key) && !(`${key}.${edition}` in texts),
    )
    .map(([, text]) => text)
}

function plain(text: string): string {
  return text
    .replace(/\{\w+\}|\.{3}|\bN\b/g, '…')
    .replace(/["“”]/g, "'")
    .replaceAll('’', "'")
}
