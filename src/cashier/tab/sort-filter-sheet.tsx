/*
 * Lets the cashier sort and filter the products. The sheet holds no draft: each chip hands a
 * complete new value to `onChange`, and the chips show what comes back as `value`.
 */
import { useT } from '../../i18n/use-t'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { ChipGroup } from '../../ui/controls/chips'
import { Field } from '../../ui/fields/field'
import { Sheet } from '../../ui/overlays/sheet'
import { NO_SORT_OR_FILTER, PRODUCT_FILTERS, PRODUCT_SORTS, type SortAndFilter } from './visible-products'

interface SortFilterSheetProps {
  visible: boolean
  /**
   * Sort and filter travel together; each chip group copies the old value first, so that choosing
   * a sort leaves the filter as it was.
   */
  value: SortAndFilter
  /** At once: the list behind the sheet follows every chip. */
  onChange: (value: SortAndFilter) => void
  onClose: () => void
}

export function SortFilterSheet({ visible, value, onChange, onClose }: SortFilterSheetProps) {
  const t = useT()
  // Since every choice already counts, the apply button does no more than close, and closing the
  // sheet in another way keeps the choice too. Reset clears both and leaves the sheet open.
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title={t('cashier.sortFilter')}
      footer={
        <ButtonRow>
          <Button label={t('filter.reset')} variant="secondary" onPress={() => onChange(NO_SORT_OR_FILTER)} />
          <Button label={t('filter.apply')} onPress={onClose} />
        </ButtonRow>
      }
    >
      <Field label={t('sort.title')}>
        <ChipGroup
          options={PRODUCT_SORTS.map((sort) => ({ value: sort, label: t(`sort.${sort}`) }))}
          value={value.sort}
          onChange={(sort) => onChange({ ...value, sort })}
        />
      </Field>
      <Field label={t('filter.title')}>
        <ChipGroup
          options={PRODUCT_FILTERS.map((filter) => ({ value: filter, label: t(`filter.${filter}`) }))}
          value={value.filter}
          onChange={(filter) => onChange({ ...value, filter })}
        />
      </Field>
    </Sheet>
  )
}
