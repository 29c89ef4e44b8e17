/*
 * Turns a sale and the shop's settings into printable lines. The stored layout is parsed unless
 * the caller hands one in; layout and paper together give the columns, and the logo is prepared
 * before `buildReceipt` composes the text. The width travels with the lines because they were laid
 * out for it.
 */
import type { ShopSettings } from '../../core/shop/settings-store'
import type { ReceiptData, ReceiptShop } from '../../sales/receipt/receipt-data'
import { logoRasterFor } from '../images/logo-raster'
import { buildReceipt } from './build-receipt'
import { layoutColumns, parseLayout } from './receipt-layout'
import type { ReceiptLine } from './receipt-lines'
import type { ReceiptLayout } from './receipt-templates'

/** Printable lines and the characters that fit on each of them. */
export interface RenderedLines {
  lines: ReceiptLine[]
  width: number
}

/**
 * Any stored position other than 'top' counts as 'bottom'.
 */
export function shopFrom(settings: ShopSettings): ReceiptShop {
  return {
    name: settings.shopName,
    address: settings.shopAddress,
    phone: settings.shopPhone,
    footerTitle: settings.receiptFooterTitle,
    footerMessage: settings.receiptFooterMessage,
    info: settings.receiptInfo,
    infoPosition: settings.receiptInfoPosition === 'top' ? 'top' : 'bottom',
  }
}

export function layoutOf(settings: ShopSettings): ReceiptLayout {
  return parseLayout(settings.receiptLayout)
}

/** A sale's receipt on the shop's paper: the same lines for the printer, the preview and sharing. */
export function renderReceiptLines(
  data: ReceiptData,
  settings: ShopSettings,
  layout: ReceiptLayout = layoutOf(settings),
): RenderedLines {
  const width = layoutColumns(settings.paperWidthMm, layout)
  // The logo needs the consent of both the shop setting and the layout; otherwise it is null.
  const { logo: printsLogo, logoSize } = layout.header
  const logo =
    settings.receiptLogo === 1 && printsLogo
      ? logoRasterFor(settings.shopLogo, settings.paperWidthMm, logoSize === 'small')
      : null
  // Copies the sale and its shop, so the caller's data stays unchanged and a logo already in it is
  // replaced.
  return { lines: buildReceipt({ ...data, shop: { ...data.shop, logo } }, width, layout), width }
}
