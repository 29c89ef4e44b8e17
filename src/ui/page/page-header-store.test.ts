/*
 * Calls the store's actions without React and checks that entries are kept apart by page key and
 * that idle calls leave the state object itself untouched.
 */
import { beforeEach, expect, test } from 'vitest'
import { isScrolled, usePageHeaderStore } from './page-header-store'

const state = () => usePageHeaderStore.getState()

// `setState` merges, so the actions survive this reset.
beforeEach(() => usePageHeaderStore.setState({ scrolled: {}, subtitles: {} }))

test('a change that changes nothing keeps the state', () => {
  state().setSubtitle('a', 'Hari ini')
  const before = state()
  state().setSubtitle('a', 'Hari ini')
  state().setScrolled('a', false)
  state().clear('b')
  // Identity matters here: zustand skips its listeners when an update returns the same object.
  expect(state()).toBe(before)
})

test('closing a page leaves the page below it alone', () => {
  state().setScrolled('below', true)
  state().setScrolled('above', true)
  state().clear('above')
  expect(state().scrolled).toEqual({ below: true })
})

test('an empty text takes the subtitle away', () => {
  state().setSubtitle('a', 'Hari ini')
  state().setSubtitle('a', '')
  expect(state().subtitles).toEqual({})
})

test.each([
  [4, false],
  [4.5, true],
  [-20, false],
])('at an offset of %d the page is scrolled: %s', (offset, scrolled) => {
  expect(isScrolled(offset)).toBe(scrolled)
})
