/*
 * Guards the finished looks against the table they are built from: unknown ids, the size of the
 * groups, the merging with the base look and the rules of the dark group. The counts are fixed
 * numbers, so adding, removing or regrouping a look means changing them here too.
 */
import { expect, test } from 'vitest'
import { THEME_GROUPS } from './look'
import { isPosThemeId, POS_THEME_IDS, POS_THEMES, posTheme, themeGroup } from './looks'

// The id "hasOwnProperty" would pass a check that also accepts inherited names, and "Modern" shows
// that case matters.
test.each(['', 'Modern', 'hasOwnProperty', 'gone'])('"%s" is no look and shows as modern', (id) => {
  expect(isPosThemeId(id)).toBe(false)
  expect(themeGroup(id)).toBeUndefined()
  expect(posTheme(id)).toBe(POS_THEMES.modern)
})

test('the groups share out all looks', () => {
  const sizes = THEME_GROUPS.map((group) => POS_THEME_IDS.filter((id) => themeGroup(id) === group).length)
  // The sizes stand in the order of THEME_GROUPS: popular, cashier, style, dark. Together they
  // make the 43 checked below.
  expect(sizes).toEqual([10, 9, 14, 10])
  expect(POS_THEME_IDS).toHaveLength(43)
})

test('a look keeps the base values of whatever it leaves out of a group', () => {
  expect(POS_THEMES.compact.font).toEqual({
    family: 'condensed',
    scale: 0.94,
    heading: '600',
    label: '600',
    upper: false,
    tracking: 0,
  })
  expect(POS_THEMES.touch.border).toEqual({ hair: 0, input: 1, strong: 2, dashed: false })
})

test('exactly the dark group is dark whatever the mode, and brings dark colours alone', () => {
  for (const id of POS_THEME_IDS) {
    // Both fields are optional in a look, so an absent one counts as not dark or as no colours.
    const { dark = false, colors = {} } = POS_THEMES[id]
    expect(dark, id).toBe(themeGroup(id) === 'dark')
    if (dark) expect(Object.keys(colors), id).toEqual(['dark'])
  }
})
