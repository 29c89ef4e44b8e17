/*
 * Draws the gold section of the product form and, under it, the price that the current draft would
 * have today. The draft belongs to the parent: every control reads from it and reports a change
 * upwards, and nothing is kept here. Switch and chips report through onTap, typed text through
 * onChange. Each render checks the draft and prices it anew, so messages and price follow the
 * typing.
 */
import type { ProductSectionProps } from '../../../catalog/product-form/product-form-slots'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { ChipGroup } from '../../../ui/controls/chips'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { Notice, PressableNotice } from '../../../ui/feedback/notice'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import { MAKING_MODES } from '../sale/gold-types'
import { type GoldDraft, validateGoldDraft } from './gold-draft'
import { type GoldItemForm, previewOf } from './gold-item-form'
import { KadarChips, WeightField } from './piece-fields'

export function GoldItemFields({
  stored,
  draft,
  onChange,
  onTap,
  submitted,
}: ProductSectionProps<GoldItemForm, GoldDraft>) {
  const t = useT()
  // onChange takes the whole draft, so the change is merged into it first; onTap is handed the
  // bare change instead.
  const set = (change: Partial<GoldDraft>) => onChange({ ...draft, ...change })
  const checked = validateGoldDraft(draft)
  // Faults stay hidden until the first attempt to save, so an untouched form does not open full of
  // errors. After that they vanish one by one as the fields are put right.
  const errors = submitted && !checked.ok ? checked.errors : {}
  return (
    <>
      <SwitchRow
        label={t('emas.isGold')}
        body={t('emas.isGoldBody')}
        value={draft.enabled}
        onChange={(enabled) => onTap({ enabled })}
      />
      {draft.enabled && (
        <>
          <KadarChips
            kadars={stored.kadars}
            value={draft.kadarId}
            onChange={(kadarId) => onTap({ kadarId })}
            error={!!errors.kadarId && t('field.required')}
          />
          <WeightField
            value={draft.weight}
            onChangeText={(weight) => set({ weight })}
            error={
              !!errors.weight && t(errors.weight === 'required' ? 'field.required' : 'emas.weightInvalid')
            }
          />
          <ChipGroup
            label={t('rem.kpi.making')}
            options={MAKING_MODES.map((value) => ({ value, label: t(`emas.making.${value}`) }))}
            value={draft.makingMode}
            onChange={(makingMode) => onTap({ makingMode })}
          />
          <MoneyField
            label={t(draft.makingMode === 'FLAT' ? 'emas.makingFlat' : 'emas.makingPerGram')}
            value={draft.makingFee}
            onChangeValue={(makingFee) => set({ makingFee })}
            error={!!errors.makingFee && t('product.error.invalid')}
          />
          <TextField
            label={t('emas.stoneNote')}
            hint={t('common.optional')}
            value={draft.stoneNote}
            onChangeText={(stoneNote) => set({ stoneNote })}
          />
          <MoneyField
            label={t('emas.stonePrice')}
            hint={t('common.optional')}
            value={draft.stonePrice}
            onChangeValue={(stonePrice) => set({ stonePrice })}
            error={!!errors.stonePrice && t('product.error.invalid')}
          />
          <ChipGroup
            label={t('emas.isGold')}
            options={[
              { value: 'NEW', label: t('emas.condNew') },
              { value: 'SECOND', label: t('emas.condSecond') },
            ]}
            value={draft.condition}
            onChange={(condition) => onTap({ condition })}
          />
          <PriceBox preview={previewOf(draft, stored)} />
        </>
      )}
    </>
  )
}

/**
 * Shows either the price with its three parts or what is still needed for one. The preview is more
 * lenient than the check: a stone price of "-" counts as 0 here, yet the same draft is refused on
 * saving. A price in this box therefore does not prove that the draft is valid.
 */
function PriceBox({ preview }: { preview: ReturnType<typeof previewOf> }) {
  const t = useT()
  const navigate = useNavigate()
  // A string names the missing part, 'rate' or 'weight'; past this branch the preview is known to
  // hold the price parts.
  if (typeof preview === 'string') {
    const text = t(preview === 'rate' ? 'emas.previewNeedsRate' : 'emas.previewNeedsWeight')
    return (
      <PressableNotice
        tone="accent"
        icon="trending-up"
        text={text}
        onPress={() => navigate.push('gold/rates')}
      />
    )
  }
  return (
    <Notice
      tone="accent"
      icon="pricetag-outline"
      title={t('emas.priceToday', { amount: formatRupiah(preview.price) })}
      text={t('emas.priceParts', {
        metal: formatRupiah(preview.metal),
        making: formatRupiah(preview.making),
        stone: formatRupiah(preview.stone),
      })}
    />
  )
}
