import { useAppStore } from '../../../core/shop/app-store'
import { useT } from '../../../i18n/use-t'
import { TextField, type TextFieldProps } from '../../../ui/fields/text-field'

interface CodeFieldProps extends TextFieldProps {
  kind: 'sku' | 'barcode'
  /** Only what is saved for the first time gets a code by itself. */
  isNew: boolean
}

/** An SKU or a barcode, which may stay empty. */
export function CodeField({ kind, isNew, ...field }: CodeFieldProps) {
  const t = useT()
  const isAutomatic = useAppStore(
    ({ settings }) => (kind === 'sku' ? settings.autoSku : settings.autoBarcode) === 1,
  )
  return (
    <TextField
      data-takes-codes
      hint={t('common.optional')}
      placeholder={isNew && isAutomatic ? t('codes.auto') : undefined}
      autoCapitalize={kind === 'sku' ? 'characters' : 'none'}
      autoCorrect="off"
      autoComplete="off"
      spellCheck={false}
      {...field}
    />
  )
}
