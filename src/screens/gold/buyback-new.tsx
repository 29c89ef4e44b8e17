/*
 * Loads the terms of the day, keeps one draft of the buyback, and derives the quote and what is
 * still missing from it at each drawing. The sections and the piece lookup only change that draft.
 * A save goes one of two ways: in a trade the offer becomes the trade-in and the page goes back,
 * otherwise the buyback is saved and its own page takes the place of this one.
 */
import { useState } from 'react'
import { cartTotals } from '../../cashier/cart/cart-figures'
import { useCartStore } from '../../cashier/cart/cart-store'
import type { ShopDatabase } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { useNavigate, useRouteParams } from '../../core/routes/navigate'
import { useAppStore, useUserId } from '../../core/shop/app-store'
import { openShiftId } from '../../core/shop/open-shift-store'
import { taxConfigFrom } from '../../core/shop/settings-store'
import {
  type BuybackDraft,
  type BuybackTerms,
  buybackInputOf,
  missingIn,
  newBuybackDraft,
  offerOf,
  quoteOf,
  withPiece,
  withSource,
} from '../../editions/emas/buybacks/buyback-draft'
import { saveBuyback } from '../../editions/emas/buybacks/buyback-record-store'
import { setTradeIn, settlementText } from '../../editions/emas/cashier/trade-in'
import { listKadars } from '../../editions/emas/rates/kadar-store'
import { BUYBACK_REFUSALS } from '../../editions/emas/sale/buyback-error'
import { todayKey, todayRateBook } from '../../editions/emas/sale/gold-rate-store'
import { loadGoldSettings } from '../../editions/emas/sale/gold-settings-store'
import { useT } from '../../i18n/use-t'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { Notice } from '../../ui/feedback/notice'
import { TextField } from '../../ui/fields/text-field'
import { useForm } from '../../ui/fields/use-form'
import { Steady } from '../../ui/layout/steady'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { DispositionFields, GoldFields, PaymentFields, QuoteCard } from './_buyback-new/buyback-fields'
import { PieceLookup } from './_buyback-new/piece-lookup'

/** Buys gold from a customer: for money, or as payment for what is in the cart. */
export function BuybackNewScreen() {
  // Only the exact value '1' makes it a trade; anything else is an ordinary purchase.
  const isTrade = useRouteParams('gold/buyback-new').trade === '1'
  const load = useFocusLoad(loadTerms)
  return <LoadedPage load={load}>{(terms) => <BuybackForm terms={terms} isTrade={isTrade} />}</LoadedPage>
}

async function loadTerms(db: ShopDatabase) {
  // Taken together with the rates, so a trade-in names the day on which its terms were loaded, not
  // the day of the tap.
  const day = todayKey()
  const [kadars, settings, book, shiftId] = await Promise.all([
    listKadars(db),
    loadGoldSettings(db),
    todayRateBook(db),
    openShiftId(db),
  ])
  return { day, kadars, settings, book, isShiftOpen: shiftId !== null }
}

