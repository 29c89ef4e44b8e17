import type { AddonGroupOffer, ProductOptions } from '../../catalog/options/option-types'
import { blocksSale } from '../../catalog/stock/stock-rules'
import { type AddonSelection, defaultSelection, MAX_ADDON_QTY, toggleOption } from './addon-selection'

/** What the cashier has chosen so far in the options sheet. */
export interface OptionChoice {
  variantId: string | null
  picks: AddonSelection
  /** By the id of the addon; one without an entry counts 1. */
  quantities: Readonly<Record<string, number>>
  qty: number
}

/** The scanned variant is chosen, or the only one, as long as it can be sold. */
export function firstChoice(
  { variants, groups }: ProductOptions,
  sale: { trackStock: boolean; allowSoldOutSale: boolean; initialVariantId: string | null },
): OptionChoice {
  const variant = variants
    .filter(({ stock }) => !blocksSale({ trackStock: sale.trackStock, stock }, sale.allowSoldOutSale))
    .find(({ id }) => id === sale.initialVariantId || variants.length === 1)
  return { variantId: variant?.id ?? null, picks: defaultSelection(groups), quantities: {}, qty: 1 }
}

export function toggleAddon(choice: OptionChoice, group: AddonGroupOffer, optionId: string): OptionChoice {
  return {
    ...choice,
    picks: { ...choice.picks, [group.id]: toggleOption(group, choice.picks[group.id] ?? [], optionId) },
    quantities: { ...choice.quantities, [optionId]: 1 },
  }
}

/** Less than one takes the addon out, also of a required group. */
export function setAddonQty(
  choice: OptionChoice,
  groupId: string,
  optionId: string,
  qty: number,
): OptionChoice {
  if (qty >= 1)
    return { ...choice, quantities: { ...choice.quantities, [optionId]: Math.min(qty, MAX_ADDON_QTY) } }
  const left = (choice.picks[groupId] ?? []).filter((id) => id !== optionId)
  return { ...choice, picks: { ...choice.picks, [groupId]: left } }
}
