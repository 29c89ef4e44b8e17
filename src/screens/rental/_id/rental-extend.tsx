/*
 * Turns a typed number of periods into a longer rental. The number gives a plan, with its new end
 * and rent, and a preview that asks whether the units are free for it. Saving goes through the
 * screen's `change`, which closes this form on success. If the units were taken meanwhile, the
 * form stays open and loads the preview again.
 */
import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatReceiptDate } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { planExtension } from '../../../editions/rental/extension/extension-plan'
import { extendRental, previewExtension } from '../../../editions/rental/extension/extension-store'
import { AvailabilityChip } from '../../../editions/rental/rentals/rental-chips'
import { parseRentalCount } from '../../../editions/rental/rentals/rental-fields'
import { moneyFits } from '../../../editions/rental/rentals/rental-prices'
import { RentalError, type RentalRecord } from '../../../editions/rental/rentals/rental-record'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { Loaded } from '../../../ui/feedback/loaded'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { useUnsaved } from '../../../ui/fields/use-unsaved'
import { Box } from '../../../ui/layout/box'
import { bringIntoView } from '../../../ui/layout/bring-into-view'
import type { RentalChange } from './rental-actions'

interface RentalExtendProps {
  rental: RentalRecord
  change: RentalChange
  onCancel: () => void
}

/** Lets the customer keep the item for more periods, where its units are free that long. */
export function RentalExtend({ rental, change, onCancel }: RentalExtendProps) {
  const t = useT()
  const db = useDatabase()
  const [typed, setTyped] = useState('1')
  // Anything but the initial '1' counts as unsaved input, and typing '1' again clears that.
  useUnsaved(typed !== '1')
  // A text that cannot be read becomes 0, so plan and preview always get a number. The rows and
  // the hint depend on the plan, and without one the field shows its error.
  const units = parseRentalCount(typed) ?? 0
  const plan = planExtension(rental, units)
  const preview = useFocusLoad(previewExtension, rental, units)
  // The limit is held against the whole new rent, not the added part. A rent of 300,000 extended
  // by 100,000 is tested as 400,000.
  const isTooBig = plan !== null && !moneyFits(plan.rentAmount)
  // The unit is part of the translation key, so the same count reads differently for each kind of
  // period.
  const periods = (count: number) => t(`rental.duration.${rental.unit}`, { count })

  // The screen's `change` absorbs a RentalError without availability, so one that arrives here is
  // about the units. Reloading the preview renews the chip and, with it, whether saving is
  // allowed. Any other error is thrown on.
  const save = () =>
    change(() => extendRental(db, rental, units)).catch((error: unknown) => {
      if (!(error instanceof RentalError)) throw error
      // The units went meanwhile, as the chip is about to say.
      return preview.reload()
    })

  // Saving needs an availability that says ok. While the preview has no data, the optional chain
  // gives undefined and the button stays off.
  return (
    <Box ref={bringIntoView}>
      <Card title={t('rental.extend')} isForm style={CLOSE}>
        <QuantityField
          whole
          label={t('rental.extendBy')}
          {...(plan && { hint: periods(units) })}
          value={typed}
          onChangeText={setTyped}
          error={plan ? isTooBig && t('rental.moneyInvalid') : t('rental.extendInvalid')}
        />
        {plan && (
          <>
            <KeyValueRow label={t('rental.extendNewEnd')} value={formatReceiptDate(plan.endAt)} />
            <KeyValueRow label={t('rental.length')} value={periods(plan.duration)} />
            <KeyValueRow label={t('rental.extendAdded')} value={formatRupiah(plan.addedRent)} />
            <KeyValueRow label={t('rental.extendNewRent')} value={formatRupiah(plan.rentAmount)} />
            <Loaded load={preview} skeleton={[24]}>
              {({ availability }) => <AvailabilityChip availability={availability} />}
            </Loaded>
          </>
        )}
        <ButtonRow>
          <Button label={t('common.cancel')} variant="ghost" onPress={onCancel} />
          <Button
            label={t('rental.extendSave')}
            disabled={!preview.data?.availability.ok || isTooBig}
            onPress={save}
          />
        </ButtonRow>
      </Card>
    </Box>
  )
}

const CLOSE: Style = { gap: 6 }
