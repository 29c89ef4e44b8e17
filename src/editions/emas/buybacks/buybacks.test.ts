/*
 * Follows a buyback from the search for a sold ring through the form and the offer to the stored
 * record and its printed slip. The tests that need a shop open their own database and let
 * `bringBack` sell the ring and fill the form; `pay` then takes the same steps from form to store
 * for each of them. The clock stands still on one morning, because rates, document numbers and
 * printed dates depend on the day.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ShopDatabase } from '../../../core/database/database'
import { runAs } from '../../../core/testing/test-edition'
import { addCustomer } from '../../../customers/testing/customer-fixtures'
import { cancelOrder } from '../../../sales/orders/cancel-order'
import { addGoldPiece, openGoldShop } from '../../../sales/testing/gold-fixtures'
import { fileContent } from '../../../sales/testing/sale-fixtures'
import { listKadars } from '../rates/kadar-store'
import { todayRateBook } from '../sale/gold-rate-store'
import { DEFAULT_GOLD_SETTINGS } from '../sale/gold-settings'
import { sellGold } from '../testing/sell-gold'
import {
  type BuybackDraft,
  buybackInputOf,
  missingIn,
  newBuybackDraft,
  offerOf,
  quoteOf,
  withKadar,
  withPiece,
} from './buyback-draft'
import { findSoldPieces, getBuyback, listBuybacks, saveBuyback } from './buyback-record-store'
import { buildBuybackSlip } from './buyback-slip'

// Months count from 0, so 2 is March. The numbers `BB-20260310-001` and `S-20260310-00001` and the
// printed `09:05` rest on this moment.
beforeEach(() => {
  runAs('emas')
  vi.setSystemTime(new Date(2026, 2, 10, 9, 5))
})
afterEach(() => void vi.useRealTimers())

/**
 * Terms without kadars or rates are enough here, since a new draft reads nothing but the settings.
 * The tests spread this draft and never change it.
 */
const EMPTY = newBuybackDraft({ kadars: [], settings: DEFAULT_GOLD_SETTINGS, book: new Map() })

/** A ring that Tini bought, as the form holds it once it is found. */
async function bringBack(db: ShopDatabase) {
  const customer = await addCustomer(db, { name: 'Tini' })
  const sale = await sellGold(db, [await addGoldPiece(db)], { customerId: customer.id })
  // Spaces and small letters are on purpose: the search trims its text and compares codes without
  // regard to case, so this finds `EM00001`.
  const [piece] = await findSoldPieces(db, ' em00001 ')
  if (!piece) throw new Error('The ring was not found')
  const terms = {
    kadars: await listKadars(db),
    settings: DEFAULT_GOLD_SETTINGS,
    book: await todayRateBook(db),
  }
  // `withPiece` gives just the fields that the piece decides; the cut, the method and the others
  // stay as in the empty form.
  return { sale, piece, terms, draft: { ...EMPTY, ...withPiece(EMPTY, piece, terms) } }
}

async function pay(db: ShopDatabase, draft: BuybackDraft) {
  // An incomplete form throws its own error, so a test that expects a refusal from the store
  // cannot pass by a gap in the draft.
  const offer = offerOf(draft, await listKadars(db))
  if (!offer) throw new Error('The form is not complete')
  return saveBuyback(db, buybackInputOf(offer, draft, null))
}

// The gold is worth 3.25 g x 1,000,000 = 3,250,000 before the cut. In the first row 5 % takes
// 162,500 and the fixed amount 50,000 more, which leaves 3,037,500. A cut beyond the whole value
// leaves 0 and not a debt, and a negative or unreadable percent counts as none.
test.each([
  { cutPercent: '5', cutAmount: '50000', total: 3_037_500 },
  { cutPercent: '2,5', cutAmount: '', total: 3_168_750 },
  { cutPercent: '2%', cutAmount: '', total: 3_185_000 },
  { cutPercent: '150', cutAmount: '', total: 0 },
  { cutPercent: '-3', cutAmount: '', total: 3_250_000 },
  { cutPercent: 'abc', cutAmount: '', total: 3_250_000 },
  { cutPercent: '', cutAmount: '9000000', total: 0 },
])('a cut of "$cutPercent" % and "$cutAmount" leaves $total', ({ total, ...cuts }) => {
  expect(quoteOf({ ...EMPTY, weight: '3,25', rate: '1000000', ...cuts })?.total).toBe(total)
})

test('a found piece fills the form, and a bargained rate stays until the kadar changes', async () => {
  const { draft, piece, terms } = await bringBack(await openGoldShop())
  expect(draft).toMatchObject({
    description: 'Cincin',
    kadarId: 'k',
    weight: '2',
    rate: '920000',
    seller: 'Tini',
  })
  // No change at all comes back for the same kadar, so spreading it over the draft keeps a rate
  // typed by hand.
  expect(withKadar(draft, 'k', terms.book)).toEqual({})
  expect(withKadar(draft, 'unrated', terms.book).rate).toBe('')
  // The stored id no longer matches, so the kadar is found by its name.
  expect(withPiece(EMPTY, { ...piece, kadarId: 'deleted' }, terms).kadarId).toBe('k')
  const nobodys = { ...piece, customerName: null }
  // The seller still equals the customer of the piece picked before, so it is cleared; a name that
  // was typed differently, as in the next line, stays.
  expect(withPiece(draft, nobodys, terms).seller).toBe('')
  expect(withPiece({ ...draft, seller: 'Ibu Tini' }, nobodys, terms).seller).toBe('Ibu Tini')
  // Weight and rate would still give a quote, but gold said to be from this shop needs its piece.
  expect(offerOf({ ...draft, piece: null }, terms.kadars)).toBeNull()
})

