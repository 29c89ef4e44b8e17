/*
 * Books a rental for a customer. The draft gives figures, and the request among them is put to the
 * database to learn whether the units are free. That answer, together with the checks on time and
 * amount, decides if saving is on. Saving works the figures out again, creates the rental and
 * replaces this screen with its detail page. If the units went in between, the form stays and asks
 * again.
 */
import { useMemo } from 'react'
import { computeOrderTotal } from '../../../cashier/pricing/pricing'
import { ProductChips } from '../../../catalog/products/product-chips'
import type { Statements } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { followUntouched } from '../../../core/database/same-value'
import { type Load, useFocusLoad } from '../../../core/database/use-focus-load'
import { formatReceiptDate } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { useToday } from '../../../core/format/use-today'
import { useNavigate } from '../../../core/routes/navigate'
import { useAppStore, useUserId } from '../../../core/shop/app-store'
import { DEPOSIT_METHODS } from '../../../core/shop/payment-methods'
import { taxConfigFrom } from '../../../core/shop/settings-store'
import { CustomerField } from '../../../customers/customer-field'
import type { Availability } from '../../../editions/rental/rentals/availability'
import { AvailabilityChip } from '../../../editions/rental/rentals/rental-chips'
import {
  type ItemRequest,
  itemAvailability,
  type OfferedItem,
} from '../../../editions/rental/rentals/rental-item-store'
import type { LinePrice } from '../../../editions/rental/rentals/rental-prices'
import { RENTAL_REFUSALS, RentalError } from '../../../editions/rental/rentals/rental-record'
import { createRental } from '../../../editions/rental/rentals/rental-store'
import { useT } from '../../../i18n/use-t'
import { MethodChips } from '../../../sales/payment/method-chips'
import { Card } from '../../../ui/cards/card'
import { Divider } from '../../../ui/cards/divider'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { Button } from '../../../ui/controls/button'
import { Loaded } from '../../../ui/feedback/loaded'
import { Field } from '../../../ui/fields/field'
import { TextField } from '../../../ui/fields/text-field'
import { useForm } from '../../../ui/fields/use-form'
import { Screen } from '../../../ui/page/screen'
import { type BookingDraft, figuresOf, newDraft } from './booking-draft'
import { PeriodFields } from './period-fields'

