import { useEffect, useState } from 'react'
import { useStore } from 'zustand'
import { createStore } from 'zustand/vanilla'
import { startOfDay } from '../format/day'
import { useToday } from '../format/use-today'
import type { ShopDatabase } from './database'
import { useDatabase } from './database-context'
import { isSameValue } from './same-value'
import { dbVersion, isWriting } from './write-counter'

/** Anything but `undefined`, which stands for "not there yet". Null is "there is no such record". */
type Answer = NonNullable<unknown> | null

export interface Load<Data> {
  /** The answer for the present arguments; it stays while it is read again, also if that fails. */
  data: Data | undefined
  /** The answer for the arguments before these, only while the first one for these is on its way. */
  earlier: Data | undefined
  loading: boolean
  failed: boolean
  /** Loads again now: after the page's own write. Never fails. */
  reload: () => Promise<void>
}

/**
 * Loads `loader(db, ...args)` when the page comes into view, unless nothing has been written since
 * the last time, and again whenever an argument changes or another day begins. Hand the result to `Loaded` or `ListPage`.
 *
 * Arguments are compared by content. Whatever the loader depends on must be one of them: a variable
 * that it only closes over starts no load (`scripts/loaders.test.ts` refuses it). The clock is no argument;
 * the loader reads it itself.
 */
export function useFocusLoad<Args extends readonly unknown[], Data extends Answer>(
  loader: (db: ShopDatabase, ...args: Args) => Promise<Data>,
  ...args: NoInfer<Args>
): Load<Data> {
  return useLoad(FRESH_FOR, loader, args)
}

/** The same for answers that age with the clock: it loads each time that the page comes into view. */
export function useEveryFocusLoad<Args extends readonly unknown[], Data extends Answer>(
  loader: (db: ShopDatabase, ...args: Args) => Promise<Data>,
  ...args: NoInfer<Args>
): Load<Data> {
  return useLoad(0, loader, args)
}

/** Loads again each minute while the page is in view, for what grows with the clock alone. Null lets it rest. */
export function useReloadEachMinute(reload: (() => Promise<void>) | null): void {
  useEffect(() => {
    if (!reload) return
    const timer = setInterval(reload, 60_000)
    return () => clearInterval(timer)
  }, [reload])
}

function useLoad<Args extends readonly unknown[], Data extends Answer>(
  freshFor: number,
  loader: (db: ShopDatabase, ...args: Args) => Promise<Data>,
  args: Args,
): Load<Data> {
  const db = useDatabase()
  const [load] = useState(() => createFocusLoad<Data>(freshFor))
  const state = useStore(load.state)
  const today = useToday()

  const asked = [loader, args]
  const [subject, setSubject] = useState(asked)
  if (!isSameValue(subject, asked)) setSubject(asked)
  // A covered page has its effects switched off, so one that runs means that the page is in view.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the subject stands for loader and arguments
  useEffect(() => load.focus(subject, () => loader(db, ...args)), [load, db, subject, today])

  const { data, earlier, loading, failed } = state.subject === subject ? state : waitingAfter(state)
  return { data, earlier, loading, failed, reload: load.reload }
}

interface LoadState<Data> extends Omit<Load<Data>, 'reload'> {
  subject?: unknown
}

const FRESH_FOR = 60_000

/** The loading behind one mounted page. A subject stands for what is loaded, by its identity. */
export function createFocusLoad<Data>(freshFor = FRESH_FOR) {
  const state = createStore<LoadState<Data>>(() => ({ ...NOTHING, loading: true }))
  let last: { subject: unknown; read: () => Promise<Data>; version: number; at: number } | undefined

  async function run(subject: unknown, read: () => Promise<Data>) {
    const request = { subject, read, version: dbVersion(), at: Date.now() }
    last = request
    const known = state.getState()
    state.setState(
      known.subject === subject ? { loading: true, failed: false } : { ...waitingAfter(known), subject },
    )
    try {
      const data = await read()
      // An answer that a newer request has overtaken is of no use any more.
      if (last === request) state.setState({ ...NOTHING, data })
    } catch (error) {
      // It reaches the recorder of the last error as an uncaught one would.
      reportError(error)
      if (last === request) state.setState({ earlier: undefined, loading: false, failed: true })
    }
  }

  return {
    state,
    focus(subject: unknown, read: () => Promise<Data>): void {
      const isFresh =
        last &&
        last.subject === subject &&
        last.version === dbVersion() &&
        Date.now() - last.at < freshFor &&
        startOfDay(last.at) === startOfDay(Date.now())
      // After Back during a save, the read takes its turn behind that save and shows it.
      if (!isFresh || isWriting()) void run(subject, read)
    },
    async reload(): Promise<void> {
      if (last) await run(last.subject, last.read)
    },
  }
}

const NOTHING = { data: undefined, earlier: undefined, loading: false, failed: false }

function waitingAfter<Data>({ data, earlier }: LoadState<Data>): LoadState<Data> {
  return { ...NOTHING, earlier: data === undefined ? earlier : data, loading: true }
}
