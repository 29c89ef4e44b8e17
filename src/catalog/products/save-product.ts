/*
 * Saves a product and then its variants, add-on groups, trade fields and units, all in the
 * caller's transaction. The product row goes first because the other steps need its id, which for
 * a new product exists only after that save. Parts that are undefined are skipped, so an edit can
 * send just what it changes.
 */
import { type Columns, updateColumns } from '../../core/database/columns'
import type { Statements } from '../../core/database/database'
import { setProductAddonsWithin } from '../options/addon-store'
import type { UnitDraft, VariantDraft } from '../options/option-types'
import { saveUnitsWithin } from '../options/unit-store'
import { saveVariantsWithin } from '../options/variant-store'
import { saveProductWithin } from './product-store'
import type { ContainerSettings, ObatFields, ProductInput, RentalTerms } from './product-types'

/** Fields that some trades add to a product. One left out stays as it is; null clears it. */
export interface EditionFields {
  rental?: RentalTerms | null
  durationMin?: number | null
  /**
   * There is no null for the whole; sessions are cleared by sending both members as null.
   */
  sessions?: { seats: number | null; schedule: string | null }
  container?: ContainerSettings | null
  obat?: ObatFields
}

export interface ProductSaveOptions extends EditionFields {
  variants?: readonly VariantDraft[]
  addonGroupIds?: readonly string[]
  units?: readonly UnitDraft[]
}

/** Saves a product with all that hangs on it. The user and the note are those of opening stocks. */
export async function saveProductWithOptionsWithin(
  tx: Statements,
  id: string | null,
  input: ProductInput,
  options: ProductSaveOptions,
  userId: string | null,
  note: string | null,
): Promise<string> {
  const { variants, addonGroupIds, units } = options
  // An empty list does not count as having variants, but it is still passed to saveVariantsWithin
  // below, unlike a list left out.
  const hasVariants = variants !== undefined && variants.length > 0
  // Each variant books its own opening stock.
  const product = hasVariants && id === null ? { ...input, initialStock: 0 } : input
  const productId = await saveProductWithin(tx, id, product, userId, note)
  if (variants) {
    const { trackStock } = input
    await saveVariantsWithin(tx, { productId, drafts: variants, trackStock, userId, note })
  }
  if (addonGroupIds) await setProductAddonsWithin(tx, productId, addonGroupIds)
  await saveEditionFieldsWithin(tx, productId, options)
  // A product with variants gets an empty list here, whatever units were sent with it.
  if (units) await saveUnitsWithin(tx, productId, input.unit, hasVariants ? [] : units)
  return productId
}

async function saveEditionFieldsWithin(tx: Statements, productId: string, fields: EditionFields) {
  const columns = editionColumns(fields)
  // With no trade fields given there is nothing to set, so no update is run.
  if (Object.keys(columns).length === 0) return
  await updateColumns(tx, 'products', productId, columns)
}

/** The columns of the fields that are given. */
export function editionColumns({ rental, durationMin, sessions, container, obat }: EditionFields): Columns {
  // Spreading false adds no keys, which is how a part left out stays untouched. A rental of null
  // still passes its check and gives a null unit with zero stock, deposit and late fee.
  return {
    ...(rental !== undefined && {
      rental_unit: rental?.unit ?? null,
      rental_stock: rental?.stock ?? 0,
      rental_deposit: rental?.deposit ?? 0,
      rental_late_fee: rental?.lateFee ?? 0,
    }),
    ...(durationMin !== undefined && { duration_min: durationMin }),
    ...(sessions && { session_seats: sessions.seats, session_schedule: sessions.schedule }),
    ...(container !== undefined && {
      returnable: container ? 1 : 0,
      container_deposit: container?.deposit ?? 0,
      empty_stock: container?.emptyStock ?? 0,
    }),
    ...(obat && {
      drug_class: obat.drugClass,
      bpom_no: obat.bpomNo?.trim() || null,
      ingredients: obat.ingredients?.trim() || null,
      track_expiry: obat.trackExpiry ? 1 : 0,
    }),
  }
}
