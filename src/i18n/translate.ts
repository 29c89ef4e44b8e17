import type { TextKey, TextPart } from './dictionaries'
import { LOCALE_TAGS, type Locale } from './locale'

export type TextParams = Readonly<Record<string, string | number>>
export type Translator = (key: TextKey, params?: TextParams) => string

type TextModule = typeof import('virtual:texts/*')

const PARTS: Readonly<Record<Locale, Record<TextPart, () => Promise<TextModule>>>> = {
  id: {
    first: () => import('virtual:texts/id-first'),
    rest: () => import('virtual:texts/id-rest'),
    help: () => import('virtual:texts/id-help'),
  },
  en: {
    first: () => import('virtual:texts/en-first'),
    rest: () => import('virtual:texts/en-rest'),
    help: () => import('virtual:texts/en-help'),
  },
}

const loaded: Record<Locale, Record<string, string>> = { id: {}, en: {} }
const begun = new Set<Locale>()
const complete = new Set<Locale>()

/**
 * Fetches the texts of a language; they stay for the run. The Indonesian ones always come along: printouts
 * and exported files are Indonesian in every shop, and are worded without waiting.
 */
export async function loadTexts(locale: Locale): Promise<void> {
  if (complete.has(locale)) return
  const { first, rest } = PARTS[locale]
  const [modules] = await Promise.all([Promise.all([first(), rest()]), locale === 'id' || loadTexts('id')])
  keep(locale, ...modules)
  complete.add(locale)
  announce()
}

/** Fetches only what the pages in front of the unlocked shop say. */
export async function loadFirstTexts(locale: Locale): Promise<void> {
  if (complete.has(locale)) return
  keep(locale, await PARTS[locale].first())
  announce()
}

/** Fetches what the pages say about themselves; nobody needs that before help is opened. */
export async function loadHelpTexts(locale: Locale): Promise<void> {
  keep(locale, await PARTS[locale].help())
}

/** Fetches as much of a newly chosen language as there is of the one before it. */
export function changeLanguage(locale: Locale): Promise<void> {
  return complete.size > 0 ? loadTexts(locale) : loadFirstTexts(locale)
}

export type Arrival = 'nothing' | 'first texts' | 'all texts'

/** What there is of a language to be shown now. */
export function arrivalOf(locale: Locale): Arrival {
  if (complete.has(locale)) return 'all texts'
  // Inside the shop, the few texts of the door are not enough to change over to them.
  return begun.has(locale) && complete.size === 0 ? 'first texts' : 'nothing'
}

const listeners = new Set<() => void>()

/** Calls back whenever texts have arrived; gives the way to stop that. */
export function onArrival(listener: () => void): () => void {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

function announce() {
  for (const listener of listeners) listener()
}

function keep(locale: Locale, ...modules: TextModule[]) {
  // The bridge of the desktop host is there before the first script, or never.
  const isDesktop = 'tokovaDesktop' in globalThis
  begun.add(locale)
  for (const { texts, desktopTexts } of modules)
    Object.assign(loaded[locale], texts, isDesktop && desktopTexts)
}

/**
 * The text of a key with its placeholders filled; a missing text is looked up in Indonesian, then shows its key.
 * A number of a thousand or more is grouped as the language does it.
 */
export function translate(locale: Locale, key: TextKey, params?: TextParams): string {
  const text = textOf(locale, key) ?? textOf('id', key) ?? key
  if (!params) return text
  return text.replace(/\{(\w+)\}/g, (placeholder, name: string) =>
    Object.hasOwn(params, name) ? written(params[name], locale) : placeholder,
  )
}

const written = (value: string | number | undefined, locale: Locale) =>
  typeof value === 'number' && Math.abs(value) >= 1000
    ? value.toLocaleString(LOCALE_TAGS[locale])
    : String(value)

/** Whether a key built at run time has a text; only then may it be translated. */
export function hasText(key: string): key is TextKey {
  return textOf('id', key) !== undefined || textOf('en', key) !== undefined
}

/** The wording of a key for an edition, or for a dark page, where there is one; else the key itself. */
export function wordingKey(base: TextKey, variant: string): TextKey {
  const candidate = `${base}.${variant}`
  return hasText(candidate) ? candidate : base
}

function textOf(locale: Locale, key: string): string | undefined {
  const texts = loaded[locale]
  return Object.hasOwn(texts, key) ? texts[key] : undefined
}
