/*
 * Takes the damage, its proof and the payment choice for a returned rental, then books the return
 * and moves on to the sale it produced. On each render the typed damage and the shop settings
 * become a cart and a settlement, the cart gives the taxed total, and the total less the deposit's
 * share gives what is due now. The header, the bill and the footer all read those same figures.
 * Finishing hands the store the inputs, not the totals, so the inputs must be the ones the preview
 * used.
 */
import { useState } from 'react'
import { cartTotals } from '../../../../cashier/cart/cart-figures'
import { PHOTO_REFUSALS } from '../../../../catalog/photos/photo-error'
import { PhotoField } from '../../../../catalog/photos/photo-field'
import { useDatabase } from '../../../../core/database/database-context'
import { formatRupiah } from '../../../../core/format/money'
import { useNavigate } from '../../../../core/routes/navigate'
import { useAppStore, useUserId } from '../../../../core/shop/app-store'
import { MONEY_METHODS } from '../../../../core/shop/payment-methods'
import { taxConfigFrom } from '../../../../core/shop/settings-store'
import { parseDamage } from '../../../../editions/rental/rentals/rental-fields'
import { moneyFits } from '../../../../editions/rental/rentals/rental-prices'
import {
  mayOwe,
  RENTAL_REFUSALS,
  RentalError,
  type RentalRecord,
} from '../../../../editions/rental/rentals/rental-record'
import {
  amountDueNow,
  cleanDamageNote,
  rentalReturnCart,
  returnKasbon,
} from '../../../../editions/rental/settling/return-settlement'
import { returnRental } from '../../../../editions/rental/settling/settling-store'
import { useT } from '../../../../i18n/use-t'
import { SALE_REFUSALS } from '../../../../sales/checkout/sale-error'
import { MethodChips } from '../../../../sales/payment/method-chips'
import { HeroCard } from '../../../../ui/cards/hero-card'
import { Button } from '../../../../ui/controls/button'
import { SwitchRow } from '../../../../ui/controls/switch-row'
import { useAction } from '../../../../ui/controls/use-action'
import { Field } from '../../../../ui/fields/field'
import { MoneyField } from '../../../../ui/fields/money-field'
import { TextField } from '../../../../ui/fields/text-field'
import { useUnsaved } from '../../../../ui/fields/use-unsaved'
import { Screen } from '../../../../ui/page/screen'
import { ReturnBill, ReturnHeader } from './return-cards'

/**
 * returnedAt is fixed by the page and is both shown and stored, so the form must not read the
 * clock itself.
 */
interface ReturnFormProps {
  rental: RentalRecord
  returnedAt: number
  /** The rental was changed elsewhere. */
  onOvertaken: () => Promise<void>
}

/**
 * State holds only what the cashier entered; every amount is derived from it during render and so
 * cannot lag behind the fields.
 */
export function ReturnForm({ rental, returnedAt, onOvertaken }: ReturnFormProps) {
  const t = useT()
  const db = useDatabase()
  const { replace } = useNavigate()
  const settings = useAppStore((state) => state.settings)
  const userId = useUserId()
  const [damageText, setDamageText] = useState('')
  const [noteText, setNoteText] = useState('')
  const [damagePhoto, setDamagePhoto] = useState<string | null>(null)
  const [wanted, setWanted] = useState(false)
  const [method, setMethod] = useState<(typeof MONEY_METHODS)[number]>('CASH')
  // The note and photo fields appear only when the settlement has damage, so the damage text is
  // what marks the form as begun.
  useUnsaved(damageText !== '')

  const tax = taxConfigFrom(settings)
  const typed = parseDamage(damageText)
  // Unreadable damage counts as 0 to keep the bill on screen while typing. That 0 is not booked,
  // because the fault below disables the finish button.
  const terms = { damage: typed.ok ? typed.value : 0, graceMinutes: settings.rentalGraceMinutes }
  // The order of the spreads matters: terms and returnedAt come last and win over fields of the
  // same name in the rental.
  const { cart, settlement } = rentalReturnCart({ ...rental, ...terms, returnedAt })
  const { grandTotal } = cartTotals(cart, tax)
  const payNow = amountDueNow(grandTotal, settlement.fromDeposit)
  // The switch only states a wish. Whether credit is allowed and how much becomes debt is decided
  // here, so the code below looks at debt and not at wanted.
  const { allowed, debt } = returnKasbon({ payNow, hasCustomer: mayOwe(rental), wanted })
  // Either a message or false. The size check covers the bill both before and after tax, and runs
  // only when the damage could be read.
  const fault = typed.ok
    ? !moneyFits(settlement.bill, grandTotal) && t('rental.tooBig')
    : t('rental.moneyInvalid')

  // The preview's terms are passed on unchanged, and returnedAt serves as the store's now, so
  // lateness is judged at the moment the cashier saw.
  const finish = useAction(
    async () => {
      const proof = { damageNote: cleanDamageNote(noteText), damagePhoto }
      const payment = { kasbon: debt > 0, method, tax, userId }
      try {
        const sale = await returnRental(db, {
          rentalId: rental.id,
          ...terms,
          ...proof,
          ...payment,
          now: returnedAt,
        })
        // Replacing the page keeps the back button from returning to a form whose rental is
        // already settled.
        replace('sale/[id]', { id: sale.id })
      } catch (error) {
        // Reloads first, so that the page can swap this form for its closed notice if the status
        // has changed. The error is still thrown on, for useAction to match against the refusals;
        // other errors leave the page as it is.
        if (error instanceof RentalError) await onOvertaken()
        throw error
      }
    },
    { refusals: [RENTAL_REFUSALS, SALE_REFUSALS] },
  )

  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <>
          {/* Beside the button: out of sight, a transfer would be booked as cash and be missing in the drawer. */}
          {payNow > 0 && debt === 0 && (
            <Field label={t('rental.payMethod')} hint={formatRupiah(payNow)}>
              <MethodChips methods={MONEY_METHODS} value={method} onChange={setMethod} />
            </Field>
          )}
          <Button label={t('rental.finish')} action={finish} disabled={Boolean(fault)} />
        </>
      }
    >
      <ReturnHeader rental={rental} returnedAt={returnedAt} unitsLate={settlement.unitsLate} />
      <MoneyField
        label={t('rental.damage')}
        hint={t('rental.damageHint')}
        value={damageText}
        onChangeValue={setDamageText}
        error={fault}
      />
      {settlement.damage > 0 && (
        <>
          <TextField
            multiline
            label={t('rental.damageNote')}
            hint={t('rental.damageNoteHint')}
            value={noteText}
            onChangeText={setNoteText}
          />
          <Field label={t('rental.damagePhoto')}>
            <PhotoField
              size={160}
              value={damagePhoto}
              onChange={setDamagePhoto}
              refusals={DAMAGE_PHOTO_REFUSALS}
            />
          </Field>
        </>
      )}
      <ReturnBill rental={rental} settlement={settlement} grandTotal={grandTotal} />
      <HeroCard label={t('rental.payNow')} value={formatRupiah(payNow - debt)} />
      {allowed && (
        <SwitchRow
          label={t('rental.kasbon')}
          body={t('rental.kasbonBody', { amount: formatRupiah(payNow), name: rental.customerName ?? '' })}
          value={wanted}
          onChange={setWanted}
        />
      )}
    </Screen>
  )
}

/**
 * Built once at module level, and read only when the form renders, by which time it is set.
 */
const DAMAGE_PHOTO_REFUSALS = PHOTO_REFUSALS.with({
  permission: 'rental.photoPermission',
  failed: 'rental.photoFailed',
})
