/*
 * Checks how help rows are chosen, grouped and laid out, with four invented questions beside the
 * real guides. The row tests first set the edition with runAs and only then build rows, because
 * the guides depend on the features that are on. The tests of links, columns and step numbers need
 * no edition.
 */
import { beforeAll, expect, test } from 'vitest'
import { runAs } from '../core/testing/test-edition'
import { loadHelpTexts, translate } from '../i18n/translate'
import type { FaqTopic } from './faq-entry'
import { availableGuides, guideHref } from './guides'
import { dealColumns, type HelpFilter, helpGroupsOf, helpRowsOf, modulesOf, withoutNumber } from './help-rows'

// Guide rows take their title, body and tips from these texts, and the search for 'level pedas'
// relies on them.
beforeAll(() => loadHelpTexts('id'))

/**
 * Each topic has the word "kafe" in some searched field, with or without an accent. "zeta" stands
 * in the slugs alone, which are not searched, so looking for it finds nothing.
 */
const TOPICS: FaqTopic[] = [
  topic({ slug: 'general-zeta', title: 'Cara membuka Kafé', keywords: 'warkop' }),
  topic({ slug: 'general-issue-zeta', kind: 'issue', note: 'Kafe & kedai' }),
  topic({ slug: 'fnb-zeta', module: 'fnb', feature: 'tables', steps: ['Buka kafe.'] }),
  topic({ slug: 'rental-zeta', module: 'rental', feature: 'rentals', title: 'Kafe' }),
]

test.each<{ filter: Partial<HelpFilter>; found: Record<string, string[]> }>([
  { filter: {}, found: { 'guide.moduleGeneral': ['general-zeta'], 'guide.moduleFnb': ['fnb-zeta'] } },
  { filter: { module: 'fnb' }, found: { 'guide.moduleFnb': ['fnb-zeta'] } },
  { filter: { module: 'fnb', tab: 'issue' }, found: {} },
  {
    filter: { query: 'KAFÈ', module: 'fnb', tab: 'page' },
    found: { 'guide.tab.task': ['general-zeta', 'fnb-zeta'], 'guide.tab.issue': ['general-issue-zeta'] },
  },
  { filter: { query: 'warko  kafe' }, found: { 'guide.tab.task': ['general-zeta'] } },
  { filter: { query: 'kafe &' }, found: { 'guide.tab.issue': ['general-issue-zeta'] } },
  { filter: { query: 'zeta' }, found: {} },
  { filter: { query: 'level pedas' }, found: { 'guide.tab.page': ['page:addons'] } },
])('a restaurant that looks for $filter', ({ filter, found }) => {
  runAs('fnb')
  const groups = helpGroupsOf(rowsOf(), { tab: 'task', module: 'all', query: '', ...filter })
  // Pairs in an array, unlike an object, also compare the order of the groups.
  expect(groups.map(({ label, rows }) => [label, rows.map(({ key }) => key)])).toEqual(Object.entries(found))
})

test("a shop sees neither another trade's module nor its guides, whatever module was chosen", () => {
  runAs('retail')
  expect(modulesOf(rowsOf())).toEqual(['general'])
  // On the page tab the module is ignored, and 'work' is absent because a group without rows is
  // dropped.
  const labels = helpGroupsOf(rowsOf(), { tab: 'page', module: 'fnb', query: '' }).map(({ label }) => label)
  expect(labels).toEqual(['sell', 'catalog', 'money', 'people', 'setup'].map((id) => `guide.group.${id}`))
})

test('a guide leads to its page, unless that needs a record', () => {
  // With its own predicate the result does not hang on the edition that an earlier test has set.
  const work = availableGuides((name) => name === 'tables').filter(({ group }) => group === 'work')
  expect(work.map(({ route }) => guideHref(route))).toEqual(['/tables'])
  expect(['index', 'refund/[id]'].map(guideHref)).toEqual(['/', null])
})

test('a group goes to the lighter column, on a tie to the left', () => {
  // The left column's lead runs 7, 4, 0, 2, -3, -3: 3 and 4 go right, 2 goes left on the tie, 5
  // right, 0 left.
  expect(dealColumns([7, 3, 4, 2, 5, 0], (weight) => weight)).toEqual([
    [7, 2, 0],
    [3, 4, 5],
  ])
})

test('a step loses its number, but not a figure that it begins with', () => {
  // The pattern wants a space after the point, which '1.000' lacks.
  expect([' 3. Ketuk', '12) Isi', '1.000 poin'].map(withoutNumber)).toEqual(['Ketuk', 'Isi', '1.000 poin'])
})

function rowsOf() {
  return helpRowsOf(TOPICS, (key) => translate('id', key))
}

function topic(own: Partial<FaqTopic> & Pick<FaqTopic, 'slug'>): FaqTopic {
  return { kind: 'task', module: 'general', title: 'Judul', steps: [], note: undefined, keywords: '', ...own }
}
