/*
 * Stores add-on groups with their options and links them to products. A group is read in three
 * shapes: a summary for lists, a draft for editing, and an offer with only what can be picked now.
 * Saving checks the draft first and then writes the group and its options in one transaction.
 * Groups and options are only marked as deleted, so each read has to filter on deleted_at, while
 * links to products are really removed.
 */
import { insertColumns, insertLast, updateColumns } from '../../core/database/columns'
import { inTransaction, type ShopDatabase, type Statements } from '../../core/database/database'
import { newId } from '../../core/database/ids'
import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'
import { CatalogError } from '../products/catalog-error'
import { MAX_MULTI, selectionLimits } from './addon-limits'
import type { AddonGroupOffer, AddonOptionOffer, ProductOptions } from './option-types'
import { listVariants } from './variant-store'

type AddonReason = 'name' | 'option-name' | 'no-options'

/**
 * Says what is wrong with a draft. A group that is gone is reported as a CatalogError instead.
 */
class AddonError extends Refusal<AddonReason> {
  override name = 'AddonError'
}

export const ADDON_REFUSALS = refusalTexts(AddonError, {
  name: 'addon.error.name',
  'option-name': 'addon.error.option-name',
  'no-options': 'addon.error.no-options',
})

export interface AddonGroupSummary {
  id: string
  name: string
  isRequired: boolean
  maxSelect: number
  /**
   * Includes options that are not available at the moment.
   */
  optionCount: number
  productCount: number
}

export interface AddonOptionDraft {
  /**
   * Null for an option that is not stored yet; saving gives it an id.
   */
  id: string | null
  name: string
  price: number
  isDefault: boolean
  isAvailable: boolean
}

export interface AddonGroupDraft {
  /**
   * Null makes a new group; any other id must be that of a stored group, or saving is refused.
   */
  id: string | null
  name: string
  isRequired: boolean
  /** More than one option may be picked. */
  multiple: boolean
  /** One option may be taken more than once. */
  allowQty: boolean
  options: AddonOptionDraft[]
}

/**
 * Copies made by spreading share this options array, so replace it in a copy and do not push to
 * it.
 */
export const EMPTY_GROUP: AddonGroupDraft = {
  id: null,
  name: '',
  isRequired: false,
  multiple: false,
  allowQty: false,
  options: [],
}

export async function listAddonGroups(db: Statements): Promise<AddonGroupSummary[]> {
  // The counts are subqueries because joining options and products together would multiply them: 3
  // options and 2 products would give 6 rows. SQLite has no booleans, so is_required arrives as 0
  // or 1.
  const rows = await db.getAll<Omit<AddonGroupSummary, 'isRequired'> & { isRequired: number }>(
    `SELECT g.id, g.name, g.is_required AS isRequired, g.max_select AS maxSelect,
       (SELECT COUNT(*) FROM addon_options o WHERE o.group_id = g.id AND o.deleted_at IS NULL) AS optionCount,
       (SELECT COUNT(*) FROM product_addons a JOIN products p ON p.id = a.product_id
         WHERE a.group_id = g.id AND p.deleted_at IS NULL) AS productCount
     FROM addon_groups g WHERE g.deleted_at IS NULL
     ORDER BY g.sort, g.name COLLATE NOCASE`,
  )
  return rows.map((row) => ({ ...row, isRequired: row.isRequired === 1 }))
}

export async function getAddonGroupDraft(db: Statements, groupId: string): Promise<AddonGroupDraft | null> {
  const group = await db.getFirst<GroupRow>(
    `SELECT ${GROUP_COLUMNS} FROM addon_groups g WHERE g.id = ? AND g.deleted_at IS NULL`,
    [groupId],
  )
  if (!group) return null
  // Unavailable options are read too. If they were missing from the draft, the next save would
  // delete them. The rowid settles the order where sort is equal.
  const options = await db.getAll<OptionRow>(
    `SELECT ${OPTION_COLUMNS} FROM addon_options o
     WHERE o.group_id = ? AND o.deleted_at IS NULL ORDER BY o.sort, o.rowid`,
    [groupId],
  )
  return {
    id: group.id,
    name: group.name,
    isRequired: group.isRequired === 1,
    multiple: group.maxSelect > 1,
    allowQty: allowsQty(group),
    options: options.map((row) => ({ ...toOffer(row), isAvailable: row.isAvailable === 1 })),
  }
}

