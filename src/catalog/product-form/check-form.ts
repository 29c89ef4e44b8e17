/*
 * Turns what is typed in the product form into faults to show, or into the input and options to
 * save. Editors that are still open are folded into the draft first, then the shape of that draft
 * decides which fields count, and each part is validated. The result to save is built only when no
 * part has a fault. Parts of a feature that is switched off are mostly checked as if they were
 * blank and are left out of the options, so leftovers in them do not block a save.
 */
import { hasFeature } from '../../core/edition/features'
import type { ProductInput } from '../products/product-types'
import type { ProductSaveOptions } from '../products/save-product'
import { type ContainerDraftErrors, validateContainerFields } from './container-draft'
import type { FormDraft } from './form-draft'
import type { StoredForm } from './load-form'
import { submitUnit, submitVariant, textOf } from './option-editors'
import {
  type DraftErrors,
  type DraftField,
  type DraftWarnings,
  type ProductDraft,
  validateProductDraft,
} from './product-draft'
import type { Piece } from './product-form-slots'
import { EMPTY_RENTAL_DRAFT, type RentalDraftErrors, validateRentalFields } from './rental-draft'
import { parseDurationMin } from './service-duration'
import { parseSessionSeats } from './session-seats'
import { buildSchedule } from './weekly-schedule'

/** What kind of product the draft makes, which decides the fields that are shown, checked and saved. */
export interface FormShape {
  hasVariants: boolean
  isRental: boolean
  /**
   * The first piece that a section makes of its draft; null whenever there are variants.
   */
  piece: Piece | null
  /** Whether it may have other prices, variants, units and add-ons. */
  isPlain: boolean
  /** The base fields that are out of sight. */
  hidden: readonly DraftField[]
}

export function shapeOf(draft: FormDraft, { product, sections }: StoredForm): FormShape {
  const hasVariants = draft.variants.length > 0
  const isRental = hasFeature('rentals') && draft.rental.enabled
  // Drafts and stored sections are paired by index, so both lists must keep the same order.
  const pieces = sections.flatMap(
    ({ section, stored }, at) => section.pieceOf(draft.sections[at], stored) ?? [],
  )
  const piece = hasVariants ? null : (pieces[0] ?? null)
  const isPlain = !isRental && !piece
  const hasStock = draft.trackStock && !isRental && !hasVariants
  const hasOtherPrices = isPlain && !hasVariants
  // The stock can be typed only for a new product, while the reorder point stays open later. A
  // plain new product that does not track stock hides both.
  const shown: [DraftField, boolean][] = [
    ['price', !hasVariants && !piece],
    ['costPrice', !hasVariants],
    ['stock', hasStock && !product],
    ['reorderPoint', hasStock],
    ['barcode', hasFeature('barcode')],
    ['discountPrice', hasOtherPrices],
    ['grosirPrice', hasOtherPrices && hasFeature('grosir')],
    ['grosirMinQty', hasOtherPrices && hasFeature('grosir')],
  ]
  const hidden = shown.filter(([, isShown]) => !isShown).map(([field]) => field)
  return { hasVariants, isRental, piece, isPlain, hidden }
}

export interface FormFaults {
  fields: DraftErrors
  rental: RentalDraftErrors
  container: ContainerDraftErrors
  /**
   * True when at least one section is invalid, without telling which.
   */
  sections: boolean
  duration: boolean
  seats: boolean
  schedule: 'days' | 'times' | null
  /**
   * The open editor whose content could not be read.
   */
  editor: 'variantEditor' | 'unitEditor' | null
}

export interface CheckedProduct {
  input: ProductInput
  options: ProductSaveOptions
  piece: Piece | null
  warnings: DraftWarnings
}

