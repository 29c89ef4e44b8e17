import type { Plugin } from 'vite'
import { mergeDesktopTexts, mergeTexts } from '../src/i18n/dictionaries'
import { LOCALES } from '../src/i18n/locale'

const PREFIX = 'virtual:texts/'

/**
 * Serves each language as a module of its own, merged at build time: a phone loads the language it
 * shows, and the browser reads it as JSON, several times faster than as program text.
 */
export function textsPlugin(): Plugin {
  return {
    name: 'tokova-texts',
    resolveId: (id) => (id.startsWith(PREFIX) ? `\0${id}` : undefined),
    load(id) {
      const locale = LOCALES.find((candidate) => id === `\0${PREFIX}${candidate}`)
      if (!locale) return undefined
      return [
        `export const texts = ${parsed(mergeTexts(locale))}`,
        `export const desktopTexts = ${parsed(mergeDesktopTexts(locale))}`,
      ].join('\n')
    },
  }
}

const parsed = (texts: Record<string, string>) => `JSON.parse(${JSON.stringify(JSON.stringify(texts))})`
