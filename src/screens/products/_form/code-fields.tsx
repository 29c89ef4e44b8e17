import { useState } from 'react'
import { BarcodeScanner } from '../../../catalog/codes/barcode-scanner'
import { plainBarcode } from '../../../catalog/codes/barcodes'
import type { ScanNote } from '../../../catalog/codes/scan-note'
import { useScannedCodes } from '../../../catalog/codes/scanned-codes'
import { hasFeature } from '../../../core/edition/features'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { TextLink } from '../../../ui/controls/text-link'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import type { BlockProps } from './block-props'
import { CodeField } from './code-field'

/** The barcode, typed or scanned, and the SKU. */
export function CodeFields({ form, stored: { product } }: BlockProps) {
  const t = useT()
  const navigate = useNavigate()
  const [isScanning, setScanning] = useState(false)
  const fill = (code: string): ScanNote => {
    form.set({ barcode: code })
    return { text: t('scan.filled', { code }), tone: 'success' }
  }
  // Goods that pass by must not change a code that is there. But a scanner may read the same one twice.
  useScannedCodes(
    (code) =>
      hasFeature('barcode') &&
      ['', plainBarcode(code)].includes(plainBarcode(form.draft.barcode)) &&
      fill(code),
  )
  return (
    <>
      {hasFeature('barcode') && (
        <>
          <CodeField kind="barcode" label={t('product.barcode')} isNew={!product} {...form.text('barcode')} />
          <BarcodeScanner visible={isScanning} onScan={fill} onClose={() => setScanning(false)} />
          <ButtonRow>
            <Button
              label={t('scan.button')}
              icon="scan-outline"
              variant="secondary"
              onPress={() => setScanning(true)}
            />
            {product && hasFeature('labels') && (
              <Button
                label={t('labels.action')}
                variant="secondary"
                onPress={() => navigate.push('labels/[id]', { id: product.id })}
              />
            )}
          </ButtonRow>
        </>
      )}
      <CodeField kind="sku" label={t('product.sku')} isNew={!product} {...form.text('sku')} />
    </>
  )
}

/** The promo and the wholesale price, folded away while a product has neither. */
export function OtherPrices({ form, stored: { product }, shape }: BlockProps) {
  const t = useT()
  const [isOpen, setOpen] = useState(Boolean(product?.discountPrice || product?.grosirPrice))
  const { discountPrice, grosirPrice, grosirMinQty } = form.errors
  if (!isOpen && (discountPrice || grosirPrice || grosirMinQty)) setOpen(true)
  if (shape.hidden.includes('discountPrice')) return null
  return (
    <>
      <TextLink label={`${isOpen ? '−' : '+'} ${t('product.morePrices')}`} onPress={() => setOpen(!isOpen)} />
      {isOpen && (
        <MoneyField
          label={t('product.promoPrice')}
          hint={t('common.optional')}
          {...form.money('discountPrice')}
        />
      )}
      {isOpen && !shape.hidden.includes('grosirPrice') && (
        <>
          <MoneyField
            label={t('product.grosirPrice')}
            hint={t('common.optional')}
            {...form.money('grosirPrice')}
          />
          <QuantityField
            label={t('product.grosirMinQty')}
            unit={form.draft.unit}
            {...form.text('grosirMinQty')}
          />
        </>
      )}
    </>
  )
}