/** What would be saved, an editor that is still open included; null while anything is wrong. */
export function checkProductForm(
  typed: FormDraft,
  stored: StoredForm,
): { faults: FormFaults; checked: CheckedProduct | null } {
  // Everything below works on the closed draft, so a first variant that is still in its editor
  // already counts for the shape.
  const { draft, editor } = closeEditors(typed, stored)
  const shape = shapeOf(draft, stored)
  const { hasVariants, isRental, piece } = shape
  // Whoever is typing the first variant is not asked for a price that it will replace.
  const hidden = editor === 'variantEditor' ? [...shape.hidden, 'price' as const] : shape.hidden
  const base = validateProductDraft(workingDraft(draft, shape, stored), { hidden })
  // The empty draft stands in when rentals are off, so that old input cannot raise an error nobody
  // sees.
  const rental = validateRentalFields(hasFeature('rentals') ? draft.rental : EMPTY_RENTAL_DRAFT, {
    hasVariants,
    unitsOwned: stored.product?.rental?.stock,
    ...stored.usage,
  })
  const container = validateContainerFields(
    { ...draft.container, enabled: hasFeature('containers') && draft.container.enabled },
    hasVariants,
  )
  const duration = parseDurationMin(hasFeature('services') ? draft.duration : '')
  const hasSessions = hasFeature('sessions')
  // Null stands for both blank and unreadable seats. Only text that gives null is a fault; blank
  // is saved as null.
  const seats = parseSessionSeats(draft.seats)
  const schedule = hasSessions
    ? buildSchedule(draft.scheduleDays, draft.scheduleTimes)
    : buildSchedule([], '')

  const faults: FormFaults = {
    fields: base.ok ? {} : base.errors,
    rental: rental.ok ? {} : rental.errors,
    container: container.ok ? {} : container.errors,
    sections: stored.sections.some(({ section }, at) => !section.isValid(draft.sections[at])),
    duration: !duration.ok,
    seats: hasSessions && draft.seats.trim() !== '' && seats === null,
    schedule: schedule.ok ? null : schedule.error,
    editor,
  }
  // Held in one constant so that TypeScript knows, after the return below, that these results
  // carry a value.
  const isRead = base.ok && rental.ok && container.ok && duration.ok && schedule.ok
  if (!isRead || faults.sections || faults.seats || editor) return { faults, checked: null }

  // Spreading false adds nothing, so the key of a feature that is off is absent instead of null.
  const options: ProductSaveOptions = {
    variants: draft.variants,
    // A group or a category may have been deleted on a page that the form leads to.
    addonGroupIds: draft.addonGroupIds.filter((id) => stored.addonGroups.some((group) => group.id === id)),
    ...(hasFeature('rentals') && { rental: rental.value }),
    ...(hasFeature('services') && { durationMin: duration.value }),
    ...(hasSessions && { sessions: { seats, schedule: schedule.value } }),
    ...(hasFeature('containers') && { container: container.value }),
    ...(hasFeature('multiUnit') && !isRental && { units: draft.units }),
    ...(hasFeature('expiry') && { obat: draft.obat }),
  }
  const input = { ...base.value, categoryId: categoryIdOf(draft, stored) }
  return { faults, checked: { input, options, piece, warnings: base.warnings } }
}

/** The chosen category, as long as it exists. */
export function categoryIdOf({ categoryId }: FormDraft, { categories }: StoredForm): string | null {
  // A category that is gone counts as none chosen.
  return categories.some(({ id }) => id === categoryId) ? categoryId : null
}

/** Takes in what the open editors hold, and names the first that cannot be read. One out of sight is dropped. */
function closeEditors(
  typed: FormDraft,
  stored: StoredForm,
): { draft: FormDraft; editor: FormFaults['editor'] } {
  let draft = typed
  // A rental or a piece shows no variants or units, so what their editors hold is ignored and
  // cannot block the save.
  if (!shapeOf(draft, stored).isPlain) return { draft, editor: null }
  if (draft.variantEditor) {
    const variants = submitVariant(draft.variants, draft.variantEditor, draft.trackStock)
    if (!variants.ok) return { draft, editor: 'variantEditor' }
    draft = { ...draft, variants: variants.rows }
  }
  // Runs after the variant editor, because a variant taken in there already rules out the units.
  if (draft.unitEditor && draft.variants.length === 0) {
    const units = submitUnit(draft.units, draft.unitEditor)
    if (!units.ok) return { draft, editor: 'unitEditor' }
    draft = { ...draft, units: units.rows }
  }
  return { draft, editor: null }
}

/**
 * Gives the fields that the shape replaces values of their own, so that hidden leftovers are not
 * saved. With variants the price is '0'. A piece brings its own price, else the product's, else 0,
 * and a new one has a stock of '1'. Later spreads win, so a rental never tracks stock.
 */
function workingDraft(draft: FormDraft, shape: FormShape, { product }: StoredForm): ProductDraft {
  const noOtherPrices = { discountPrice: '', grosirPrice: '', grosirMinQty: '' }
  return {
    ...draft,
    ...(shape.hasVariants && { ...noOtherPrices, price: '0', stock: '' }),
    ...(shape.piece && {
      ...noOtherPrices,
      price: textOf(shape.piece.price ?? product?.price ?? 0),
      trackStock: true,
      stock: product ? '' : '1',
    }),
    ...(shape.isRental && { ...noOtherPrices, trackStock: false }),
  }
}
