import { useState } from 'react'
import { useDatabase } from '../../../core/database/database-context'
import { useAppStore } from '../../../core/shop/app-store'
import { nextStatus, type WorkOrder } from '../../../editions/workorder/orders/work-order-rules'
import { advanceWorkOrder, finishServis } from '../../../editions/workorder/orders/work-order-store'
import {
  type NextServiceTexts,
  nextServiceTexts,
  readNextService,
  suggestNextService,
} from '../../../editions/workorder/vehicles/next-service'
import { useT } from '../../../i18n/use-t'
import { DOUBLE_TAP_MS } from '../../../platform/double-tap'
import { wait } from '../../../platform/wait'
import { useAction } from '../../../ui/controls/use-action'
import { useFormCheck } from '../../../ui/fields/use-form-check'

/** Runs a write of the page and reads the work order again. */
export type Change = (write: () => Promise<unknown>) => Promise<void>

/** The step forward. A workshop's last one takes the next service along, which `finishing` asks for. */
export function useStep({ id, status, servis }: WorkOrder, now: number, change: Change) {
  const t = useT()
  const db = useDatabase()
  const { serviceIntervalMonths: months, serviceIntervalKm: intervalKm } = useAppStore(
    (state) => state.settings,
  )
  const [typed, setTyped] = useState<NextServiceTexts | null>(null)
  const next = nextStatus(status)
  const finished = next === 'READY' ? servis : null
  const odometerKm = servis?.odometerKm ?? null
  const texts =
    typed ?? nextServiceTexts(suggestNextService({ finishedAt: now, months, odometerKm, intervalKm }))
  const schedule = readNextService(texts)
  const form = useFormCheck({ schedule: !schedule && t('veh.nextInvalid') })

  const step = useAction(async () => {
    if (!next || (finished && !form.check())) return
    const write = () =>
      finished && schedule
        ? finishServis(db, { id, status, vehicleId: finished.vehicleId }, schedule)
        : advanceWorkOrder(db, id, status, next)
    // There is no way back, and the next step's button takes this one's place: a double tap must be over by then.
    await change(() => Promise.all([write(), wait(DOUBLE_TAP_MS)]))
  })
  return { step, next, finishing: finished && { texts, onChange: setTyped, error: form.errors.schedule } }
}
