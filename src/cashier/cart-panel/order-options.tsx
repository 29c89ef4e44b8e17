/*
 * Lists the settings of the whole order as rows that unfold, with at most one of them open. The
 * name of the open section belongs to the parent, and `section` turns it into the props of a row.
 * Changes go to the cart store and come back through `cart`. Picking a customer is the exception:
 * it opens a picker and runs an action that can fail. What stays here is the remark on which
 * discount was pushed out and whether the note was asked for.
 */
import { memo, useState } from 'react'
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import { useAppStore } from '../../core/shop/app-store'
import { CustomerPicker } from '../../customers/customer-picker'
import { parseStaffNames } from '../../editions/booking/sale/staff-names'
import { useTerm, useTermT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { useTheme } from '../../theme/tokens'
import { Divider } from '../../ui/cards/divider'
import { ChipGroup } from '../../ui/controls/chips'
import { useAction } from '../../ui/controls/use-action'
import { TextField } from '../../ui/fields/text-field'
import { Row } from '../../ui/layout/box'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import { useAttachCustomer } from '../cart/attach-customer'
import { cartDiscount } from '../cart/cart-figures'
import { useCartStore } from '../cart/cart-store'
import type { Cart, DiscountSpec } from '../cart/cart-types'
import type { PanelControls } from './cart-slots'
import { CouponBody } from './coupon-body'
import { DiscountEditor } from './discount-editor'
import { OptionRow } from './option-row'
import { useCouponEntry } from './use-coupon-entry'

/** The rows that set something for the whole order: staff, customer, discount, coupon and note. */
export function OrderOptions({ cart, openSection, setOpenSection }: PanelControls) {
  const t = useTermT()
  const noteWord = useTerm('orderNote')
  const staffText = useAppStore(({ settings }) => settings.staffNames)
  // With the feature off, or with no names in the settings, the list is empty and the staff row
  // disappears along with its divider.
  const staffNames = hasFeature('staffName') ? parseStaffNames(staffText) : []
  // A coupon and a manual discount push each other out: which of them had to go.
  const [replaced, setReplaced] = useState<'manual' | 'coupon' | null>(null)
  // Starts as false, so a note section that is already open when this mounts does not take the
  // focus.
  const [isNoteAsked, setNoteAsked] = useState(false)
  // Called here and not in `CouponBody`, which is mounted only while its section is open; what the
  // hook holds thus outlives closing it. Its callback tells whether a manual discount had to go,
  // and clears an older remark if none did.
  const couponEntry = useCouponEntry(cart, (hadManual) => setReplaced(hadManual ? 'manual' : null))
  // Read once without subscribing, which will do for setters. Cart data must come from the `cart`
  // prop, or a change would not draw the rows again.
  const { setStaff, setDiscount, setNote } = useCartStore.getState()
  const { discount, coupon } = cart
  // `source` tells which discount is in force and `base` what it takes off. A coupon that is in
  // the cart but not in force shows its code without an amount.
  const { source, base } = cartDiscount(cart)
  const section = (name: string) => ({
    expanded: openSection === name,
    // With the discount open, a tap on the coupon row swaps the one for the other, and a second
    // tap there sets null and closes it.
    onPress: () => setOpenSection(openSection === name ? null : name),
  })

  return (
    <>
      {staffNames.length > 0 && (
        <>
          <OptionRow
            icon="person-outline"
            tone="teal"
            label={t('booking.staffRow')}
            value={cart.staffName}
            {...section('staff')}
          >
            <ChipGroup
              label={t('booking.staffRow')}
              options={[
                { value: '', label: t('booking.noStaff') },
                ...staffNames.map((name) => ({ value: name, label: name })),
              ]}
              value={cart.staffName ?? ''}
              onChange={(name) => {
                // The chip for nobody has an empty value, which the cart keeps as null.
                setStaff(name || null)
                // One tap settles the choice, so the section closes itself; discount and coupon
                // stay open for further typing.
                setOpenSection(null)
              }}
            />
          </OptionRow>
          <Divider />
        </>
      )}
      <CustomerRow name={cart.customerName} />
      <Divider />
      <OptionRow
        icon="pricetag-outline"
        tone="pink"
        label={t(discount ? 'cart.discount' : 'cart.addDiscount')}
        value={discount && discountValue(discount)}
        {...section('discount')}
      >
        <DiscountEditor
          label={t('cart.discountValue')}
          discount={discount}
          onChange={(next) => {
            // `coupon` is the one in the cart as last drawn. The remark is set only when a
            // discount that counts meets a coupon; removing the discount, or changing it with no
            // coupon there, clears the remark.
            setReplaced(next && coupon ? 'coupon' : null)
            setDiscount(next)
          }}
        />
        {replaced === 'coupon' && <Remark text={t('coupon.cart.replacedCoupon')} />}
      </OptionRow>
      <Divider />
      <OptionRow
        icon="ticket-outline"
        tone="violet"
        label={t(coupon ? 'coupon.cart.label' : 'coupon.cart.add')}
        value={
          coupon && source === 'COUPON'
            ? t('coupon.cart.value', { code: coupon.code, amount: formatRupiah(base) })
            : coupon?.code
        }
        {...section('coupon')}
      >
        {replaced === 'manual' && <Remark text={t('coupon.cart.replacedManual')} />}
        <CouponBody cart={cart} entry={couponEntry} />
      </OptionRow>
      <Divider />
      {cart.memberPercent > 0 && <MemberNote cart={cart} isInForce={source === 'MEMBER'} />}
      <OptionRow
        icon="document-text-outline"
        tone="amber"
        label={noteWord}
        value={cart.note}
        {...section('note')}
        onPress={() => {
          setNoteAsked(true)
          // This handler stands after the spread and replaces the one inside it, so it has to do
          // the toggling itself or the row would not open.
          section('note').onPress()
        }}
      >
        <TextField
          multiline
          // The row was tapped to write one. Still open for the next customer, it must not take what is typed.
          autoFocus={isNoteAsked && cart.note === ''}
          label={noteWord}
          hint={t('common.optional')}
          value={cart.note}
          onChangeText={setNote}
        />
      </OptionRow>
    </>
  )
}

/**
 * The same number reads differently by type: 10 becomes 10% as PERCENT, and an amount of money
 * otherwise.
 */
const discountValue = ({ type, value }: DiscountSpec) =>
  type === 'PERCENT' ? `${value}%` : formatRupiah(value)

/**
 * Takes the bare name instead of the cart, so `memo` can skip it when other parts of the order
 * change.
 */
const CustomerRow = memo(function CustomerRow({ name }: { name: string | null }) {
  const t = useTermT()
  const attach = useAction(useAttachCustomer())
  const [isPicking, setPicking] = useState(false)
  return (
    <>
      <OptionRow
        icon="person-outline"
        tone="violet"
        label={t(name ? 'cart.customer' : 'cart.addCustomer')}
        value={name}
        onPress={() => setPicking(true)}
      />
      <ErrorText text={attach.error} />
      <CustomerPicker
        visible={isPicking}
        allowNone
        onClose={() => setPicking(false)}
        onPick={(customer) => {
          // Closes the picker before the action runs, so it does not wait for the result. A
          // failure shows under the row through `attach.error`.
          setPicking(false)
          void attach.run(customer)
        }}
      />
    </>
  )
})

/**
 * Drawn only for a member percentage above 0. If another discount is in force, the note says so
 * instead of naming the tier.
 */
function MemberNote({ cart, isInForce }: { cart: Cart; isInForce: boolean }) {
  const t = useTermT()
  const { accent } = useTheme()
  return (
    <>
      <Row style={MEMBER}>
        <Icon name="ribbon-outline" size={18} color={accent} />
        <AppText variant="caption" tone="secondary">
          {isInForce
            ? t('coupon.cart.memberNote', { tier: cart.memberTier ?? '', percent: cart.memberPercent })
            : t('coupon.cart.memberOverridden')}
        </AppText>
      </Row>
      <Divider />
    </>
  )
}

/**
 * The status role lets screen readers announce the text without moving the focus.
 */
function Remark({ text }: { text: string }) {
  return (
    <AppText role="status" variant="caption" tone="muted">
      {text}
    </AppText>
  )
}

/**
 * Lines up with the rows around it: the icon's middle is at 24 + 9 = 33, like that of a badge of
 * 34 after 16, and the text starts at 62 in both.
 */
const MEMBER: Style = { gap: 20, padding: '12px 16px 12px 24px' }
