import { parseRupiah } from '../../../core/format/money'
import type { KonterAccount } from '../accounts/account-store'
import { accountsFor, isBankType, type KonterType, usesFeeTiers } from '../konter-types'
import { feeFor } from '../ledger/konter-fees'
import { checkKonter, feePrice, konterEffect } from '../ledger/konter-rules'
import type { KonterTxnInput } from '../ledger/txn-store'
import type { KonterPriceItem, TypedFeeTier } from '../tariffs/tariff-store'

/** A new transaction as it is typed. Amounts are digits. */
export interface TxnDraft {
  type: KonterType
  /** Null is the account that suits the type best. */
  accountId: string | null
  amount: string
  /** These three are null for as long as they follow the amount by themselves. */
  fee: string | null
  cost: string | null
  price: string | null
  priceItemId: string | null
  productName: string
  destination: string
  customerName: string
  customerPhone: string
  refNo: string
  note: string
}

export interface CounterSetup {
  accounts: readonly KonterAccount[]
  tiers: readonly TypedFeeTier[]
  priceItems: readonly KonterPriceItem[]
}

export type TxnQuote = ReturnType<typeof quoteTxn>

export function emptyTxnDraft(type: KonterType): TxnDraft {
  return {
    ...typeChosen(type),
    amount: '',
    destination: '',
    customerName: '',
    customerPhone: '',
    refNo: '',
    note: '',
  }
}

/** What belongs to the customer stays: the amount, the destination, their name. */
export function typeChosen(type: KonterType) {
  return { type, accountId: null, fee: null, cost: null, price: null, priceItemId: null, productName: '' }
}

export function itemChosen({ id, name, nominal, cost, price }: KonterPriceItem): Partial<TxnDraft> {
  return {
    priceItemId: id,
    productName: name,
    amount: String(nominal),
    cost: cost > 0 ? String(cost) : null,
    price: String(price),
    fee: null,
  }
}

/**
 * Credit of another sum is another product: at the price that was typed or chosen for the last one, 100,000 would be
 * sold for that of 50,000. An item without a sum of its own, such as a data package, stays with its price.
 */
export function amountTyped(
  amount: string,
  draft: Pick<TxnDraft, 'type' | 'amount'>,
  chosen: KonterPriceItem | undefined,
): Partial<TxnDraft> {
  if (chosen ? chosen.nominal === 0 || chosen.nominal === Number(amount) : amount === draft.amount)
    return { amount }
  // What the bank takes of a transfer goes by no sum.
  const ofLast = isBankType(draft.type) ? {} : { cost: null, price: null }
  return { amount, ...ofLast, ...(chosen && { priceItemId: null, productName: '' }) }
}

/** The price follows a fee that is typed. */
export const feeTyped = (fee: string): Partial<TxnDraft> => ({ fee, price: null })

/** What the draft would record, and what that does to drawer and account. */
export function quoteTxn(draft: TxnDraft, { accounts, tiers }: Omit<CounterSetup, 'priceItems'>) {
  const { type, productName, destination, customerName, customerPhone, refNo, note } = draft
  const isBank = isBankType(type)
  const amount = typedOr(draft.amount, 0)
  const tierFee = usesFeeTiers(type)
    ? feeFor(
        tiers.filter((tier) => tier.type === type),
        amount,
      )
    : null
  const fee = typedOr(draft.fee, tierFee ?? 0)
  const typedCost = parseRupiah(draft.cost ?? '')
  const account = accounts.find(({ id }) => id === draft.accountId) ?? accountsFor(type, accounts)[0]
  const input: KonterTxnInput = {
    type,
    accountId: account?.id ?? '',
    amount,
    // A price of its own holds all that the customer pays: the slip must not name a fee beside it.
    fee: isBank || draft.price === null ? fee : 0,
    cost: typedCost ?? (isBank ? 0 : amount),
    price: isBank ? 0 : typedOr(draft.price, feePrice(amount, fee)),
    feeManual: draft.fee !== null,
    productName,
    destination,
    customerName,
    customerPhone,
    refNo,
    note,
  }
  // Without a nominal either, nobody knows what the server takes.
  const needsCost = !isBank && typedCost === null && amount === 0
  const problem = checkKonter(input) ?? (needsCost ? 'cost' : null)
  return { input, tierFee, effect: konterEffect(input), problem }
}

const typedOr = (typed: string | null, automatic: number) =>
  typed === null ? automatic : (parseRupiah(typed) ?? 0)
