/*
 * Collects the name, price and quantity of an item typed in by hand and passes them on once they
 * can be used. The draft holds the raw texts, and the parsed values are derived from it on each
 * render, so the fields and the checks look at the same input.
 */
import { useState } from 'react'
import { parseQty } from '../../catalog/products/quantities'
import { parseRupiah } from '../../core/format/money'
import { useT } from '../../i18n/use-t'
import { Button } from '../../ui/controls/button'
import { MoneyField } from '../../ui/fields/money-field'
import { QuantityField } from '../../ui/fields/quantity-field'
import { TextField } from '../../ui/fields/text-field'
import { CardDialog } from '../../ui/overlays/card-dialog'
import { AppText } from '../../ui/text/app-text'
import type { CustomItem } from '../cart/cart'

interface CustomItemDialogProps {
  /**
   * Hide the dialog with this and keep it mounted: the draft lives in its state and would be lost
   * otherwise.
   */
  visible: boolean
  onClose: () => void
  /** The caller adds the line and hides the dialog. */
  onAdd: (item: CustomItem) => void
}

/** Something to sell that is not in the catalogue. What was typed stays until it has been added. */
export function CustomItemDialog({ visible, onClose, onAdd }: CustomItemDialogProps) {
  const t = useT()
  const [draft, setDraft] = useState(EMPTY)
  // A name of nothing but spaces counts as missing.
  const name = draft.name.trim()
  const price = parseRupiah(draft.price)
  const qty = parseQty(draft.qty)

  const add = () => {
    // A price of 0 passes, since only null is refused, while a quantity of 0 does not. The first
    // failed try turns on the error texts of name and price.
    if (!name || price === null || !qty) return setDraft({ ...draft, isTried: true })
    onAdd({ name, price, qty })
    // This clears isTried as well, so the next item does not open with errors.
    setDraft(EMPTY)
  }

  return (
    <CardDialog visible={visible} onClose={onClose} label={t('custom.title')}>
      <AppText as="h2" variant="heading">
        {t('custom.title')}
      </AppText>
      <TextField
        label={t('custom.name')}
        autoFocus
        autoCapitalize="words"
        autoComplete="off"
        value={draft.name}
        onChangeText={(text) => setDraft({ ...draft, name: text })}
        error={draft.isTried && !name && t('field.required')}
      />
      <MoneyField
        label={t('custom.price')}
        value={draft.price}
        onChangeValue={(digits) => setDraft({ ...draft, price: digits })}
        error={draft.isTried && price === null && t('field.required')}
      />
      <QuantityField
        label={t('custom.qty')}
        value={draft.qty}
        onChangeText={(text) => setDraft({ ...draft, qty: text })}
        onSubmitEditing={add}
      />
      <Button label={t('custom.add')} onPress={add} />
      <Button label={t('common.cancel')} variant="ghost" onPress={onClose} />
    </CardDialog>
  )
}

const EMPTY = { name: '', price: '', qty: '1', isTried: false }
