/*
 * Loads what the gold section needs, turns a stored piece into an editable draft and prices that
 * draft while it is typed. The rates and settings are read once, on loading, and each preview
 * reuses them without asking the database again. Amounts become text on the way into the draft and
 * are parsed again for the price.
 */
import type { Statements } from '../../../core/database/database'
import { parseRupiah } from '../../../core/format/money'
import { type GoldKadar, listKadars } from '../rates/kadar-store'
import { type GoldItem, getGoldItem } from '../sale/gold-item-store'
import { type GoldPriceParts, goldPrice } from '../sale/gold-pricing'
import { type GoldRateBook, todayRateBook } from '../sale/gold-rate-store'
import { type GoldSettings, goldRoundingOf } from '../sale/gold-settings'
import { loadGoldSettings } from '../sale/gold-settings-store'
import { gramsText, parseGrams } from '../sale/gold-weights'
import { EMPTY_GOLD_DRAFT, type GoldDraft } from './gold-draft'

/** What the gold section of the product form works with. */
export interface GoldItemForm {
  isNew: boolean
  item: GoldItem | null
  kadars: readonly GoldKadar[]
  settings: GoldSettings
  book: GoldRateBook
}

export async function loadGoldItemForm(db: Statements, productId: string | null): Promise<GoldItemForm> {
  // Read first, because the rate book is built from the settings.
  const settings = await loadGoldSettings(db)
  // Loading can write: listKadars fills an empty table with the defaults and brings back a deleted
  // kadar that has a piece on sale.
  return {
    isNew: productId === null,
    item: productId === null ? null : await getGoldItem(db, productId),
    kadars: await listKadars(db),
    settings,
    book: await todayRateBook(db, settings),
  }
}

/** In a gold shop a new product starts as a piece of the most common purity. */
export function goldDraftFrom({ isNew, item, kadars }: GoldItemForm): GoldDraft {
  if (isNew) {
    // Without a 22K the first kadar of the list is taken; without any, the id stays null and the
    // check reports it as required.
    const usual = kadars.find(({ name }) => name === '22K') ?? kadars[0]
    return { ...EMPTY_GOLD_DRAFT, enabled: true, kadarId: usual?.id ?? null }
  }
  // A stored product without a gold row is a plain one, so its section starts switched off.
  if (!item) return EMPTY_GOLD_DRAFT
  return {
    enabled: true,
    kadarId: item.kadarId,
    weight: gramsText(item.weightMg),
    makingMode: item.makingMode,
    makingFee: String(item.makingFee),
    stoneNote: item.stoneNote ?? '',
    stonePrice: item.stonePrice > 0 ? String(item.stonePrice) : '',
    condition: item.condition,
  }
}

/** Today's price of what is typed, or what is missing for it. */
export function previewOf(
  draft: GoldDraft,
  { book, settings }: GoldItemForm,
): GoldPriceParts | 'rate' | 'weight' {
  // A draft without a kadar looks up the empty id and ends as a missing rate.
  const rate = book.get(draft.kadarId ?? '')?.sell
  const weightMg = parseGrams(draft.weight)
  // The rate is asked for before the weight, so a draft that lacks both reports 'rate'.
  if (!rate) return 'rate'
  if (weightMg === null) return 'weight'
  const fees = {
    makingFee: parseRupiah(draft.makingFee) ?? 0,
    stonePrice: parseRupiah(draft.stonePrice) ?? 0,
  }
  return goldPrice({ weightMg, makingMode: draft.makingMode, ...fees }, rate, goldRoundingOf(settings))
}
