/*
 * Gives the counter's types and account kinds their icons, tones and translated names. The maps
 * are Records over the full unions, so a new type or kind does not compile until it has an entry
 * here.
 */
import type { Translator } from '../../i18n/translate'
import type { ToneName } from '../../theme/colors/tones'
import type { ChipOption } from '../../ui/controls/chips'
import type { IconName } from '../../ui/pictures/icon'
import type { AccountKind, KonterType } from './konter-types'

export const KONTER_TYPE_ICON: Record<KonterType, IconName> = {
  TARIK_TUNAI: 'cash-outline',
  TRANSFER: 'swap-horizontal-outline',
  SETOR_TUNAI: 'download-outline',
  PULSA: 'call-outline',
  PAKET_DATA: 'wifi-outline',
  TOKEN_PLN: 'flash-outline',
  TAGIHAN: 'document-text-outline',
  TOPUP_EWALLET: 'wallet-outline',
}

/**
 * No two types share a tone.
 */
export const KONTER_TYPE_TONE: Record<KonterType, ToneName> = {
  TARIK_TUNAI: 'green',
  TRANSFER: 'blue',
  SETOR_TUNAI: 'teal',
  PULSA: 'violet',
  PAKET_DATA: 'pink',
  TOKEN_PLN: 'amber',
  TAGIHAN: 'orange',
  TOPUP_EWALLET: 'slate',
}

export const ACCOUNT_KIND_ICON: Record<AccountKind, IconName> = {
  BANK: 'card-outline',
  PPOB: 'call-outline',
  EWALLET: 'wallet-outline',
}

/**
 * The key is built from the type, so each type needs a text under `konter.type.`.
 */
export const typeLabel = (t: Translator, type: KonterType): string => t(`konter.type.${type}`)

export function typeOptions<Type extends KonterType>(
  t: Translator,
  types: readonly Type[],
): ChipOption<Type>[] {
  // Keeps the order of `types`, and the options keep its narrower type.
  return types.map((value) => ({ value, label: typeLabel(t, value) }))
}
