/*
 * Merges the separate text dictionaries into one flat record for a language, and derives from the
 * same list the type of every valid key. A new dictionary has to be imported and added to that
 * list, or its keys are neither typed nor merged. The rewordings for a computer go through the
 * same picking step but come back as a record of their own, for the caller to lay over the common
 * one. Independently of the merging, each key is sorted into one of three parts that decide when
 * its text arrives.
 */
import type { Locale } from './locale'
import { about, aboutPage } from './texts/about'
import { appointments } from './texts/booking/appointments'
import { arena } from './texts/booking/arena'
import { bengkel } from './texts/booking/bengkel'
import { booking } from './texts/booking/booking'
import { pickup } from './texts/booking/pickup'
import { queue } from './texts/booking/queue'
import { sessions } from './texts/booking/sessions'
import { staff } from './texts/booking/staff'
import { workOrders } from './texts/booking/work-orders'
import { branding } from './texts/branding'
import { cashierMoney } from './texts/cashier-money'
import { catalog } from './texts/catalog'
import { coreCatalogue } from './texts/core-catalogue'
import { coreSelling } from './texts/core-selling'
import { coreShell } from './texts/core-shell'
import { coupons } from './texts/coupons'
import { bookingDemo } from './texts/demo/booking'
import { devuveruvDemo } from './texts/demo/devuveruv'
import { preorderDemo } from './texts/demo/preorder'
import { desktop, desktopOverrides } from './texts/desktop'
import { fees } from './texts/fees'
import { helpBooking } from './texts/help/booking-pages'
import { guide } from './texts/help/guide'
import { helpKonterEmas } from './texts/help/konter-emas-pages'
import { helpKosArena } from './texts/help/kos-arena-pages'
import { helpPeopleAndSettings } from './texts/help/people-and-settings-pages'
import { helpRentalTrade } from './texts/help/rental-trade-pages'
import { helpSelling } from './texts/help/selling-pages'
import { helpSheet } from './texts/help/sheet'
import { helpShop } from './texts/help/shop-pages'
import { helpWorkOrders } from './texts/help/work-order-pages'
import { importColumns } from './texts/import-columns'
import { kasbon } from './texts/kasbon'
import { labels } from './texts/labels'
import { membership } from './texts/membership'
import { menu } from './texts/menu'
import { optionPicker } from './texts/option-picker'
import { pageSubtitles } from './texts/page-subtitles'
import { paymentSetup } from './texts/payment-setup'
import { productViews } from './texts/product-views'
import { receiptLayout } from './texts/receipt-layout'
import { reminders } from './texts/reminders'
import { reportsAgen } from './texts/reports/agen'
import { reportsBooking } from './texts/reports/booking'
import { reportsDevuveruv } from './texts/reports/devuveruv'
import { reportsFnb } from './texts/reports/fnb'
import { reports } from './texts/reports/general'
import { reportsLaundry } from './texts/reports/laundry'
import { reportsRental } from './texts/reports/rental'
import { reportsRetail } from './texts/reports/retail'
import { summaries } from './texts/reports/summaries'
import { shift } from './texts/shift'
import { stockCost } from './texts/stock-cost'
import { agen } from './texts/trades/agen'
import { bangunan } from './texts/trades/bangunan'
import { devuveruvBuy } from './texts/trades/devuveruv-buy'
import { editionWording } from './texts/trades/edition-wording'
import { emas } from './texts/trades/emas'
import { fnb } from './texts/trades/fnb'
import { konter } from './texts/trades/konter'
import { kos } from './texts/trades/kos'
import { obat } from './texts/trades/obat'
import { rental } from './texts/trades/rental'
import { tableBill } from './texts/trades/table-bill'
import { tables } from './texts/trades/tables'
import { updates } from './texts/updates'

