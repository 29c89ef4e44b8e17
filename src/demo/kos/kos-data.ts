/**
 * Describes the sample boarding house that the kos seed turns into rooms, contracts and bills.
 * Tenants and rooms are joined by key, and the rent and deposit both come from the room's price.
 * Dates are distances from the moment of seeding, so the number of bills depends on the day it
 * runs. Room 2c is under repair and has no tenant.
 */
export interface DemoRoom {
  key: string
  name: string
  price: number
  facilities: string
  repair?: true
}

export interface DemoTenant {
  name: string
  phone: string
  idNumber: string | null
  roomKey: string
  /**
   * Counted back from the billing day in the current month: 6 with billing day 1, seeded on 20
   * March, starts the contract on 1 September and gives seven bills.
   */
  monthsAgo: number
  /** Of a tenant who has left. */
  monthsStayed?: number
  /** A day of the month, or the one that it was so many days ago. */
  billing: { day: number } | { daysAgo: number }
  /**
   * Added to the start of a period to get its due date: 15 March and 5 days make 20 March.
   */
  dueDays: number
  /** The deposit is one month's rent; the bills are paid the same way. */
  depositMethod: 'CASH' | 'TRANSFER'
  /** The least that the meter shows in a month, where electricity is billed. */
  kwh?: number
  /** What has become of the last bill. */
  plan: 'paid' | 'late' | 'partial'
}

/**
 * The price of one kWh, so a month of 66 kWh adds 99,000 to the bill.
 */
export const KOS_DEMO_KWH_PRICE = 1500

const COOLED = 'AC, kamar mandi dalam, kasur, lemari'
const OWN_BATH = 'Kipas angin, kamar mandi dalam'
const SHARED_BATH = 'Kipas angin, kamar mandi luar'

export const KOS_DEMO_ROOMS: readonly DemoRoom[] = [
  { key: '1a', name: 'Kamar 1A', price: 1_200_000, facilities: COOLED },
  { key: '1b', name: 'Kamar 1B', price: 1_200_000, facilities: COOLED },
  { key: '1c', name: 'Kamar 1C', price: 950_000, facilities: OWN_BATH },
  { key: '1d', name: 'Kamar 1D', price: 950_000, facilities: OWN_BATH },
  { key: '2a', name: 'Kamar 2A', price: 850_000, facilities: SHARED_BATH },
  { key: '2b', name: 'Kamar 2B', price: 850_000, facilities: SHARED_BATH },
  { key: '2c', name: 'Kamar 2C', price: 850_000, facilities: SHARED_BATH, repair: true },
  { key: '2d', name: 'Kamar 2D', price: 900_000, facilities: 'Kipas angin, jendela besar, kamar mandi luar' },
  { key: 'rb', name: 'Rumah Kontrakan B', price: 2_000_000, facilities: '2 kamar tidur, dapur, carport' },
]

/**
 * Room 1c was billed 20 days ago with 5 days to pay, so its bill is overdue on any date, while 1d,
 * billed yesterday with 7 days, is still in time. Billing day 31 moves to the end of a shorter
 * month, such as 28 February.
 */
export const KOS_DEMO_TENANTS: readonly DemoTenant[] = [
  {
    name: 'Anindya Larasati',
    phone: '081200000701',
    idNumber: '9901014103000001',
    roomKey: '1a',
    monthsAgo: 6,
    billing: { day: 1 },
    dueDays: 5,
    depositMethod: 'TRANSFER',
    plan: 'paid',
  },
  {
    name: 'Bagas Wicaksana',
    phone: '081200000702',
    idNumber: '9901011207990002',
    roomKey: '1b',
    monthsAgo: 5,
    billing: { day: 10 },
    dueDays: 5,
    depositMethod: 'CASH',
    kwh: 85,
    plan: 'paid',
  },
  {
    name: 'Candra Mahardi',
    phone: '081200000703',
    idNumber: '9901012311010003',
    roomKey: '1c',
    monthsAgo: 4,
    billing: { daysAgo: 20 },
    dueDays: 5,
    depositMethod: 'CASH',
    plan: 'late',
  },
  {
    name: 'Dwi Kartikasari',
    phone: '081200000704',
    idNumber: '9901015805020004',
    roomKey: '1d',
    monthsAgo: 3,
    billing: { daysAgo: 1 },
    dueDays: 7,
    depositMethod: 'TRANSFER',
    kwh: 60,
    plan: 'partial',
  },
  {
    name: 'Endra Saputra',
    phone: '081200000705',
    idNumber: '9901010909980005',
    roomKey: '2a',
    monthsAgo: 4,
    billing: { day: 31 },
    dueDays: 3,
    depositMethod: 'CASH',
    plan: 'paid',
  },
  {
    name: 'Fitria Ningrum',
    phone: '081200000706',
    idNumber: '9901016702030006',
    roomKey: '2b',
    monthsAgo: 2,
    billing: { day: 15 },
    dueDays: 5,
    depositMethod: 'TRANSFER',
    plan: 'paid',
  },
  {
    name: 'Keluarga Pak Gunarto',
    phone: '081200000707',
    idNumber: '9901011406850007',
    roomKey: 'rb',
    monthsAgo: 6,
    billing: { day: 5 },
    dueDays: 7,
    depositMethod: 'TRANSFER',
    plan: 'paid',
  },
]

/**
 * Kept out of the list above so that the tenant count leaves it out, although its four bills are
 * counted. It moved out a month before the current billing day, which leaves room 2d free.
 */
export const KOS_DEMO_FORMER: DemoTenant = {
  name: 'Hesti Wulansari',
  phone: '081200000708',
  idNumber: null,
  roomKey: '2d',
  monthsAgo: 5,
  monthsStayed: 4,
  billing: { day: 1 },
  dueDays: 5,
  depositMethod: 'CASH',
  plan: 'paid',
}
