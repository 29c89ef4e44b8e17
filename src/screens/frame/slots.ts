import { use } from 'react'
import { EDITION_FOLDERS } from '../../core/edition/edition-folders'
import { hasFeature } from '../../core/edition/features'
import { useAppStore } from '../../core/shop/app-store'
import type { EditionPlug, Plugged, Slots } from '../../editions/edition-plug'
import { readableAtOnce } from './readable-at-once'

/**
 * What the editions put into a place, loaded and in order, for a screen to hand down. Call it at the top of
 * the screen: the page then waits for its sections and arrives whole, and none pushes the others aside later.
 */
export function useSlots<Place extends keyof Slots>(place: Place): Slots[Place] {
  const bookingMode = useAppStore(({ settings }) => settings.bookingMode)
  // The place is in the key under which they are kept.
  return use(slotsOf(place, bookingMode)) as Slots[Place]
}

/** Fetches the entries of a place before its page is opened. After a failure the page asks for itself. */
export function preloadSlots(place: keyof Slots): void {
  slotsOf(place, useAppStore.getState().settings.bookingMode).catch(forgetFailedSlots)
}

function slotsOf(place: keyof Slots, bookingMode: string): Promise<object> {
  // Nothing else changes the features while the app runs.
  const key = `${place} ${bookingMode}`
  let slots = loads.get(key)
  if (!slots) {
    slots = readableAtOnce(loadSlots(PLUGS, place))
    loads.set(key, slots)
    slots.catch(() => failures.add(key))
  }
  return slots
}

/** Entries that did not arrive are asked for again. */
export function forgetFailedSlots(): void {
  for (const key of failures) loads.delete(key)
  failures.clear()
}

/** Fetches the entries whose features are on now, all at once. */
export async function loadSlots<Place extends keyof Slots>(
  plugs: readonly EditionPlug[],
  place: Place,
): Promise<Slots[Place]> {
  const shares = plugs.map((plug): Share => plug[place] ?? {})
  const names = new Set(shares.flatMap(Object.keys))
  const slots = [...names].map(async (name) => {
    const entries = shares.flatMap((share) => share[name] ?? []).filter(({ anyOf }) => anyOf.some(hasFeature))
    return [name, await Promise.all(entries.map((entry) => entry.load()))]
  })
  return Object.fromEntries(await Promise.all(slots))
}

/** What one plug puts into one place. */
type Share = Readonly<Record<string, readonly Plugged<unknown>[] | undefined>>

const loads = new Map<string, Promise<object>>()
const failures = new Set<string>()

// A build leaves other trades' entries out of these files: see scripts/own-trade-plugin.ts.
const files = import.meta.glob<EditionPlug>('../../editions/*/plug.ts', { eager: true, import: 'plug' })
const PLUGS = EDITION_FOLDERS.flatMap((folder) => files[`../../editions/${folder}/plug.ts`] ?? [])
