/*
 * Composes one line of an order at a time and hands it to `onAdd` when it is complete. A service
 * is chosen by chip, by search or by scan; all three end in `choose`, which fills in the price.
 * Each change passes through `edit`, which marks the line as open, and an effect copies an open
 * line into `kept` so that it outlasts the page. `add` checks the fields, passes the line on and
 * closes it.
 */
import { useEffect, useRef, useState } from 'react'
import { fixedPrice, unitPriceFor } from '../../../cashier/pricing/pricing'
import { findScanTarget } from '../../../catalog/codes/scan-lookup'
import { unknownCode } from '../../../catalog/codes/scan-note'
import { useScannedCodes } from '../../../catalog/codes/scanned-codes'
import { ProductChips } from '../../../catalog/products/product-chips'
import { formatQty } from '../../../catalog/products/quantities'
import { useDatabase } from '../../../core/database/database-context'
import { newId } from '../../../core/database/ids'
import { parseRupiah } from '../../../core/format/money'
import { type ServiceOption, serviceName } from '../../../editions/booking/services/service-options'
import { isPart, parseWorkQty } from '../../../editions/workorder/orders/work-lines'
import { useLocale, useTermT } from '../../../i18n/use-t'
import { DOUBLE_TAP_MS } from '../../../platform/double-tap'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { FieldPair } from '../../../ui/fields/field-pair'
import { MoneyField } from '../../../ui/fields/money-field'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { TextField } from '../../../ui/fields/text-field'
import { useFormCheck } from '../../../ui/fields/use-form-check'
import { useUnfinished } from '../../../ui/page/unfinished'
import type { DraftLine } from './work-order-draft'

/** What has been chosen and typed for the next line of the list. */
export interface OpenLine {
  /**
   * The key of the chosen service, not of the line: a line gets its own key when it is added.
   */
  key: string
  /**
   * Price and quantity stay text as typed, so half-typed values survive; they are parsed at each
   * render.
   */
  price: string
  qty: string
  note: string
  /** Chosen or typed, and not added yet. */
  isOpen: boolean
}

interface LineComposerProps {
  services: readonly ServiceOption[]
  /** Keeps labour and parts apart, and has a search. */
  isWorkshop: boolean
  /** An open line outlasts the page here. */
  kept: { current: OpenLine | null }
  onAdd: (line: DraftLine) => void
}

type Kind = 'JASA' | 'PART'

