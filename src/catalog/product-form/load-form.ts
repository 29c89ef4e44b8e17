/*
 * Gathers what the product form needs before it opens and turns it into a first draft.
 * loadProductForm runs the independent queries together, gives up when a given id finds no
 * product, then asks for the rental usage, which depends on that product, and builds the draft
 * from stored values or from the empty ones. The draft also serves as a baseline: refreshDraft
 * compares a typed draft with an earlier and a later load to tell which fields the user has left
 * alone.
 */
import type { Statements } from '../../core/database/database'
import { hasFeature } from '../../core/edition/features'
import { type RentalUsage, rentalUsage } from '../../editions/rental/sale/booked-range-store'
import { type AddonGroupSummary, listAddonGroups, listProductAddonGroupIds } from '../options/addon-store'
import type { ProductVariant, VariantDraft } from '../options/option-types'
import { toUnitDraft } from '../options/unit-drafts'
import { listUnits } from '../options/unit-store'
import { listVariants } from '../options/variant-store'
import { type Category, listCategories } from '../products/category-store'
import { getProduct } from '../products/product-store'
import type { Product } from '../products/product-types'
import { containerDraftFrom } from './container-draft'
import { draftFrom, EMPTY_OBAT_FIELDS, type FormDraft } from './form-draft'
import { textOf } from './option-editors'
import { EMPTY_DRAFT } from './product-draft'
import type { ProductSection } from './product-form-slots'
import { EMPTY_RENTAL_DRAFT, rentalDraftFrom } from './rental-draft'
import { scheduleFields } from './weekly-schedule'

/** What the database holds for the product form. */
export interface StoredForm {
  /** Null for a new one. */
  product: Product | null
  /** The fields before anything is typed. */
  draft: FormDraft
  categories: Category[]
  addonGroups: AddonGroupSummary[]
  usage: RentalUsage
  /**
   * In the order of `plugged`, which Promise.all keeps, so a section and its draft in
   * `draft.sections` share an index.
   */
  sections: { section: ProductSection; stored: unknown }[]
}

/** Null when the id names no live product. */
export async function loadProductForm(
  db: Statements,
  id: string | null,
  plugged: readonly ProductSection[] = [],
): Promise<StoredForm | null> {
  // Without an id the product's own parts become null or empty lists without a query, while
  // categories, add-on groups and sections load for a new product too. One failing query rejects
  // the whole load.
  const [product, categories, addonGroups, addonGroupIds, variants, units, sections] = await Promise.all([
    id ? getProduct(db, id) : null,
    listCategories(db),
    listAddonGroups(db),
    id ? listProductAddonGroupIds(db, id) : [],
    id ? listVariants(db, id) : [],
    id && hasFeature('multiUnit') ? listUnits(db, id) : [],
    Promise.all(plugged.map(async (section) => ({ section, stored: await section.load(db, id) }))),
  ])
  // A null product is normal for a new form, so it ends the load only when an id was given.
  if (id && !product) return null
  const usage = product?.rental && hasFeature('rentals') ? await rentalUsage(db, product.id) : UNUSED
  const schedule = scheduleFields(product?.sessionSchedule ?? null)
  const draft: FormDraft = {
    ...(product ? draftFrom(product) : EMPTY_DRAFT),
    photo: product?.image ?? null,
    variants: variants.map(toVariantDraft),
    variantEditor: null,
    units: units.map(toUnitDraft),
    unitEditor: null,
    addonGroupIds,
    rental: product
      ? rentalDraftFrom(product.rental)
      : { ...EMPTY_RENTAL_DRAFT, enabled: hasFeature('rentals') },
    container: containerDraftFrom(product?.container ?? null),
    obat: product?.obat ?? EMPTY_OBAT_FIELDS,
    duration: textOf(product?.durationMin),
    seats: textOf(product?.sessionSeats),
    scheduleDays: schedule.days,
    scheduleTimes: schedule.timesText,
    sections: sections.map(({ section, stored }) => section.draftFrom(stored)),
  }
  return { product, draft, categories, addonGroups, usage, sections }
}

const UNUSED: RentalUsage = { openRentals: 0, unitsBooked: 0 }

/**
 * The fields hold text, so a missing code becomes an empty string, the same value that
 * submitVariant leaves for an empty field.
 */
function toVariantDraft({ productId: _, sku, barcode, ...variant }: ProductVariant): VariantDraft {
  return { ...variant, sku: sku ?? '', barcode: barcode ?? '' }
}
