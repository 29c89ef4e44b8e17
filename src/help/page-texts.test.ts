/*
 * Holds the help texts and the quotes in all texts against what shops can really open and see. For
 * each language it first collects the help that every kind of shop reaches, and three tests then
 * look for gaps, leftovers and untrue quotes in that list. Later tests do the same for the other
 * texts, try out the quote check itself, and make sure that page titles lead to questions.
 * Failures are gathered in lists compared with an empty one, so a run names all offenders at once.
 */
import { describe, expect, test } from 'vitest'
import { EDITION_IDS } from '../core/edition/editions'
import { ROUTE_RULES, type RouteRule } from '../core/routes/route-table'
import { runAs } from '../core/testing/test-edition'
import { mergeDesktopTexts, mergeTexts, partOf } from '../i18n/dictionaries'
import { LOCALES } from '../i18n/locale'
import { helpKey, PAGE_HELP_ROUTES, tipLines } from '../ui/page-help/page-help'
import { FAQ_ALL } from './faq-all'
import { topicOf } from './faq-entry'
import { helpRowsOf, questionsAbout } from './help-rows'
import { EVERY_SHOP } from './testing/every-shop'
import { isOnScreen, quotesOf } from './testing/screen-texts'

/**
 * Widened to string keys, so a route without a rule gives undefined; `?? true` then counts that
 * page as open to every shop.
 */
const rules: Readonly<Record<string, RouteRule>> = ROUTE_RULES

describe.each(LOCALES)('in %s', (locale) => {
  const texts = mergeTexts(locale)
  // Every help text that some shop can open, in the wording of its edition.
  const shown = EVERY_SHOP.flatMap(({ edition, has }) =>
    PAGE_HELP_ROUTES.filter((route) => rules[route]?.anyOf?.some(has) ?? true).flatMap((route) =>
      (['title', 'body', 'tips'] as const).map((part) => {
        const base = helpKey(route, part, has)
        // An edition's own wording, under the key with its id at the end, goes before the shared
        // one.
        const key = `${base}.${edition}` in texts ? `${base}.${edition}` : base
        // A missing text becomes an empty string, so that tipLines and quotesOf still get a
        // string.
        return { edition, part, key, text: texts[key] ?? '' }
      }),
    ),
  )

  test('every page has a title, a body and two to six tips', () => {
    const lacking = shown.filter(({ part, text }) => {
      const count = tipLines(text).length
      // A title or body must come out as exactly one line.
      return part === 'tips' ? count < 2 || count > 6 : count !== 1
    })
    expect(lacking.map(({ key }) => key)).toEqual([])
  })

  test('no text waits for a page that does not exist', () => {
    // Shops share many keys, hence a set. An edition's wording that no shop reaches is not in it
    // and so gets reported.
    const keys = new Set(shown.map(({ key }) => key))
    expect(Object.keys(texts).filter((key) => partOf(key) === 'help' && !keys.has(key))).toEqual([])
  })

  test("every quote is a text of that edition's screens", () => {
    // A quote must hold in the very edition that shows it; being on another edition's screens does
    // not count.
    const untrue = shown.flatMap(({ edition, key, text }) =>
      quotesOf(text)
        .filter((quote) => !isOnScreen(quote, locale, edition))
        .map((quote) => `${key} in ${edition}: ${quote.words}`),
    )
    expect(untrue).toEqual([])
  })
})

test.each(LOCALES)('what any other text has in quotes can be seen in some edition, in %s', (locale) => {
  const texts = { ...mergeTexts(locale), ...mergeDesktopTexts(locale) }
  // Help is left out here, as it is checked above against its own edition. Quotes that are nothing
  // but a placeholder such as {name} are skipped too. NO_LABELS may stand further down, since this
  // body runs only after the whole module has been evaluated.
  const untrue = Object.entries(texts)
    .filter(([key]) => partOf(key) !== 'help' && !/Hint$/.test(key))
    .flatMap(([key, text]) =>
      quotesOf(text)
        .filter(({ words }) => !NO_LABELS.includes(words) && !/^\{\w+\}$/.test(words))
        .filter((quote) => !EDITION_IDS.some((edition) => isOnScreen(quote, locale, edition)))
        .map(({ words }) => `${key}: ${words}`),
    )
  expect(untrue).toEqual([])
})

