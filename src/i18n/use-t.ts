import { useMemo, useSyncExternalStore } from 'react'
import { EDITION } from '../core/edition/editions'
import { useAppStore } from '../core/shop/app-store'
import type { TextKey } from './dictionaries'
import { type Locale, localeOf } from './locale'
import {
  type Arrival,
  arrivalOf,
  changeLanguage,
  onArrival,
  type Translator,
  translate,
  wordingKey,
} from './translate'

/** The language of the shop. */
export function useLocale(): Locale {
  return useAppStore(({ settings }) => localeOf(settings.locale))
}

/** The texts of the chosen language. The same function until the language changes or more of it arrives. */
export function useT(): Translator {
  const locale = useLocale()
  const current = () => arrivalOf(locale)
  const arrival = useSyncExternalStore(onArrival, current, current)
  // A language chosen while the app runs has yet to arrive; until then the other one stands in.
  if (arrival === 'nothing') void changeLanguage(locale)
  return translatorOf(locale, arrival)
}

/** Like `useT`, but an edition's own wording of a key comes first. */
export function useTermT(): Translator {
  const t = useT()
  return useMemo(() => (key, params) => t(wordingKey(key, EDITION), params), [t])
}

/** A word that every edition has of its own, such as what it calls its products. */
export function useTerm(term: 'products' | 'orderNote' | 'workOrders'): string {
  const t = useT()
  return t(term === 'workOrders' ? wordingKey('wo.title', EDITION) : `term.${term}.${EDITION}`)
}

const translators = new Map<string, Translator>()

function translatorOf(locale: Locale, arrival: Arrival): Translator {
  const name = `${locale} ${arrival}`
  let translator = translators.get(name)
  if (!translator) {
    translator = (key: TextKey, params) => translate(locale, key, params)
    translators.set(name, translator)
  }
  return translator
}
