/*
 * Checks the pure rules for vehicles: how plates are normalized, which form fields are refused,
 * which next service is suggested, and how its date is classed and worded for the owner.
 */
import { expect, test } from 'vitest'
import { march } from '../../booking/testing/booking-fixtures'
import {
  nextServiceTexts,
  readNextService,
  serviceDue,
  serviceDueMessage,
  suggestNextService,
} from './next-service'
import { EMPTY_VEHICLE_FORM, normalizePlate, readVehicleForm, type VehicleForm } from './vehicle-rules'

test.each([
  ['b1234xyz', 'B 1234 XYZ'],
  ['ab-12', 'AB 12'],
  [' cd--12-345 ', 'CD 12 345'],
])('%s is shown as %s', (typed, shown) => {
  expect(normalizePlate(typed)).toBe(shown)
})

test('a form names each wrong field, and may leave the numbers empty', () => {
  const read = (form: Partial<VehicleForm>) => readVehicleForm({ ...EMPTY_VEHICLE_FORM, ...form })
  // No letters, no digits, and one letter with twelve digits: each is refused for the plate alone.
  for (const plate of ['1234', 'XYZ', 'B123456789012'])
    expect(read({ plate })).toEqual({ ok: false, errors: { plate: true } })
  // The plate is good here, so just the other two fields may be named.
  expect(read({ plate: 'b1', year: '99', km: 'x' })).toEqual({ ok: false, errors: { year: true, km: true } })
  expect(read({ plate: 'b1', brand: ' ' })).toMatchObject({
    value: { plate: 'B 1', brand: null, year: null, odometerKm: null },
  })
})

// 31 January plus one month is held to 28 February. 31 December plus two crosses the year and
// lands on 29 February 2028, a leap year. With 0 months there is no date, yet an odometer at 0
// still counts as a reading and gives 2,000 km.
test.each([
  { from: '2027-01-31', months: 1, odometerKm: 100, next: { date: '2027-02-28', km: '2100' } },
  { from: '2027-12-31', months: 2, odometerKm: null, next: { date: '2028-02-29', km: '' } },
  { from: '2027-01-31', months: 0, odometerKm: 0, next: { date: '', km: '2000' } },
])('$months months after $from', ({ from, next, ...servis }) => {
  const suggested = suggestNextService({
    ...servis,
    finishedAt: Date.parse(`${from}T15:00`),
    intervalKm: 2000,
  })
  expect(nextServiceTexts(suggested)).toEqual(next)
  // The round trip works although the service ended at 15:00, because the suggestion is set to
  // midnight and a date text holds no time.
  expect(readNextService(next)).toEqual(suggested)
})

// The 17th is 7 days off, the last that counts as soon; the 18th, at 8 days, is later.
test.each([
  { day: 7, due: 'overdue', phrase: 'sudah lewat 3 hari dari jadwal servis (7 Mar 2026)' },
  { day: 10, due: 'soon', phrase: 'jadwal servisnya hari ini' },
  { day: 11, due: 'soon', phrase: 'jadwal servisnya besok 11 Mar 2026' },
  { day: 17, due: 'soon', phrase: 'jadwal servisnya tanggal 17 Mar 2026' },
  { day: 18, due: 'later', phrase: 'jadwal servisnya tanggal 18 Mar 2026' },
])('late on the 10th, a service of the $day is $due', ({ day, due, phrase }) => {
  // One minute before midnight, days must be counted by the calendar: the 10th is still today, the
  // 11th is tomorrow, and the 7th is 3 days past.
  const [dueAt, now] = [march(day), march(10, 23, 59)]
  const car = { customerName: null, plate: 'B 1 A', kind: 'MOBIL', brand: null, model: null } as const
  expect(serviceDue(dueAt, now)).toBe(due)
  expect(serviceDueMessage({ ...car, shopName: 'Maju', dueAt, nextKm: 14_000, now })).toBe(
    `Halo, pengingat servis berkala: mobil B 1 A ${phrase} atau saat mencapai 14.000 km. Yuk mampir ke Maju supaya kendaraan tetap prima. Terima kasih 🙏`,
  )
})
