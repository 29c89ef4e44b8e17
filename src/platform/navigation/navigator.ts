/*
 * Keeps the current place in a store and lets it change through one path: a function of the stack
 * module computes the next place, `move` stores it, and the browser's history is then told to
 * follow. Browser Back runs the other way: the history reports how many steps were gone back, and
 * a dialog is closed or pages are left. The keys of entries tie this together, because late calls
 * and unsaved forms name their page by key.
 */
import { createStore, type StoreApi } from 'zustand/vanilla'
import { followWithHistory } from './browser-history'
import type { Navigation } from './page'
import { createPathMatcher, pathOf } from './paths'
import {
  applyGuards,
  back,
  closeCovered,
  depthOf,
  type Entry,
  open,
  type Place,
  type Plan,
  replaceTop,
  topOf,
} from './stack'
import { forgetUnsaved, leaveLayer } from './unsaved'

interface NavigatorPlan extends Plan {
  routeNames: readonly string[]
}

export interface Navigator {
  place: StoreApi<Place>
  navigation: Navigation
  /** Applies the guards anew; call it whenever an answer of `isReachable` may have changed. */
  refresh(): void
  /** Begins to follow the browser's Back and Forward. */
  start(): Promise<void>
}

/** The stack of pages and the ways to move on it. */
export function createNavigator(plan: NavigatorPlan): Navigator {
  const match = createPathMatcher(plan.routeNames)
  // Counts up for the whole run, so a key is not used twice, even when the same path is opened
  // again.
  let opened = 0
  const entryOf = (path: string): Entry | null => {
    const found = match(path)
    return found && { ...found, path, key: `page${++opened}` }
  }
  const makeEntry = (name: string): Entry => ({
    name,
    path: pathOf(name),
    params: {},
    key: `page${++opened}`,
  })

  const place = createStore<Place>(() => applyGuards(null, makeEntry, plan))
  const history = followWithHistory(
    () => ({ depth: depthOf(place.getState(), plan), path: topOf(place.getState()).path }),
    (steps) => {
      // A dialog uses up the whole event, however many steps it reports. The history has already
      // moved by then, and its own alignment afterwards restores the steps.
      if (dismissTopLayer()) return
      for (let step = 0; step < steps; step++) leave()
    },
  )
  place.subscribe(({ root, tabs, pages }) => {
    const open = new Set([root, ...tabs, ...pages].map(({ key }) => key))
    forgetUnsaved((page) => open.has(page))
  })

  function move(change: (current: Place) => Place) {
    const current = place.getState()
    const next = change(current)
    // The stack functions return the same object when nothing changes, so identity is enough to
    // spare the subscribers and the history.
    if (next === current) return
    place.setState(next, true)
    history.follow()
  }

  function moveTo(path: string, how: typeof open) {
    const entry = entryOf(path)
    if (entry) move((current) => how(current, entry, plan))
  }

  const goBack = (from?: string) => {
    if (isOnTop(from)) move((current) => back(current, makeEntry, plan))
  }
  function leave() {
    // The key is handed on because the answer to a question may come late: if another page is on
    // top by then, `goBack` does nothing.
    const top = place.getState().pages.at(-1)
    // A tab keeps what was typed in it.
    if (top) leaveLayer(top.key, () => goBack(top.key))
    else goBack()
  }

  const isOnTop = (key?: string) => key === undefined || topOf(place.getState()).key === key

  return {
    place,
    navigation: {
      push: (path) => moveTo(path, open),
      replace: (path, from) => {
        if (isOnTop(from)) moveTo(path, replaceTop)
      },
      back: goBack,
      leave: (from) => {
        if (isOnTop(from)) leave()
      },
      closeCovered: (...names) => move((current) => closeCovered(current, names)),
      dismissAll: () => move((current) => (current.pages.length > 0 ? { ...current, pages: [] } : current)),
    },
    refresh: () => move((current) => applyGuards(current, makeEntry, plan)),
    start: history.start,
  }
}

/** Back closes an open dialog before it closes a page. */
function dismissTopLayer(): boolean {
  const dialog = [...document.querySelectorAll<HTMLDialogElement>('dialog:modal')].at(-1)
  if (!dialog) return false
  dialog.requestClose()
  return true
}
