import { EDITION_IDS, type EditionId } from '../../core/edition/editions'
import { mergeDesktopTexts, mergeTexts } from '../../i18n/dictionaries'
import type { Locale } from '../../i18n/locale'
import { appSources, type Place, placesIn } from './key-places'

export interface Quote {
  words: string
  /** The reader is told to press it. */
  isPressed: boolean
}

/** What a help text has in double quotes. */
export function quotesOf(text: string): Quote[] {
  return [...text.matchAll(/(\b(?:ketuk|tekan|tap|press)(?: tombol| the)? )?"([^"]*)"/gi)].map(
    ([, verb, words = '']) => ({ words, isPressed: verb !== undefined }),
  )
}

/**
 * Whether the quote can be seen on the edition's screens, as a whole text or as its opening words. An open
 * value is "..." or "N" in a quote. What is pressed is neither a heading nor the start of a sentence.
 */
export function isOnScreen({ words, isPressed }: Quote, locale: Locale, edition: EditionId): boolean {
  const texts = known.get(locale + edition) ?? screenTexts(locale, edition)
  known.set(locale + edition, texts)
  const opening = plain(words).replace(/\.$/, '')
  const goesOn = isPressed ? /^,? ?[\p{L}\d]/u : /^[\p{L}\d]/u
  const fits = (place: Place) => place === 'drawn' || (place === 'heading' && !isPressed)
  return texts.some(
    ({ key, text }) =>
      text.startsWith(opening) && !goesOn.test(text.slice(opening.length)) && placesOf(key).some(fits),
  )
}

const known = new Map<string, ReturnType<typeof screenTexts>>()
const placesOf = placesIn(appSources())

/**
 * Without help itself, other editions' wordings, and the common ones that this edition words anew. The
 * edition's own wording goes by the key that it replaces.
 */
function screenTexts(locale: Locale, edition: EditionId) {
  const texts = mergeTexts(locale)
  const baseOf = (key: string) => key.slice(0, key.lastIndexOf('.'))
  const isForeign = (key: string) =>
    EDITION_IDS.some((other) => other !== edition && key.endsWith(`.${other}`)) &&
    (baseOf(key) in texts || key.startsWith('term.'))
  return [...Object.entries(texts), ...Object.entries(mergeDesktopTexts(locale))]
    .filter(
      ([key]) =>
        !/^help\..*\.(title|body|tips)\b/.test(key) && !isForeign(key) && !(`${key}.${edition}` in texts),
    )
    .map(([key, text]) => ({
      key: key.endsWith(`.${edition}`) && baseOf(key) in texts ? baseOf(key) : key,
      text: plain(text),
    }))
}

function plain(text: string): string {
  return text
    .replace(/\{\w+\}|\.{3}|\bN\b/g, '…')
    .replace(/["“”]/g, "'")
    .replaceAll('’', "'")
}
