/*
 * Checks that equal merged styles share a class name, by comparing names with each other and not
 * with fixed strings.
 */
import { expect, test } from 'vitest'
import { classNameOf } from './class-name'

test('the caller’s style wins, wherever it stands in the lists', () => {
  const base = { color: 'red', padding: 4 }
  // `color` stands first here as in `base`: an overridden property keeps its place, and another
  // order would give another class.
  const wanted = classNameOf({ color: 'blue', padding: 4 })
  expect(classNameOf(base, { color: 'blue' })).toBe(wanted)
  expect(classNameOf([base, false, [null, { color: 'blue' }]])).toBe(wanted)
  expect(classNameOf({ color: 'blue' }, base)).not.toBe(wanted)
})

test('states are merged with those below them instead of replacing them', () => {
  const merged = classNameOf({ ':hover': { color: 'red', opacity: 1 } }, { ':hover': { opacity: 0.5 } })
  expect(merged).toBe(classNameOf({ ':hover': { color: 'red', opacity: 0.5 } }))
})

test('no style needs no class', () => {
  expect(classNameOf(undefined, false)).toBe('')
})
