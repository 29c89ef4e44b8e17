import { type UIEvent, useCallback, useEffect, useInsertionEffect } from 'react'
import { create } from 'zustand'
import { usePage } from '../../platform/navigation/page'
import type { IconName } from '../pictures/icon'

export interface HeaderButton {
  icon: IconName
  label: string
  onPress: () => void
}

interface OwnParts {
  title: string | undefined
  button: HeaderButton | undefined
}

interface PageHeaderState {
  /** By page key, as everything here: a route opened twice has two entries. */
  scrolled: Readonly<Record<string, boolean>>
  subtitles: Readonly<Record<string, string>>
  own: Readonly<Record<string, OwnParts>>
  setOwn: (key: string, parts: OwnParts | null) => void
  setScrolled: (key: string, isScrolled: boolean) => void
  /** An empty text takes the subtitle away. */
  setSubtitle: (key: string, subtitle: string) => void
  /** Also when a page's content takes the place of its placeholder, so the subtitle is left to its hook. */
  clear: (key: string) => void
}

/** What an open page tells its header. A change that changes nothing redraws nobody. */
export const usePageHeaderStore = create<PageHeaderState>()((set) => ({
  scrolled: {},
  subtitles: {},
  own: {},
  setOwn: (key, parts) => set(({ own }) => ({ own: parts ? { ...own, [key]: parts } : without(own, key) })),
  setScrolled: (key, isScrolled) =>
    set((state) =>
      (state.scrolled[key] ?? false) === isScrolled
        ? state
        : { scrolled: { ...state.scrolled, [key]: isScrolled } },
    ),
  setSubtitle: (key, subtitle) =>
    set((state) => {
      if ((state.subtitles[key] ?? '') === subtitle) return state
      return {
        subtitles: subtitle ? { ...state.subtitles, [key]: subtitle } : without(state.subtitles, key),
      }
    }),
  clear: (key) =>
    set((state) => (key in state.scrolled ? { scrolled: without(state.scrolled, key) } : state)),
}))

/** From how many pixels on a page counts as scrolled. */
const SCROLLED_AT = 4

export const isScrolled = (offset: number) => offset > SCROLLED_AT

/** The scroll handler of a page that brings a list of its own. */
export function useScrollReport(): (event: UIEvent<HTMLElement>) => void {
  const { key } = usePage()
  // A covered page stays open though its other effects end, so only this kind may clear up after it.
  useInsertionEffect(() => () => queueMicrotask(() => usePageHeaderStore.getState().clear(key)), [key])
  return useCallback(
    (event) => usePageHeaderStore.getState().setScrolled(key, isScrolled(event.currentTarget.scrollTop)),
    [key],
  )
}

/** Lets a page say under its title what it shows just now. */
export function usePageSubtitle(subtitle: string) {
  const { key } = usePage()
  useEffect(() => {
    const { setSubtitle } = usePageHeaderStore.getState()
    setSubtitle(key, subtitle)
    return () => setSubtitle(key, '')
  }, [key, subtitle])
}

const without = <Value>(record: Readonly<Record<string, Value>>, key: string) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => name !== key))
