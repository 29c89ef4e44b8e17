/*
 * Lists the extra units of a product and edits one of them at a time. Both the rows and the open
 * editor live in the form's draft, as `units` and `unitEditor`, so other parts of the form can see
 * that an editor is open. `UnitsCard` opens the editor and deletes rows. `UnitEditor` writes each
 * keystroke to `unitEditor` and touches `units` only when the row is accepted.
 */
import { parseFactor, type UnitFields } from '../../../catalog/options/unit-drafts'
import { factorLabel, suggestedUnitPrice } from '../../../catalog/options/units'
import { type Editor, submitUnit, unitFieldsOf } from '../../../catalog/product-form/option-editors'
import { hasFeature } from '../../../core/edition/features'
import { formatRupiah, parseRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Button } from '../../../ui/controls/button'
import { SwitchRow } from '../../../ui/controls/switch-row'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import { useFormCheck } from '../../../ui/fields/use-form-check'
import { FormSection } from '../../../ui/page/screen'
import type { BlockProps } from './block-props'
import { CardError } from './card-error'
import { CodeField } from './code-field'
import { EditedRows, EditorCard } from './row-editing'

/** The larger and smaller units in which the product is sold as well. */
export function UnitsCard({ form, shape }: BlockProps) {
  const t = useT()
  const locale = useLocale()
  const { units, unitEditor: editor, unit: baseUnit } = form.draft
  // Rows are known by their index, so a delete also closes the editor: with row 2 open, deleting
  // row 0 would leave the editor pointing at the wrong row. Opening a row replaces `unitEditor`,
  // which drops what was typed in another one. A null row means a new unit and starts from the
  // default fields.
  return (
    <FormSection>
      <SectionTitle
        title={t('bgn.units.title')}
        body={t(shape.hasVariants ? 'bgn.units.variantsBlock' : 'bgn.units.body')}
      />
      {!shape.hasVariants && (
        <EditedRows
          rows={units.map((unit) => ({
            title: unit.isDefault ? `${unit.name} · ${t('bgn.units.defaultChip')}` : unit.name,
            subtitle: [
              t('bgn.units.row', {
                factor: factorLabel(unit, baseUnit, locale),
                price: formatRupiah(unit.price),
              }),
            ],
          }))}
          open={editor && { row: editor.row, editor: <UnitEditor form={form} editor={editor} /> }}
          addLabel={t('bgn.units.add')}
          onOpen={(row) =>
            form.set({ unitEditor: { row, fields: unitFieldsOf(row === null ? undefined : units[row]) } })
          }
          onDelete={(row) => form.set({ units: units.toSpliced(row, 1), unitEditor: null })}
        />
      )}
      <CardError text={form.errors.units} />
    </FormSection>
  )
}

function UnitEditor({ form, editor }: Pick<BlockProps, 'form'> & { editor: Editor<UnitFields> }) {
  const t = useT()
  const { row, fields } = editor
  // Worked out on each render from the typed fields, so Done acts on what is on screen.
  const result = submitUnit(form.draft.units, editor)
  const { submitted, check } = useFormCheck({})
  // Marks stay hidden while the user is still typing a first attempt. They appear after a refused
  // Done, or when the form itself has an error for the open editor.
  const marks = !result.ok && (submitted || form.errors.unitEditor) ? result.marks : {}
  // Each change writes the row index back along with the merged fields; without it the editor
  // would lose its place in the list.
  const change = (typed: Partial<UnitFields>) =>
    form.set({ unitEditor: { row, fields: { ...fields, ...typed } } })
  // A suggestion needs both a usable factor and a base price other than zero. It is compared as
  // text with the typed price, so the button goes away once the field holds the same amount, for
  // example 12000 against "12000".
  const [factor, basePrice] = [parseFactor(fields.factor), parseRupiah(form.draft.price)]
  const suggestion = factor && basePrice ? suggestedUnitPrice(basePrice, factor) : null

  // Accepting stores the new rows and closes the editor in a single `form.set`, so the draft never
  // holds the accepted row with its editor still open. A refused Done runs `check` and leaves the
  // editor as it is. Cancel clears only `unitEditor`, so the list keeps its former rows.
  return (
    <EditorCard
      title={t(row === null ? 'bgn.units.new' : 'bgn.units.edit')}
      icon="cube-outline"
      tone="amber"
      doneLabel={t('bgn.units.done')}
      onDone={() => (result.ok ? form.set({ units: result.rows, unitEditor: null }) : void check())}
      onCancel={() => form.set({ unitEditor: null })}
    >
      <TextField
        label={t('bgn.units.name')}
        placeholder={t('bgn.units.namePlaceholder')}
        autoCapitalize="none"
        autoComplete="off"
        value={fields.name}
        onChangeText={(name) => change({ name })}
        error={marks.name ? t('field.required') : null}
      />
      <QuantityField
        label={t('bgn.units.factor', { base: form.draft.unit })}
        hint={t('bgn.units.factorHint')}
        value={fields.factor}
        onChangeText={(text) => change({ factor: text })}
        error={marks.factor ? t('bgn.units.error.factor') : null}
      />
      <MoneyField
        label={t('bgn.units.price')}
        value={fields.price}
        onChangeValue={(price) => change({ price })}
        error={marks.price ? t('field.required') : null}
      />
      {suggestion !== null && String(suggestion) !== fields.price && (
        <Button
          label={t('bgn.units.suggest', { price: formatRupiah(suggestion) })}
          variant="ghost"
          onPress={() => change({ price: String(suggestion) })}
        />
      )}
      {hasFeature('barcode') && (
        <CodeField
          kind="barcode"
          label={t('bgn.units.barcode')}
          isNew={false}
          value={fields.barcode}
          onChangeText={(barcode) => change({ barcode })}
        />
      )}
      <SwitchRow
        label={t('bgn.units.decimal')}
        body={t('bgn.units.decimalBody')}
        value={fields.allowDecimal}
        onChange={(allowDecimal) => change({ allowDecimal })}
      />
      <SwitchRow
        label={t('bgn.units.default')}
        body={t('bgn.units.defaultBody')}
        value={fields.isDefault}
        onChange={(isDefault) => change({ isDefault })}
      />
    </EditorCard>
  )
}
