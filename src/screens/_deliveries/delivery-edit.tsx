/*
 * Draws the form that unfolds on a delivery, in one of two modes: changing where, by whom and when
 * it goes, or recording why it failed. A single `useForm` serves both modes with the same five
 * fields; the mode decides which of them are shown, what is checked and which store function
 * saves. What is typed is kept in a ref handed in from outside, so it can outlast the form itself.
 * The store's answer goes straight to `onDone`, which leaves closing the form to the caller.
 */
import type { RefObject } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { useAppStore } from '../../core/shop/app-store'
import {
  type DeliveryRow,
  markDeliveryFailed,
  updateDelivery,
} from '../../editions/trade/deliveries/delivery-store'
import {
  cleanAddress,
  DELIVERY_NOTE_MAX,
  DELIVERY_SLOTS,
  FAIL_REASON_MAX,
  parseCourierNames,
  SLOT_MAX,
} from '../../editions/trade/sale/delivery-rules'
import { useTermT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { Divider } from '../../ui/cards/divider'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { ChipGroup } from '../../ui/controls/chips'
import { Field } from '../../ui/fields/field'
import { TextField } from '../../ui/fields/text-field'
import { useForm } from '../../ui/fields/use-form'
import { Rise } from '../../ui/motion/entrances'
import { useUnfinished } from '../../ui/page/unfinished'
import { AppText } from '../../ui/text/app-text'

export type DeliveryEditMode = 'edit' | 'fail'

/** The page holds it, since a card lasts only while it is near the window. */
export interface OpenDeliveryEdit {
  mode: DeliveryEditMode
  /**
   * A ref and not state, so writing to it draws nothing again. It covers the fields of both modes,
   * as the form does.
   */
  typed: RefObject<Record<'address' | 'courier' | 'note' | 'slot' | 'reason', string> | null>
}

interface DeliveryEditProps extends OpenDeliveryEdit {
  delivery: DeliveryRow
  /** Told whether the delivery could still be changed. */
  onDone: (isChanged: boolean) => Promise<void>
  onCancel: () => void
}

/** Unfolds on a delivery's card: where, by whom and when it goes, or why it did not arrive. */
export function DeliveryEdit({ delivery, mode, typed, onDone, onCancel }: DeliveryEditProps) {
  const t = useTermT()
  const db = useDatabase()
  const listed = parseCourierNames(useAppStore(({ settings }) => settings.deliveryCouriers))
  const { orderId, address, courier, note, slot } = delivery
  // A courier who has since been taken off the shop's list is put in front of it. With B and C
  // listed and A on the delivery, the choices are A, B, C; without this, no chip would stand for
  // the current courier.
  const couriers = courier && !listed.includes(courier) ? [courier, ...listed] : listed
  // The form works on strings, so missing values start as empty text. `reason` starts empty on
  // every delivery, even one that already has a reason stored.
  const { form, save, isChanged } = useForm({
    start: { address, courier: courier ?? '', note: note ?? '', slot: slot ?? '', reason: '' },
    kept: typed,
    // The address is required in 'edit' mode alone: the fail form has no address field on which
    // the message could be shown or the mistake mended.
    check: (draft) => ({
      address: mode === 'edit' && !cleanAddress(draft.address) && t('agen.addressRequired'),
    }),
    // An edit passes on the whole draft, while a failure passes on just the reason, so the other
    // fields of the draft cannot change the delivery from that form.
    onSave: async (draft) =>
      onDone(
        await (mode === 'edit'
          ? updateDelivery(db, orderId, draft)
          : markDeliveryFailed(db, orderId, draft.reason)),
      ),
  })

  // Gives the delivery's number once something has been changed, and false before that, so an
  // untouched form is not reported as unfinished.
  useUnfinished(isChanged && delivery.number)

  // The slot has a text field and a row of chips tied to the same form value: a chip fills in a
  // ready text, and another can still be typed. The courier chips begin with an empty value, which
  // is how a chosen courier is taken off again; with no couriers to choose from, that whole field
  // is left out.
  return (
    <Rise style={PANEL}>
      <Divider />
      <AppText variant="label">{t(mode === 'edit' ? 'agen.editDelivery' : 'agen.fail')}</AppText>
      {mode === 'fail' ? (
        <TextField
          multiline
          label={t('agen.failReason')}
          hint={t('agen.failReasonHint')}
          maxLength={FAIL_REASON_MAX}
          {...form.text('reason')}
        />
      ) : (
        <>
          <TextField multiline label={t('agen.address')} {...form.text('address')} />
          {couriers.length > 0 && (
            <Field label={t('agen.courier')}>
              <ChipGroup
                options={[{ value: '', label: t('agen.courierNone') }, ...couriers.map(optionOf)]}
                {...form.choice('courier')}
              />
            </Field>
          )}
          <TextField
            label={t('agen.slot')}
            hint={t('agen.slotHint')}
            autoCorrect="off"
            maxLength={SLOT_MAX}
            {...form.text('slot')}
          />
          <ChipGroup
            scroll
            bleed={16}
            label={t('agen.slot')}
            options={DELIVERY_SLOTS.map(optionOf)}
            {...form.choice('slot')}
          />
          <TextField
            multiline
            label={t('agen.note')}
            hint={t('common.optional')}
            maxLength={DELIVERY_NOTE_MAX}
            {...form.text('note')}
          />
        </>
      )}
      <ButtonRow>
        <Button label={t('common.save')} action={save} />
        <Button label={t('common.cancel')} variant="secondary" disabled={save.busy} onPress={onCancel} />
      </ButtonRow>
    </Rise>
  )
}

/**
 * The text serves as both value and label, so what is saved is exactly what the chip shows. It
 * takes one parameter, so the index that `map` also passes is ignored.
 */
const optionOf = (text: string) => ({ value: text, label: text })

const PANEL: Style = { gap: 12 }
