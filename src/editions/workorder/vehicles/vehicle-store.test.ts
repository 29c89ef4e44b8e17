/*
 * Runs the vehicle store against a test shop's database, together with the work orders and
 * reminders that read or change the same vehicles. Each test opens its own shop, so plates can be
 * used again from one test to the next. Covered are the plate rule, the order of search results,
 * the odometer, the next service and its reminders. The last test changes the time zone halfway,
 * which is why stubbed variables are undone after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { openTestShop } from '../../../core/testing/test-shop'
import { isReminded } from '../../../customers/reminders/reminder-rules'
import { loadTomorrowReminders, markReminded } from '../../../customers/reminders/reminder-store'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { march } from '../../booking/testing/booking-fixtures'
import { advanceWorkOrder, cancelWorkOrder, finishServis } from '../orders/work-order-store'
import { addVehicle, addWorkOrder, readWorkOrder, servisOf } from '../testing/work-order-fixtures'
import { nextServiceTexts, readNextService } from './next-service'
import { SERVICE_REMINDERS } from './service-reminders'
import {
  deleteVehicle,
  findVehicles,
  getVehicle,
  listVehicles,
  setNextService,
  updateVehicle,
} from './vehicle-store'

// The time zone test stubs TZ; left in place, it would shift the dates of tests that run later.
afterEach(() => void vi.unstubAllEnvs())

test('a plate belongs to one live vehicle; a deleted one is still named by its services', async () => {
  const db = await openTestShop()
  const first = await addVehicle(db)
  const id = await addWorkOrder(db, { servis: servisOf(first) })
  // Saving a vehicle with its own plate must not count as a clash with itself.
  await updateVehicle(db, first.id, { ...first, brand: 'Arunika' })
  // Written differently, but the key is B1234XYZ for both spellings.
  await expect(addVehicle(db, { plate: 'b1234-xyz' })).rejects.toMatchObject({ reason: 'plate-taken' })
  await deleteVehicle(db, first.id)
  // The same plate that was refused above is accepted once its holder is deleted.
  await addVehicle(db, { plate: 'b1234-xyz' })
  expect(await getVehicle(db, first.id)).toBeNull()
  // The order was taken before the brand was saved and its vehicle is deleted by now, yet it has
  // to show both plate and brand.
  expect((await readWorkOrder(db, id)).servis).toMatchObject({ plate: 'B 1234 XYZ', vehicle: 'Arunika' })
})

test('the search goes by plate or owner, the due ones first', async () => {
  const db = await openTestShop()
  await addVehicle(db)
  const owner = await addCustomer(db, { name: 'Ani-Ani', phone: '0812 3456' })
  // Only this vehicle gets a service date, which has to put it ahead of B 1234 XYZ although its
  // plate sorts later.
  await setNextService(db, (await addVehicle(db, { plate: 'F 9 Z', customerId: owner.id })).id, {
    at: march(9),
    km: null,
  })
  const found = async (query: string) => (await listVehicles(db, query)).map(({ plate }) => plate)
  // Blanks count as no search at all, so both vehicles are listed.
  expect(await found(' ')).toEqual(['F 9 Z', 'B 1234 XYZ'])
  expect(await found('b 12')).toEqual(['B 1234 XYZ'])
  expect(await found('ani')).toEqual(['F 9 Z'])
  // The phone is stored with a space and searched with a dash.
  expect(await found('0812-3456')).toEqual(['F 9 Z'])
  // A dash leaves an empty plate key. It must not match every plate, only the owner whose name
  // holds a dash.
  expect(await found('-')).toEqual(['F 9 Z'])
})

test('a picker has the plates and owners that begin with the text ahead of those that hold it', async () => {
  const db = await openTestShop()
  const [wati, rahma] = [
    await addCustomer(db, { name: 'Wati' }),
    await addCustomer(db, { name: 'Rahmawati' }),
  ]
  // Both plates hold B9 and both owners hold "wati", so the searches below differ only in what
  // begins with the text. By plate alone AB 9 A would come first.
  await addVehicle(db, { plate: 'AB 9 A', customerId: rahma.id })
  await addVehicle(db, { plate: 'B 9 A', customerId: wati.id })
  const found = async (query: string) => (await findVehicles(db, query)).map(({ plate }) => plate)
  expect(await found('b 9')).toEqual(['B 9 A', 'AB 9 A'])
  expect(await found('wati')).toEqual(['B 9 A', 'AB 9 A'])
  // Every vehicle begins with an empty text, so the plate order decides.
  expect(await found('')).toEqual(['AB 9 A', 'B 9 A'])
})

test('an intake only raises the odometer; the form lowers it only when it says so', async () => {
  const db = await openTestShop()
  const vehicle = await addVehicle(db, { odometerKm: 10_000 })
  // 12,500 raises the stored 10,000, null leaves it alone, and 900 is lower and changes nothing.
  for (const km of [12_500, null, 900]) await addWorkOrder(db, { servis: servisOf(vehicle, km) }, march(1))
  // This canceled order is the later one, yet lastServisAt has to stay at march(1).
  await cancelWorkOrder(db, await addWorkOrder(db, { servis: servisOf(vehicle) }, march(2)))
  // The object in hand still says 10,000. Taking the odometer out keeps the update from writing
  // that old reading over 12,500.
  const { odometerKm: _km, ...rest } = vehicle
  await updateVehicle(db, vehicle.id, rest)
  expect(await getVehicle(db, vehicle.id)).toMatchObject({ odometerKm: 12_500, lastServisAt: march(1) })
  // An explicit null is a given value, so it clears the reading.
  await updateVehicle(db, vehicle.id, { ...rest, odometerKm: null })
  expect(await getVehicle(db, vehicle.id)).toMatchObject({ odometerKm: null })
})

test('a service is finished once, and sets the next one', async () => {
  const db = await openTestShop()
  const vehicle = await addVehicle(db)
  const id = await addWorkOrder(db, { servis: servisOf(vehicle) })
  await advanceWorkOrder(db, id, 'RECEIVED', 'IN_PROGRESS')
  // Both calls claim the order is still IN_PROGRESS; after the first one that no longer holds, so
  // the second is refused.
  const finish = (at: number) =>
    finishServis(db, { id, status: 'IN_PROGRESS', vehicleId: vehicle.id }, { at, km: 5 })
  await finish(march(20))
  await expect(finish(march(25))).rejects.toMatchObject({ reason: 'bad-status' })
  // The values of the first call, expected on the vehicle and on the work order alike; march(25)
  // must have left no trace.
  const next = { nextServiceAt: march(20), nextServiceKm: 5 }
  expect([await getVehicle(db, vehicle.id), (await readWorkOrder(db, id)).servis]).toMatchObject([next, next])
})

test('owners are reminded from a month overdue to tomorrow, and anew after the date is saved again', async () => {
  const db = await openTestShop()
  const ids = []
  // Seen from march(31), days 1 and 32 are the two ends of the span that is reminded, and 0 and 33
  // lie just outside it.
  for (const day of [0, 1, 32, 33]) {
    const { id } = await addVehicle(db, { plate: `B ${day}`, model: 'Bebek', year: 2019 })
    await setNextService(db, id, { at: march(day), km: null })
    // All four are marked as reminded, so an unmarked one in the result can only come from the
    // save below.
    await markReminded(db, { kind: 'service', id, at: march(day) })
    ids.push(id)
  }
  // The same date is saved again, which clears the mark: B 1 is expected as not reminded, B 32
  // still as reminded.
  await setNextService(db, ids[1] ?? '', { at: march(1), km: null })
  const reminders = await loadTomorrowReminders(db, [SERVICE_REMINDERS], 'Maju', march(31, 23))
  expect(reminders.map((item) => [item.title, isReminded(item)])).toEqual([
    ['B 1 · Bebek', false],
    ['B 32 · Bebek', true],
  ])
})

test('a service date stays the same day on a phone that moves to another time zone', async () => {
  vi.stubEnv('TZ', 'Asia/Makassar')
  const db = await openTestShop()
  const { id } = await addVehicle(db)
  // Read while the zone is Makassar. Midnight there (UTC+8) is 23:00 of the day before in Jakarta
  // (UTC+7), so a plain reading after the move would show 30 March.
  const next = readNextService({ date: '2026-03-31', km: '' })
  await setNextService(db, id, { at: null, km: null, ...next })
  await markReminded(db, { kind: 'service', id, at: next?.at ?? 0 })

  vi.stubEnv('TZ', 'Asia/Jakarta')
  const { nextServiceAt: at = null } = (await getVehicle(db, id)) ?? {}
  expect(nextServiceTexts({ at, km: null }).date).toBe('2026-03-31')
  // The list reaches up to tomorrow: on 29 March the service of the 31st is still too far off, on
  // 30 March it is due.
  const remindersOn = (now: number) => loadTomorrowReminders(db, [SERVICE_REMINDERS], 'Maju', now)
  expect(await remindersOn(march(29, 12))).toEqual([])
  // The mark was set with the Makassar moment and must still be recognised as the same day.
  expect((await remindersOn(march(30, 12))).map(isReminded)).toEqual([true])
})
