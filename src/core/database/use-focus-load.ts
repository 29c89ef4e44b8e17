import { useEffect, useState } from 'react'
import { useStore } from 'zustand'
import { createStore } from 'zustand/vanilla'
import { dbVersion } from './write-counter'

export interface FocusLoad<T> {
  /** What the current loader gave; nothing of an earlier loader's. */
  data: T | undefined
  error: unknown
  loading: boolean
  /** Loads again now, whatever has or has not been written. */
  reload(): void
}

type Loader<T> = () => Promise<T>

/**
 * Loads a screen's data when the screen comes into view, unless nothing has been written since the
 * last time. Give it a loader that stays the same until it is to load something else.
 */
export function useFocusLoad<T>(loader: Loader<T>): FocusLoad<T> {
  const [load] = useState(createFocusLoad<T>)
  const state = useStore(load.state)
  // A covered screen has its effects switched off, so that one that runs means the screen is in view.
  useEffect(() => load.focus(loader), [load, loader])
  const isCurrent = state.loader === loader
  return {
    data: isCurrent ? state.data : undefined,
    error: isCurrent ? state.error : undefined,
    loading: isCurrent ? state.loading : true,
    reload: load.reload,
  }
}

interface LoadState<T> {
  loader?: Loader<T>
  data?: T
  error?: unknown
  loading: boolean
}

const FRESH_FOR = 60_000

/** The loading behind one mounted screen. */
export function createFocusLoad<T>() {
  const state = createStore<LoadState<T>>(() => ({ loading: true }))
  let last: { loader: Loader<T>; version: number; at: number } | undefined

  async function run(loader: Loader<T>) {
    const request = { loader, version: dbVersion(), at: Date.now() }
    last = request
    const known = state.getState()
    const data = known.loader === loader ? known.data : undefined
    state.setState({ loader, data, error: undefined, loading: true }, true)
    try {
      const answer = await loader()
      // An answer that a newer request has overtaken is of no use any more.
      if (last === request) state.setState({ loader, data: answer, loading: false }, true)
    } catch (error) {
      if (last === request) state.setState({ loader, data, error, loading: false }, true)
    }
  }

  return {
    state,
    focus(loader: Loader<T>): void {
      const isFresh =
        last?.loader === loader && last.version === dbVersion() && Date.now() - last.at < FRESH_FOR
      if (!isFresh) void run(loader)
    },
    reload(): void {
      if (last) void run(last.loader)
    },
  }
}
