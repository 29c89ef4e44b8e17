/*
 * Checks the help entries as data: their slugs, their steps and keywords, the pages they point to
 * and the screen texts they quote. The checks collect the entries that break a rule and expect an
 * empty list, so a failure names the culprits at once. Visibility is judged with visibleFaq, once
 * for each shop in EVERY_SHOP.
 */
import { describe, expect, test } from 'vitest'
import { ROUTE_RULES, type RouteRule } from '../core/routes/route-table'
import { LOCALES } from '../i18n/locale'
import { FAQ_ALL } from './faq-all'
import { type FaqEntry, topicOf } from './faq-entry'
import { visibleFaq } from './faq-search'
import { EVERY_SHOP } from './testing/every-shop'
import { isOnScreen, type Quote, quotesOf } from './testing/screen-texts'

/** Quotes that stand in no dictionary: the browser's own words, and what is printed or stored in Indonesian. */
const NOT_FROM_THE_DICTIONARY: Readonly<Record<FaqEntry['module'], readonly string[]>> = {
  general: [],

  fnb: ['Meja 5', '** CETAK ULANG **'],

  booking: [],

  rental: [],

  agen: [],

  devuveruv: ['Kepada', 'Alamat', 'Telp', 'Total berat'],
}

/**
 * Passes the shop's own feature check in place of the default one. An entry without a feature
 * shows in all shops.
 */
const shopsOf = (entry: FaqEntry) => EVERY_SHOP.filter(({ has }) => visibleFaq([entry], has).length > 0)

test('a slug is used once, and tells the module and the kind', () => {
  const slugs = FAQ_ALL.map(({ slug }) => slug)
  // indexOf finds the first use, so what remains are the second and later uses of a slug.
  expect(slugs.filter((slug, index) => slugs.indexOf(slug) !== index)).toEqual([])
  // An issue of agen has to begin with agen-issue-, and the lookahead refuses that same beginning
  // for a task.
  const odd = FAQ_ALL.filter(
    ({ slug, module, kind }) =>
      !new RegExp(`^${module}-${kind === 'issue' ? 'issue-' : '(?!issue-)'}[a-z0-9-]+$`).test(slug),
  )
  expect(odd.map(({ slug }) => slug)).toEqual([])
})

test('an answer has three to six steps, the same in both languages, and keywords that can be typed', () => {
  // The keyword pattern asks for at least two words in lower case, parted by single spaces; a
  // capital, an accent or a double space fails.
  const odd = FAQ_ALL.filter(
    ({ steps: { id, en }, keywords }) =>
      id.length !== en.length ||
      id.length < 3 ||
      id.length > 6 ||
      !/^[a-z0-9&/-]+( [a-z0-9&/-]+)+$/.test(keywords),
  )
  expect(odd.map(({ slug }) => slug)).toEqual([])
})

test('wherever an entry shows, the edition has its page', () => {
  const astray = FAQ_ALL.filter((entry) => {
    // An entry without a route is checked against the start page.
    const rule: RouteRule | undefined = ROUTE_RULES[entry.route ?? 'index']
    const shops = shopsOf(entry)
    // Astray is an entry whose route has no rule, one that no shop shows, and one shown in a shop
    // that has none of the features its page asks for. A rule without anyOf is open to all.
    return !rule || shops.length === 0 || shops.some(({ has }) => rule.anyOf && !rule.anyOf.some(has))
  })
  expect(astray.map(({ slug }) => slug)).toEqual([])
})

describe.each(LOCALES)('in %s', (locale) => {
  test('every quote can be seen on the screens, or the title of another entry', () => {
    // A quote may also point to another entry, by its title in the same language.
    const titles = FAQ_ALL.map(({ title }) => title[locale])
    const untrue = FAQ_ALL.flatMap((entry) => {
      const { title, steps, note = '' } = topicOf(entry, locale)
      const isShown = (quote: Quote) => {
        // One result for each shop that shows the entry, as the wording can differ by edition.
        const found = shopsOf(entry).map(({ edition }) => isOnScreen(quote, locale, edition))
        // A trade's entry may name two editions' wordings side by side.
        return entry.module === 'general' ? found.every(Boolean) : found.some(Boolean)
      }
      // Title, steps and note are searched alike. A quote is reported only if it is no title, no
      // listed exception and not found on the screens.
      return [title, ...steps, note]
        .flatMap(quotesOf)
        .filter(
          (quote) =>
            !titles.includes(quote.words) &&
            !NOT_FROM_THE_DICTIONARY[entry.module].includes(quote.words) &&
            !isShown(quote),
        )
        .map((quote) => `${entry.slug}: ${quote.words}`)
    })
    expect(untrue).toEqual([])
  })
})