/** Every text of the app, each key once with its Indonesian and its English wording. */
const dictionaries = [
  coreShell,
  coreSelling,
  coreCatalogue,
  catalog,
  productViews,
  optionPicker,
  paymentSetup,
  branding,
  coupons,
  membership,
  fnb,
  rental,
  booking,
  queue,
  appointments,
  workOrders,
  bookingDemo,
  editionWording,
  preorderDemo,
  devuveruvDemo,
  devuveruvBuy,
  agen,
  summaries,
  helpSheet,
  helpSelling,
  helpPeopleAndSettings,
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
  updates,
  kasbon,
  importColumns,
  fees,
  shift,
  cashierMoney,
  reminders,
  tableBill,
  staff,
  stockCost,
  about,
  aboutPage,
  menu,
  guide,
  pageSubtitles,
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

/**
 * The conditional is there to spread over a union: keyof on a union of dictionaries gives only the
 * keys they all share. For { a } | { b } that would be never, while this gives 'a' | 'b'. Extract
 * drops keys that are not strings.
 */
type KeyOf<Dictionary> = Dictionary extends unknown ? Extract<keyof Dictionary, string> : never
/**
 * A misspelt key fails to compile wherever this type is asked for. The keys of desktopOverrides do
 * not add to it, as that dictionary is not in the list.
 */
export type TextKey = KeyOf<(typeof dictionaries)[number]>

/** One language's texts as a flat record from key to text. */
export function mergeTexts(locale: Locale): Record<string, string> {
  // The dictionaries are merged in list order, so a key held twice would silently take its later
  // wording. The tests keep keys unique.
  return pickLanguage(dictionaries, locale)
}

export type TextPart = 'first' | 'rest' | 'help'

/** When a text arrives: the door's and the tabs' before the first page, a page's help when that is opened. */
export function partOf(key: string): TextPart {
  // This check comes before the one on the prefix, so a "help." key that lives in one of
  // firstTexts still counts as first. Object.hasOwn keeps inherited names such as "toString" from
  // matching. "konter.tab" is named singly, which brings it forward without listing a whole
  // dictionary.
  if (key === 'konter.tab' || firstTexts.some((dictionary) => Object.hasOwn(dictionary, key))) return 'first'
  // With the about texts, "about.title" is first, "about.what.body" is rest and "help.about.body"
  // is help. An unknown key raises no error and is sorted by its prefix alone.
  return key.startsWith('help.') ? 'help' : 'rest'
}

/**
 * Moving a key into or out of these dictionaries changes when its text arrives. Each of them must
 * also stay in the full list above, because this one only sorts keys and merges nothing. It is set
 * after partOf is declared, so partOf must not be called before this module has finished loading.
 */
const firstTexts: readonly Dictionary[] = [
  coreShell,
  coreSelling,
  coreCatalogue,
  about,
  booking,
  editionWording,
  helpSheet,
  menu,
  staff,
  pageSubtitles,
]

/** The few texts that read differently on a computer. */
export function mergeDesktopTexts(locale: Locale): Record<string, string> {
  // Holds only the reworded keys, so it cannot replace the result of mergeTexts, only be laid over
  // it.
  return pickLanguage([desktopOverrides], locale)
}

/**
 * The type parameter of KeyOf has the same name but is unrelated to this type.
 */
type Dictionary = Readonly<Record<string, readonly [id: string, en: string]>>

/**
 * Copies one language out of the pairs into a new record at each call, so a caller that changes
 * its record does not affect another's.
 */
function pickLanguage(chosen: readonly Dictionary[], locale: Locale): Record<string, string> {
  // Whatever is not 'id' reads the second column. A third language would need a third entry in
  // every pair and a choice here, or it would show English.
  const column = locale === 'id' ? 0 : 1
  const texts: Record<string, string> = {}
  for (const dictionary of chosen) {
    // For "pickup.markReady" with ['Siap', 'Ready'], 'id' stores "Siap" and 'en' stores "Ready".
    for (const [key, pair] of Object.entries(dictionary)) texts[key] = pair[column]
  }
  return texts
}
