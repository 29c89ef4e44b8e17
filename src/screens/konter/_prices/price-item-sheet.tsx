/*
 * Adds or edits one item of a type's price list in a sheet. The form holds every amount as text,
 * and amountOf turns it into a number wherever one is needed: in the check, in the live margin and
 * on saving. A save is followed by a reload, so the list behind shows the stored item.
 */
import { useDatabase } from '../../../core/database/database-context'
import { formatRupiah, parseRupiah } from '../../../core/format/money'
import { typeLabel } from '../../../editions/konter/konter-looks'
import type { PpobType } from '../../../editions/konter/konter-types'
import { itemCost, type KonterPriceItem, savePriceItem } from '../../../editions/konter/tariffs/tariff-store'
import { useT } from '../../../i18n/use-t'
import { MoneyField } from '../../../ui/fields/money-field'
import { TextField } from '../../../ui/fields/text-field'
import type { Deletion } from '../../../ui/overlays/delete-button'
import { FormSheet } from '../../../ui/overlays/form-sheet'
import { AppText } from '../../../ui/text/app-text'

/**
 * Visible, deletion and onClose are not used here; they pass straight through to the form sheet.
 */
interface PriceItemSheetProps {
  visible: boolean
  type: PpobType
  /** Null for a new one. */
  item: KonterPriceItem | null
  deletion: Deletion | false
  onClose: () => void
  reload: () => Promise<void>
}

/**
 * A null item opens the same sheet with blank fields and the "add" title, and its null id is what
 * makes the save create an item. The type comes from the props both ways and cannot be changed in
 * the form.
 */
export function PriceItemSheet({ type, item, reload, ...sheet }: PriceItemSheetProps) {
  const t = useT()
  const db = useDatabase()
  return (
    <FormSheet
      {...sheet}
      title={item?.name ?? t('konter.prices.add')}
      subtitle={typeLabel(t, type)}
      start={{
        name: item?.name ?? '',
        nominal: String(item?.nominal ?? ''),
        cost: String(item?.cost ?? ''),
        price: String(item?.price ?? ''),
      }}
      check={({ name, price }) => ({
        name: !name.trim() && t('field.required'),
        price: amountOf(price) === 0 && t('konter.priceRequired'),
      })}
      onSave={async ({ name, nominal, cost, price }) => {
        const amounts = { nominal: amountOf(nominal), cost: amountOf(cost), price: amountOf(price) }
        await savePriceItem(db, item?.id ?? null, { type, name, ...amounts })
        await reload()
      }}
    >
      {(form) => {
        const { price, cost, nominal } = form.draft
        // Worked out anew on each draw from what is typed. The cost goes through itemCost, which
        // also takes the nominal, so the margin rests on the same cost rule as the store. If that
        // gives 10500, a price of 12000 shows 1500, and a price of 10000 shows -500 in the danger
        // tone.
        const margin = amountOf(price) - itemCost({ cost: amountOf(cost), nominal: amountOf(nominal) })
        return (
          <>
            <TextField
              label={t('konter.prices.name')}
              placeholder={t('konter.productHint')}
              {...form.text('name')}
            />
            <MoneyField label={t('konter.nominal')} hint={t('common.optional')} {...form.money('nominal')} />
            <MoneyField label={t('konter.cost')} {...form.money('cost')} />
            <MoneyField label={t('konter.price')} {...form.money('price')} onSubmitEditing={form.submit} />
            <AppText variant="caption" tone={margin < 0 ? 'danger' : 'secondary'}>
              {t('konter.prices.margin', { amount: formatRupiah(margin) })}
            </AppText>
          </>
        )
      }}
    </FormSheet>
  )
}

/**
 * Text that parses to null counts as 0. That lets one comparison with 0 refuse both a blank price
 * and a typed zero, and lets nominal and cost be left blank.
 */
const amountOf = (digits: string) => parseRupiah(digits) ?? 0
