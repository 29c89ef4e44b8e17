import type { Plugin } from 'vite'
import { FAQ_ALL } from '../src/help/faq-all'
import { topicOf } from '../src/help/faq-entry'
import { mergeDesktopTexts, mergeTexts, partOf } from '../src/i18n/dictionaries'
import { LOCALES } from '../src/i18n/locale'

const PREFIX = 'virtual:texts/'

/**
 * Serves each language as modules of its own, merged at build time: a phone loads the language it
 * shows, first what it needs to unlock the shop, and help when it is opened. The browser reads
 * them as JSON, several times faster than as program text.
 */
export function textsPlugin(): Plugin {
  return {
    name: 'tokova-texts',
    resolveId: (id) => (id.startsWith(PREFIX) ? `\0${id}` : undefined),
    load(id) {
      const locale = LOCALES.find((candidate) => id.startsWith(`\0${PREFIX}${candidate}`))
      if (!locale) return undefined
      if (id.endsWith('-faq'))
        return `export const topics = ${parsed(FAQ_ALL.map((entry) => topicOf(entry, locale)))}`
      const part = (texts: Record<string, string>) =>
        parsed(Object.fromEntries(Object.entries(texts).filter(([key]) => id.endsWith(`-${partOf(key)}`))))
      return [
        `export const texts = ${part(mergeTexts(locale))}`,
        `export const desktopTexts = ${part(mergeDesktopTexts(locale))}`,
      ].join('\n')
    },
  }
}

const parsed = (texts: object) => `JSON.parse(${JSON.stringify(JSON.stringify(texts))})`
