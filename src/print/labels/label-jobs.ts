import { isCode128Encodable, isValidEan13 } from '../../catalog/codes/barcodes'
import { formatRupiah } from '../../core/format/money'
import { clamp } from '../../core/format/numbers'
import { lettersOf } from '../printer/printer-ascii'

/** What one label is about. */
export interface LabelItem {
  /** Unique among the entries of a screen. */
  key: string
  name: string
  /** The variant, which a gold piece's purity or an expiry date may follow. */
  variantName: string | null
  /** Only on products that are sold in several units. */
  unitName?: string
  /** What the barcode says; empty for none. */
  code: string
  price: number | null
}

export interface LabelJob {
  item: LabelItem
  qty: number
}

export interface LabelOptions {
  showPrice: boolean
  showShop: boolean
  shopName: string
}

/** The texts of a label, in every format. */
export interface LabelText {
  shop: string | null
  name: string
  variant: string | null
  code: string
  price: string | null
}

const MAX_LABELS_PER_ITEM = 500

export function clampLabelQty(qty: number): number {
  return Number.isFinite(qty) ? clamp(Math.trunc(qty), 0, MAX_LABELS_PER_ITEM) : 0
}

/** One label for each piece in stock, and one where there is none. */
export function quickFillQty(stock: number | null): number {
  return Math.max(clampLabelQty(stock ?? 0), 1)
}

export function isPrintable({ code }: LabelItem): boolean {
  return isValidEan13(code) || isCode128Encodable(code)
}

export function printableJobs(jobs: readonly LabelJob[]): LabelJob[] {
  return jobs
    .map(({ item, qty }) => ({ item, qty: clampLabelQty(qty) }))
    .filter(({ item, qty }) => qty > 0 && isPrintable(item))
}

/** One item for each label on paper. */
export function expandJobs(jobs: readonly LabelJob[]): LabelItem[] {
  return printableJobs(jobs).flatMap(({ item, qty }) => new Array<LabelItem>(qty).fill(item))
}

export function totalLabels(jobs: readonly LabelJob[]): number {
  return printableJobs(jobs).reduce((total, { qty }) => total + qty, 0)
}

export function labelText(item: LabelItem, { showPrice, showShop, shopName }: LabelOptions): LabelText {
  const variant = [item.variantName, item.unitName].flatMap((part) => part?.trim() || []).join(' · ')
  return {
    shop: (showShop && shopName.trim()) || null,
    name: item.name.trim(),
    variant: variant || null,
    code: item.code,
    price: showPrice && item.price !== null ? formatRupiah(item.price) : null,
  }
}

/** Cuts a text that is too long; a full stop in its last place shows it. */
export function fit(text: string, max: number): string {
  if (max <= 0) return ''
  const letters = lettersOf(text)
  return letters.length <= max ? text : `${letters.slice(0, max - 1).join('')}.`
}
