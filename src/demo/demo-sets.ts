import type { ShopDatabase } from '../core/database/database'
import { editionDemo } from '../core/edition/editions'
import type { SettingsPatch, ShopSettings } from '../core/shop/settings-store'
import type { TextKey } from '../i18n/dictionaries'
import type { DemoSeedOptions } from './seed-frame'

/** What `demo/<edition id>/demo-set.ts` exports as `demoSet`; `demo/obat/` is the pattern. */
export interface DemoSet {
  /** The settings are the shop's present ones, for a set that follows its tax or booking mode. */
  seed(
    db: ShopDatabase,
    userId: string | null,
    options: DemoSeedOptions,
    settings: ShopSettings,
  ): Promise<DemoResult>
  /** The text that tells what will be written. */
  confirmKey: TextKey
  /** The text that tells what was written. */
  doneKey: TextKey
}

export interface DemoResult {
  /** By the placeholders of the done text. */
  counts: Readonly<Record<string, number>>
  /** What the set needs in the shop's settings, such as the names of its staff; the caller saves it. */
  settings?: SettingsPatch
}

/** The demo set of this edition, or null where there is none. */
export async function loadDemoSet(): Promise<DemoSet | null> {
  return DEMO_SETS[`./${editionDemo().toLowerCase()}/demo-set.ts`]?.() ?? null
}

// A build narrows this pattern to its own trade: see scripts/own-trade-plugin.ts.
const DEMO_SETS = import.meta.glob<DemoSet>('./*/demo-set.ts', { import: 'demoSet' })