/** Gives the group's id. Options keep theirs, since sold lines point to them. */
export async function saveAddonGroup(db: ShopDatabase, draft: AddonGroupDraft): Promise<string> {
  const name = draft.name.trim()
  // Checked before the transaction starts, so a refused draft writes nothing.
  const options = checkedOptions(name, draft)
  const now = Date.now()
  // The limits follow from the switches of the draft: a required multiple choice gets 1 to 99, an
  // optional single one 0 to 1. A higher minimum in the database is therefore overwritten by a
  // save. Quantities are switched off for a single choice.
  const columns = {
    name,
    is_required: draft.isRequired ? 1 : 0,
    min_select: draft.isRequired ? 1 : 0,
    max_select: draft.multiple ? MAX_MULTI : 1,
    allow_qty: draft.multiple && draft.allowQty ? 1 : 0,
    updated_at: now,
  }
  return inTransaction(db, async (tx) => {
    const id = draft.id ?? newId()
    if (draft.id === null) {
      await insertLast(tx, 'addon_groups', { id, ...columns, created_at: now })
    } else {
      const { changes } = await updateColumns(tx, 'addon_groups', id, columns)
      // Thrown before any option is written, so no options are stored for a group that is gone.
      if (changes === 0) throw new CatalogError('addon-group-not-found')
    }
    await saveOptionsWithin(tx, id, options, now)
    return id
  })
}

