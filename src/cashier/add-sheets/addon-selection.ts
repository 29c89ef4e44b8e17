import { selectionLimits } from '../../catalog/options/addon-limits'
import type { AddonGroupOffer } from '../../catalog/options/option-types'
import type { PickedAddon } from '../cart/cart-types'

/** The ids of the chosen options by the id of their group. */
export type AddonSelection = Readonly<Record<string, readonly string[]>>

export const MAX_ADDON_QTY = 99

type Limits = Pick<AddonGroupOffer, 'isRequired' | 'minSelect' | 'maxSelect'>

export function isSingleChoice(group: Limits): boolean {
  return selectionLimits(group).max === 1
}

export function defaultSelection(groups: readonly AddonGroupOffer[]): AddonSelection {
  return Object.fromEntries(
    groups.map((group) => {
      const defaults = group.options.filter((option) => option.isDefault).map((option) => option.id)
      return [group.id, defaults.slice(0, selectionLimits(group).max)]
    }),
  )
}

/** The options of a group that are chosen after a tap on one of them. */
export function toggleOption(
  group: Limits,
  selected: readonly string[],
  optionId: string,
): readonly string[] {
  const { min, max } = selectionLimits(group)
  const isSelected = selected.includes(optionId)
  if (max === 1) {
    if (!isSelected) return [optionId]
    return min >= 1 ? selected : []
  }
  if (isSelected) return selected.filter((id) => id !== optionId)
  return selected.length < max ? [...selected, optionId] : selected
}

/** The groups in which too little is chosen. */
export function missingGroups(
  groups: readonly AddonGroupOffer[],
  selection: AddonSelection,
): AddonGroupOffer[] {
  return groups.filter((group) => (selection[group.id]?.length ?? 0) < selectionLimits(group).min)
}

export function pickedAddons(
  groups: readonly AddonGroupOffer[],
  selection: AddonSelection,
  quantities: Readonly<Record<string, number>> = {},
): PickedAddon[] {
  return groups.flatMap((group) =>
    group.options
      .filter((option) => selection[group.id]?.includes(option.id))
      .map(({ id, name, price }) => ({
        id,
        name,
        price,
        qty: group.allowQty ? Math.min(MAX_ADDON_QTY, Math.max(1, Math.floor(quantities[id] ?? 1))) : 1,
      })),
  )
}

/** What the addons add to the price of one unit. */
export function addonsTotal(addons: readonly PickedAddon[]): number {
  return addons.reduce((sum, { price, qty = 1 }) => sum + price * qty, 0)
}

/** "Keju x2" */
export function addonLabel({ name, qty = 1 }: Pick<PickedAddon, 'name' | 'qty'>): string {
  return qty > 1 ? `${name} x${qty}` : name
}
