import type { Locale } from './locale'
import { about, aboutPage } from './texts/about'
import { agen } from './texts/agen'
import { appt } from './texts/appt'
import { arena } from './texts/arena'
import { bangunan } from './texts/bangunan'
import { bengkel } from './texts/bengkel'
import { booking } from './texts/booking'
import { bookingDemo } from './texts/booking-demo'
import { branding } from './texts/branding'
import { cashierMoney } from './texts/cashier-money'
import { catalog } from './texts/catalog'
import { coreCatalogue } from './texts/core-catalogue'
import { coreSelling } from './texts/core-selling'
import { coreShell } from './texts/core-shell'
import { coupons } from './texts/coupons'
import { desktop, desktopOverrides } from './texts/desktop'
import { devuveruvBuy } from './texts/devuveruv-buy'
import { devuveruvDemo } from './texts/devuveruv-demo'
import { editionWording } from './texts/edition-wording'
import { emas } from './texts/emas'
import { fees } from './texts/fees'
import { fnb } from './texts/fnb'
import { followups } from './texts/followups'
import { guide } from './texts/guide'
import { helpA } from './texts/help-a'
import { helpB } from './texts/help-b'
import { helpBooking } from './texts/help-booking'
import { helpKonterEmas } from './texts/help-konter-emas'
import { helpKosArena } from './texts/help-kos-arena'
import { helpRentalTrade } from './texts/help-rental-trade'
import { helpShop } from './texts/help-shop'
import { helpUi } from './texts/help-ui'
import { helpWorkOrders } from './texts/help-work-orders'
import { konter } from './texts/konter'
import { kos } from './texts/kos'
import { labels } from './texts/labels'
import { membership } from './texts/membership'
import { menu } from './texts/menu'
import { obat } from './texts/obat'
import { paymentSetup } from './texts/payment-setup'
import { picker } from './texts/picker'
import { pickup } from './texts/pickup'
import { polish } from './texts/polish'
import { preorderDemo } from './texts/preorder-demo'
import { queue } from './texts/queue'
import { receiptLayout } from './texts/receipt-layout'
import { reminders } from './texts/reminders'
import { rental } from './texts/rental'
import { reports } from './texts/reports'
import { reportsAgen } from './texts/reports-agen'
import { reportsBooking } from './texts/reports-booking'
import { reportsDevuveruv } from './texts/reports-devuveruv'
import { reportsFnb } from './texts/reports-fnb'
import { reportsLaundry } from './texts/reports-laundry'
import { reportsRental } from './texts/reports-rental'
import { reportsRetail } from './texts/reports-retail'
import { sessions } from './texts/sessions'
import { shift } from './texts/shift'
import { staff } from './texts/staff'
import { stockcost } from './texts/stockcost'
import { subtitle } from './texts/subtitle'
import { tableBill } from './texts/table-bill'
import { tables } from './texts/tables'
import { views } from './texts/views'
import { wo } from './texts/wo'

/** Every text of the app, each key once with its Indonesian and its English wording. */
const dictionaries = [
  coreShell,
  coreSelling,
  coreCatalogue,
  catalog,
  views,
  picker,
  paymentSetup,
  branding,
  coupons,
  membership,
  fnb,
  rental,
  booking,
  queue,
  appt,
  wo,
  bookingDemo,
  editionWording,
  preorderDemo,
  devuveruvDemo,
  devuveruvBuy,
  agen,
  polish,
  helpUi,
  helpA,
  helpB,
  helpBooking,
  helpKonterEmas,
  helpKosArena,
  helpRentalTrade,
  helpShop,
  helpWorkOrders,
  labels,
  tables,
  pickup,
  sessions,
  followups,
  fees,
  shift,
  cashierMoney,
  reminders,
  tableBill,
  staff,
  stockcost,
  about,
  aboutPage,
  menu,
  guide,
  subtitle,
  receiptLayout,
  reports,
  reportsRetail,
  reportsFnb,
  reportsBooking,
  reportsRental,
  reportsLaundry,
  reportsAgen,
  reportsDevuveruv,
  desktop,
  arena,
  emas,
  kos,
  obat,
  konter,
  bengkel,
  bangunan,
] as const

type KeyOf<Dictionary> = Dictionary extends unknown ? Extract<keyof Dictionary, string> : never
export type TextKey = KeyOf<(typeof dictionaries)[number]>

/** One language's texts as a flat record from key to text. */
export function mergeTexts(locale: Locale): Record<string, string> {
  return pickLanguage(dictionaries, locale)
}

export type TextPart = 'first' | 'rest' | 'help'

/** When a text arrives: the door's and the tabs' before the first page, a page's help when that is opened. */
export function partOf(key: string): TextPart {
  if (key === 'konter.tab' || firstTexts.some((dictionary) => Object.hasOwn(dictionary, key))) return 'first'
  return key.startsWith('help.') ? 'help' : 'rest'
}

const firstTexts: readonly Dictionary[] = [
  coreShell,
  coreSelling,
  coreCatalogue,
  about,
  booking,
  editionWording,
  helpUi,
  menu,
  staff,
  subtitle,
]

/** The few texts that read differently on a computer. */
export function mergeDesktopTexts(locale: Locale): Record<string, string> {
  return pickLanguage([desktopOverrides], locale)
}

type Dictionary = Readonly<Record<string, readonly [id: string, en: string]>>

function pickLanguage(chosen: readonly Dictionary[], locale: Locale): Record<string, string> {
  const column = locale === 'id' ? 0 : 1
  const texts: Record<string, string> = {}
  for (const dictionary of chosen) {
    for (const [key, pair] of Object.entries(dictionary)) texts[key] = pair[column]
  }
  return texts
}