test('until an offer is whole, the first thing that it lacks is named', async () => {
  const { draft, terms } = await bringBack(await openGoldShop())
  const lacking = (change: Partial<BuybackDraft>) => missingIn({ ...draft, ...change }, terms.kadars)
  expect(lacking({})).toBeNull()
  expect(missingIn(EMPTY, terms.kadars)).toBe('piece')
  // With two gaps at once, the one that comes first in the form is named.
  expect(lacking({ description: ' ', weight: '' })).toBe('description')
  expect(lacking({ kadarId: 'deleted' })).toBe('kadar')
  expect(lacking({ weight: '2 buah' })).toBe('weight')
  expect(lacking({ rate: '' })).toBe('rate')
  expect(lacking({ source: 'OUTSIDE', piece: null })).toBeNull()
})

test('a piece is bought back once, and is then found as such', async () => {
  const db = await openGoldShop()
  const { draft, sale } = await bringBack(db)
  // With no typed seller the list falls back to the name of the customer, and a transfer counts no
  // cash as paid.
  const { number } = await pay(db, { ...draft, seller: '', method: 'TRANSFER' })
  // The refusal carries the number of the first buyback.
  await expect(pay(db, draft)).rejects.toMatchObject({ reason: 'already-bought', number })
  expect(await findSoldPieces(db, sale.number.toLowerCase())).toMatchObject([{ boughtBack: number }])
  // 2 g x 920,000 = 1,840,000, with no cut. The ring goes on sale again under a code of its own,
  // after `EM00001`.
  expect(await listBuybacks(db)).toMatchObject([
    { customerName: 'Tini', orderNumber: sale.number, total: 1_840_000, cashPaid: 0, resaleCode: 'EM00002' },
  ])
})

test('a piece whose sale was canceled meanwhile is not paid for', async () => {
  const db = await openGoldShop()
  const { draft, sale } = await bringBack(db)
  await cancelOrder(db, { orderId: sale.id, reason: null, userId: null })
  // Comparing the content from before and after shows that the refused buyback left nothing half
  // written.
  const before = await fileContent(db)
  await expect(pay(db, draft)).rejects.toMatchObject({ reason: 'returned' })
  expect(await fileContent(db)).toBe(before)
  expect(await findSoldPieces(db, 'EM00001')).toEqual([])
})

test('the slip cuts no figure, however heavy the gold', async () => {
  const db = await openGoldShop()
  const { draft } = await bringBack(db)
  // The typed weight of 100 g takes the place of the 2 g that were sold. 100 x 1,050,000 is
  // 105,000,000, and 2.125 % of it is 2,231,250.
  const { id } = await pay(db, {
    ...draft,
    weight: '100',
    rate: '1050000',
    cutPercent: '2,125',
    note: 'Penyok',
  })
  const buyback = await getBuyback(db, id)
  if (!buyback) throw new Error('It was not stored')
  // The empty name and phone and the blank line in the address must leave no empty rows at the
  // head.
  const slip = { ...buyback, shop: { shopName: '', shopAddress: 'Pasar Baru\n\nBlok A', shopPhone: '' } }
  const texts = (data: typeof slip, width: number) => buildBuybackSlip(data, width).map(({ text }) => text)

  // `100,000 g x 1.050.000` has 21 characters and `105.000.000` has 11: together they fill all 32
  // columns with no space between, so the amount moves to a line of its own.
  expect(texts(slip, 32).slice(0, 22)).toEqual([
    'Pasar Baru',
    'Blok A',
    '--------------------------------',
    'NOTA BELI KEMBALI EMAS',
    '--------------------------------',
    'No               BB-20260310-001',
    'Tgl             10/03/2026 09:05',
    'Penjual                     Tini',
    'Asal               Nota toko ini',
    'Nota asal       S-20260310-00001',
    '--------------------------------',
    'Cincin',
    '22K (916)              100,000 g',
    '100,000 g x 1.050.000',
    '                     105.000.000',
    'Potongan 2,13%+       -2.231.250',
    '--------------------------------',
    'TOTAL             Rp 102.768.750',
    'Bayar                      Tunai',
    'Status: dijual lagi (second)',
    'Catatan: Penyok',
    '--------------------------------',
  ])
  // On 48 columns both fit in one row. With no cash paid, the status follows the traded amount
  // directly.
  const traded = texts({ ...slip, method: 'TRADE', tradeAmount: 5000, cashPaid: 0 }, 48).join('\n')
  expect(traded).toMatch(/x 1\.050\.000 +105\.000\.000\n/)
  expect(traded).toMatch(/Tukar tambah\nDipakai belanja +5\.000\nStatus/)
})
