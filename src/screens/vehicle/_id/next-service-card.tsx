/*
 * Shows when a vehicle's next service is due, lets the user change it, and offers a reminder to
 * the customer once a date is set. The fields show the stored values until somebody types; from
 * then on the typed texts win, until they are saved. After a write the page is reloaded through
 * onChanged, and the new stored values arrive by way of the vehicle prop.
 */
import { useState } from 'react'
import { untilLock } from '../../../core/access/until-lock'
import { useDatabase } from '../../../core/database/database-context'
import { isSameValue } from '../../../core/database/same-value'
import { formatReceiptDay } from '../../../core/format/clock'
import { joinPresent } from '../../../core/format/words'
import { useAppStore } from '../../../core/shop/app-store'
import { openChatAfterWork } from '../../../customers/open-chat'
import { markReminded } from '../../../customers/reminders/reminder-store'
import { nextServiceTexts, readNextService } from '../../../editions/workorder/vehicles/next-service'
import { NextServiceFields } from '../../../editions/workorder/vehicles/next-service-fields'
import { ServiceDueChip } from '../../../editions/workorder/vehicles/service-due-chip'
import { serviceReminderOf } from '../../../editions/workorder/vehicles/service-reminders'
import { formatKm, type Vehicle } from '../../../editions/workorder/vehicles/vehicle-rules'
import {
  type DueVehicle,
  hasServiceDate,
  setNextService,
} from '../../../editions/workorder/vehicles/vehicle-store'
import { useT } from '../../../i18n/use-t'
import type { Style } from '../../../theme/style'
import { Card } from '../../../ui/cards/card'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Button } from '../../../ui/controls/button'
import { useAction } from '../../../ui/controls/use-action'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { useFormCheck } from '../../../ui/fields/use-form-check'
import { useUnsaved } from '../../../ui/fields/use-unsaved'
import { Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

interface NextServiceCardProps {
  vehicle: Vehicle
  now: number
  onChanged: () => Promise<void>
}

export function NextServiceCard({ vehicle, now, onChanged }: NextServiceCardProps) {
  const t = useT()
  const db = useDatabase()
  const { nextServiceAt: at, nextServiceKm: km } = vehicle
  // A service that is finished meanwhile sets both: what nobody has typed over follows.
  const stored = nextServiceTexts({ at, km })
  // Null means nobody has typed, so the fields follow the stored values through every reload. Any
  // edit puts a complete set of texts here.
  const [typed, setTyped] = useState<typeof stored | null>(null)
  const [isSaved, setSaved] = useState(false)
  const texts = typed ?? stored
  // Falsy when the texts cannot be read as a schedule, which both raises the form error and stops
  // the save below.
  const next = readNextService(texts)
  const form = useFormCheck({ next: !next && t('veh.nextInvalid') })
  // The order matters: write, reload, and only then let go of the typed texts. Dropping them
  // before the reload would show the old stored values for a moment.
  const save = useAction(async () => {
    if (!form.check() || !next) return
    await setNextService(db, vehicle.id, next)
    form.reset()
    await onChanged()
    // The fields can be edited while the save is running. This function still holds the texts it
    // was started with, so the comparison by identity clears just those; a newer edit is another
    // object and stays as unsaved.
    setTyped((present) => (present === typed ? null : present))
    setSaved(true)
  })
  // During a save the typed texts can still differ from the stored ones although they are on their
  // way, so a running save does not count as unsaved work.
  useUnsaved(!save.busy && !isSameValue(texts, stored))

  return (
    <Card>
      <SectionTitle title={t('veh.nextTitle')} trailing={<ServiceDueChip nextServiceAt={at} now={now} />} />
      <AppText tone="secondary">
        {at === null
          ? t('veh.nextNone')
          : joinPresent([
              t('veh.nextAt', { date: formatReceiptDay(at) }),
              km !== null && t('veh.nextAtKm', { km: formatKm(km) }),
            ])}
      </AppText>
      <NextServiceFields texts={texts} onChange={setTyped} error={form.errors.next} />
      <Button
        label={t(isSaved && !typed ? 'common.saved' : 'veh.nextSave')}
        variant="secondary"
        action={save}
      />
      {hasServiceDate(vehicle) && <ReminderRow vehicle={vehicle} onChanged={onChanged} />}
    </Card>
  )
}

/**
 * Rendered only behind hasServiceDate, which narrows the vehicle to one that has a date to remind
 * of.
 */
function ReminderRow({ vehicle, onChanged }: { vehicle: DueVehicle; onChanged: () => Promise<void> }) {
  const t = useT()
  const db = useDatabase()
  const shopName = useAppStore(({ settings }) => settings.shopName)
  const { id, nextServiceAt, customerPhone } = vehicle
  // The mark holds the date it was made for, not a plain yes. If the service moves from one day to
  // another, the old mark no longer matches, the chip goes away and the button offers a first
  // reminder again.
  const isReminded = vehicle.remindedFor === nextServiceAt
  const remind = async () => {
    // The mark is written before the chat opens, so it tells that a reminder was started, not that
    // a message was sent. The reload comes last and brings the chip.
    await untilLock(markReminded(db, { kind: 'service', id, at: nextServiceAt }))
    await openChatAfterWork(customerPhone, serviceReminderOf(vehicle, shopName, Date.now()))
    await onChanged()
  }
  // A phone number that is null, empty or only spaces disables the button. The automatic margin in
  // its style keeps it at the right end, with or without the chip beside it.
  return (
    <Row style={LINE}>
      {isReminded && <StatusChip tone="success" icon="checkmark" label={t('veh.reminded')} />}
      <Button
        label={t(isReminded ? 'remind.again' : 'veh.remind')}
        variant="ghost"
        icon="logo-whatsapp"
        disabled={!customerPhone?.trim()}
        onPress={remind}
        style={AT_THE_END}
      />
    </Row>
  )
}

const LINE: Style = { flexWrap: 'wrap', gap: 8 }
const AT_THE_END: Style = { marginLeft: 'auto' }