/** Chooses a service, its quantity and its price. The choice and the price stay for the next line. */
export function LineComposer({ services, isWorkshop, kept, onAdd }: LineComposerProps) {
  const t = useTermT()
  const db = useDatabase()
  const locale = useLocale()
  // Without a workshop the kind is ignored and `ofKind` gives back all services.
  const kindOf = (service: ServiceOption): Kind => (isPart(service) ? 'PART' : 'JASA')
  const ofKind = (kind: Kind) => services.filter((service) => !isWorkshop || kindOf(service) === kind)
  // A kept line wins over the preselected first service. The preselection is not open, so merely
  // looking at the page leaves nothing behind.
  const [line, setLine] = useState<OpenLine>(
    () => kept.current ?? { ...NO_CHOICE, ...choiceOf(ofKind('JASA')[0]), qty: '1', note: '', isOpen: false },
  )
  // A closed line is stored as null, not as it is: in begun-orders a line that is not null is
  // enough for an order to count as begun.
  useEffect(() => {
    kept.current = line.isOpen ? line : null
  }, [kept, line])
  // Undefined when nothing is chosen, or when the service of a kept line is no longer offered.
  // Nothing can be added then.
  const chosen = services.find(({ key }) => key === line.key)
  const [kind, setKind] = useState<Kind>(chosen ? kindOf(chosen) : 'JASA')
  // Moves on when the search has to begin anew.
  const [searches, setSearches] = useState(0)
  // Until the next edit. The second half of a double tap would add the emptied fields as one more line.
  const addedAt = useRef<number | null>(null)
  // `change` is spread last, so a caller can still pass `isOpen: false` and leave the line closed.
  const edit = (change: Partial<typeof line>) => {
    addedAt.current = null
    setLine((last) => ({ ...last, isOpen: true, ...change }))
  }

  useUnfinished(chosen && line.isOpen ? t('wo.notAdded', { name: serviceName(chosen) }) : null)

  // Null means that the text is no usable value. The checks compare with null, so a price of 0 is
  // not taken for a missing one.
  const [qty, price] = [parseWorkQty(line.qty), parseRupiah(line.price)]
  const form = useFormCheck({
    qty: qty === null && t('wo.qtyInvalid'),
    price: price === null && t('field.required'),
  })
  // Replaces the service and its price but leaves quantity and note as they are. The kind follows
  // the service, because the search and the scanner also reach those of the other kind. The errors
  // are cleared, since they belonged to the values before.
  const choose = (service: ServiceOption | undefined, isOpen = true) => {
    if (service) setKind(kindOf(service))
    edit({ ...choiceOf(service), isOpen })
    form.reset()
  }
  const add = () => {
    // The button is disabled without a choice, but submitting the note field calls this too, so
    // the choice is tested here as well.
    if (!chosen || (addedAt.current !== null && performance.now() - addedAt.current < DOUBLE_TAP_MS)) return
    if (qty === null || price === null) return void form.check()
    const { productId, variantId, unit, costPrice, trackStock, stock } = chosen
    // The details of the service are copied into the line, which then needs no lookup in
    // `services`.
    const goods = { productId, variantId, name: serviceName(chosen), unit, costPrice, trackStock, stock }
    // A fresh key for each line lets the same service stand in the list twice. A note of blanks
    // becomes null.
    onAdd({ ...goods, key: newId(), qty, price, note: line.note.trim() || null })
    // Must come before `addedAt` is set, because `edit` clears it; the other way round a double
    // tap would add twice. A quantity of 3 goes back to 1 and the note is emptied, while service
    // and price stay.
    edit({ qty: '1', note: '', isOpen: false })
    addedAt.current = performance.now()
    form.reset()
  }

  useScannedCodes(async (code) => {
    const target = await findScanTarget(db, code)
    if (!target) return unknownCode(t, code)
    const { product, variantId } = target
    // A code that names no variant takes the first service of its product; one that names a
    // variant needs exactly that one.
    const service = services.find(
      (one) => one.productId === product.id && (!variantId || one.variantId === variantId),
    )
    if (!service) return false
    // A scan must not overwrite a line that is still open. As a scan opens the line itself, a
    // second one is refused with this notice until the first line is added or closed.
    if (chosen && line.isOpen)
      return { text: t('wo.notAdded', { name: serviceName(chosen) }), tone: 'danger' }
    choose(service)
    setSearches(searches + 1)
    return null
  })

  // Built for both kinds: the chips show only those of the chosen kind, while the search in a
  // workshop looks among all of them.
  const choices = services.map((service) => ({
    kind: kindOf(service),
    value: service.key,
    name: serviceName(service),
    detail: isWorkshop && isPart(service) && t('servis.stock', { stock: formatQty(service.stock, locale) }),
    productId: service.productId,
    hasPhoto: service.hasPhoto,
  }))

  return (
    <Card title={t('wo.addLine')} isForm>
      {isWorkshop && (
        <ChipGroup<Kind>
          filled
          options={[
            { value: 'JASA', label: t('servis.kindJasa') },
            { value: 'PART', label: t('servis.kindPart') },
          ]}
          value={kind}
          onChange={(next) => {
            setKind(next)
            // Switching the kind preselects its first service with the line closed, as nobody has
            // picked that one yet.
            choose(ofKind(next)[0], false)
            setSearches(searches + 1)
          }}
        />
      )}
      <ProductChips
        key={searches}
        label={t('wo.addLine')}
        options={choices.filter((choice) => !isWorkshop || choice.kind === kind)}
        value={line.key}
        onChange={(key) =>
          key ? choose(services.find((service) => service.key === key)) : edit({ key, price: '' })
        }
        {...(isWorkshop && {
          search: { label: t('servis.searchItems'), noMatch: t('servis.noItems'), among: choices },
        })}
      />
      <FieldPair short>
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

/**
 * Supplies both fields when there is no first service, since `choiceOf` then gives an empty
 * object.
 */
const NO_CHOICE = { key: '', price: '' }

/** At the price that the counter would take. */
function choiceOf(service: ServiceOption | undefined) {
  if (!service) return {}
  const { key, price, discountPrice } = service
  // Priced for a quantity of 1, with the discount price taken into account, and turned into text
  // for the field. It is only a proposal: what is typed over it is what gets added.
  return { key, price: String(unitPriceFor({ ...fixedPrice(price), discountPrice }, 1)) }
}