export function RentalForm({ items, firstId }: { items: readonly OfferedItem[]; firstId: string }) {
  const t = useT()
  const db = useDatabase()
  const { replace } = useNavigate()
  const userId = useUserId()

  // Reads its figures from the draft it is handed, not from those of the last render.
  // `availability` is declared further down, which works because this runs only after the render
  // is complete.
  const book = async (draft: BookingDraft, refuse: (errors: object) => void): Promise<void> => {
    const { request, price } = figuresOf(draft, items)
    // Not expected in use: the form's check asks for the customer, and the button is off without a
    // request that was answered. The line also lets the types rule out null below.
    if (!request || !price || !draft.customer) throw new Error('Unchecked draft')
    const { customer, depositMethod, note } = draft
    // The request brings the item, the times and the quantity. The duration comes from the price,
    // where it is already a number. No amounts are passed along.
    const input = {
      ...request,
      duration: price.duration,
      customerId: customer.id,
      depositMethod,
      note,
      userId,
    }
    try {
      // The rental is created before the route changes, so a failure leaves the user on the form
      // with the draft intact.
      replace('rental/[id]', { id: await createRental(db, input) })
    } catch (error) {
      // Only a refusal that carries an availability is handled here; other errors go on to the
      // form.
      if (!(error instanceof RentalError && error.availability)) throw error
      // The units went meanwhile, as the chip is about to say.
      await availability.reload()
      // Refused without naming a field, as the chip gives the reason.
      refuse({})
    }
  }
  // The draft must stay the same object between renders: built each time, it would carry a new
  // clock reading on every keystroke. It is made again only when the day changes, and a new
  // `firstId` alone does not do that.
  const today = useToday()
  // biome-ignore lint/correctness/useExhaustiveDependencies: left open over night, it starts from the new day
  const start = useMemo(() => newDraft(firstId, Date.now()), [today])
  const { form, save } = useForm({
    start,
    refresh: followUntouched,
    isNew: true,
    // Only the customer is checked here. Counts, times and amounts show their errors while typing
    // and hold the button off.
    check: ({ customer }) => ({ customer: !customer && t('rental.customerRequired') }),
    onSave: book,
    refusals: [RENTAL_REFUSALS.with({ 'not-found': 'common.notFound' })],
  })
  const figures = figuresOf(form.draft, items)
  const { price, request, isOver, isTooBig } = figures
  // Asks for exactly the request that saving would send, so the answer fits what is about to be
  // booked.
  const availability = useFocusLoad(askAvailability, request)
  // Without an answer `ok` is undefined and saving stays off. That covers both a first load and a
  // draft that cannot be read.
  const canSave = availability.data?.ok && !isOver && !isTooBig

  // The footer's chip waits for an `ok` that is exactly false, so a missing answer is not shown as
  // a refusal although the button is off.
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <>
          {/* On a phone the summary is out of sight, and with it why saving is off and what is taken now. */}
          {availability.data?.ok === false && <AvailabilityChip availability={availability.data} />}
          {price && price.depositAmount > 0 && (
            <Field label={t('rental.depositMethod')} hint={formatRupiah(price.depositAmount)}>
              <MethodChips methods={DEPOSIT_METHODS} {...form.choice('depositMethod')} />
            </Field>
          )}
          <Button label={t('rental.save')} action={save} disabled={!canSave} />
        </>
      }
    >
      <Field label={t('rental.item')}>
        <ProductChips
          // Many rows would push all that comes next out of sight.
          scroll={items.length > 8}
          options={items.map(({ id, name, hasPhoto }) => ({ value: id, name, productId: id, hasPhoto }))}
          {...form.choice('itemId')}
        />
      </Field>
      <CustomerField
        placeholder={t('rental.pickCustomer')}
        hint={t('rental.customerHint')}
        error={form.errors.customer}
        {...form.choice('customer')}
      />
      <PeriodFields form={form} figures={figures} />
      {price && request && <Summary price={price} endAt={request.endAt} availability={availability} />}
      <TextField label={t('rental.note')} hint={t('common.optional')} multiline {...form.text('note')} />
    </Screen>
  )
}

/**
 * An incomplete draft resolves to null without asking the database.
 */
const askAvailability = async (db: Statements, request: ItemRequest | null) =>
  request && itemAvailability(db, request)

interface SummaryProps {
  price: LinePrice
  endAt: number
  availability: Load<Availability | null>
}

/**
 * Rendered only when price and request both exist, so the end and the amounts are known here; the
 * availability may still be loading.
 */
function Summary({ price, endAt, availability }: SummaryProps) {
  const t = useT()
  const tax = taxConfigFrom(useAppStore(({ settings }) => settings))
  // Tax is worked out on the rent as a single line of quantity 1, with no discount; the deposit is
  // not part of it. If a rent of 100,000 gives a `taxAdded` of 11,000, that gets its own row and
  // raises the total by 11,000. At 0 the row is gone and the total is `price.total`.
  const { taxAdded } = computeOrderTotal([{ unitPrice: price.rentAmount, qty: 1 }], null, tax)
  return (
    <Card outline={availability.data?.ok === false && 'danger'}>
      <Loaded load={availability} skeleton={CHIP_PLACE}>
        {/* A refusal stands beside the button that it switches off. */}
        {(answer) => answer.ok && <AvailabilityChip availability={answer} />}
      </Loaded>
      <KeyValueRow label={t('rental.end')} value={formatReceiptDate(endAt)} />
      <KeyValueRow
        label={t('rental.rent')}
        caption={t('rental.rentHint')}
        value={formatRupiah(price.rentAmount)}
      />
      {taxAdded > 0 && <KeyValueRow label={t('rental.taxIncluded')} value={formatRupiah(taxAdded)} />}
      <KeyValueRow
        label={t('rental.deposit')}
        caption={t('rental.depositHint')}
        value={formatRupiah(price.depositAmount)}
      />
      <Divider />
      <KeyValueRow strong label={t('rental.total')} value={formatRupiah(price.total + taxAdded)} />
    </Card>
  )
}

/**
 * One bar in the chip's place while the answer loads, so the rows below do not start at the card's
 * top and then jump.
 */
const CHIP_PLACE = [24]
