/*
 * Lets the user enter codes and extra prices into the product draft. A scanned code arrives either
 * from the camera scanner or through the `useScannedCodes` handler, and both end in `fill`, which
 * writes to the draft and returns the note to show. The handler first lets `withScannedCode` work
 * out which part of the draft the code changes, depending on where the cursor stands.
 */
import { useEffect, useRef, useState } from 'react'
import { BarcodeScanner } from '../../../catalog/codes/barcode-scanner'
import type { ScanNote } from '../../../catalog/codes/scan-note'
import { useScannedCodes } from '../../../catalog/codes/scanned-codes'
import type { FormDraft } from '../../../catalog/product-form/form-draft'
import { withScannedCode } from '../../../catalog/product-form/scanned-code'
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
import { isTypingOutside } from './row-editing'

/** The barcode, typed or scanned, and the SKU. */
export function CodeFields({ form, stored: { product }, shape }: BlockProps) {
  const t = useT()
  const navigate = useNavigate()
  const [isScanning, setScanning] = useState(false)
  // Called with a code alone, as by the camera scanner, this fills the product's own barcode. The
  // scan handler passes a ready change instead, which replaces that default entirely.
  const fill = (code: string, change: Partial<FormDraft> = { barcode: code }): ScanNote => {
    form.set(change)
    return { text: t('scan.filled', { code }), tone: 'success' }
  }
  const isEditing = Boolean(form.draft.unitEditor || form.draft.variantEditor)
  // A refusal takes the cursor out of a number: the next code is no more for the editor that is open beside it.
  const wasRefusedBeside = useRef(false)
  // The flag belongs to the editor that was open at the refusal, so it is dropped once neither
  // editor is open. Otherwise the next editor would start with it.
  useEffect(() => {
    if (!isEditing) wasRefusedBeside.current = false
  }, [isEditing])
  // Returning false means the code was not taken here. Example: a row editor is open, the cursor
  // is in the notes and a code is refused, so the flag becomes true. If the cursor is then gone,
  // `document.activeElement` is the body and `isTypingOutside()` is false, yet the next code still
  // counts as typed outside.
  useScannedCodes((code) => {
    if (!hasFeature('barcode')) return false
    const hasLostCursor = wasRefusedBeside.current && document.activeElement === document.body
    const outside = hasLostCursor || isTypingOutside()
    const change = withScannedCode(form.draft, shape, code, outside)
    wasRefusedBeside.current = isEditing && outside && !change
    return change ? fill(code, change) : false
  })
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
  // Setting state during render is fine here because `!isOpen` ends it after one pass. While one
  // of these errors remains, folding the section opens it again, so the wrong field can't be
  // hidden.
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
