/*
 * Records a swap of empty containers for full ones at the depot, one product at a time. The loaded
 * products supply the choices, the stock figures and the limit on the count, and planDepotSwap
 * checks each count before the button can be pressed. The store may still refuse at the moment of
 * saving, and that refusal is worded like the check on screen. After a swap the products are
 * loaded again, so the next one starts from the new stock.
 */
import { useState } from 'react'
import { formatQty } from '../catalog/products/quantities'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { useUserId } from '../core/shop/app-store'
import {
  CONTAINER_REFUSALS,
  depotSwap,
  listReturnables,
  type ReturnableProduct,
} from '../editions/trade/containers/container-loan-store'
import { planDepotSwap } from '../editions/trade/containers/container-loans'
import { CountStepper } from '../editions/trade/containers/count-stepper'
import { useLocale, useT } from '../i18n/use-t'
import { Button } from '../ui/controls/button'
import { RadioRows } from '../ui/controls/choice-rows'
import { useAction } from '../ui/controls/use-action'
import { useTapGuard } from '../ui/controls/use-tap-guard'
import { EmptyState } from '../ui/feedback/empty-state'
import { MessageLine } from '../ui/feedback/notice'
import { LoadedPage } from '../ui/page/loaded-page'
import { Screen } from '../ui/page/screen'

/** Records empties that went to the depot and came back full. */
export function DepotScreen() {
  const t = useT()
  const returnables = useFocusLoad(listReturnables)
  return (
    <LoadedPage load={returnables} skeleton={[72, 72]}>
      {(products) => {
        // Prefers the first product that has empties to swap. With empties of 0, 4 and 2 the
        // second is chosen; if all have 0 it is the first in the list, and with no products at all
        // the empty state is shown.
        const first = products.find(({ emptyStock }) => emptyStock > 0) ?? products[0]
        return first ? (
          <DepotSwap products={products} first={first} onSwapped={returnables.reload} />
        ) : (
          <Screen>
            <EmptyState art="container" title={t('agen.depotTitle')} body={t('agen.depotNone')} />
          </Screen>
        )
      }}
    </LoadedPage>
  )
}

interface DepotSwapProps {
  products: readonly ReturnableProduct[]
  /** Chosen until the user chooses another. */
  first: ReturnableProduct
  onSwapped: () => Promise<void>
}

function DepotSwap({ products, first, onSwapped }: DepotSwapProps) {
  const t = useT()
  const locale = useLocale()
  const db = useDatabase()
  const userId = useUserId()
  const taps = useTapGuard()
  // Takes its start from the first render only. A reload may put forward another product, but the
  // one just swapped stays selected.
  const [productId, setProductId] = useState(first.id)
  const [qty, setQty] = useState(1)
  const [notice, setNotice] = useState<string | null>(null)
  // Looked up again on each render so that the stock comes from the latest load, not from when the
  // product was chosen. If it has left the list, the proposed one takes its place.
  const product = products.find(({ id }) => id === productId) ?? first
  // Swapping the last empty reloads a stock of 0 and resets the count to 1, which makes this plan
  // fail. The button is then disabled while the success notice still stands, and raising the count
  // to 2 brings the warning up.
  const plan = planDepotSwap(product, qty)
  // Right after the last empties were swapped there is nothing to warn of.
  const isTooMany = !plan.ok && plan.reason === 'too-many' && (notice === null || qty > 1)
  // Words both the warning on screen, which uses the loaded stock, and the store's refusal, which
  // brings the number available at that moment.
  const tooMany = (empties: number) => t('agen.depotTooMany', { count: formatQty(empties, locale) })

  // The button is ready again before a double tap ends, and its second half would swap one more.
  const swap = useAction(
    () =>
      taps.once(async () => {
        // Cleared first, so an earlier success is not on show while this swap runs or after it
        // fails.
        setNotice(null)
        await depotSwap(db, { productId: product.id, qty, userId })
        // Waited for before the notice is set, so the message of success appears over the new
        // stock. The count is reset last, and if the swap fails it keeps its value.
        await onSwapped()
        setNotice(t('agen.depotDone', { count: qty, name: product.name }))
        setQty(1)
      }),
    { refusals: [CONTAINER_REFUSALS.with({ 'too-many': ({ available }) => tooMany(available) })] },
  )

  // The count, the notice and the error all belong to the product being left, so none of them may
  // carry over to the next.
  function choose(id: string) {
    setProductId(id)
    setQty(1)
    setNotice(null)
    swap.clearError()
  }

  return (
    <Screen
      scroll
      footer={
        <>
          <MessageLine message={notice !== null && { tone: 'success', text: notice }} />
          <MessageLine message={isTooMany && { tone: 'danger', text: tooMany(product.emptyStock) }} />
          <CountStepper label={t('agen.depotQty')} value={qty} onChange={setQty} />
          <Button label={t('agen.depotSave', { count: qty })} disabled={!plan.ok} action={swap} />
        </>
      }
    >
      <RadioRows
        label={t('agen.depotTitle')}
        options={products.map(({ id, name, stock, emptyStock }) => ({
          value: id,
          label: name,
          body: t('agen.fullEmpty', { full: formatQty(stock, locale), empty: formatQty(emptyStock, locale) }),
        }))}
        minWidth={260}
        value={product.id}
        onChange={choose}
      />
    </Screen>
  )
}
