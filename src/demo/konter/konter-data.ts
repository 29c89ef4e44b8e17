/*
 * Holds the sample shop of the konter demo: accounts, fee tiers, a price list, accessories and a
 * day of transactions. A transaction names its account by key and gives either a price key or an
 * amount, from which demoTxnFigures derives the fee, cost and price. Times are minutes before the
 * moment of seeding, so the data holds no dates. A changed price, tier or amount shifts the
 * balances, profit and drawer cash that the seed test expects.
 */
import type { AccountFields } from '../../editions/konter/accounts/account-store'
import { BANK_TYPES, isBankType, type KonterType } from '../../editions/konter/konter-types'
import { feeFor } from '../../editions/konter/ledger/konter-fees'
import { feePrice, type KonterAmounts } from '../../editions/konter/ledger/konter-rules'
import type { PriceItemFields, TypedFeeTier } from '../../editions/konter/tariffs/tariff-store'

/** Banks, operators and people are made up. */

interface KonterDemoTxn {
  type: KonterType
  /**
   * A key of KONTER_DEMO_ACCOUNTS, exchanged for the id of the account's row when the day is
   * written.
   */
  accountKey: string
  /** Either an item of the price list, or an amount. */
  priceKey?: string
  /**
   * Ignored when priceKey is set, and taken as 0 when both are absent.
   */
  amount?: number
  /**
   * Read only for types that are neither bank types nor priced from the list; the amount stands in
   * when it is absent.
   */
  cost?: number
  productName?: string
  destination: string
  customerName?: string
  refNo?: string
  minutesAgo: number
  voided?: boolean
}

/**
 * Cash in the drawer when the demo shift opens. After the second withdrawal the day's cash stands
 * at -920,500, so this opening leaves 579,500; one below 920,500 would take the drawer under zero.
 */
export const KONTER_DEMO_SHIFT_OPENING = 1_500_000

/**
 * The day lifts the bank account from 3,000,000 to 3,550,000, while the server falls from 750,000
 * to 266,600, below its lowBalance of 500,000.
 */
export const KONTER_DEMO_ACCOUNTS: readonly (AccountFields & { key: string })[] = [
  {
    key: 'bank',
    name: 'Rekening Bank Sejahtera',
    kind: 'BANK',
    openingBalance: 3_000_000,
    lowBalance: 1_000_000,
  },
  { key: 'server', name: 'Saldo server pulsa', kind: 'PPOB', openingBalance: 750_000, lowBalance: 500_000 },
]

/**
 * maxAmount is the upper limit of a tier, and null catches whatever lies above the last one. A
 * transfer of 1,200,000 is past the 1,000,000 tier and so pays 7500.
 */
export const KONTER_DEMO_TIERS: readonly TypedFeeTier[] = [
  ...BANK_TYPES.flatMap((type) => [
    { type, maxAmount: 1_000_000, fee: 5000 },
    { type, maxAmount: 2_500_000, fee: 7500 },
    { type, maxAmount: 5_000_000, fee: 10_000 },
    { type, maxAmount: null, fee: 15_000 },
  ]),
  { type: 'TAGIHAN', maxAmount: null, fee: 3000 },
  { type: 'TOPUP_EWALLET', maxAmount: 500_000, fee: 2000 },
  { type: 'TOPUP_EWALLET', maxAmount: null, fee: 3000 },
]

/**
 * The keys are what priceKey refers to. The margin is price less cost, whatever the nominal:
 * elang10 costs 10,250 for a nominal of 10,000 and still earns 1750 at 12,000. Data packages have
 * a nominal of 0, which also becomes the amount of their transactions.
 */
export const KONTER_DEMO_PRICES: readonly (PriceItemFields & { key: string })[] = [
  { key: 'elang10', type: 'PULSA', name: 'Elang 10rb', nominal: 10_000, cost: 10_250, price: 12_000 },
  { key: 'elang25', type: 'PULSA', name: 'Elang 25rb', nominal: 25_000, cost: 24_900, price: 27_000 },
  { key: 'elang50', type: 'PULSA', name: 'Elang 50rb', nominal: 50_000, cost: 49_600, price: 52_000 },
  { key: 'camar25', type: 'PULSA', name: 'Camar 25rb', nominal: 25_000, cost: 24_850, price: 27_000 },
  { key: 'data', type: 'PAKET_DATA', name: 'Nuri Data 10GB', nominal: 0, cost: 46_500, price: 52_000 },
  { key: 'combo', type: 'PAKET_DATA', name: 'Elang Combo 8GB', nominal: 0, cost: 61_000, price: 68_000 },
  { key: 'token20', type: 'TOKEN_PLN', name: 'Token 20rb', nominal: 20_000, cost: 20_200, price: 22_500 },
  {
    key: 'token100',
    type: 'TOKEN_PLN',
    name: 'Token 100rb',
    nominal: 100_000,
    cost: 100_200,
    price: 102_500,
  },
]

export const KONTER_DEMO_CATEGORY = 'Aksesoris HP'

