/*
 * Loads one work order with its bill and shows it with its cards, its ticket and the buttons that
 * fit its status. Steps and cancellation both go through change, which runs the write, notes
 * whether the order had moved on elsewhere, and reloads. The footer joins that notice with the
 * buttons from useStep and useHandOver, so after each reload they follow the new status.
 */
import { useState } from 'react'
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRouteParams } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { type MembershipConfig, membershipFrom } from '../../customers/membership/membership-rules'
import { type BilledWorkOrder, getBilledWorkOrder } from '../../editions/workorder/orders/work-order-bill'
import { canCancel, WorkOrderError } from '../../editions/workorder/orders/work-order-rules'
import {
  printWorkOrderTicket,
  renderWorkOrderTicket,
} from '../../editions/workorder/orders/work-order-ticket'
import { NextServiceFields } from '../../editions/workorder/vehicles/next-service-fields'
import { useTermT } from '../../i18n/use-t'
import { PaperPreview } from '../../print/paper/paper-page'
import { PrintButton } from '../../print/printer/print-button'
import { usePrintJob } from '../../print/printer/use-print-job'
import { Card } from '../../ui/cards/card'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { ErrorText } from '../../ui/text/error-text'
import { CancelWorkOrder } from './_id/cancel-work-order'
import { useHandOver } from './_id/use-hand-over'
import { useStep } from './_id/use-step'
import { LinesCard, MainCard } from './_id/work-order-cards'

/** Moves a work order through its steps, to the cashier or to its cancellation. */
export function WorkOrderScreen() {
  const t = useTermT()
  const { id = '' } = useRouteParams('work-order/[id]')
  // The bill depends on the membership settings, so they go into the load together with the id.
  const membership = membershipFrom(useAppStore(({ settings }) => settings))
  const page = useFocusLoad(loadWorkOrderPage, id, membership)
  return (
    <LoadedPage load={page} skeleton={[110, 180]} notFound={t('wo.notFound')}>
      {(loaded) => <WorkOrderPage {...loaded} reload={page.reload} />}
    </LoadedPage>
  )
}

async function loadWorkOrderPage(db: Statements, id: string, membership: MembershipConfig) {
  const order = await getBilledWorkOrder(db, id, membership)
  // A missing order is passed on as it is, which leaves the page to its notFound text. The time
  // belongs to the load, so days waiting and the suggested next service are counted from one
  // moment.
  return order && { order, now: Date.now() }
}

function WorkOrderPage({
  order,
  now,
  reload,
}: {
  order: BilledWorkOrder
  now: number
  reload: () => Promise<void>
}) {
  const t = useTermT()
  const settings = useAppStore((state) => state.settings)
  const [wasOvertaken, setOvertaken] = useState(false)

  /** One that was changed elsewhere is shown as it is now, and says why. */
  const change = async (write: () => Promise<unknown>) => {
    // A notice left from an earlier attempt would otherwise still stand beside a write that
    // succeeds.
    setOvertaken(false)
    try {
      await write()
    } catch (error) {
      // Only a WorkOrderError is taken to mean that the order was changed elsewhere. Anything else
      // goes on to the caller, and then neither the notice nor the reload below happens.
      if (!(error instanceof WorkOrderError)) throw error
      setOvertaken(true)
    }
    // Reached after a success and after a WorkOrderError alike. In the second case it replaces the
    // outdated order, so that the buttons under the notice belong to the status it has now.
    await reload()
  }
  // The step writes through change and can therefore raise the notice. The hand-over buttons get
  // the bare reload, as they do not move the status here.
  const { step, next, finishing } = useStep(order, now, change)
  const handOver = useHandOver(order, now, reload)
  const print = usePrintJob((db, present) => printWorkOrderTicket(db, order.id, present), {
    name: t('wo.ticket'),
    of: order.number,
  })

  // A canceled order has no footer, with one exception: if it was canceled elsewhere while a step
  // was tapped here, the reload brings CANCELED and the footer must stay to say why.
  const footer = (wasOvertaken || order.status !== 'CANCELED') && (
    <>
      <ErrorText text={wasOvertaken ? t('wo.changed') : null} />
      {next && <Button label={t(`wo.step.${next}`)} action={step} />}
      {handOver.map((button) => (
        <Button key={button.label} {...button} />
      ))}
    </>
  )
  // The fields for the next service appear only when the coming step leads to READY and the order
  // has servis data; what is typed there is saved by the step button in the footer. The cancel
  // button goes by canCancel, so it disappears with the reload that brings a status past
  // canceling.
  return (
    <Screen scroll edges={['bottom']} footer={footer}>
      <MainCard order={order} now={now} />
      <LinesCard order={order} />
      {finishing && (
        <Card>
          <SectionTitle title={t('servis.finishTitle')} body={t('servis.finishBody')} />
          <NextServiceFields {...finishing} />
        </Card>
      )}
      <SectionTitle title={t('wo.ticket')} />
      <PaperPreview paper={renderWorkOrderTicket(order, settings)} title={t('wo.ticket')} />
      <PrintButton job={print} label={t('wo.printTicket')} variant="secondary" />
      {canCancel(order.status) && <CancelWorkOrder order={order} change={change} />}
    </Screen>
  )
}
