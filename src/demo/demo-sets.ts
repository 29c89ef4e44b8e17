import type { ShopDatabase } from '../core/database/database'
import { EDITION } from '../core/edition/editions'
import type { SettingsPatch } from '../core/shop/settings-store'
import type { TextKey } from '../i18n/dictionaries'

/** What `demo/<edition id>/demo-set.ts` exports as `demoSet`. */
export interface DemoSet {
  seed(db: ShopDatabase, userId: string | null, options: DemoSeedOptions): Promise<DemoResult>
  /** The text that tells what was written. */
  doneKey: TextKey
}

export interface DemoSeedOptions {
  /** Wipes the shop's records first, instead of asking for an empty shop. */
  replace?: boolean
  /** The moment from which the records are laid out. */
  now?: number
  /** Told a fraction from 0 to 1, and awaited. */
  onProgress?: (fraction: number) => Promise<void>
}

export interface DemoResult {
  /** By the placeholders of the done text. */
  counts: Readonly<Record<string, number>>
  /** What the set needs in the shop's settings, such as the names of its staff; the caller saves it. */
  settings?: SettingsPatch
}

/** The demo set of this edition, or null where there is none. */
export async function loadDemoSet(): Promise<DemoSet | null> {
  return DEMO_SETS[`./${EDITION}/demo-set.ts`]?.() ?? null
}

// A build narrows this pattern to its own trade: see scripts/own-trade-plugin.ts.
const DEMO_SETS = import.meta.glob<DemoSet>('./*/demo-set.ts', { import: 'demoSet' })
