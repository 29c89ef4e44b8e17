/*
 * Edits one add-on group and its options as a single draft. The screen loads the fields,
 * LoadedPage waits for them, and FormPage takes the check, the save and the deletion, while
 * GroupForm and OptionCard only turn input into changes of the draft. Options live inside that
 * draft too, so adding, changing or removing one reaches the database only when the group is
 * saved. A null id stands for a new group.
 */
import {
  blankOption,
  changeOption,
  type GroupFields,
  groupDraftOf,
  loadGroupFields,
  type OptionRow,
} from '../../catalog/options/addon-form'
import { ADDON_REFUSALS, deleteAddonGroup, saveAddonGroup } from '../../catalog/options/addon-store'
import { CATALOG_REFUSALS } from '../../catalog/products/catalog-error'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRecordId } from '../../core/routes/navigate'
import { useT } from '../../i18n/use-t'
import { Card } from '../../ui/cards/card'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { SwitchRow } from '../../ui/controls/switch-row'
import { MoneyField } from '../../ui/fields/money-field'
import { TextField } from '../../ui/fields/text-field'
import type { Form } from '../../ui/fields/use-form'
import { Grid } from '../../ui/layout/grid'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { FormSection } from '../../ui/page/screen'
import { usePageHeader } from '../../ui/page/use-page-header'

/** Makes, changes or deletes one group of add-ons. */
export function AddonFormScreen() {
  const t = useT()
  const db = useDatabase()
  const id = useRecordId()
  const group = useFocusLoad(loadGroupFields, id)
  usePageHeader({ title: t(id ? 'addon.editTitle' : 'addon.newTitle') })

  // The check trims the name, so spaces alone count as empty, and tell is given the trimmed name
  // too. Catalogue refusals are listed beside the add-on ones, so both kinds are covered when a
  // save is turned down.
  return (
    <LoadedPage load={group} skeleton={[220, 180]} closesWhenGone>
      {(start) => (
        <FormPage
          start={start}
          check={(draft) => ({ name: !draft.name.trim() && t('field.required') })}
          onSave={async (draft, _, tell) =>
            tell(await saveAddonGroup(db, groupDraftOf(draft)), draft.name.trim())
          }
          refusals={[ADDON_REFUSALS, CATALOG_REFUSALS]}
          deletion={
            id !== null &&
            (({ name }) => ({
              label: t('addon.delete'),
              message: t('addon.deleteConfirm', { name }),
              // Offered only when there is an id, as a new group has nothing stored to delete. The
              // call takes the id alone, so unsaved edits play no part in it.
              onDelete: () => deleteAddonGroup(db, id),
            }))
          }
        >
          {(form) => <GroupForm form={form} />}
        </FormPage>
      )}
    </LoadedPage>
  )
}

function GroupForm({ form }: { form: Form<GroupFields> }) {
  const t = useT()
  // Options are told apart by key, not by position or name, so of two that are both still blank
  // just the chosen one goes.
  const remove = (gone: string) =>
    form.set(({ options }) => ({ options: options.filter(({ key }) => key !== gone) }))
  // The allowQty switch depends on the draft's multiple, so it comes and goes as that one is
  // switched, before anything is saved.
  return (
    <>
      <FormSection>
        <TextField
          label={t('addon.name')}
          placeholder={t('addon.namePlaceholder')}
          autoCapitalize="words"
          {...form.text('name')}
        />
        <SwitchRow
          label={t('addon.isRequired')}
          body={t('addon.isRequiredBody')}
          {...form.choice('isRequired')}
        />
        <SwitchRow label={t('addon.multiple')} body={t('addon.multipleBody')} {...form.choice('multiple')} />
        {form.draft.multiple && (
          <SwitchRow
            label={t('addon.allowQty')}
            body={t('addon.allowQtyBody')}
            {...form.choice('allowQty')}
          />
        )}
      </FormSection>
      <SectionTitle title={t('addon.options')} />
      {form.draft.options.map((option) => (
        <OptionCard
          key={option.key}
          option={option}
          onChange={(change) => form.set((draft) => ({ options: changeOption(draft, option.key, change) }))}
          onTap={(change) => form.tap((draft) => ({ options: changeOption(draft, option.key, change) }))}
          onRemove={() => remove(option.key)}
        />
      ))}
      <Button
        label={t('addon.addOption')}
        icon="add"
        variant="secondary"
        onPress={() => form.set({ options: [...form.draft.options, blankOption()] })}
      />
    </>
  )
}

interface OptionCardProps {
  option: OptionRow
  /**
   * Takes only the fields that changed, such as { price }; changeOption applies them to the option
   * with this card's key.
   */
  onChange: (change: Partial<OptionRow>) => void
  /** The same for a switch. */
  onTap: (change: Partial<OptionRow>) => void
  onRemove: () => void
}

/**
 * Keeps no state of its own: the values come from the option and the edits go up to the draft.
 * Typed text goes through onChange and ends in form.set, while switches go through onTap and end
 * in form.tap, so a new field must take the path that fits its control.
 */
function OptionCard({ option, onChange, onTap, onRemove }: OptionCardProps) {
  const t = useT()
  return (
    <Card>
      <Grid min={240} max={2}>
        <TextField
          label={t('addon.optionName')}
          autoCapitalize="words"
          value={option.name}
          onChangeText={(name) => onChange({ name })}
        />
        <MoneyField
          label={t('addon.optionPrice')}
          value={option.price}
          onChangeValue={(price) => onChange({ price })}
        />
      </Grid>
      <Grid min={136} max={2} gap={20}>
        <SwitchRow
          label={t('addon.optionDefault')}
          value={option.isDefault}
          onChange={(isDefault) => onTap({ isDefault })}
        />
        <SwitchRow
          label={t('addon.optionAvailable')}
          value={option.isAvailable}
          onChange={(isAvailable) => onTap({ isAvailable })}
        />
      </Grid>
      <Button label={t('addon.optionRemove')} variant="ghost" onPress={onRemove} />
    </Card>
  )
}
