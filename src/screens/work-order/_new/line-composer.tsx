import { useRef, useState } from 'react'
import { formatQty } from '../../../catalog/products/quantities'
import { newId } from '../../../core/database/ids'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { parseRupiah } from '../../../core/format/money'
import { joinPresent } from '../../../core/format/words'
import { type ServiceOption, serviceName } from '../../../editions/booking/services/service-options'
import { listServicePhotos } from '../../../editions/booking/services/service-store'
import { isPart, parseWorkQty } from '../../../editions/workorder/orders/work-lines'
import { useLocale, useTermT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { DOUBLE_TAP_MS } from '../../../ui/controls/use-tap-guard'
import { FieldPair } from '../../../ui/fields/field-pair'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { SearchField } from '../../../ui/fields/search-field'
import { TextField } from '../../../ui/fields/text-field'
import { useFormCheck } from '../../../ui/fields/use-form-check'
import { AppText } from '../../../ui/text/app-text'
import type { DraftLine } from './work-order-draft'

interface LineComposerProps {
  services: readonly ServiceOption[]
  /** Keeps labour and parts apart, and has a search. */
  isWorkshop: boolean
  onAdd: (line: DraftLine) => void
}

type Kind = 'JASA' | 'PART'

const MOST_CHIPS = 30

/** Chooses a service, its quantity and its price. The choice and the price stay for the next line. */
export function LineComposer({ services, isWorkshop, onAdd }: LineComposerProps) {
  const t = useTermT()
  const locale = useLocale()
  const ofKind = (kind: Kind) =>
    services.filter((service) => !isWorkshop || isPart(service) === (kind === 'PART'))
  const [kind, setKind] = useState<Kind>('JASA')
  const [search, setSearch] = useState('')
  const [line, setLine] = useState(() => ({
    key: '',
    price: '',
    ...choiceOf(ofKind(kind)[0]),
    qty: '1',
    note: '',
  }))
  // Until the next edit. The second half of a double tap would add the emptied fields as one more line.
  const addedAt = useRef<number | null>(null)
  const edit = (change: Partial<typeof line>) => {
    addedAt.current = null
    setLine((last) => ({ ...last, ...change }))
  }

  const wanted = search.trim().toLowerCase()
  const matches = ofKind(kind).filter((service) => serviceName(service).toLowerCase().includes(wanted))
  const chips = isWorkshop ? matches.slice(0, MOST_CHIPS) : matches
  const chosen = matches.find(({ key }) => key === line.key)
  const photoLoad = useFocusLoad(
    listServicePhotos,
    chips.map(({ productId }) => productId),
  )
  const photos = photoLoad.data ?? photoLoad.earlier

  const [qty, price] = [parseWorkQty(line.qty), parseRupiah(line.price)]
  const form = useFormCheck({
    qty: qty === null && t('wo.qtyInvalid'),
    price: price === null && t('field.required'),
  })
  const choose = (service: ServiceOption | undefined) => {
    edit(choiceOf(service))
    form.reset()
  }
  const add = () => {
    if (!chosen || (addedAt.current !== null && performance.now() - addedAt.current < DOUBLE_TAP_MS)) return
    if (qty === null || price === null) return void form.check()
    const { productId, variantId, unit, costPrice, trackStock, stock } = chosen
    const goods = { productId, variantId, name: serviceName(chosen), unit, costPrice, trackStock, stock }
    onAdd({ ...goods, key: newId(), qty, price, note: line.note.trim() || null })
    edit({ qty: '1', note: '' })
    addedAt.current = performance.now()
    form.reset()
  }

  return (
    <Card title={t('wo.addLine')}>
      {isWorkshop && (
        <>
          <ChipGroup<Kind>
            filled
            options={[
              { value: 'JASA', label: t('servis.kindJasa') },
              { value: 'PART', label: t('servis.kindPart') },
            ]}
            value={kind}
            onChange={(next) => {
              setKind(next)
              choose(ofKind(next)[0])
            }}
          />
          <SearchField
            aria-label={t('servis.searchItems')}
            placeholder={t('servis.searchItems')}
            value={search}
            onChangeText={setSearch}
          />
          {chips.length === 0 && <AppText tone="secondary">{t('servis.noItems')}</AppText>}
        </>
      )}
      <ChipGroup
        label={t('wo.addLine')}
        options={chips.map((service) => {
          const image = photos?.get(service.productId)
          const stock =
            isWorkshop && isPart(service) && t('servis.stock', { stock: formatQty(service.stock, locale) })
          return {
            value: service.key,
            label: joinPresent([serviceName(service), stock]),
            ...(image && { image }),
          }
        })}
        value={line.key}
        onChange={(key) => choose(chips.find((service) => service.key === key))}
      />
      <FieldPair>
        <QuantityField
          label={t('wo.qty')}
          unit={chosen?.unit}
          value={line.qty}
          onChangeText={(qty) => edit({ qty })}
          error={form.errors.qty ?? null}
        />
        <MoneyField
          label={t('wo.price')}
          value={line.price}
          onChangeValue={(price) => edit({ price })}
          error={form.errors.price ?? null}
        />
      </FieldPair>
      <TextField
        label={t('wo.lineNote')}
        hint={t('common.optional')}
        value={line.note}
        onChangeText={(note) => edit({ note })}
        onSubmitEditing={add}
      />
      <Button label={t('wo.add')} variant="secondary" icon="add" disabled={!chosen} onPress={add} />
    </Card>
  )
}

const choiceOf = (service: ServiceOption | undefined) =>
  service ? { key: service.key, price: String(service.price) } : {}
