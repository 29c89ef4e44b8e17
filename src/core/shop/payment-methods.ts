/** The ways to pay. What a method needs beyond this list, the compiler names; the tables list theirs in a CHECK. */

/** Those by which money arrives at once; several of them may pay one sale. */
export const MONEY_METHODS = ['CASH', 'QRIS_STATIC', 'TRANSFER'] as const
export type MoneyMethod = (typeof MONEY_METHODS)[number]

/** Those that a booking's deposit is taken and given back by. */
export const DEPOSIT_METHODS = ['CASH', 'TRANSFER'] as const
export type DepositMethod = (typeof DEPOSIT_METHODS)[number]

export const PAYMENT_METHODS = [...MONEY_METHODS, 'KASBON'] as const
export type PaymentMethod = (typeof PAYMENT_METHODS)[number]
