/*
 * Lists the demo content of a workshop: mechanics, labour and goods, customers, their vehicles and
 * five work orders. The entries link by text: a work order names its vehicle by plate and its
 * labour and parts by item key, and a vehicle names its owner by customer key. The compiler checks
 * the mechanic and the status, while plates and keys are plain strings that have to be kept in
 * step by hand.
 */
import type { WorkOrderStatus } from '../../editions/workorder/orders/work-order-rules'

/** A small motorbike workshop. All names, makes and plates are made up. */

export const BENGKEL_DEMO_STAFF = ['Agus', 'Dedi'] as const

export const BENGKEL_DEMO_CATEGORIES = [
  { key: 'jasa', name: 'Jasa servis' },
  { key: 'oli', name: 'Oli' },
  { key: 'part', name: 'Sparepart' },
]

interface DemoItem {
  key: string
  category: string
  name: string
  unit: string
  price: number
  /** Labour has neither cost nor stock. */
  costPrice: number | null
  stock: number | null
}

/**
 * Must stand above the list below, which calls it while the module loads. The function item can
 * stay at the end, because function declarations are hoisted.
 */
const labour = (key: string, name: string, price: number) => item(key, 'jasa', name, 'pcs', price, null, null)

/**
 * Keys are unique across labour and goods, since a work order names both in one array.
 */
export const BENGKEL_DEMO_ITEMS: readonly DemoItem[] = [
  labour('ringan', 'Servis Ringan', 45_000),
  labour('besar', 'Servis Besar', 120_000),
  labour('gantioli', 'Jasa Ganti Oli', 10_000),
  labour('tuneup', 'Tune Up', 75_000),
  item('oliskuter', 'oli', 'Oli Lajura Skuter 0,8 L', 'botol', 52_000, 44_000, 24),
  item('olimatik', 'oli', 'Oli Gesitra Matik 0,8 L', 'botol', 48_000, 40_000, 18),
  item('kampasdepan', 'part', 'Kampas Rem Depan', 'set', 45_000, 32_000, 10),
  item('kampasbelakang', 'part', 'Kampas Rem Belakang', 'set', 40_000, 28_000, 8),
  item('busi', 'part', 'Busi Percika P7', 'pcs', 22_000, 15_000, 30),
  item('bandalam', 'part', 'Ban Dalam Ring 17', 'pcs', 35_000, 25_000, 12),
]

export const BENGKEL_DEMO_CUSTOMERS = [
  { key: 'hendra', name: 'Pak Hendra', phone: '0812-0000-0701' },
  { key: 'rina', name: 'Mbak Rina', phone: '0812-0000-0702' },
  { key: 'slamet', name: 'Pak Slamet', phone: '0812-0000-0703' },
  { key: 'yuni', name: 'Bu Yuni', phone: '0812-0000-0704' },
]

interface DemoVehicle {
  /** Also its key. */
  plate: string
  /**
   * Key of a customer, who may own several vehicles.
   */
  owner: string
  brand: string
  model: string
  year: number
  odometerKm: number
  /**
   * When the next service is due, by day and by distance. A negative inDays lies in the past. In
   * the three entries that have it, km is 2,000 above the odometer: 41,200 gives 43,200.
   */
  next?: { inDays: number; km: number }
}

export const BENGKEL_DEMO_VEHICLES: readonly DemoVehicle[] = [
  { plate: 'B 3412 KLM', owner: 'hendra', brand: 'Arunika', model: 'Lincah', year: 2019, odometerKm: 23_450 },
  { plate: 'B 6027 TRS', owner: 'rina', brand: 'Bayuna', model: 'Luwes', year: 2021, odometerKm: 15_200 },
  {
    plate: 'F 4580 GH',
    owner: 'slamet',
    brand: 'Arunika',
    model: 'Tangkas',
    year: 2016,
    odometerKm: 41_200,
    next: { inDays: -3, km: 43_200 },
  },
  {
    plate: 'B 5193 WPA',
    owner: 'yuni',
    brand: 'Bayuna',
    model: 'Anggun',
    year: 2020,
    odometerKm: 18_800,
    next: { inDays: 1, km: 20_800 },
  },
  {
    plate: 'F 2764 JN',
    owner: 'slamet',
    brand: 'Arunika',
    model: 'Jelajah',
    year: 2018,
    odometerKm: 30_100,
    next: { inDays: 60, km: 32_100 },
  },
]

/**
 * One visit to the workshop. Its arrival is given by daysAgo and hour, and the list below has to
 * run forward in time: 64 and 60 days ago, then today at 8, 9 and 10.
 */
export interface DemoServis {
  plate: string
  status: Exclude<WorkOrderStatus, 'CANCELED'>
  daysAgo: number
  hour: number
  /**
   * Taken from the staff list, whose const assertion keeps the names as literal types, so a name
   * that is not listed there does not compile.
   */
  mechanic: (typeof BENGKEL_DEMO_STAFF)[number]
  complaint: string
  /** One of each. */
  items: readonly string[]
  /**
   * Set on one order: 50,000 against labour and parts of 75,000 + 45,000 = 120,000.
   */
  deposit?: number
}

/** In the order in which they came in, which is that of their numbers. */
export const BENGKEL_DEMO_SERVIS: readonly DemoServis[] = [
  {
    plate: 'F 4580 GH',
    status: 'PICKED_UP',
    daysAgo: 64,
    hour: 11,
    mechanic: 'Dedi',
    complaint: 'Ganti oli dan ban belakang bocor',
    items: ['gantioli', 'oliskuter', 'bandalam'],
  },
  {
    plate: 'B 5193 WPA',
    status: 'PICKED_UP',
    daysAgo: 60,
    hour: 14,
    mechanic: 'Agus',
    complaint: 'Servis ringan',
    items: ['ringan', 'oliskuter'],
  },
  {
    plate: 'F 2764 JN',
    status: 'READY',
    daysAgo: 0,
    hour: 8,
    mechanic: 'Agus',
    complaint: 'Servis besar rutin',
    items: ['besar', 'olimatik', 'kampasbelakang'],
  },
  {
    plate: 'B 3412 KLM',
    status: 'IN_PROGRESS',
    daysAgo: 0,
    hour: 9,
    mechanic: 'Agus',
    complaint: 'Tarikan berat, sekalian ganti oli',
    items: ['ringan', 'oliskuter', 'busi'],
  },
  {
    plate: 'B 6027 TRS',
    status: 'RECEIVED',
    daysAgo: 0,
    hour: 10,
    mechanic: 'Dedi',
    complaint: 'Rem depan bunyi',
    items: ['tuneup', 'kampasdepan'],
    deposit: 50_000,
  },
]

/**
 * Keeps each item of the table to one row. The arguments go by position, with price before
 * costPrice, and swapping those two numbers would still compile.
 */
function item(
  key: string,
  category: string,
  name: string,
  unit: string,
  price: number,
  costPrice: number | null,
  stock: number | null,
): DemoItem {
  return { key, category, name, unit, price, costPrice, stock }
}
