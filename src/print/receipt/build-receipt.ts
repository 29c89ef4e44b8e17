/*
 * Builds the lines of a receipt from top to bottom: header, a mark for a sale that no longer
 * stands, the sections in the order of the layout, footer. Each part fills a block of its own,
 * which `buildReceipt` then appends to the receipt. Rules are set here between the parts, and only
 * where both sides have content, so an empty part leaves no stray rule.
 */
import type { ReceiptData, ReceiptShop } from '../../sales/receipt/receipt-data'
import type { Raster } from '../images/raster'
import { type Paper, ReceiptBlock } from './receipt-block'
import { addItems, addOrder } from './receipt-goods'
import { DEFAULT_LAYOUT } from './receipt-layout'
import { type ReceiptLine, wrap } from './receipt-lines'
import { addExtras, addPayment, addTotals } from './receipt-money'
import type { ReceiptLayout, SectionId } from './receipt-templates'
import { CANCELED, HEADING, RETURNED } from './slip'

/**
 * The logo is optional, so plain receipt data fits as well and prints without one.
 */
interface PrintableReceipt extends ReceiptData {
  shop: ReceiptShop & { logo?: Raster | null }
}

/** The words on paper are Indonesian whatever the language of the screens. */
export function buildReceipt(
  data: PrintableReceipt,
  width: number,
  layout: ReceiptLayout = DEFAULT_LAYOUT,
): ReceiptLine[] {
  const paper: Paper = { width, separator: layout.separator }
  const receipt = buildHeader(data.shop, layout, paper)

  const isCanceled = data.status === 'CANCELED'
  // A sale that is both canceled and fully returned is marked as canceled.
  if (isCanceled || data.refundStatus === 'FULL') {
    receipt.rule()
    receipt.text(isCanceled ? CANCELED : RETURNED, HEADING)
  }

  let previous: SectionId | null = null
  for (const { id, visible, align } of layout.sections) {
    const section = new ReceiptBlock(paper, align)
    // A hidden order section still prints the queue number: the customer is called by it.
    if (id === 'order') addOrder(section, data, layout, visible)
    // And what became of the sale since stands on every receipt.
    else if (id === 'payment') addPayment(section, data, visible)
    else if (visible) SECTIONS[id](section, data, layout)
    // Leaves before `previous` changes: with an empty section between them, the payment still
    // counts as following the totals.
    if (section.isEmpty) continue
    const continuesTotals = id === 'payment' && previous === 'totals'
    if (!receipt.isEmpty && !continuesTotals) receipt.rule()
    receipt.append(section)
    previous = id
  }

  const footer = buildFooter(data.shop, layout, paper)
  if (!receipt.isEmpty && !footer.isEmpty) receipt.rule()
  receipt.append(footer)
  return receipt.lines
}

type AddSection = (section: ReceiptBlock, data: ReceiptData, layout: ReceiptLayout) => void

/**
 * Order and payment are excluded because they must run even when hidden. Any other new section id
 * fails to compile until it has an entry here.
 */
const SECTIONS: Readonly<Record<Exclude<SectionId, 'order' | 'payment'>, AddSection>> = {
  items: addItems,
  totals: addTotals,
  extras: addExtras,
}

function buildHeader(shop: PrintableReceipt['shop'], { header }: ReceiptLayout, paper: Paper): ReceiptBlock {
  const block = new ReceiptBlock(paper, header.align)
  block.filled(header.topText)
  // Needs both the layout's consent and an image.
  if (header.logo && shop.logo) block.text('', { raster: shop.logo, align: header.logoAlign })
  if (shop.name) addShopName(block, shop.name, header.nameSize)
  if (header.address) block.filled(shop.address)
  if (header.phone) block.filled(shop.phone)
  block.filled(header.taxId)
  if (shop.info.trim() && shop.infoPosition === 'top') {
    block.rule()
    block.wrapped(shop.info.trim(), { align: 'center' })
  }
  return block
}

function addShopName(block: ReceiptBlock, name: string, size: ReceiptLayout['header']['nameSize']) {
  if (size === 'double') {
    // Letters of double width take two columns each, so 32 columns hold 16 and a longer name is
    // wrapped at that.
    for (const line of wrap(name, Math.floor(block.paper.width / 2))) {
      block.text(line, { bold: true, size: 'double' })
    }
  } else {
    block.wrapped(name, size === 'bold' ? { bold: true } : undefined)
  }
}

function buildFooter(shop: ReceiptShop, { footer }: ReceiptLayout, paper: Paper): ReceiptBlock {
  const closing = new ReceiptBlock(paper, footer.align)
  if (footer.thanks) {
    if (shop.footerTitle) closing.wrapped(shop.footerTitle, { bold: true })
    // An empty message falls back to the thanks as well, not just a missing one.
    closing.wrapped(shop.footerMessage || 'Terima kasih')
  }
  closing.filled(footer.returnPolicy)
  closing.filled(footer.social)
  const qr = footer.qrText.trim()
  if (qr) closing.text(qr, { qr, align: 'center' })
  if (footer.poweredBy) closing.text('Powered by Tokova')

  // The closing is built first, because the notice gets a rule below it only if something follows.
  const block = new ReceiptBlock(paper, footer.align)
  // The exact opposite of the header's condition, so the notice prints in one of the two places
  // and never in both.
  if (shop.info.trim() && shop.infoPosition !== 'top') {
    block.wrapped(shop.info.trim(), { align: 'center' })
    if (!closing.isEmpty) block.rule()
  }
  block.append(closing)
  return block
}