/** A symbol, an example, columns and values of a product file, a printed line and a word of Windows. */
const NO_LABELS = [
  'i',
  'Meja 1 + Meja 2',
  'nama',
  'harga_jual',
  '-',
  'Obat keras',
  'Powered by Tokova',
  'Outgoing',
]

test.each([
  { quote: 'Simpan pesanan', edition: 'retail', isFound: true },
  { quote: 'Impor ... produk', edition: 'retail', isFound: true },
  { quote: 'Simpan pesan', edition: 'retail', isFound: false },
  { quote: 'Save order', edition: 'retail', isFound: false },
  { quote: 'Cetak nota servis', edition: 'bengkel', isFound: true },
  { quote: 'Cetak nota servis', edition: 'laundry', isFound: false },
  { quote: 'Titipan baru', edition: 'bengkel', isFound: false },
] as const)('"$quote" on the Indonesian screens of $edition: $isFound', ({ quote, edition, isFound }) => {
  // The language stays Indonesian, which is why 'Save order' is not found.
  expect(isOnScreen({ words: quote, isPressed: false }, 'id', edition)).toBe(isFound)
})

test.each([
  { what: 'a button', step: 'Press "Save order".', isFound: true },
  { what: 'the spoken name of a symbol', step: 'Find "Open the calendar".', isFound: false },
  { what: 'a text that no screen asks for', step: 'Find "Tables, seats and QR".', isFound: false },
  { what: 'a heading', step: 'Look under "Transactions per day".', isFound: true },
  { what: 'a heading to press', step: 'Tap "Transactions per day".', isFound: false },
  { what: 'the start of a message', step: 'It says "Something went".', isFound: true },
  { what: 'the start of a message to press', step: 'Tap "Something went".', isFound: false },
])('$what: $isFound', ({ step, isFound }) => {
  // Whether a quote is to be pressed comes from the words around it: the same heading passes after
  // "Look under" and fails after "Tap". Each step must hold exactly one quote, as the result is
  // compared with a list of one.
  expect(quotesOf(step).map((quote) => isOnScreen(quote, 'en', 'retail'))).toEqual([isFound])
})

/** They belong to trades that have no questions of their own. */
const WITHOUT_QUESTIONS = /^(arena|gold|konter|kos)\b|^reminders$/

test.each(LOCALES)('more help on a page finds an answer in each edition, in %s', (locale) => {
  const texts = mergeTexts(locale)
  const topics = FAQ_ALL.map((entry) => topicOf(entry, locale))
  const unanswered = EVERY_SHOP.flatMap(({ edition, bookingMode, has }) => {
    // Has to come before helpRowsOf, which is not told the shop and asks for the features that are
    // on.
    runAs(edition, bookingMode)
    // Falls back from the edition's wording to the shared one, and last to the key itself.
    const textOf = (key: string) => texts[`${key}.${edition}`] ?? texts[key] ?? key
    const rows = helpRowsOf(topics, textOf)
    return PAGE_HELP_ROUTES.filter((route) => rules[route]?.anyOf?.some(has) ?? true)
      .filter((route) => !questionsAbout(rows, textOf(helpKey(route, 'title'))))
      .map((route) => `${route} in ${edition}`)
  })
  // The edition is cut off first, or `^reminders$` could not match an entry such as "reminders in
  // retail". Guides do not count as answers, because questionsAbout skips rows of the page tab.
  expect(unanswered.filter((page) => !WITHOUT_QUESTIONS.test(page.replace(/ in .*/, '')))).toEqual([])
})
