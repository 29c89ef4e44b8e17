/*
 * Checks stations and packages against a test database, and the parsing of station drafts without
 * one. The database tests each open their own shop and set it up through the arena fixtures.
 * Together they pin down which names are taken, what a running or reserved session blocks, and
 * which packages a station is offered.
 */
import { expect, test } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { addStation, EVENING_RATE, FLAT_RATE, reserve, startPlay } from '../testing/arena-fixtures'
import { deletePackage, listPackages, savePackage } from './package-store'
import { parseStationDraft, stationDraftFrom } from './station-draft'
import { packagesFor } from './station-rules'
import {
  deleteStation,
  getStation,
  listFreeStations,
  listStations,
  saveStation,
  setStationStatus,
} from './station-store'

// Each case gives just the fields that differ from a valid draft. "7.30" is read as 7 * 60 + 30 =
// 450, and the untouched end of 24:00 as 0. The WEEKEND case passes with "?" as its start because
// hours play no part there.
test.each([
  { draft: { name: 'x'.repeat(31), rate: ' ' }, result: { errors: ['name', 'rate'] } },
  {
    draft: { altOn: true, altFrom: '24:30', altTo: '6:5' },
    result: { errors: ['altRate', 'altFrom', 'altTo'] },
  },
  {
    draft: { altOn: true, altRate: '9.000', altFrom: '7.30' },
    result: { value: { altRate: 9000, altFrom: 450, altTo: 0 } },
  },
  {
    draft: { altOn: true, altKind: 'WEEKEND', altRate: '0', altFrom: '?' },
    result: { value: { altRate: 0, altFrom: null } },
  },
  {
    draft: { name: ' Meja   1', altRate: '9' },
    result: { value: { name: 'Meja 1', altRate: null, altKind: null } },
  },
] as const)('the draft $draft', ({ draft, result }) => {
  // Name and rate are filled in before the case is spread over them, since an empty draft would
  // fail on both.
  expect(parseStationDraft({ ...stationDraftFrom(null), name: 'A', rate: '0', ...draft })).toMatchObject(
    result,
  )
})

test('names are unique among the living, and a new station comes last', async () => {
  const db = await openTestShop()
  const first = await addStation(db, 'Meja 1', EVENING_RATE)
  // Differs from the first name in letter case and spacing alone, which is not enough to be
  // another name.
  await expect(addStation(db, '  meja   1 ')).rejects.toThrow('name-taken')
  expect(stationDraftFrom(await getStation(db, first))).toMatchObject({
    altOn: true,
    altFrom: '18:00',
    altTo: '24:00',
  })
  await deleteStation(db, first)
  await expect(saveStation(db, { name: 'B', group: '', ...FLAT_RATE }, first)).rejects.toThrow('not-found')
  await addStation(db, 'meja 1')
  // The deleted station frees its name but not its place, so the new one gets 2.
  expect(await listStations(db)).toMatchObject([{ name: 'meja 1', sort: 2 }])
})

test('play keeps a station in order; a reservation only keeps it from being deleted', async () => {
  const db = await openTestShop()
  const [played, reserved] = [await addStation(db, 'A'), await addStation(db, 'B')]
  await startPlay(db, played)
  await reserve(db, reserved)
  await expect(setStationStatus(db, played, 'BROKEN')).rejects.toThrow('busy')
  // The reserved station still counts as free, because a reservation does not occupy it yet.
  expect(await listFreeStations(db)).toMatchObject([{ id: reserved }])
  await setStationStatus(db, reserved, 'BROKEN')
  // Marking it broken worked one line earlier; deleting is stricter and counts reservations as
  // well.
  await expect(deleteStation(db, reserved)).rejects.toThrow('in-use')
  await expect(startPlay(db, reserved)).rejects.toThrow('broken')
})

test('a package is offered to its group in any letter case, and the edit of a deleted one is refused', async () => {
  const db = await openTestShop()
  await addStation(db, 'A', { group: 'VIP' })
  await addStation(db, 'B')
  const hour = { name: 'Semua', minutes: 60, price: 7000, group: '' }
  const id = await savePackage(db, hour, null)
  await savePackage(db, { ...hour, group: 'vip' }, null)
  const packages = await listPackages(db)
  // The VIP station gets its own package and the one without a group; the other station gets just
  // the latter.
  expect((await listStations(db)).map((station) => packagesFor(packages, station).length)).toEqual([2, 1])
  await deletePackage(db, id)
  await expect(savePackage(db, hour, id)).rejects.toThrow('not-found')
})
