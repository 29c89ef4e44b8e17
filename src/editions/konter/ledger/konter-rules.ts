import { isBankType, type KonterType } from '../konter-types'

export interface KonterAmounts {
  type: KonterType
  /** What is moved for the customer, or the face value of what is sold. */
  amount: number
  /** The admin fee; of phone credit and bills it is only recorded. */
  fee: number
  /** What the bank or the server takes from the account for it. */
  cost: number
  /** What the customer pays for phone credit and bills; 0 for bank work. */
  price: number
}

export interface KonterEffect {
  /** Change of the drawer's cash. */
  cash: number
  /** Change of the account's balance. */
  saldo: number
  profit: number
  customerPays: number
  customerGets: number
}

export interface KonterLeg {
  /** Null is the cash drawer. */
  accountId: string | null
  amount: number
}

export function konterEffect(amounts: KonterAmounts): KonterEffect {
  const { type } = amounts
  const amount = positive(amounts.amount)
  const fee = positive(amounts.fee)
  const cost = positive(amounts.cost)
  const price = positive(amounts.price)
  if (type === 'TARIK_TUNAI') {
    return {
      cash: fee - amount,
      saldo: amount - cost,
      profit: fee - cost,
      customerPays: fee,
      customerGets: amount,
    }
  }
  const paid = isBankType(type) ? amount + fee : price
  const taken = isBankType(type) ? amount + cost : cost
  return { cash: paid, saldo: 0 - taken, profit: paid - taken, customerPays: paid, customerGets: 0 }
}

type KonterProblem = 'account' | 'amount' | 'price'

/** The first thing that keeps a new transaction from being recorded. */
export function checkKonter({
  type,
  accountId,
  amount,
  price,
}: Pick<KonterAmounts, 'type' | 'amount' | 'price'> & { accountId: string | null }): KonterProblem | null {
  if (!accountId) return 'account'
  if (isBankType(type)) return isWholeAmount(amount) ? null : 'amount'
  // A data package has no face value, so only its price is tested.
  return isWholeAmount(price) ? null : 'price'
}

/** The price that a bill gets by itself. */
export function feePrice(amount: number, fee: number): number {
  return positive(amount) + positive(fee)
}

/** What a transaction books, and where. */
export function txnMovements({ saldo, cash }: KonterEffect, accountId: string): KonterLeg[] {
  return [
    { accountId, amount: saldo },
    { accountId: null, amount: cash },
  ].filter((leg) => leg.amount !== 0)
}

export function reverseMovements(legs: readonly KonterLeg[]): KonterLeg[] {
  return legs.filter((leg) => leg.amount !== 0).map((leg) => ({ ...leg, amount: -leg.amount }))
}

/** Moves balance from one place to another; nothing when they are the same. */
export function topUpMovements(from: string | null, to: string | null, amount: number): KonterLeg[] {
  const moved = positive(amount)
  if (moved === 0 || from === to) return []
  return [
    { accountId: from, amount: -moved },
    { accountId: to, amount: moved },
  ]
}

/** What brings a booked balance to the one that the bank or server shows. */
export function adjustmentFor(balance: number, actualBalance: number): number {
  return whole(actualBalance) - whole(balance)
}

/** A mark of 0 never warns. */
export function isLowBalance(balance: number, mark: number): boolean {
  return mark > 0 && balance < mark
}

export const isWholeAmount = (amount: number) => Number.isSafeInteger(amount) && amount > 0

const whole = (amount: number) => (Number.isFinite(amount) ? Math.round(amount) : 0)

const positive = (amount: number) => Math.max(whole(amount), 0)
