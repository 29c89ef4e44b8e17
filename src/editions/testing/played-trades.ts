/*
 * Plays a shop of each listed trade through random moves and then holds its reports and receipts
 * against its books. `PLAYED_TRADES` tells which moves a trade adds, how its shop is opened and
 * how fast its time runs. `playTrade` sets the edition, opens and sets up the shop, plays, and
 * checks last, when the play is over. The edition is state of the whole program, so two trades
 * must not be played at the same time.
 */
import type { ShopDatabase } from '../../core/database/database'
import type { BookingMode } from '../../core/edition/booking-mode'
import { EDITIONS, type EditionId, replaceEdition } from '../../core/edition/editions'
import { saveSettings } from '../../core/shop/settings-store'
import { openTestShop } from '../../core/testing/test-shop'
import { openGoldShop } from '../../sales/testing/gold-fixtures'
import { BooksError, type PlayOptions, type PlayReport, playShop } from '../../sales/testing/play-shop'
import { playArena } from '../arena/testing/play-arena'
import { playBookings } from '../booking/testing/play-bookings'
import { playSessions } from '../booking/testing/play-sessions'
import { playGold } from '../emas/testing/play-gold'
import { playRestaurant } from '../fnb/testing/play-restaurant'
import { playKonter } from '../konter/testing/play-konter'
import { playKos } from '../kos/testing/play-kos'
import { playRentals } from '../rental/testing/play-rentals'
import { playContainers } from '../trade/testing/play-containers'
import { playFarm } from '../trade/testing/play-farm'
import { playWorkOrders } from '../workorder/testing/play-work-orders'
import { figureFaults } from './book-keeper/book-keeper'
import { receiptFaults } from './book-keeper/receipts'

/**
 * Only the edition is required. `join` brings in the trade's own moves, and the defaults for the
 * rest stand in `playTrade`.
 */
interface PlayedTrade extends Pick<PlayOptions, 'join'> {
  edition: EditionId
  /**
   * Tells apart two entries of the same edition, as with booking.
   */
  bookingMode?: BookingMode
  /**
   * For a trade whose shop needs other goods at the start. Without it `openTestShop` is used.
   */
  open?(): Promise<ShopDatabase>
  /** How many times faster than in a shop its days pass. */
  pace?: number
}

/** Every trade as it is played. Those without a part of their own have no other money or goods than a shop. */
export const PLAYED_TRADES: readonly PlayedTrade[] = [
  { edition: 'retail' },
  { edition: 'fnb', join: playRestaurant },
  { edition: 'booking', bookingMode: 'APPOINTMENT', join: playBookings },
  { edition: 'booking', bookingMode: 'SESSION', join: playSessions },
  { edition: 'rental', join: playRentals },
  { edition: 'laundry', join: playWorkOrders },
  { edition: 'preorder', join: playWorkOrders },
  { edition: 'agen', join: playContainers },
  { edition: 'devuveruv', join: playFarm },
  { edition: 'bengkel', join: playWorkOrders },
  { edition: 'konter', join: playKonter },
  { edition: 'kos', join: playKos, pace: 20 },
  { edition: 'bangunan' },
  { edition: 'arena', join: playArena },
  { edition: 'obat' },
  { edition: 'emas', open: openGoldShop, join: playGold },
]

/** Plays a new shop of that trade. The program stays that edition afterwards. */
export async function playTrade(
  { edition, bookingMode, open = openTestShop, join, pace = 1 }: PlayedTrade,
  { wait, ...options }: Pick<PlayOptions, 'seed' | 'moves'> & Required<Pick<PlayOptions, 'wait'>>,
): Promise<PlayReport> {
  // Comes before the shop is opened, so that opening, settings and play all run under this
  // edition.
  replaceEdition(EDITIONS[edition])
  const db = await open()
  await saveSettings(db, { bookingMode })
  // `pace` stretches each wait: at 20, a wait of 1,000 ms moves the clock by 20,000 ms. `join` and
  // `wait` come after the spread, so nothing in `options` can replace them.
  const report = await playShop(db, { ...options, join, wait: (time) => wait(time * pace) })
  // Both checks run to the end before anything is thrown, so one error lists the faults of figures
  // and receipts together.
  const faults = [...(await figureFaults(db)), ...(await receiptFaults(db))]
  // The seed leads the message, so that the same game can be played again.
  if (faults.length > 0) throw new BooksError(`Seed ${options.seed}:\n${faults.join('\n')}`)
  return report
}