export async function deleteAddonGroup(db: ShopDatabase, groupId: string): Promise<void> {
  const now = Date.now()
  await inTransaction(db, async (tx) => {
    // The links have no deleted_at of their own, so they are removed for good. The rows of the
    // group and its options stay for the sold lines.
    await tx.run('DELETE FROM product_addons WHERE group_id = ?', [groupId])
    await tx.run('UPDATE addon_options SET deleted_at = ?, updated_at = ? WHERE group_id = ?', [
      now,
      now,
      groupId,
    ])
    await tx.run('UPDATE addon_groups SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, groupId])
  })
}

export async function listProductAddonGroupIds(db: Statements, productId: string): Promise<string[]> {
  const rows = await db.getAll<{ id: string }>(
    `SELECT g.id FROM product_addons a JOIN addon_groups g ON g.id = a.group_id
     WHERE a.product_id = ? AND g.deleted_at IS NULL`,
    [productId],
  )
  return rows.map((row) => row.id)
}

/**
 * Replaces all links of the product. Call it inside a transaction: between the delete and the last
 * insert the product has only some of its groups. An empty list removes them all.
 */
export async function setProductAddonsWithin(
  tx: Statements,
  productId: string,
  groupIds: readonly string[],
): Promise<void> {
  await tx.run('DELETE FROM product_addons WHERE product_id = ?', [productId])
  // The set keeps a group that is named twice from being linked twice.
  for (const groupId of new Set(groupIds)) {
    await insertColumns(tx, 'product_addons', { product_id: productId, group_id: groupId })
  }
}

/** What the cashier asks when the product is tapped. A group with nothing to offer is left out. */
export async function getProductOptions(db: Statements, productId: string): Promise<ProductOptions> {
  const variants = await listVariants(db, productId)
  const groups = await db.getAll<GroupRow>(
    `SELECT ${GROUP_COLUMNS} FROM product_addons a JOIN addon_groups g ON g.id = a.group_id
     WHERE a.product_id = ? AND g.deleted_at IS NULL ORDER BY g.sort, g.name COLLATE NOCASE`,
    [productId],
  )
  // One query fetches the options of all groups, already in order, and the filter below keeps that
  // order within each group.
  const options = await db.getAll<OptionRow>(
    `SELECT ${OPTION_COLUMNS} FROM product_addons a JOIN addon_options o ON o.group_id = a.group_id
     WHERE a.product_id = ? AND o.deleted_at IS NULL AND o.is_available = 1 ORDER BY o.sort, o.rowid`,
    [productId],
  )
  return {
    variants,
    groups: groups.flatMap((group) => {
      const own = options.filter((option) => option.groupId === group.id).map(toOffer)
      return own.length > 0 ? [toGroupOffer(group, own)] : []
    }),
  }
}

interface GroupRow {
  id: string
  name: string
  isRequired: number
  minSelect: number
  maxSelect: number
  allowQty: number
}

/**
 * The aliases must match the fields of GroupRow, and the query must call the table g.
 */
const GROUP_COLUMNS = `g.id, g.name, g.is_required AS isRequired, g.min_select AS minSelect,
  g.max_select AS maxSelect, g.allow_qty AS allowQty`

interface OptionRow {
  id: string
  groupId: string
  name: string
  price: number
  isDefault: number
  isAvailable: number
}

const OPTION_COLUMNS = `o.id, o.group_id AS groupId, o.name, o.price, o.is_default AS isDefault,
  o.is_available AS isAvailable`

/**
 * Leaves out groupId and isAvailable. An offer holds available options only, and
 * getAddonGroupDraft adds the flag again for the editor.
 */
function toOffer({ id, name, price, isDefault }: OptionRow): AddonOptionOffer {
  return { id, name, price, isDefault: isDefault === 1 }
}

function toGroupOffer(group: GroupRow, options: AddonOptionOffer[]): AddonGroupOffer {
  const { id, name, minSelect, maxSelect } = group
  const isRequired = group.isRequired === 1
  // With a stored minimum of 3, a maximum of 99 and two options left, min is 3 and the offer asks
  // for 2. Without this the customer could never satisfy the group.
  const { min } = selectionLimits({ isRequired, minSelect, maxSelect })
  // Nobody can pick more options than are left to offer.
  const reachable = min > options.length ? options.length : minSelect
  return { id, name, isRequired, minSelect: reachable, maxSelect, allowQty: allowsQty(group), options }
}

/**
 * The maximum is tested as well, so a stored flag has no effect on a single choice.
 */
function allowsQty(group: GroupRow): boolean {
  return group.maxSelect > 1 && group.allowQty === 1
}

/** Blank rows of the editor are dropped without a word. */
function checkedOptions(name: string, draft: AddonGroupDraft): AddonOptionDraft[] {
  if (!name) throw new AddonError('name')
  // A row counts as blank only without both name and price. One with a price but no name stays, to
  // be refused in the next step.
  const options = draft.options
    .map((option) => ({ ...option, name: option.name.trim() }))
    .filter((option) => option.name !== '' || option.price !== 0)
  if (options.some((option) => !option.name)) throw new AddonError('option-name')
  if (options.length === 0) throw new AddonError('no-options')
  // Looked up after the blank rows are gone, so the index fits the list that is saved. It is -1
  // where no option is a default, and then none becomes one.
  const firstDefault = options.findIndex((option) => option.isDefault)
  return options.map((option, index) => ({
    ...option,
    isDefault: option.isDefault && (draft.multiple || index === firstDefault),
  }))
}

/**
 * Brings the stored options in line with the list: those missing from it are marked as deleted,
 * known ones updated, the others inserted. It needs the caller's transaction, as a failure halfway
 * would leave a mixture.
 */
async function saveOptionsWithin(
  tx: Statements,
  groupId: string,
  options: readonly AddonOptionDraft[],
  now: number,
) {
  const live = await tx.getAll<{ id: string }>(
    'SELECT id FROM addon_options WHERE group_id = ? AND deleted_at IS NULL',
    [groupId],
  )
  const liveIds = new Set(live.map((row) => row.id))
  for (const id of liveIds) {
    if (options.some((option) => option.id === id)) continue
    await tx.run('UPDATE addon_options SET deleted_at = ?, updated_at = ? WHERE id = ?', [now, now, id])
  }
  // The place in the list becomes the sort order, counted from 0.
  for (const [position, option] of options.entries()) {
    const columns = {
      name: option.name,
      price: option.price,
      is_default: option.isDefault ? 1 : 0,
      is_available: option.isAvailable ? 1 : 0,
      sort: position,
      updated_at: now,
    }
    // An id counts only if it is a live option of this group. With any other id the option is
    // inserted under a new one, so a draft cannot change an option of another group or revive a
    // deleted one.
    if (option.id !== null && liveIds.has(option.id)) {
      await updateColumns(tx, 'addon_options', option.id, columns)
    } else {
      const made = { id: newId(), group_id: groupId, created_at: now }
      await insertColumns(tx, 'addon_options', { ...made, ...columns })
    }
  }
}
