import type { Statements } from '../../core/database/database'
import { parseRupiah } from '../../core/format/money'
import { type AddonGroupDraft, type AddonOptionDraft, EMPTY_GROUP, getAddonGroupDraft } from './addon-store'

/** An add-on group while it is typed. */
export interface GroupFields extends Omit<AddonGroupDraft, 'options'> {
  options: readonly OptionRow[]
}

export interface OptionRow extends Omit<AddonOptionDraft, 'price'> {
  /** Tells the rows apart while new ones have no id. */
  key: string
  price: string
}

/** A new group with one blank option for null; null for a group that is gone. */
export async function loadGroupFields(db: Statements, id: string | null): Promise<GroupFields | null> {
  if (id === null) return { ...EMPTY_GROUP, options: [blankOption()] }
  const group = await getAddonGroupDraft(db, id)
  const rowOf = (option: AddonOptionDraft) => ({ ...option, key: nextKey(), price: String(option.price) })
  return group && { ...group, options: group.options.map(rowOf) }
}

export function blankOption(): OptionRow {
  return { key: nextKey(), id: null, name: '', price: '', isDefault: false, isAvailable: true }
}

/** Where only one option may be picked, a new default ends the others. */
export function changeOption({ options, multiple }: GroupFields, key: string, change: Partial<OptionRow>) {
  const others = change.isDefault && !multiple ? { isDefault: false } : {}
  return options.map((row) => ({ ...row, ...(row.key === key ? change : others) }))
}

export function groupDraftOf(fields: GroupFields): AddonGroupDraft {
  const options = fields.options.map(({ key: _, price, ...row }) => ({
    ...row,
    price: parseRupiah(price) ?? 0,
  }))
  return { ...fields, options }
}

let rowCount = 0

const nextKey = () => `row-${++rowCount}`