export const KONTER_DEMO_PRODUCTS = [
  {
    key: 'kabel',
    name: 'Kabel data Type-C 1m',
    price: 25_000,
    costPrice: 12_000,
    stock: 15,
    barcode: '8990001000011',
  },
  {
    key: 'tg',
    name: 'Tempered glass 6,5 inci',
    price: 20_000,
    costPrice: 6000,
    stock: 30,
    barcode: '8990001000028',
  },
  {
    key: 'charger',
    name: 'Charger 2A fast charging',
    price: 55_000,
    costPrice: 32_000,
    stock: 8,
    barcode: '8990001000035',
  },
  {
    key: 'voucher',
    name: 'Voucher internet 5GB',
    price: 25_000,
    costPrice: 21_000,
    stock: 20,
    barcode: '8990001000042',
  },
] as const

/**
 * Oldest first, which is the order they are booked in. The elang25 sale of 180 minutes ago is
 * voided two minutes later, before the camar25 sale of 175 minutes ago.
 */
export const KONTER_DEMO_TXNS: readonly KonterDemoTxn[] = [
  {
    type: 'TARIK_TUNAI',
    accountKey: 'bank',
    amount: 500_000,
    destination: 'Sejahtera ****4821',
    customerName: 'Bu Sumiati',
    refNo: '7301458812',
    minutesAgo: 400,
  },
  {
    type: 'PULSA',
    accountKey: 'server',
    priceKey: 'elang50',
    destination: '0812-5550-1934',
    refNo: 'SN 0412873365',
    minutesAgo: 380,
  },
  {
    type: 'TRANSFER',
    accountKey: 'bank',
    amount: 1_200_000,
    destination: '5550184420 a.n. Dewi Lestari',
    customerName: 'Pak Wahyu',
    refNo: '7301460277',
    minutesAgo: 350,
  },
  {
    type: 'TOKEN_PLN',
    accountKey: 'server',
    priceKey: 'token100',
    destination: '14255507718',
    refNo: '4821 0937 5516 2084 7763',
    minutesAgo: 320,
  },
  {
    type: 'PAKET_DATA',
    accountKey: 'server',
    priceKey: 'data',
    destination: '0878-5550-6612',
    refNo: 'SN 0412875120',
    minutesAgo: 290,
  },
  {
    type: 'TAGIHAN',
    accountKey: 'server',
    amount: 150_000,
    cost: 151_500,
    productName: 'Iuran Jaminan Sehat',
    destination: '0001555028341',
    customerName: 'Bu Ningsih',
    refNo: 'JS-882140',
    minutesAgo: 250,
  },
  {
    type: 'TARIK_TUNAI',
    accountKey: 'bank',
    amount: 2_000_000,
    destination: 'Sejahtera ****0376',
    customerName: 'Pak Darto',
    refNo: '7301466904',
    minutesAgo: 210,
  },
  {
    type: 'PULSA',
    accountKey: 'server',
    priceKey: 'elang25',
    destination: '0813-5550-7745',
    refNo: 'SN 0412877481',
    minutesAgo: 180,
    voided: true,
  },
  {
    type: 'PULSA',
    accountKey: 'server',
    priceKey: 'camar25',
    destination: '0857-5550-7745',
    refNo: 'SN 0412877596',
    minutesAgo: 175,
  },
  {
    type: 'SETOR_TUNAI',
    accountKey: 'bank',
    amount: 750_000,
    destination: '555001027745308',
    customerName: 'Mas Rian',
    refNo: '7301471530',
    minutesAgo: 130,
  },
  {
    type: 'TOPUP_EWALLET',
    accountKey: 'server',
    amount: 100_000,
    cost: 100_500,
    productName: 'Dompet Nusa',
    destination: '0821-5550-3308',
    refNo: 'DN-550917',
    minutesAgo: 90,
  },
  { type: 'PULSA', accountKey: 'server', priceKey: 'elang10', destination: '0852-5550-9021', minutesAgo: 45 },
]

/** The amounts that the counter's form would find by itself. */
export function demoTxnFigures(txn: KonterDemoTxn): KonterAmounts & { productName: string | null } {
  const { type, priceKey, amount = 0, productName = null } = txn
  if (priceKey !== undefined) {
    const item = KONTER_DEMO_PRICES.find(({ key }) => key === priceKey)
    // A mistyped key stops the seeding here instead of booking a sale without figures.
    if (!item) throw new Error(`Konter demo: unknown price ${priceKey}`)
    // A priced item earns through its margin, so the fee is 0; elang50 gives 52,000 - 49,600 =
    // 2400.
    return { type, amount: item.nominal, fee: 0, cost: item.cost, price: item.price, productName: item.name }
  }
  const tiers = KONTER_DEMO_TIERS.filter((tier) => tier.type === type)
  // Only tiers of the same type are compared, and where none applies the fee is 0. A top-up of
  // 100,000 is within the 500,000 tier and pays 2000.
  const fee = feeFor(tiers, amount) ?? 0
  // Bank types earn the fee alone, so cost and price stay 0: the withdrawal of 500,000 adds 5000
  // to the profit.
  if (isBankType(type)) return { type, amount, fee, cost: 0, price: 0, productName }
  // The bill of 150,000 pays a fee of 3000, which makes its price 153,000; with a cost of 151,500
  // it earns 1500.
  return { type, amount, fee, cost: txn.cost ?? amount, price: feePrice(amount, fee), productName }
}
