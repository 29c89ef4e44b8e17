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
  if (units) await saveUnitsWithin(tx, productId, input.unit, hasVariants ? [] : units)
  return productId
}

export async function saveEditionFieldsWithin(
  tx: Statements,
  productId: string,
  { rental, durationMin, sessions, container, obat }: EditionFields,
): Promise<void> {
  if (rental !== undefined) {
    await tx.run(
      `UPDATE products SET rental_unit = ?, rental_stock = ?, rental_deposit = ?, rental_late_fee = ?
       WHERE id = ?`,
      [rental?.unit ?? null, rental?.stock ?? 0, rental?.deposit ?? 0, rental?.lateFee ?? 0, productId],
    )
  }
  if (durationMin !== undefined) {
    await tx.run('UPDATE products SET duration_min = ? WHERE id = ?', [durationMin, productId])
  }
  if (sessions) {
    await tx.run('UPDATE products SET session_seats = ?, session_schedule = ? WHERE id = ?', [
      sessions.seats,
      sessions.schedule,
      productId,
    ])
  }
  if (container !== undefined) {
    await tx.run('UPDATE products SET returnable = ?, container_deposit = ?, empty_stock = ? WHERE id = ?', [
      container ? 1 : 0,
      container?.deposit ?? 0,
      container?.emptyStock ?? 0,
      productId,
    ])
  }
  if (obat) {
    await tx.run(
      'UPDATE products SET drug_class = ?, bpom_no = ?, ingredients = ?, track_expiry = ? WHERE id = ?',
      [
        obat.drugClass,
        obat.bpomNo?.trim() || null,
        obat.ingredients?.trim() || null,
        obat.trackExpiry ? 1 : 0,
        productId,
      ],
    )
  }
}
