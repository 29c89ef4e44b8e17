/*
 * Holds the demo shops of the booking edition as plain data, one for each booking mode. Within a
 * set the records refer to each other by key: a service to its category and add-on groups, a
 * ticket, appointment or session to its service, a booking to its customer. A key that is renamed
 * must therefore be renamed wherever it is used.
 */
import type { BookingMode } from '../../core/edition/booking-mode'
import { LAUNDRY_DEMO } from '../laundry/laundry-data'
import { demoService, type ServiceDemoSet } from '../services/service-demo'

/**
 * Walk-ins: one ticket is being served and one waits without a staff member. Tickets carry the
 * name themselves, so the set has no customers. The motor wash has the price of its smallest
 * variant, 15_000; the waiting ticket picks `besar` at 25_000. Pomade is goods rather than work,
 * so it has cost and stock but no duration.
 */
const BARBERSHOP: ServiceDemoSet = {
  categories: [
    { key: 'potong', name: 'Potong' },
    { key: 'cuci', name: 'Cuci' },
    { key: 'produk', name: 'Produk' },
  ],
  services: [
    demoService('potong', 'potong', 'Potong Rambut', 35_000, {
      durationMin: 30,
      addonGroupKeys: ['tambahan'],
    }),
    demoService('potongcuci', 'potong', 'Potong + Keramas', 45_000, {
      durationMin: 45,
      addonGroupKeys: ['tambahan'],
    }),
    demoService('jenggot', 'potong', 'Cukur Jenggot', 20_000, { durationMin: 15 }),
    demoService('motor', 'cuci', 'Cuci Motor', 15_000, {
      durationMin: 20,
      variants: [
        { key: 'kecil', name: 'Kecil', price: 15_000 },
        { key: 'besar', name: 'Besar', price: 25_000 },
      ],
    }),
    demoService('pomade', 'produk', 'Pomade', 45_000, { costPrice: 30_000, stock: 10 }),
  ],
  addonGroups: [
    {
      key: 'tambahan',
      name: 'Tambahan',
      options: [
        { name: 'Hair tonic', price: 10_000 },
        { name: 'Semir', price: 25_000 },
      ],
    },
  ],
  customers: [],
  staff: ['Asep', 'Dani'],
  capacity: 2,
  tickets: [
    { name: 'Pak Wawan', serviceKey: 'potong', staff: 'Asep', serving: true },
    { name: 'Mas Rudi', serviceKey: 'motor', variantKey: 'besar', note: 'B 1234 XYZ' },
  ],
}

/**
 * Appointments that overlap on purpose: Dewi's 60 minutes run from 10:00 to 11:00 and Intan's 45
 * from 10:30 to 11:15, which takes a capacity of 2 and two different staff. The third has no staff
 * yet. Dewi's deposit of 20_000 is a part of the 60_000 her service costs.
 */
const SALON: ServiceDemoSet = {
  categories: [
    { key: 'rambut', name: 'Rambut' },
    { key: 'perawatan', name: 'Perawatan' },
  ],
  services: [
    demoService('blow', 'rambut', 'Potong & Blow', 50_000, { durationMin: 45 }),
    demoService('creambath', 'rambut', 'Creambath', 60_000, { durationMin: 60 }),
    demoService('spa', 'rambut', 'Hair Spa', 90_000, { durationMin: 90 }),
    demoService('facial', 'perawatan', 'Facial', 75_000, { durationMin: 60 }),
    demoService('manicure', 'perawatan', 'Manicure', 40_000, { durationMin: 30 }),
  ],
  customers: [
    { key: 'dewi', name: 'Bu Dewi', phone: '081200003201' },
    { key: 'intan', name: 'Mbak Intan', phone: '081200003202' },
    { key: 'lilis', name: 'Bu Lilis', phone: '081200003203' },
  ],
  staff: ['Rina', 'Maya'],
  capacity: 2,
  appointments: [
    {
      customerKey: 'dewi',
      serviceKey: 'creambath',
      hour: 10,
      staff: 'Rina',
      deposit: { amount: 20_000, method: 'TRANSFER' },
    },
    { customerKey: 'intan', serviceKey: 'blow', hour: 10, minute: 30, staff: 'Maya' },
    { customerKey: 'lilis', serviceKey: 'facial', hour: 14 },
  ],
}

/**
 * Classes at three stages: yoga has 2 + 1 = 3 of 8 seats taken, pilates is full with 2 of 2, and
 * the last is empty. The seats belong to the session; the set's own capacity of 1 is another
 * figure, and the three sessions do not overlap.
 */
const STUDIO: ServiceDemoSet = {
  categories: [{ key: 'kelas', name: 'Kelas' }],
  services: [
    demoService('yoga', 'kelas', 'Kelas Yoga', 60_000, { durationMin: 60 }),
    demoService('pilates', 'kelas', 'Kelas Pilates', 85_000, { durationMin: 60 }),
    demoService('senam', 'kelas', 'Senam Irama', 50_000, { durationMin: 45 }),
  ],
  customers: [
    { key: 'wulan', name: 'Mbak Wulan', phone: '081200003301' },
    { key: 'bayu', name: 'Mas Bayu', phone: '081200003302' },
    { key: 'nita', name: 'Bu Nita', phone: '081200003303' },
  ],
  staff: ['Sinta', 'Gilang'],
  capacity: 1,
  sessions: [
    {
      serviceKey: 'yoga',
      hour: 8,
      capacity: 8,
      staff: 'Sinta',
      bookings: [
        { customerKey: 'wulan', seats: 2 },
        { customerKey: 'bayu', seats: 1 },
      ],
    },
    {
      serviceKey: 'pilates',
      hour: 10,
      capacity: 2,
      staff: 'Gilang',
      bookings: [{ customerKey: 'nita', seats: 2 }],
    },
    { serviceKey: 'senam', hour: 17, capacity: 15, staff: 'Sinta', bookings: [] },
  ],
}

/**
 * The record type demands a set for each mode, so a new mode does not compile without one.
 */
export const BOOKING_DEMOS: Record<BookingMode, ServiceDemoSet> = {
  WALK_IN: BARBERSHOP,
  APPOINTMENT: SALON,
  WORK_ORDER: LAUNDRY_DEMO,
  SESSION: STUDIO,
}
