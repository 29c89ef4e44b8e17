/*
 * Checks the rules for the text dictionaries that their types cannot hold, such as one home per
 * key and equal placeholders. The glob collects the exports of every file under ./texts, and the
 * tests compare them with the merged records that the app reads. A key in a text file whose
 * dictionary is not in the merged list therefore fails the first test.
 */
import { expect, test } from 'vitest'
import { mergeDesktopTexts, mergeTexts } from './dictionaries'

type Dictionary = Readonly<Record<string, readonly [id: string, en: string]>>

/**
 * Eager loading gives the modules themselves instead of loader functions, so the lists below can
 * be built at once.
 */
const modules = import.meta.glob<Record<string, Dictionary>>('./texts/**/*.ts', { eager: true })
/**
 * Each export of a text file counts as a dictionary here, so a helper exported from one would be
 * read as texts.
 */
const named = Object.values(modules).flatMap((module) => Object.entries(module))
/**
 * The overrides reuse keys of other dictionaries on purpose and would fail the test for one home.
 * They stay in `named`, so their wording is still checked.
 */
const dictionaries = named.filter(([name]) => name !== 'desktopOverrides')

const indonesian = mergeTexts('id')
const english = mergeTexts('en')

test('both languages hold every key of every dictionary', () => {
  const keys = new Set(dictionaries.flatMap(([, dictionary]) => Object.keys(dictionary)))
  // If the glob matched nothing, the comparisons below would pass on empty lists.
  expect(keys.size).toBeGreaterThan(0)
  expect([...keys].filter((key) => !(key in indonesian && key in english))).toEqual([])
  expect(Object.keys(indonesian).sort()).toEqual(Object.keys(english).sort())
})

test('a key has one home', () => {
  const homes = new Map<string, string[]>()
  for (const [name, dictionary] of dictionaries) {
    // The list keeps repeats, so a key held by two exports of the same name still counts twice.
    for (const key of Object.keys(dictionary)) homes.set(key, [...(homes.get(key) ?? []), name])
  }
  expect([...homes].filter(([, names]) => names.length > 1)).toEqual([])
})

test('no text is empty', () => {
  const texts = named.flatMap(([, dictionary]) => Object.entries(dictionary))
  expect(texts.filter(([, pair]) => pair.some((text) => text.trim() === ''))).toEqual([])
})

test('both languages of a text fill the same placeholders', () => {
  const texts = named.flatMap(([, dictionary]) => Object.entries(dictionary))
  expect(texts.filter(([, [id, en]]) => placeholders(id) !== placeholders(en))).toEqual([])
})

test('a computer only rewords texts that exist, with the same placeholders', () => {
  // Indonesian is enough here: the test above already holds both languages of each override to the
  // same placeholders.
  for (const [key, text] of Object.entries(mergeDesktopTexts('id'))) {
    // An override of an unknown key is compared with "{text}", so it fails even when it has no
    // placeholders itself.
    expect(placeholders(text), key).toBe(placeholders(indonesian[key] ?? 'no such {text}'))
  }
})

test('what calls a colour darker has other words for a dark page', () => {
  const shades = Object.keys(english).filter((key) => /\bdarker\b/i.test(english[key] ?? ''))
  expect(shades.length).toBeGreaterThan(0)
  // A key such as "x" whose English text says "darker" needs a second key "x.dark".
  expect(shades.filter((key) => !(`${key}.dark` in english))).toEqual([])
})

test('the pay button is called by the word that it shows, so that speaking it presses it', () => {
  // The match is exact, including upper and lower case.
  for (const texts of [indonesian, english]) expect(texts['cart.pay']).toContain(texts['cashier.charge'])
})

/**
 * Reduces a text to its distinct placeholders in sorted order, so word order and repeats do not
 * matter: "{b} of {a}, {b}" gives "{a} {b}". A text without any gives an empty string, because a
 * Set made from the null of match is empty.
 */
function placeholders(text: string): string {
  return [...new Set(text.match(/\{\w+\}/g))].sort().join(' ')
}
