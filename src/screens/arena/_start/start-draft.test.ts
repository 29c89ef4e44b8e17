/*
 * Checks which booking a new draft picks up at a given time, and what becomes of the player's name
 * when the choice of player changes. Both tests build their offer on a new test shop with one
 * station and one reservation.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { listLiveSessions } from '../../../editions/arena/sessions/session-store'
import { addStation, reserve, timeAt } from '../../../editions/arena/testing/arena-fixtures'
import { newDraft, type Offer, playedBy } from './start-draft'

/**
 * With `isAsked` the reservation also counts as the one the page was opened for; otherwise `asked`
 * is null.
 */
async function offerAt(clock: string, isAsked = false): Promise<Offer> {
  const db = await openTestShop()
  await reserve(db, await addStation(db, 'PS-1'))
  const reservations = await listLiveSessions(db)
  const asked = (isAsked && reservations[0]) || null
  return { stations: [], packages: [], reservations, asked, loadedAt: timeAt(clock) }
}

// The station's booking is taken up from 15 minutes before its time to 15 minutes after, both ends
// included: 18:45 and 19:15 match, 18:44 and 19:16 don't. A booking that was asked for is taken at
// any time, as at 12:00.
test.each([
  { clock: '18:44', isAsked: false, name: '' },
  { clock: '18:45', isAsked: false, name: 'Yoga' },
  { clock: '19:15', isAsked: false, name: 'Yoga' },
  { clock: '19:16', isAsked: false, name: '' },
  { clock: '12:00', isAsked: true, name: 'Yoga' },
])('a booking for 19:00, with its own button $isAsked, is begun at $clock by "$name"', async (row) => {
  const offer = await offerAt(row.clock, row.isAsked)
  const [booked] = offer.reservations
  const draft = newDraft(offer, booked?.stationId ?? '')
  // An empty name makes the expected id empty too, which stands for no reservation.
  expect(draft).toMatchObject({ name: row.name, reservationId: row.name && booked?.id })
})

test('the name follows the booking, and a typed one stays with its player', async () => {
  const offer = await offerAt('19:00')
  const [booked] = offer.reservations
  const theirs = newDraft(offer, booked?.stationId ?? '')
  // In turn: the booking's own name is cleared for another player, a typed name stays, and
  // choosing the booking puts its name over a typed one.
  const names = [
    playedBy(theirs, offer, ''),
    playedBy({ ...theirs, name: 'Orang lewat' }, offer, ''),
    playedBy({ ...theirs, reservationId: '', name: 'Orang lewat' }, offer, booked?.id ?? ''),
  ].map(({ name }) => name)
  expect(names).toEqual(['', 'Orang lewat', 'Yoga'])
})
