/*
 * Shows the stock of one product and takes goods in or a recount. The loaded product feeds a form
 * whose chosen variant and unit decide what is counted, and a save or a changed batch reloads the
 * data. Codes scanned while the page is open steer the same form: they pick a variant or unit
 * here, or move on to another product. Typed input holds them back until it is saved.
 */
import { useState } from 'react'
import { BatchPanel } from '../../catalog/batches/batch-panel'
import { findScanTarget } from '../../catalog/codes/scan-lookup'
import { unknownCode } from '../../catalog/codes/scan-note'
import { useScannedCodes } from '../../catalog/codes/scanned-codes'
import { formatQty } from '../../catalog/products/quantities'
import { labelParams } from '../../catalog/stock/label-params'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { hasFeature } from '../../core/edition/features'
import { useNavigate, useRecordId, useRouteParams } from '../../core/routes/navigate'
import { useLocale, useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { HeroCard } from '../../ui/cards/hero-card'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { Notice } from '../../ui/feedback/notice'
import { Field } from '../../ui/fields/field'
import { Box } from '../../ui/layout/box'
import { bringIntoView } from '../../ui/layout/bring-into-view'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { usePageHeader } from '../../ui/page/use-page-header'
import { Illustration } from '../../ui/pictures/illustration'
import { AppText } from '../../ui/text/app-text'
import { MovementHistory } from './_id/movement-history'
import { loadProductStock, type ProductStock } from './_id/product-stock'
import { StockFields } from './_id/stock-fields'
import { type SavedStock, useStockForm } from './_id/use-stock-form'

/** The stock of one product: goods in, a recount, its batches and its history. */
export function StockScreen() {
  const t = useT()
  const stock = useFocusLoad(loadProductStock, useRecordId())
  // The general title stands in until the product is loaded.
  usePageHeader({ title: stock.data?.product.name ?? t('stock.title') })
  return (
    <LoadedPage load={stock} skeleton={[112, 52, 52]}>
      {(data) => <StockPage data={data} reload={stock.reload} />}
    </LoadedPage>
  )
}

function StockPage({ data, reload }: { data: ProductStock; reload: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const locale = useLocale()
  const { replace } = useNavigate()
  const { product, variants, movements } = data
  const form = useStockForm(data, reload)
  const { draft, variant, unit, saved } = form
  // Only a scan leads here with a mode.
  const isScanned = useRouteParams('stock/[id]').mode !== undefined
  // Counts the scans that chose something on this page. Each new count is a new key for the fields
  // below, which mounts them again with the cursor in the number.
  const [scans, setScans] = useState(0)

  // Returns a note to show for the code, or null when there is nothing to say. The unknown code
  // has to be dealt with first, as the rest reads the target.
  useScannedCodes(async (code) => {
    const target = await findScanTarget(db, code)
    if (!target) return unknownCode(t, code)
    const { product: goods, variantId, unitId } = target
    // A code without a variant fits whichever variant is chosen. A code without a unit fits only
    // the product's own unit: with a box chosen, the code of the single piece counts as something
    // else.
    const isOpen = goods.id === product.id && (!variantId || variantId === variant?.id) && unitId === unit?.id
    // A scan never replaces what has been typed. The code of what is already open passes silently,
    // and for anything else the message names the goods that were scanned.
    if (form.isTyped) return isOpen ? null : { text: t('scan.unsaved', { name: goods.name }), tone: 'danger' }
    if (goods.id === product.id) {
      // The variant is left alone when the code names none, but the unit is set each time. After
      // the code of a box, the product's plain code gives '' and so goes back to its own unit.
      form.choose({ ...(variantId && { variantId }), unitId: unitId ?? '' })
      setScans(scans + 1)
    } else {
      // Takes this page's place in the history, so going back doesn't lead through all the
      // products scanned. The mode goes along, which keeps a recount a recount and tells the next
      // page that it was reached by a scan.
      replace('stock/[id]', { id: goods.id, variantId: variantId ?? undefined, unitId, mode: draft.mode })
    }
    return null
  })

  const button = form.isSaved
    ? { label: t('common.saved'), icon: 'checkmark' as const }
    : { label: t('common.save') }

  // A product whose stock isn't tracked has no save button, fields or batches, but still its
  // number and history. With a variant chosen, the number is that variant's and not the product's.
  // The batch panel starts anew for another variant and reloads after each save of the form, and
  // its own changes reload the page in turn.
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={product.trackStock && <Button {...button} action={form.save} />}
    >
      {variant && (
        <Field label={t('variant.pick')}>
          <ChipGroup
            options={variants.map(({ id, name, stock }) => ({
              value: id,
              label: `${name} · ${formatQty(stock, locale)}`,
            }))}
            value={variant.id}
            onChange={(variantId) => form.choose({ variantId })}
          />
        </Field>
      )}
      <HeroCard
        label={variant ? `${t('stock.now')} · ${variant.name}` : t('stock.now')}
        value={`${formatQty((variant ?? product).stock, locale)} ${product.unit}`}
      />
      {product.trackStock ? (
        // Drawn anew, the number has the cursor again.
        <StockFields key={scans} form={form} data={data} isScanned={isScanned || scans > 0} />
      ) : (
        <Notice text={t('stock.untracked')} />
      )}
      {saved && <SavedNotice received={saved.received} />}
      {product.trackStock && hasFeature('expiry') && (
        <BatchPanel
          key={variant?.id}
          productId={product.id}
          variantId={variant?.id ?? null}
          name={product.name}
          unit={product.unit}
          reloadKey={form.saves}
          onChanged={reload}
        />
      )}
      <MovementHistory movements={movements} variants={variants} />
    </Screen>
  )
}

/**
 * Given as the ref, bringIntoView runs when the notice is mounted. Labels are offered only when
 * the save had goods received, with their quantity on the button.
 */
function SavedNotice({ received }: SavedStock) {
  const t = useT()
  const locale = useLocale()
  const { push } = useNavigate()
  return (
    <Box ref={bringIntoView} style={NOTICE}>
      <Box role="status" style={CENTERED}>
        <Illustration art="saved" size={104} tone="green" />
        <AppText variant="caption" tone="success">
          {t('stock.savedOk')}
        </AppText>
      </Box>
      {received && hasFeature('labels') && (
        <Button
          label={t('labels.afterStock', { qty: formatQty(received.qty, locale) })}
          icon="barcode-outline"
          variant="secondary"
          onPress={() => push('labels/[id]', labelParams(received))}
        />
      )}
    </Box>
  )
}

const NOTICE: Style = { gap: 12 }
const CENTERED: Style = { alignItems: 'center', gap: 4 }
