import type { ShopDatabase } from '../../core/database/database'
import { HOUR } from '../../core/format/day'
import { Refusal } from '../../core/support/refusal'
import { customerBalance } from '../../customers/kasbon/kasbon-store'
import { getOpenShift, shiftFigures } from '../shifts/shift-store'
import { checkBooks } from './check-books'
import type { EditionBooks } from './claims'
import { MOVES } from './play-moves'
import { type Moves, openPlayedShop, type PlayedShop } from './played-shop'
import { seededRandom } from './seeded-random'

export interface PlayOptions {
  seed: number
  moves: number
  /** After so many moves everything is checked, not only what the move touched. */
  fullCheckEvery?: number
  /** Moves the clock on by so many milliseconds; without it all happens in one moment. */
  wait?(time: number): void
  /** Sets up what the edition needs in the opened shop, and gives its part in the play. */
  join?(shop: PlayedShop): Promise<EditionPlay>
}

/**
 * An edition's part, handed in by a test in its own `testing/` folder. Its moves tell the player what they
 * did through `purse`, `moveDebt` and `touched`; what else they remember stays with them.
 */
export interface EditionPlay extends EditionBooks {
  moves?: Moves
  /** Gives a text for each of its own sums that the books show otherwise. */
  checkReckoning?(): Promise<string[]>
}

/** How often each move went through, and how often it was refused. */
export type PlayReport = Record<string, { done: number; refused: number }>

/** The books did not balance. The seed and the move repeat it. */
export class BooksError extends Error {
  override name = 'BooksError'
}

/**
 * Plays an empty shop through a long, hectic time: sales of every kind, refusals, undoings, two people at
 * once. After each move the books must balance, by their own rules and by the player's reckoning.
 */
export async function playShop(
  db: ShopDatabase,
  { seed, moves, fullCheckEvery = 50, wait = () => undefined, join }: PlayOptions,
): Promise<PlayReport> {
  const shop = await openPlayedShop(db, seededRandom(seed))
  const edition = (await join?.(shop)) ?? {}
  const own = edition.moves ?? []
  // Its own work comes up twice as often, since that is what tells a trade from the others.
  shop.moves = [...MOVES, ...own, ...own]
  const deck = shop.moves.flatMap(([name, weight, move]) =>
    Array.from({ length: weight }, () => ({ name, move })),
  )
  const report: PlayReport = {}
  for (let count = 1; count <= moves; count++) {
    const { name, move } = shop.random.pick(deck)
    shop.touched = { orders: [], products: [] }
    shop.userId = shop.random.pick(shop.staff)
    wait(shop.random.chance(0.03) ? 13 * HOUR : shop.random.int(0, HOUR / 6))
    const tally = report[name] ?? { done: 0, refused: 0 }
    report[name] = tally
    const errors = await move(shop).then(() => [], errorsOf)
    tally[errors.length > 0 ? 'refused' : 'done']++

    const isFull = count % fullCheckEvery === 0 || count === moves
    const faults = [
      ...errors.filter((error) => !isRefusal(error)).map(String),
      ...(await checkBooks(db, {
        scope: isFull ? {} : shop.touched,
        edition,
        trackedSince: shop.trackedSince,
      })),
      ...(await checkReckoning(shop)),
      ...((await edition.checkReckoning?.()) ?? []),
    ]
    if (faults.length > 0) {
      throw new BooksError(`Seed ${seed}, move ${count} (${name}):\n${faults.join('\n')}`)
    }
  }
  return report
}

/** Two at once may be two of those again. */
function errorsOf(error: unknown): unknown[] {
  return error instanceof AggregateError ? error.errors.flatMap(errorsOf) : [error]
}

function isRefusal(error: unknown): boolean {
  // The number of a refund holds its second, so that a sale has one refund a second.
  return error instanceof Refusal || String(error).includes('refunds.number')
}

async function checkReckoning({ db, customers, debts, purse }: PlayedShop): Promise<string[]> {
  const faults: string[] = []
  for (const { id, name } of customers) {
    const owed = await customerBalance(db, id)
    const expected = debts.get(id) ?? 0
    if (owed !== expected) faults.push(`${name} owes ${expected}, the books say ${owed}`)
  }
  const shift = await getOpenShift(db)
  const cash = shift && (await shiftFigures(db, shift.id)).expectedCash
  if (cash !== purse.drawer) faults.push(`The drawer holds ${purse.drawer}, the books say ${cash}`)
  return faults
}
