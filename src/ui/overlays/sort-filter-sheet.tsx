/*
 * Offers two groups of chips in a sheet, one for the order and one for the filter, and holds no
 * state of its own. Each chip and the reset button send a whole new pair through `onChange`, which
 * the caller must hand back as `value` before the chips show it. The apply button only closes, as
 * the choices have already been handed over.
 */
import { useT } from '../../i18n/use-t'
import { Button } from '../controls/button'
import { ButtonRow } from '../controls/button-row'
import { ChipGroup, type ChipOption } from '../controls/chips'
import { Field } from '../fields/field'
import { Sheet } from './sheet'

interface SortFilterSheetProps<Sort extends string, Filter extends string> {
  visible: boolean
  sorts: readonly ChipOption<Sort>[]
  filters: readonly ChipOption<Filter>[]
  /**
   * A chip replaces one half and copies the other from here: with sort "name" and filter "all",
   * picking the sort "price" sends "price" and "all".
   */
  value: { sort: Sort; filter: Filter }
  /** What "Reset" returns to. */
  plain: { sort: Sort; filter: Filter }
  /** At once: the list behind the sheet follows every chip. */
  onChange: (value: { sort: Sort; filter: Filter }) => void
  /**
   * Leaving keeps what was chosen, as nothing here restores an earlier pair.
   */
  onClose: () => void
}

/** Chooses the order of a list and what it keeps. */
export function SortFilterSheet<Sort extends string, Filter extends string>(
  props: SortFilterSheetProps<Sort, Filter>,
) {
  const { visible, sorts, filters, value, plain, onChange, onClose } = props
  const t = useT()
  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title={t('cashier.sortFilter')}
      footer={
        <ButtonRow>
          <Button label={t('filter.reset')} variant="secondary" onPress={() => onChange(plain)} />
          <Button label={t('filter.apply')} onPress={onClose} />
        </ButtonRow>
      }
    >
      <Field label={t('sort.title')}>
        <ChipGroup options={sorts} value={value.sort} onChange={(sort) => onChange({ ...value, sort })} />
      </Field>
      <Field label={t('filter.title')}>
        <ChipGroup
          options={filters}
          value={value.filter}
          onChange={(filter) => onChange({ ...value, filter })}
        />
      </Field>
    </Sheet>
  )
}
