/*
 * Shows one card that adds a membership tier when tier is null and edits the given one otherwise.
 * The fields hold text, so stored numbers become text at the start, are checked by parsing that
 * text, and are parsed once more on saving. The write runs inside changeTiers, and onSaved is
 * awaited after it. onClose goes to useForm as its last argument and also serves the cancel
 * button.
 */
import { useDatabase } from '../../core/database/database-context'
import { parseRupiah } from '../../core/format/money'
import { parsePercent, withComma } from '../../core/format/numbers'
import type { MembershipTier } from '../../customers/membership/loyalty-rules'
import { TIER_COLORS, tierColorOf } from '../../customers/membership/membership-rules'
import { changeTiers, createTier, updateTier } from '../../customers/membership/tier-store'
import { useT } from '../../i18n/use-t'
import { Card } from '../../ui/cards/card'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { Field } from '../../ui/fields/field'
import { MoneyField } from '../../ui/fields/money-field'
import { QuantityField } from '../../ui/fields/quantity-field'
import { TextField } from '../../ui/fields/text-field'
import { useForm } from '../../ui/fields/use-form'

interface TierFormProps {
  /** Null adds one. */
  tier: MembershipTier | null
  onSaved: () => Promise<void>
  /** After saving, and when the editing is called off. */
  onClose: () => void
}

export function TierForm({ tier, onSaved, onClose }: TierFormProps) {
  const t = useT()
  const db = useDatabase()
  // A minimum spend of 0 is falsy and starts as an empty field, so nobody has to delete a "0"
  // before typing.
  const { form, save } = useForm(
    {
      start: {
        name: tier?.name ?? '',
        discount: tier ? withComma(tier.discountPercent) : '',
        minSpend: tier?.minSpend ? String(tier.minSpend) : '',
        color: tierColorOf(tier?.color),
      },
      // A name of blanks counts as missing. The discount is refused only when parsePercent gives
      // null, so a parsed 0 passes.
      check: ({ name, discount }) => ({
        name: !name.trim() && t('field.required'),
        discount: parsePercent(discount) === null && t('ms.discountInvalid'),
      }),
      onSave: async ({ name, discount, minSpend, color }) => {
        // An edited tier keeps its grade, for which the form has no field, and a new one gets 0. A
        // minimum spend that parses to null is stored as 0.
        const values = {
          name,
          grade: tier?.grade ?? 0,
          minSpend: parseRupiah(minSpend) ?? 0,
          discountPercent: parsePercent(discount) ?? 0,
          color,
        }
        await changeTiers<unknown>(db, (tx) =>
          tier ? updateTier(tx, tier.id, values) : createTier(tx, values),
        )
        await onSaved()
      },
    },
    onClose,
  )

  return (
    <Card title={t(tier ? 'ms.editTier' : 'ms.addTier')} outline={tier !== null && 'accent'}>
      <TextField
        label={t('ms.tierName')}
        placeholder={t('ms.tierNamePlaceholder')}
        autoCapitalize="words"
        // Brings the form into sight from a tier far above it.
        autoFocus={tier !== null}
        {...form.text('name')}
      />
      <QuantityField label={t('ms.discount')} placeholder="0" {...form.text('discount')} />
      <MoneyField label={t('ms.minSpend')} hint={t('mt.autoHint')} {...form.money('minSpend')} />
      <Field label={t('ms.color')}>
        <ChipGroup
          options={TIER_COLORS.map((value) => ({ value, label: t(`ms.color.${value}`) }))}
          {...form.choice('color')}
        />
      </Field>
      <Button label={t(tier ? 'common.save' : 'common.add')} action={save} />
      {tier && <Button label={t('common.cancel')} variant="ghost" disabled={save.busy} onPress={onClose} />}
    </Card>
  )
}
