/*
 * Checks how arenaReceipt measures the time played and when it leaves out the block or the package
 * name.
 */
import { expect, test } from 'vitest'
import { arenaReceipt } from './arena-receipt'

const MINUTE = 60_000
const SESSION = { startedAt: 0, endedAt: null, packageName: 'Paket 2 jam', packageMinutes: 0 }

// Minutes are rounded: 45.4 gives 45, and 119.5 gives 120, so 2 jam. An open segment runs until
// the session's end, and counts as nothing if that is open too.
test.each([
  { to: 45.4, sessionTo: 99, played: '45 mnt' },
  { to: 119.5, sessionTo: null, played: '2 jam' },
  { to: null, sessionTo: 90, played: '1 jam 30 mnt' },
  { to: null, sessionTo: null, played: '0 mnt' },
])('a segment until $to in a session until $sessionTo is $played', ({ to, sessionTo, played }) => {
  const endedAt = sessionTo && sessionTo * MINUTE
  const segment = { stationName: 'A', startedAt: 0, endedAt: to && to * MINUTE }
  expect(arenaReceipt({ ...SESSION, endedAt }, [segment])).toEqual({
    stations: 'A',
    startAt: 0,
    endAt: endedAt ?? 0,
    played,
    packageName: null,
  })
})

test('a session that never started has no block', () => {
  expect(arenaReceipt({ ...SESSION, startedAt: null }, [])).toBeNull()
})
