import { useMemo, useSyncExternalStore } from 'react'
import { useAppStore } from '../core/app-store'
import { EDITION } from '../core/editions'
import { type Locale, localeOf } from './locale'
import { editionKey, hasTextsOf, loadTexts, type TextKey, type Translator, translate } from './translate'

/** The language of the shop. */
export function useLocale(): Locale {
  return useAppStore(({ settings }) => localeOf(settings.locale))
}

/** The texts of the chosen language. The same function as long as the language stays. */
export function useT(): Translator {
  const locale = useLocale()
  // A language chosen while the app runs has yet to arrive; until then the other one stands in.
  const hasArrived = () => hasTextsOf(locale)
  const isLoaded = useSyncExternalStore(subscribe, hasArrived, hasArrived)
  if (!isLoaded) void loadTexts(locale).then(announce)
  return translatorOf(locale, isLoaded)
}

/** Like `useT`, but an edition's own wording of a key comes first. */
export function useTermT(): Translator {
  const t = useT()
  return useMemo(() => (key, params) => t(editionKey(key, EDITION), params), [t])
}

/** A word that every edition has of its own, such as what it calls its products. */
export function useTerm(term: 'products' | 'orderNote' | 'workOrders'): string {
  const t = useT()
  return t(term === 'workOrders' ? editionKey('wo.title', EDITION) : `term.${term}.${EDITION}`)
}

const translators = new Map<string, Translator>()

function translatorOf(locale: Locale, isLoaded: boolean): Translator {
  const name = `${locale} ${isLoaded}`
  let translator = translators.get(name)
  if (!translator) {
    translator = (key: TextKey, params) => translate(locale, key, params)
    translators.set(name, translator)
  }
  return translator
}

const listeners = new Set<() => void>()

function subscribe(onChange: () => void) {
  listeners.add(onChange)
  return () => listeners.delete(onChange)
}

function announce() {
  for (const listener of listeners) listener()
}
