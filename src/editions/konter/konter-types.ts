/** The vocabulary of the counter: what it does, and through which kinds of account. */

export const BANK_TYPES = ['TARIK_TUNAI', 'TRANSFER', 'SETOR_TUNAI'] as const
export const PPOB_TYPES = ['PULSA', 'PAKET_DATA', 'TOKEN_PLN', 'TAGIHAN', 'TOPUP_EWALLET'] as const
/**
 * Joined from the two lists, so a type added to either also enters KonterType and passes
 * isKonterType.
 */
export const KONTER_TYPES = [...BANK_TYPES, ...PPOB_TYPES] as const

type BankType = (typeof BANK_TYPES)[number]
export type PpobType = (typeof PPOB_TYPES)[number]
export type KonterType = (typeof KONTER_TYPES)[number]

/** The types that offer price items; a bill never does. */
const PRICE_LIST_TYPES: readonly KonterType[] = ['PULSA', 'PAKET_DATA', 'TOKEN_PLN', 'TOPUP_EWALLET']

/**
 * TOKEN_PLN and TOPUP_EWALLET stand here and among the price list types as well, so the two tests
 * below do not exclude each other.
 */
export const FEE_TIER_TYPES: readonly KonterType[] = [
  'TARIK_TUNAI',
  'TRANSFER',
  'SETOR_TUNAI',
  'TAGIHAN',
  'TOKEN_PLN',
  'TOPUP_EWALLET',
]

export const ACCOUNT_KINDS = ['BANK', 'PPOB', 'EWALLET'] as const
export type AccountKind = (typeof ACCOUNT_KINDS)[number]

export function isKonterType(value: unknown): value is KonterType {
  // Compares one by one because `value` is unknown, which includes() on the typed list would not
  // accept.
  return KONTER_TYPES.some((type) => type === value)
}

export function isBankType(type: KonterType): type is BankType {
  return BANK_TYPES.some((bankType) => bankType === type)
}

export const usesPriceList = (type: KonterType): boolean => PRICE_LIST_TYPES.includes(type)

export const usesFeeTiers = (type: KonterType): boolean => FEE_TIER_TYPES.includes(type)

/**
 * The order matters: accountsFor ranks by the position in this list.
 */
function preferredKinds(type: KonterType): AccountKind[] {
  if (isBankType(type)) return ['BANK', 'EWALLET']
  return type === 'TOPUP_EWALLET' ? ['PPOB', 'EWALLET'] : ['PPOB']
}

/** All accounts, those of the preferred kinds first. */
export function accountsFor<Account extends { kind: AccountKind }>(
  type: KonterType,
  accounts: readonly Account[],
): Account[] {
  const kinds = preferredKinds(type)
  // A kind that is not preferred ranks after the others; the plain -1 of indexOf would put it
  // first. For TOPUP_EWALLET, PPOB is 0, EWALLET 1 and BANK 2.
  const rank = ({ kind }: Account) => (kinds.includes(kind) ? kinds.indexOf(kind) : kinds.length)
  // Sorts a copy, and accounts of equal rank keep the order they came in.
  return accounts.toSorted((a, b) => rank(a) - rank(b))
}
