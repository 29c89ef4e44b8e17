import { createStore } from 'zustand/vanilla'
import { keepStorage } from '../../platform/offline'
import { claimWindow, takeOver } from '../../platform/one-window'
import { ClosedFileError, type SqlConnection } from '../../platform/sqlite/connection'
import { startEngine, type WaitingEngine } from '../../platform/sqlite/shop-file'
import { toError } from '../../platform/to-error'
import { createShopDatabase, DATABASE_NAME, type ShopDatabase } from '../database/database'
import { EXTRA_INDEXES } from '../database/extra-indexes'
import { migrateDbIfNeeded } from '../database/migrations'
import { trackWrites } from '../database/write-counter'
import { EDITION_SWITCHER } from '../edition/build-constants'
import { useAppStore } from './app-store'

export type ShopState =
  | { kind: 'opening' }
  /** The app store holds what is in it. */
  | { kind: 'open'; db: ShopDatabase }
  /** Another window is the live one. */
  | { kind: 'elsewhere' }
  | { kind: 'failed'; error: Error }

/** Whether this window has the shop's file open. */
export const shopState = createStore<ShopState>(() => ({ kind: 'opening' }))

/** Opens the shop, unless another window has it. */
export async function startUp(): Promise<void> {
  await opening(async () => {
    // It loads while the other windows are asked.
    engine = startEngine()
    if (await claimWindow(stepBack)) await openShop()
    else shopState.setState({ kind: 'elsewhere' }, true)
  })
}

/** Takes the shop over from the other window; until it has been let go of, this one goes on saying so. */
export async function openHere(): Promise<void> {
  await opening(async () => {
    await takeOver(stepBack)
    await openShop()
  })
}

/** Stores what has already happened outside the app: once the shop is back here, where another window took it over. */
export async function storeInAnyCase(
  db: ShopDatabase,
  store: (db: ShopDatabase) => Promise<void>,
): Promise<void> {
  try {
    await store(db)
  } catch (error) {
    if (!(error instanceof ClosedFileError)) throw error
    await store(await shopHere())
  }
}

/** Ends the start with what went wrong. */
export function failToStart(error: unknown): void {
  shopState.setState({ kind: 'failed', error: toError(error) }, true)
}

/** Counts the writes from the first one on and brings the file's tables up to date. */
export async function initDatabase(db: ShopDatabase): Promise<void> {
  trackWrites(db)
  // A step that a power cut undoes runs again at the next start, so none waits for the disk by itself.
  await Promise.all([db.exec('PRAGMA synchronous = NORMAL'), migrateDbIfNeeded(db)])
}

/** Adds the indexes that are missing; from here on, committed means on disk. */
export async function finishDatabase(db: ShopDatabase): Promise<void> {
  await db.exec([...EXTRA_INDEXES, 'PRAGMA synchronous = FULL'].join(';\n'))
}

let engine: WaitingEngine | undefined
let connection: SqlConnection | undefined
let underWay = Promise.resolve()

async function openShop() {
  const waiting = engine ?? startEngine()
  // It ends with its connection, or when it fails.
  engine = undefined
  connection = waiting.open(DATABASE_NAME)
  const db = createShopDatabase(connection, EDITION_SWITCHER ? { stallAfter: 5000 } : {})
  await initDatabase(db)
  // Sent together: at a start, the page is too busy to hear of each answer at once.
  await Promise.all([finishDatabase(db), useAppStore.getState().hydrate(db)])
  shopState.setState({ kind: 'open', db }, true)
  void keepStorage()
}

async function stepBack() {
  // A file that is just being opened can neither be let go of nor be opened by the other window.
  await underWay
  const state = shopState.getState()
  // Whatever is being saved is saved first, unless it hangs; then the file is free for the other window.
  if (state.kind === 'open') await state.db.exclusiveTransaction(async () => undefined).catch(() => undefined)
  shopState.setState({ kind: 'elsewhere' }, true)
  await connection?.close()
  connection = undefined
}

function shopHere(): Promise<ShopDatabase> {
  return new Promise((resolve) => {
    const answer = (state: ShopState) => {
      if (state.kind !== 'open') return
      stop()
      resolve(state.db)
    }
    const stop = shopState.subscribe(answer)
    answer(shopState.getState())
  })
}

function opening(task: () => Promise<void>): Promise<void> {
  underWay = task().catch(failToStart)
  return underWay
}
