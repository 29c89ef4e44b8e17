import { findScanTarget, type ScanTarget } from '../../catalog/codes/scan-lookup'
import { type ScanNote, unknownCode } from '../../catalog/codes/scan-note'
import { getProductOptions } from '../../catalog/options/addon-store'
import type { ProductUnit } from '../../catalog/options/option-types'
import { listUnits } from '../../catalog/options/unit-store'
import { cachedPhoto } from '../../catalog/products/photo-store'
import type { Product } from '../../catalog/products/product-types'
import { formatQty } from '../../catalog/products/quantities'
import { blocksSale, type StockHolder } from '../../catalog/stock/stock-rules'
import type { ShopDatabase } from '../../core/database/database'
import { EDITION } from '../../core/edition/editions'
import { hasFeature } from '../../core/edition/features'
import { useAppStore } from '../../core/shop/app-store'
import { localeOf } from '../../i18n/locale'
import type { Translator } from '../../i18n/translate'
import { tick } from '../../platform/haptics'
import type { AddProductOptions } from '../cart/cart'
import { useCartStore } from '../cart/cart-store'
import { gateGrosir } from '../pricing/pricing'
import type { ProductSeller } from './cashier-slots'

/** A product that waits for the cashier to complete it. */
export type AddSheet = { product: Product } & (
  | ({ kind: 'options' } & Scanned)
  | { kind: 'container' }
  | { kind: 'units'; units: readonly ProductUnit[] }
)

/** What a code has said already: a variant, a unit, or the weight on a scale label. */
interface Scanned {
  variantId: string | null
  unit?: ProductUnit | null
  weight?: number | undefined
}

/** What the ways into the cart need of the tab. */
export interface Counter {
  db: ShopDatabase
  t: Translator
  sellers: readonly ProductSeller[]
  /** The products that belong to one of the sellers. */
  pieceIds: ReadonlySet<string>
  /** Both also close the camera. */
  openSheet(sheet: AddSheet): void
  openRental(productId: string): void
  /** A scan has put something into the cart by itself. */
  countScan(): void
}

/** A tap on a tile. A plain product is in the cart before this returns. */
export async function handleAdd(counter: Counter, product: Product): Promise<ScanNote | null> {
  const isRented = hasFeature('rentals') && product.rental !== null
  if (!isRented && isBlocked(product)) return soldOut(counter.t, product.name)
  tick()
  const note = !isRented && counter.pieceIds.has(product.id) ? await askSellers(counter, product) : null
  if (note) return note

  if (isRented) counter.openRental(product.id)
  else if (isReturnable(product)) counter.openSheet({ kind: 'container', product })
  else if (product.hasOptions) counter.openSheet({ kind: 'options', product, variantId: null })
  else if (hasFeature('multiUnit') && product.unitCount > 0) await openUnits(counter, product)
  else addPlain(product)
  return null
}

/** A code from the camera. */
export async function scanCode(counter: Counter, code: string): Promise<ScanNote> {
  const target = await findScanTarget(counter.db, code)
  return target ? addScanned(counter, target) : unknownCode(counter.t, code)
}

export interface Submitted {
  text: string
  /** Whether a hand scanner sent it: the field was not tapped to type. */
  isScanned: boolean
  isScannerMode: boolean
  /** What the tab shows for just this text, whatever is on screen at the moment. */
  listMatches(): Promise<readonly Product[]>
}

/** The return key in the search field. `isUsed`: the text has led to a product and may go. */
export async function submitSearch(
  counter: Counter,
  { text, isScanned, isScannerMode, listMatches }: Submitted,
): Promise<{ isUsed: boolean; note: ScanNote | null }> {
  const target = await findScanTarget(counter.db, text)
  if (target) return { isUsed: true, note: await addScanned(counter, target) }

  const [only, ...others] = await listMatches()
  // A scanned code that is merely a part of another product's code is not that product.
  if (only && others.length === 0 && (!isScanned || only.name.toLowerCase().includes(text.toLowerCase()))) {
    const note = await handleAdd(counter, only)
    return { isUsed: note?.tone !== 'danger', note }
  }
  return { isUsed: false, note: !only || isScannerMode ? unknownCode(counter.t, text) : null }
}

export function addPlain(product: Product, options?: AddProductOptions, qty = 1): void {
  const snapshot = {
    ...gateGrosir(product, hasFeature('grosir')),
    image: product.image ?? cachedPhoto(product),
  }
  useCartStore.getState().addProduct(snapshot, options, qty)
}

/** The minus of a tile: one less in the line of this product that was added last. */
export function removeOne(product: Product): void {
  const { cart, setQty } = useCartStore.getState()
  const line = cart.lines.findLast(({ productId }) => productId === product.id)
  if (!line) return
  tick()
  setQty(line.key, line.qty - 1)
}

async function addScanned(
  counter: Counter,
  { product, variantId, unitId, qty }: ScanTarget,
): Promise<ScanNote> {
  const { db, t } = counter
  const named = (detail?: string) => (detail ? `${product.name} · ${detail}` : product.name)
  const opened: ScanNote = { text: product.name, tone: 'success' }
  const open = (sheet: AddSheet) => {
    counter.openSheet(sheet)
    return opened
  }
  const add = (name: string, options?: AddProductOptions, amount?: number): ScanNote => {
    addPlain(product, options, amount)
    counter.countScan()
    return { text: t('scan.added', { name }), tone: 'success' }
  }

  if (hasFeature('rentals') && product.rental) {
    counter.openRental(product.id)
    return opened
  }
  if (isBlocked(product)) return soldOut(t, product.name)
  const note = await askSellers(counter, product)
  if (note) return note
  if (isReturnable(product)) return open({ kind: 'container', product })

  const unit =
    hasFeature('multiUnit') && unitId
      ? (await listUnits(db, product.id)).find(({ id }) => id === unitId)
      : null
  if (unit === undefined) return unknownCode(t, product.name)

  if (product.hasOptions) {
    const { variants, groups } = await getProductOptions(db, product.id)
    const variant = variants.find(({ id }) => id === variantId)
    if (variant && isBlocked({ ...product, stock: variant.stock })) return soldOut(t, named(variant.name))
    if (!variant || groups.length > 0) return open({ kind: 'options', product, variantId, unit, weight: qty })
    return add(product.name, { variant, addons: [] })
  }
  if (unit) return add(named(unit.name), { unit })
  const locale = localeOf(useAppStore.getState().settings.locale)
  return add(named(qty === undefined ? '' : `${formatQty(qty, locale)} ${product.unit}`), undefined, qty)
}

async function openUnits({ db, openSheet }: Counter, product: Product) {
  const units = await listUnits(db, product.id)
  if (units.length > 0) openSheet({ kind: 'units', product, units })
  else addPlain(product)
}

async function askSellers({ db, t, sellers }: Counter, product: Product): Promise<ScanNote | null> {
  for (const seller of sellers) {
    const note = await seller.add(db, product, t)
    if (note) return note
  }
  return null
}

const soldOut = (t: Translator, name: string): ScanNote => ({
  text: t('cashier.soldOut', { name, products: t(`term.products.${EDITION}`) }),
  tone: 'danger',
})

const isBlocked = (holder: StockHolder) =>
  blocksSale(holder, useAppStore.getState().settings.allowSoldOutSale === 1)

const isReturnable = (product: Product) => hasFeature('containers') && product.container !== null