function BuybackForm({
  terms,
  isTrade,
}: {
  terms: BuybackTerms & { day: string; isShiftOpen: boolean }
  isTrade: boolean
}) {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const userId = useUserId()
  const [isDone, setDone] = useState(false)

  async function onSave(draft: BuybackDraft) {
    const offer = offerOf(draft, terms.kadars)
    // A draft that makes no offer ends here, with nothing saved and the page still open.
    if (!offer) return
    if (isTrade) {
      // The listed buyback rate goes along beside the offer itself. A kadar without an entry in
      // the book and a listed rate of 0 both become null.
      const listed = terms.book.get(offer.kadarId)?.buyback || null
      setTradeIn({ ...offer, priced: { day: terms.day, listed } })
      // No buyback is saved on this path, and the draft's payment method is not passed on
      // separately; its fields are not drawn in a trade either.
      return navigate.back()
    }
    // If this rejects, `setDone` is not reached, so the button is not blocked and the user can try
    // again.
    const { id } = await saveBuyback(db, buybackInputOf(offer, draft, userId))
    // Should the page have been covered meanwhile, it stays, and must not pay again.
    setDone(true)
    navigate.replace('gold/buyback/[id]', { id })
  }
  const { form, save } = useForm({
    start: newBuybackDraft(terms),
    isNew: true,
    onSave,
    refusals: [BUYBACK_REFUSALS],
  })
  const { draft } = form
  // Card, button and trade notice all read this one quote, so their totals agree. Without a quote
  // the card is left out and the button shows an amount of 0.
  const quote = quoteOf(draft)
  const missing = missingIn(draft, terms.kadars)

  // Tapping the source that is already chosen changes nothing, so `withSource` does not run over a
  // draft in progress. A lookup may also answer after the user has switched to `OUTSIDE`; the
  // updater then sees the newer source and returns an empty change instead of putting the piece
  // in.
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <Button
          label={t(isTrade ? 'emas.useForTrade' : 'emas.payBuyback', {
            amount: formatRupiah(quote?.total ?? 0),
          })}
          disabled={isDone || missing !== null}
          disabledReason={missing && t(MISSING_TEXTS[missing])}
          action={save}
        />
      }
    >
      {isTrade && <TradeIntro value={quote?.total} />}
      <ChipGroup
        label={t('emas.buybackNew')}
        options={[
          { value: 'OWN', label: t('emas.sourceOwn') },
          { value: 'OUTSIDE', label: t('emas.sourceOutside') },
        ]}
        value={draft.source}
        onChange={(source) => source !== draft.source && form.tap(withSource(source, terms.settings))}
      />
      {draft.source === 'OWN' && (
        <PieceLookup
          picked={draft.piece}
          onPick={(piece) => form.set((last) => (last.source === 'OWN' ? withPiece(last, piece, terms) : {}))}
        />
      )}
      <GoldFields form={form} terms={terms} />
      {quote && <QuoteCard quote={quote} />}
      <DispositionFields form={form} />
      {!isTrade && <PaymentFields form={form} isShiftOpen={terms.isShiftOpen} />}
      <TextField label={t('emas.note')} hint={t('common.optional')} {...form.text('note')} />
    </Screen>
  )
}

/**
 * Needs a text for each thing that `missingIn` can name, since its answer is the key here. `as
 * const` keeps the values as exact text keys instead of plain strings.
 */
const MISSING_TEXTS = {
  piece: 'emas.needsPiece',
  description: 'emas.descRequired',
  kadar: 'emas.needsKadar',
  weight: 'emas.weightInvalid',
  rate: 'emas.needsRate',
} as const

/**
 * Tells what the cart costs and how the offered gold settles it. Cart and settings are read from
 * their stores, so the total follows them while the page is open.
 */
function TradeIntro({ value }: { value: number | undefined }) {
  const t = useT()
  const cart = useCartStore((state) => state.cart)
  const { grandTotal } = cartTotals(cart, taxConfigFrom(useAppStore((state) => state.settings)))
  const intro = t('emas.tradeIntro', { amount: formatRupiah(grandTotal) })
  const notice = (text: string) => (
    <Notice tone="accent" icon="swap-horizontal-outline" title={intro} text={text} />
  )
  // The cash-out sentence with a very long amount is handed over as the largest form of the
  // notice, to keep its room steady while the value changes with the typing. Without a quote the
  // text is empty and only the title is shown.
  return (
    <Steady largest={notice(t('emas.tradeCashOut', { amount: formatRupiah(LONGEST_AMOUNT) }))}>
      {notice(value === undefined ? '' : settlementText(t, grandTotal, value))}
    </Steady>
  )
}

/**
 * Ten digits, used only to size the notice; it puts no limit on an amount.
 */
const LONGEST_AMOUNT = 9_999_999_999
