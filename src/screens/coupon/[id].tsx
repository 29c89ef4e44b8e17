/*
 * Edits one coupon as a draft that the whole page shares. getCouponDraft supplies the draft, the
 * four field groups read it and write to it through the same form object, couponFaults checks it,
 * and couponFormOf turns it into what the store takes. Whether the route carries an id decides
 * between creating and updating, and whether the usage count and the delete button appear. The
 * groups hold no state of their own, so a change in one shows at once in the others.
 */
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useToday } from '../../core/format/use-today'
import { useNavigate, useRecordId } from '../../core/routes/navigate'
import {
  type CouponDraft,
  couponFaults,
  couponFormOf,
  getCouponDraft,
} from '../../customers/coupons/coupon-draft'
import { normalizeCouponCode } from '../../customers/coupons/coupon-rules'
import {
  COUPON_REFUSALS,
  createCoupon,
  deleteCoupon,
  updateCoupon,
} from '../../customers/coupons/coupon-store'
import { endOfDayIn, formatDmy, randomCouponCode } from '../../customers/coupons/coupon-texts'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { HeroCard } from '../../ui/cards/hero-card'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { SwitchRow } from '../../ui/controls/switch-row'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Field } from '../../ui/fields/field'
import { MoneyField } from '../../ui/fields/money-field'
import { QuantityField } from '../../ui/fields/quantity-field'
import { TextField } from '../../ui/fields/text-field'
import type { Form } from '../../ui/fields/use-form'
import { DeleteButton } from '../../ui/overlays/delete-button'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { usePageHeader } from '../../ui/page/use-page-header'
import { AppText } from '../../ui/text/app-text'

/** Creates, changes or deletes one coupon. */
export function CouponFormScreen() {
  const t = useT()
  const db = useDatabase()
  const id = useRecordId()
  const { back } = useNavigate()
  // A new coupon has a null id and goes through the same loader, which then gives the form its
  // starting draft.
  const coupon = useFocusLoad(getCouponDraft, id)
  usePageHeader({ title: t(id ? 'coupon.editTitle' : 'coupon.newTitle') })

  // couponFaults names a text key for each faulty field. The check translates the keys and keeps
  // the field names, so each message still belongs to its field. The usage line above the delete
  // button reads the loaded start and not the draft.
  return (
    <LoadedPage closesWhenGone load={coupon} skeleton={[96, 56, 56]}>
      {(start) => (
        <FormPage
          start={start}
          check={(draft) =>
            Object.fromEntries(Object.entries(couponFaults(draft)).map(([field, text]) => [field, t(text)]))
          }
          onSave={async (draft, refuse, tell) => {
            // From here on the name means the converted draft and no longer the load outside.
            const coupon = couponFormOf(draft)
            try {
              if (id) await updateCoupon(db, id, coupon)
              // With an id the update has already run, and ?? stops at that id, so createCoupon is
              // not called. With null the coupon is created here and the result is its new id. In
              // both cases the code passed on is the converted one, not the raw text of the draft.
              tell(id ?? (await createCoupon(db, coupon)), coupon.code)
            } catch (error) {
              // A null text means that the error is not one of the known refusals. It is thrown
              // on, so that a failing database is not mistaken for a problem with the code.
              const code = COUPON_REFUSALS.textOf(error, t)
              if (code === null) throw error
              // Puts the refusal at the code field instead of letting the save reject.
              refuse({ code })
            }
          }}
        >
          {(form) => (
            <>
              <Identity form={form} isSaved={id !== null} />
              <Discount form={form} />
              <Validity form={form} />
              <Limits form={form} />
              {id !== null && (
                <>
                  <Hint text={t('coupon.usageNow', { used: start.usedCount })} />
                  <DeleteButton
                    label={t('coupon.delete')}
                    message={t('coupon.deleteConfirm', { code: form.draft.code })}
                    onDelete={() => deleteCoupon(db, id)}
                    onDeleted={back}
                  />
                </>
              )}
            </>
          )}
        </FormPage>
      )}
    </LoadedPage>
  )
}

interface FieldsProps {
  form: Form<CouponDraft>
}

/**
 * The card at the top follows the draft, so it changes with each key typed and with the active
 * switch, before anything is saved. Its status chip is kept back for a new coupon, which has no
 * usage yet.
 */
function Identity({ form, isSaved }: FieldsProps & { isSaved: boolean }) {
  const t = useT()
  const { code, name, isActive, usedCount } = form.draft
  // In the code field, onChangeText stands after the spread of form.text and must stay there, as
  // the later prop wins. The cut comes after normalizing, so the 20 characters are counted in the
  // normalized code: one of 24 keeps its first 20. The random code is set without passing through
  // this handler.
  return (
    <>
      <HeroCard
        label={t('coupon.title')}
        value={code || t('coupon.codePlaceholder')}
        caption={name}
        trailing={
          isSaved && (
            <StatusChip
              tone={isActive ? 'success' : 'neutral'}
              label={t('coupon.usageNow', { used: usedCount })}
            />
          )
        }
      />
      <TextField
        label={t('coupon.code')}
        data-takes-codes
        placeholder={t('coupon.codePlaceholder')}
        autoCapitalize="characters"
        autoComplete="off"
        autoCorrect="off"
        spellCheck={false}
        {...form.text('code')}
        onChangeText={(text) => form.set({ code: normalizeCouponCode(text).slice(0, 20) })}
      />
      <Button
        label={t('coupon.randomCode')}
        variant="secondary"
        onPress={() => form.set({ code: randomCouponCode() })}
      />
      <TextField
        label={t('coupon.name')}
        placeholder={t('coupon.namePlaceholder')}
        autoCapitalize="sentences"
        {...form.text('name')}
      />
    </>
  )
}

