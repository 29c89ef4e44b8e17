import { formatRupiah, formatWhole } from '../../../core/format/money'
import { isBankType, usesPriceList } from '../../../editions/konter/konter-types'
import { AmountKeypad } from '../../../editions/konter/recording/amount-keypad'
import { amountTyped, itemChosen } from '../../../editions/konter/recording/txn-draft'
import { useT } from '../../../i18n/use-t'
import { useMediaQuery } from '../../../platform/media-query'
import type { Style } from '../../../theme/style'
import { HeroCard } from '../../../ui/cards/hero-card'
import { ChipGroup } from '../../../ui/controls/chips'
import { useAmountTyping } from '../../../ui/fields/amount-keys'
import { Field } from '../../../ui/fields/field'
import { Box } from '../../../ui/layout/box'
import { ErrorText } from '../../../ui/text/error-text'
import type { TxnPartProps } from './txn-part'

const QUICK_AMOUNTS = [50_000, 100_000, 200_000, 500_000, 1_000_000].map((amount) => ({
  value: String(amount),
  label: formatWhole(amount),
}))

/** The amount, and the three ways to it: the price list, a round sum, the keypad. */
export function AmountEntry({ form, setup, quote: { input, effect } }: TxnPartProps) {
  const t = useT()
  const { type, amount, priceItemId } = form.draft
  const items = usesPriceList(type) ? setup.priceItems.filter((item) => item.type === type) : []
  const typed = (text: string) =>
    amountTyped(
      text,
      form.draft,
      items.find(({ id }) => id === priceItemId),
    )
  // What stands in so long a list is chosen there, seldom typed: the page scrolls, and the keys come after it.
  const isLong = items.length > LONG_LIST
  const typing = useAmountTyping()
  // At their full size, the amount and all the keys would not be in sight together.
  const isLow = useMediaQuery(items.length > 0 ? '(max-height: 880px)' : '(max-height: 760px)')
  // Lower still, the round sums stand at the end of the list, and both scroll by themselves.
  const isLowest = useMediaQuery('(max-height: 780px)') && items.length > 0 && !isLong
  const isBeside = useMediaQuery('(min-width: 688px)')
  const paid = formatRupiah(effect.customerPays)
  const label = t(isBankType(type) ? 'konter.amount' : 'konter.nominal')
  const quickAmounts = (
    <ChipGroup
      scroll={isLow && !isLowest}
      even={isLowest}
      bleed={isBeside ? 0 : 16}
      label={label}
      options={QUICK_AMOUNTS}
      value={amount}
      onChange={(text) => {
        typing.end()
        form.tap(typed(text))
      }}
    />
  )
  return (
    <Box style={isLow ? LOW_COLUMN : COLUMN}>
      <Box role="group" aria-label={label} aria-invalid={Boolean(form.errors.amount)} style={AMOUNT}>
        <HeroCard
          compact={isLow}
          label={label}
          value={formatRupiah(input.amount)}
          // Two lines from the start: one that broke while typing would move the keys under the finger.
          caption={
            type === 'TARIK_TUNAI'
              ? t('konter.heroGive', { amount: formatRupiah(effect.customerGets), fee: paid }).split(' · ')
              : t('konter.heroTake', { amount: paid })
          }
        />
        <ErrorText text={form.errors.amount || null} />
      </Box>
      {items.length > 0 && (
        <Field label={t('konter.priceList')}>
          <Box style={!isLong && [PRICE_LIST, isLow && LOW_PRICE_LIST, isLowest && LOWEST_PRICE_LIST]}>
            <ChipGroup
              even
              options={items.map(({ id, name, price }) => ({
                value: id,
                label: name,
                detail: formatRupiah(price),
              }))}
              value={priceItemId}
              onChange={(id) => {
                typing.end()
                const item = items.find((each) => each.id === id)
                if (item) form.tap(itemChosen(item))
              }}
            />
            {isLowest && quickAmounts}
          </Box>
        </Field>
      )}
      {!isLowest && quickAmounts}
      <AmountKeypad
        size={isLowest ? 'lowest' : isLow ? 'low' : 'full'}
        value={amount}
        typing={typing}
        onChange={(text) => form.set(typed(text))}
        remember={() => {
          const { cost, price, productName } = form.draft
          return () => form.set({ amount, cost, price, priceItemId, productName })
        }}
      />
    </Box>
  )
}

const COLUMN: Style = { gap: 12 }
const LOW_COLUMN: Style = { gap: 8 }
const LONG_LIST = 12
// A shorter one scrolls by itself: it takes what the window leaves between the amount and the keys.
const PRICE_LIST: Style = {
  display: 'block',
  maxHeight: 'clamp(124px, 100dvh - 760px, 244px)',
  overflowY: 'auto',
  padding: 4,
  margin: -4,
}
const LOW_PRICE_LIST: Style = { maxHeight: 152 }
// What the window leaves between the amount and the keys; about a row and a half in the lowest.
const LOWEST_PRICE_LIST: Style = {
  display: 'flex',
  gap: 10,
  maxHeight: 'clamp(92px, 100dvh - 536px, 300px)',
}
const AMOUNT: Style = { gap: 8 }
