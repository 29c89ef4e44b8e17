/*
 * Checks how taps, defaults and quantities become the addons of a sale. A factory makes the
 * groups, so each case names only the limits it is about, and the functions are called directly
 * without drawing a sheet.
 */
import { describe, expect, test } from 'vitest'
import type { AddonGroupOffer } from '../../catalog/options/option-types'
import {
  addonLabel,
  addonsTotal,
  defaultSelection,
  missingGroups,
  pickedAddons,
  toggleOption,
} from './addon-selection'

/**
 * Both b and c are defaults, one more than the limit of 1 allows, so a test can see the surplus
 * cut off.
 */
const group = (fields: Partial<AddonGroupOffer>): AddonGroupOffer => ({
  id: 'g',
  name: 'Topping',
  isRequired: false,
  minSelect: 0,
  maxSelect: 1,
  allowQty: false,
  options: ['a', 'b', 'c'].map((id) => ({ id, name: id, price: 1000, isDefault: id !== 'a' })),
  ...fields,
})

test.each([
  {
    name: 'a required choice cannot be emptied',
    fields: { isRequired: true },
    from: ['a'],
    tap: 'a',
    to: ['a'],
  },
  { name: 'an optional choice can', fields: {}, from: ['a'], tap: 'a', to: [] },
  { name: 'a single choice moves', fields: {}, from: ['a'], tap: 'b', to: ['b'] },
  {
    name: 'a full choice takes no more',
    fields: { maxSelect: 2 },
    from: ['a', 'b'],
    tap: 'c',
    to: ['a', 'b'],
  },
  {
    name: 'a multiple choice can be taken back',
    fields: { maxSelect: 2 },
    from: ['a', 'b'],
    tap: 'a',
    to: ['b'],
  },
])('$name', ({ fields, from, tap, to }) => {
  expect(toggleOption(group(fields), from, tap)).toEqual(to)
})

describe('a selection', () => {
  test('starts with the defaults that fit', () => {
    expect(defaultSelection([group({ maxSelect: 1 })])).toEqual({ g: ['b'] })
  })

  test('misses groups that ask for more', () => {
    const groups = [
      group({ minSelect: 2, maxSelect: 3 }),
      group({ id: 'h', isRequired: true }),
      group({ id: 'i' }),
    ]
    // g has one of the two it needs, h has enough with one, and i is not missed though nothing is
    // picked in it.
    expect(missingGroups(groups, { g: ['a'], h: ['a'] })).toEqual([groups[0]])
    // Limits that contradict each other must not ask for more than can be picked: one is enough
    // here.
    expect(missingGroups([group({ minSelect: 5, maxSelect: 0 })], { g: ['a'] })).toEqual([])
  })

  test('becomes addons in the order of the sheet, with bounded quantities', () => {
    const groups = [group({ maxSelect: 3, allowQty: true }), group({ id: 'h' })]
    // 150 is capped at 99, 0 is raised to 1 and 2.9 rounded down to 2. h allows no quantities, so
    // its a counts 1 despite the 150.
    const addons = pickedAddons(groups, { g: ['c', 'a', 'b'], h: ['a'] }, { a: 150, b: 0, c: 2.9 })
    expect(addons.map(({ id, qty }) => [id, qty])).toEqual([
      ['a', 99],
      ['b', 1],
      ['c', 2],
      ['a', 1],
    ])
    // 99 + 1 + 2 + 1 makes 103 units at 1000 each.
    expect(addonsTotal(addons)).toBe(103_000)
    expect([addonLabel({ name: 'Keju', qty: 2 }), addonLabel({ name: 'Keju' })]).toEqual(['Keju x2', 'Keju'])
  })
})
