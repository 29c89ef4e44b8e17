import type { TextKey } from './dictionaries'
import type { Locale } from './locale'

export type { TextKey }
export type TextParams = Readonly<Record<string, string | number>>
export type Translator = (key: TextKey, params?: TextParams) => string

const loaded = new Map<Locale, Record<string, string>>()

/** Fetches the texts of a language; they stay for the run. */
export async function loadTexts(locale: Locale): Promise<void> {
  if (loaded.has(locale)) return
  const { texts, desktopTexts } = await (locale === 'en'
    ? import('virtual:texts/en')
    : import('virtual:texts/id'))
  // The bridge of the desktop host is there before the first script, or never.
  loaded.set(locale, 'tokovaDesktop' in globalThis ? { ...texts, ...desktopTexts } : texts)
}

export const areTextsLoaded = (locale: Locale) => loaded.has(locale)

/** The text of a key with its placeholders filled; a missing text is looked up in Indonesian, then shows its key. */
export function translate(locale: Locale, key: TextKey, params?: TextParams): string {
  const text = textOf(locale, key) ?? textOf('id', key) ?? textOf('en', key) ?? key
  if (!params) return text
  return text.replace(/\{(\w+)\}/g, (placeholder, name: string) =>
    Object.hasOwn(params, name) ? String(params[name]) : placeholder,
  )
}

/** Whether a key built at run time has a text; only then may it be translated. */
export function hasText(key: string): key is TextKey {
  return textOf('id', key) !== undefined || textOf('en', key) !== undefined
}

/** The edition's own wording of a key where it has one, else the key itself. */
export function editionKey(base: TextKey, edition: string): TextKey {
  const candidate = `${base}.${edition}`
  return hasText(candidate) ? candidate : base
}

function textOf(locale: Locale, key: string): string | undefined {
  const texts = loaded.get(locale)
  return texts && Object.hasOwn(texts, key) ? texts[key] : undefined
}
