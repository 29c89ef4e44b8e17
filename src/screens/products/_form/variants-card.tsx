/*
 * Lists the variants of a product draft and lets one be added or edited in place. The draft holds
 * everything: the finished rows in variants and the one open editor in variantEditor, so opening,
 * typing, deleting and finishing are all form.set calls. While the editor is open, each render
 * runs its fields through submitVariant, and the rows this returns replace the list only when the
 * user taps done. Cancelling drops the editor's fields and leaves the list as it was.
 */
import {
  type Editor,
  submitVariant,
  type VariantFields,
  variantFieldsOf,
} from '../../../catalog/product-form/option-editors'
import { formatQty } from '../../../catalog/products/quantities'
import { hasFeature } from '../../../core/edition/features'
import { formatRupiah } from '../../../core/format/money'
import { useLocale, useT } from '../../../i18n/use-t'
import { SectionTitle } from '../../../ui/cards/section-title'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import { useFormCheck } from '../../../ui/fields/use-form-check'
import { FormSection } from '../../../ui/page/screen'
import type { BlockProps } from './block-props'
import { CardError } from './card-error'
import { CodeField } from './code-field'
import { EditedRows, EditorCard } from './row-editing'

/** The sizes or flavours of the product, each with its own price and stock. */
export function VariantsCard({ form }: BlockProps) {
  const t = useT()
  const locale = useLocale()
  // An editor's row is an index into variants, or null for a new one. Deleting shifts the later
  // rows, so it closes the editor in the same form.set: with three rows and the editor on row 2,
  // deleting row 0 would leave that index past the end.
  const { variants, variantEditor: editor, trackStock } = form.draft
  return (
    <FormSection>
      <SectionTitle title={t('variant.title')} body={t('variant.body')} />
      <EditedRows
        rows={variants.map(({ name, price, stock }) => ({
          title: name,
          subtitle: [
            formatRupiah(price),
            trackStock && t('variant.stockLabel', { qty: formatQty(stock, locale) }),
          ],
        }))}
        open={editor && { row: editor.row, editor: <VariantEditor form={form} editor={editor} /> }}
        addLabel={t('variant.add')}
        onOpen={(row) =>
          form.set({
            variantEditor: { row, fields: variantFieldsOf(row === null ? undefined : variants[row]) },
          })
        }
        onDelete={(row) => form.set({ variants: variants.toSpliced(row, 1), variantEditor: null })}
      />
      <CardError text={form.errors.variants} />
    </FormSection>
  )
}

function VariantEditor({ form, editor }: Pick<BlockProps, 'form'> & { editor: Editor<VariantFields> }) {
  const t = useT()
  const { variants, trackStock, unit } = form.draft
  const { row, fields } = editor
  // Computed on each render, so the error marks and the done button work from the same result, and
  // done stores result.rows without validating again.
  const result = submitVariant(variants, editor, trackStock)
  const { submitted, check } = useFormCheck({})
  // A fresh editor shows no errors. Marks appear after a failed tap on done, or once the whole
  // form reports an unfinished variantEditor.
  const marks = !result.ok && (submitted || form.errors.variantEditor) ? result.marks : {}
  // A row that is already in the list still counts as new while its id is null.
  const isUnsaved = row === null || variants[row]?.id === null

  const bind = (name: keyof VariantFields) => ({
    value: fields[name],
    error: marks[name]
      ? t(name === 'name' || name === 'price' ? 'field.required' : 'variant.error.invalid')
      : null,
  })
  // Replaces the whole editor object, so the row and the other fields must be copied along or they
  // would be lost.
  const setter = (name: keyof VariantFields) => (text: string) =>
    form.set({ variantEditor: { row, fields: { ...fields, [name]: text } } })
  const text = (name: keyof VariantFields) => ({ ...bind(name), onChangeText: setter(name) })
  // Differs from text only in the callback's name. Money too is kept as a string in the fields
  // until submitVariant reads it.
  const money = (name: keyof VariantFields) => ({ ...bind(name), onChangeValue: setter(name) })

  return (
    <EditorCard
      title={t(row === null ? 'variant.new' : 'variant.edit')}
      icon="layers-outline"
      tone="violet"
      doneLabel={t('variant.done')}
      onDone={() => (result.ok ? form.set({ variants: result.rows, variantEditor: null }) : void check())}
      onCancel={() => form.set({ variantEditor: null })}
    >
      <TextField
        label={t('variant.name')}
        placeholder={t('variant.namePlaceholder')}
        autoCapitalize="words"
        autoComplete="off"
        {...text('name')}
      />
      <MoneyField label={t('variant.price')} {...money('price')} />
      <MoneyField label={t('variant.cost')} hint={t('common.optional')} {...money('costPrice')} />
      <CodeField kind="sku" label={t('variant.sku')} isNew={isUnsaved} {...text('sku')} />
      {hasFeature('barcode') && (
        <CodeField kind="barcode" label={t('variant.barcode')} isNew={isUnsaved} {...text('barcode')} />
      )}
      {trackStock && row === null && (
        <QuantityField label={t('variant.openingStock')} unit={unit} {...text('stock')} />
      )}
      {trackStock && (
        <QuantityField
          label={t('variant.reorder')}
          hint={t('common.optional')}
          unit={unit}
          {...text('reorderPoint')}
        />
      )}
    </EditorCard>
  )
}