/**
 * The one field named value holds a percentage or an amount of money, depending on the type, and
 * the type also picks the input for it.
 */
function Discount({ form }: FieldsProps) {
  const t = useT()
  const { type } = form.draft
  // Choosing the other type empties value, because a 10 meant as percent would otherwise turn into
  // 10 rupiah. Tapping the type already chosen writes nothing, so the value survives. The percent
  // field takes three digits, which 100 needs. The highest discount is asked for just with a
  // percentage, since an amount is its own ceiling.
  return (
    <>
      <Field label={t('coupon.type')}>
        <ChipGroup<CouponDraft['type']>
          options={[
            { value: 'PERCENT', label: t('coupon.typePercent') },
            { value: 'AMOUNT', label: t('coupon.typeAmount') },
          ]}
          value={type}
          onChange={(chosen) => chosen !== type && form.tap({ type: chosen, value: '' })}
        />
      </Field>
      {type === 'AMOUNT' ? (
        <MoneyField label={t('coupon.value')} {...form.money('value')} />
      ) : (
        <>
          <QuantityField
            digits={3}
            label={t('coupon.valuePercent')}
            placeholder="10"
            {...form.text('value')}
          />
          <MoneyField
            label={t('coupon.maxDiscount')}
            hint={t('coupon.unlimitedHint')}
            {...form.money('maxDiscount')}
          />
        </>
      )}
      <MoneyField
        label={t('coupon.minPurchase')}
        hint={t('common.optional')}
        {...form.money('minPurchase')}
      />
    </>
  )
}

function Validity({ form }: FieldsProps) {
  const t = useT()
  const today = useToday()
  // Each preset carries the finished date as text, in the form that the endDate field holds, so a
  // chip is a shortcut for typing that date. The dates are counted from today, so the same chip
  // stands for a later date tomorrow. The const assertion keeps 7, 30 and 90 as literal types,
  // which gives t exact keys such as coupon.valid7.
  const presets = ([7, 30, 90] as const).map((days) => ({
    value: formatDmy(endOfDayIn(days, today)),
    label: t(`coupon.valid${days}`),
  }))
  // The decimal keyboard has a point or a dash, and both part a date as a slash does.
  const day = {
    hint: t('coupon.dateHint'),
    placeholder: 'dd/mm/yyyy',
    inputMode: 'decimal',
    autoComplete: 'off',
  } as const
  // The chips and the end date field share endDate, so a typed date that equals a preset lights up
  // its chip, and a date that matches none leaves them unlit. The trimmed value stands after the
  // spread in order to win over it: a field with nothing but spaces then counts as no end date.
  return (
    <>
      <Field label={t('coupon.validity')}>
        <ChipGroup
          options={[{ value: '', label: t('coupon.validNone') }, ...presets]}
          {...form.choice('endDate')}
          value={form.draft.endDate.trim()}
        />
      </Field>
      <TextField label={t('coupon.startDate')} {...day} {...form.text('startDate')} />
      <TextField label={t('coupon.endDate')} {...day} {...form.text('endDate')} />
      <Hint text={t('coupon.endBody')} />
    </>
  )
}

/**
 * The uses in total take up to 7 digits and those of one customer up to 4. The active switch
 * changes just the draft and reaches the store with the save, unlike the switch in the list of
 * coupons, which is written at once.
 */
function Limits({ form }: FieldsProps) {
  const t = useT()
  const hint = t('coupon.unlimitedHint')
  return (
    <>
      <QuantityField
        digits={7}
        label={t('coupon.maxUses')}
        hint={hint}
        placeholder="50"
        {...form.text('maxUses')}
      />
      <QuantityField
        digits={4}
        label={t('coupon.maxPerCustomer')}
        hint={hint}
        placeholder="1"
        {...form.text('maxPerCustomer')}
      />
      <Hint text={t('coupon.maxPerCustomerBody')} />
      <SwitchRow label={t('coupon.active')} body={t('coupon.activeBody')} {...form.choice('isActive')} />
    </>
  )
}

function Hint({ text }: { text: string }) {
  return (
    <AppText variant="caption" tone="secondary" style={CLOSER}>
      {text}
    </AppText>
  )
}

/**
 * The negative margin takes back 8 of the gap above, so that a hint reads as part of the field
 * before it.
 */
const CLOSER: Style = { marginTop: -8 }
