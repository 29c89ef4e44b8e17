import type { Plugin } from 'vite'
import { isNeededFirst, mergeDesktopTexts, mergeTexts } from '../src/i18n/dictionaries'
import { LOCALES } from '../src/i18n/locale'

const PREFIX = 'virtual:texts/'

/**
 * Serves each language as modules of its own, merged at build time: a phone loads the language it
 * shows, first what it needs to unlock the shop. The browser reads them as JSON, several times
 * faster than as program text.
 */
export function textsPlugin(): Plugin {
  return {
    name: 'tokova-texts',
    resolveId: (id) => (id.startsWith(PREFIX) ? `\0${id}` : undefined),
    load(id) {
      const locale = LOCALES.find((candidate) => id.startsWith(`\0${PREFIX}${candidate}`))
      if (!locale) return undefined
      const isFirst = id.endsWith('-first')
      const part = (texts: Record<string, string>) =>
        parsed(Object.fromEntries(Object.entries(texts).filter(([key]) => isNeededFirst(key) === isFirst)))
      return [
        `export const texts = ${part(mergeTexts(locale))}`,
        `export const desktopTexts = ${part(mergeDesktopTexts(locale))}`,
      ].join('\n')
    },
  }
}

const parsed = (texts: Record<string, string>) => `JSON.parse(${JSON.stringify(JSON.stringify(texts))})`
