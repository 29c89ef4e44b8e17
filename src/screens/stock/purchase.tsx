/*
 * Records the purchase of a weighed load and then shows what was paid and what is still owed. The
 * screen loads the commodities with their moisture standards and draws the form only if there is
 * something to buy. The draft starts from the first commodity or from a load kept when the app
 * locked, and readPurchase turns it into both the quote on the button and the purchase to write.
 * Once written, the kept load is forgotten before the result is shown and the list reloaded.
 */
import { useMemo, useState } from 'react'
import { CATALOG_REFUSALS } from '../../catalog/products/catalog-error'
import { formatQty } from '../../catalog/products/quantities'
import { listCommodities } from '../../catalog/stock/stock-list-store'
import { resolveCostMethod } from '../../catalog/stock/stock-rules'
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import {
  commodityChoice,
  NEW_LOAD,
  type PurchaseDraft,
  readPurchase,
} from '../../editions/trade/purchases/purchase-draft'
import {
  type Commodities,
  CommodityFields,
  PaymentFields,
  WeightFields,
} from '../../editions/trade/purchases/purchase-fields'
import {
  listTargetMoisture,
  type RecordedPurchase,
  recordPurchase,
} from '../../editions/trade/purchases/purchase-store'
import { useLocale, useT, useTerm } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { EmptyState } from '../../ui/feedback/empty-state'
import { FoundAgain } from '../../ui/feedback/found-again'
import { ResultView } from '../../ui/feedback/result-view'
import { useForm } from '../../ui/fields/use-form'
import { Box } from '../../ui/layout/box'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'
import { findKeptLoad, useKeptLoad } from './_purchase/kept-load'

/** Buys a weighed load from a farmer. */
export function PurchaseScreen() {
  const t = useT()
  const products = useTerm('products')
  const load = useFocusLoad(loadCommodities)
  return (
    <LoadedPage load={load} skeleton={[52, 52]}>
      {(offer) =>
        offer.commodities.length > 0 ? (
          <PurchaseForm {...offer} onBought={load.reload} />
        ) : (
          <Screen edges={['bottom']}>
            <EmptyState
              art="products"
              title={t('farm.emptyTitle')}
              body={`${t('farm.emptyBody', { products })} ${t('farm.emptyHint')}`}
            />
          </Screen>
        )
      }
    </LoadedPage>
  )
}

/**
 * Both lists come in one load, so the form never has commodities without their standards.
 */
async function loadCommodities(db: Statements): Promise<Commodities> {
  return { commodities: await listCommodities(db), standards: await listTargetMoisture(db) }
}

/**
 * Carries the name along, so the result does not depend on the list, which is reloaded after the
 * purchase.
 */
type Bought = RecordedPurchase & { name: string }

function PurchaseForm({ commodities, standards, onBought }: Commodities & { onBought: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const locale = useLocale()
  const [bought, setBought] = useState<Bought | null>(null)
  // Undefined when the product is no longer among the commodities.
  const commodityOf = ({ productId }: PurchaseDraft) => commodities.find(({ id }) => id === productId)
  // Rebuilt only when a load brings new lists, not on each keystroke. The empty id is a mere
  // fallback, as the form is drawn for a list that has entries.
  const start = useMemo<PurchaseDraft>(
    () => ({ ...NEW_LOAD, ...commodityChoice(commodities[0]?.id ?? '', standards), method: 'CASH' }),
    [commodities, standards],
  )
  // Its commodity may have been deleted meanwhile.
  const follow = (draft: PurchaseDraft) =>
    commodityOf(draft) ? draft : { ...draft, ...commodityChoice(start.productId, standards) }
  // Looked up once, in the first render: the effect in useKeptLoad forgets the kept load right
  // after, and a later look would find nothing.
  const [found] = useState(() => {
    const load = findKeptLoad()
    return { current: load && follow(load) }
  })
  const [isFoundAgain, setFoundAgain] = useState(found.current !== null)

  const { form, save, isChanged } = useForm<PurchaseDraft>({
    start,
    kept: found,
    refresh: follow,
    isNew: true,
    refusals: [CATALOG_REFUSALS],
    // Writes nothing if the draft cannot be read or its commodity is gone. It may use forgetLoad,
    // declared further down, because it runs only after the render is through.
    async onSave(draft) {
      const purchase = readPurchase(draft)?.purchase
      const commodity = commodityOf(draft)
      if (!purchase || !commodity) return
      // Read at the moment of saving, so a changed cost method or user counts even if this page
      // was not redrawn.
      const { settings, currentUser } = useAppStore.getState()
      const recorded = await recordPurchase(db, {
        ...purchase,
        locale,
        costMethod: resolveCostMethod(settings.costMethod),
        userId: currentUser?.id ?? null,
      })
      // The lock may have closed the page meanwhile, or close it before the next draw.
      forgetLoad()
      setFoundAgain(false)
      setBought({ ...recorded, name: commodity.name })
      // Comes last, when the purchase is already written and its result set: a slow reload does
      // not hold back the result.
      await onBought()
    },
  })

  // Passes null for an untouched form and after a purchase, so neither is kept when the app locks.
  const forgetLoad = useKeptLoad(isChanged && !bought ? form.draft : null)

  // Stands below all hooks, which must run in the same order on every render.
  if (bought) {
    // The form's state lives on behind the result, so it has to begin anew before the form is
    // shown again.
    const again = () => {
      form.begin(NEW_LOAD)
      setBought(null)
    }
    return <PurchaseDone {...bought} onAgain={again} />
  }
  // No quote means that the draft is not complete enough to buy, and the button stays disabled.
  const quote = readPurchase(form.draft)?.quote
  const label = quote ? t('farm.save', { total: formatRupiah(quote.total) }) : t('farm.saveNone')
  return (
    <Screen scroll edges={['bottom']} footer={<Button label={label} action={save} disabled={!quote} />}>
      {isFoundAgain && (
        <FoundAgain
          onBeginAnew={() => {
            // Puts the whole starting draft back, with the first commodity and cash.
            form.set(start)
            setFoundAgain(false)
          }}
        />
      )}
      <AppText tone="secondary">{t('farm.intro')}</AppText>
      <CommodityFields form={form} commodities={commodities} standards={standards} />
      <WeightFields form={form} />
      <PaymentFields form={form} quote={quote} />
    </Screen>
  )
}

/**
 * With a total of 500,000 and 200,000 paid, 300,000 is owed and the text for a debt is chosen. If
 * all was paid, the plain text is used.
 */
function PurchaseDone({ name, netKg, total, paid, onAgain }: Bought & { onAgain: () => void }) {
  const t = useT()
  const locale = useLocale()
  const { back } = useNavigate()
  const facts = {
    name,
    kg: formatQty(netKg, locale),
    total: formatRupiah(total),
    owed: formatRupiah(total - paid),
  }
  // No footer: the second tap of a double one on Save must find nothing there.
  return (
    <Screen edges={['bottom']}>
      <ResultView
        art="saved"
        title={t('farm.doneTitle')}
        body={t(total > paid ? 'farm.doneOwed' : 'farm.doneBody', facts)}
        actions={
          <Box style={ACTIONS}>
            <Button label={t('farm.again')} onPress={onAgain} />
            <Button label={t('farm.back')} variant="secondary" onPress={() => back()} />
          </Box>
        }
      />
    </Screen>
  )
}

const ACTIONS: Style = { width: '100%', maxWidth: 320, gap: 8, marginTop: 12 }
