/*
 * Shows deliveries still pending and those done today, with a summary per courier above them. One
 * loader supplies both lists and adds the delivery note numbers, and one card function draws
 * either kind. The screen owns what the cards share: the tap guard, the single open edit and the
 * record of unsaved typing. When a card finishes an action it reports whether anything changed,
 * and the lists are then loaded again.
 */
import { createRef, type ReactNode, useState } from 'react'
import type { Statements } from '../core/database/database'
import { useFocusLoad } from '../core/database/use-focus-load'
import { hasFeature } from '../core/edition/features'
import { formatRupiah } from '../core/format/money'
import { type DeliveryRow, listDeliveries } from '../editions/trade/deliveries/delivery-store'
import { summarizeByCourier } from '../editions/trade/sale/delivery-rules'
import { deliveryNoteNumbers } from '../editions/trade/surat-jalan/surat-jalan-store'
import { useTermT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { Card } from '../ui/cards/card'
import { SectionTitle } from '../ui/cards/section-title'
import { useTapGuard } from '../ui/controls/use-tap-guard'
import { MessageLine } from '../ui/feedback/notice'
import { ResultView } from '../ui/feedback/result-view'
import { Box } from '../ui/layout/box'
import { Grid } from '../ui/layout/grid'
import { RecordRow } from '../ui/lists/record-row'
import { ListPage } from '../ui/page/list-page'
import { UnfinishedContext, useUnfinishedBeside } from '../ui/page/unfinished'
import { DeliveryCard, type ListedDelivery } from './_deliveries/delivery-card'
import type { OpenDeliveryEdit } from './_deliveries/delivery-edit'

/** The couriers' work list: all that is still to deliver, and what was delivered today. */
export function DeliveriesScreen() {
  const t = useTermT()
  const deliveries = useFocusLoad(loadDeliveries)
  // One guard for all cards, so it outlives a card that moves to the other list or drops out after
  // a reload.
  const taps = useTapGuard()
  // True when the last action found nothing to change. It stays until another action ends, and its
  // message gives way to the notice about unsaved typing.
  const [isGone, setGone] = useState(false)
  // Fields inside the cards report to this through the context below, which lets the screen ask
  // before an edit with typed text is left.
  const typed = useUnfinishedBeside()
  // At most one edit is open on the whole screen. The order id in it tells the card function which
  // card receives it, and the others get null.
  const [editing, setEditing] = useState<(OpenDeliveryEdit & { orderId: string }) | null>(null)

  const card = (delivery: ListedDelivery): ReactNode => (
    <DeliveryCard
      key={delivery.id}
      delivery={delivery}
      taps={taps}
      edit={editing?.orderId === delivery.orderId ? editing : null}
      mayLeaveEdit={() => typed.mayLeaveUnsaved(typed.isAny)}
      onEdit={(mode) => {
        // Empties the ref of the edit being left, so whatever still holds that edit no longer
        // finds its typed content. The next edit gets a ref of its own.
        if (editing) editing.typed.current = null
        // A null mode closes the edit, because the expression then yields null.
        setEditing(mode && { orderId: delivery.orderId, mode, typed: createRef() })
      }}
      onDone={async (isChanged) => {
        // Set before the reload, so the user learns that the delivery was gone without waiting for
        // the fresh list.
        setGone(!isChanged)
        await deliveries.reload()
      }}
    />
  )

  // The list's own empty view is switched off, since the part above it already says when nothing
  // is pending, and deliveries done today may still follow below.
  return (
    <UnfinishedContext value={typed.tell}>
      <ListPage
        load={deliveries}
        skeleton={[180, 180]}
        filters={
          typed.notice(typed.isAny) ||
          (isGone && <MessageLine message={{ tone: 'danger', text: t('agen.deliveryGone') }} />)
        }
        above={({ pending, doneToday }) => (
          <>
            <Couriers rows={[...pending, ...doneToday]} />
            <SectionTitle title={t('agen.pendingTitle')} />
            {pending.length === 0 && (
              <ResultView compact art="delivered" tone="green" title={t('agen.pendingNone')} />
            )}
          </>
        )}
        rowsOf={({ pending }) => pending}
        renderRow={card}
        empty={false}
        below={({ doneToday }) =>
          doneToday.length > 0 && (
            <Box style={DONE}>
              <SectionTitle title={t('agen.doneTitle')} />
              <Grid min={340} max={3} gap={12}>
                {doneToday.map(card)}
              </Grid>
            </Box>
          )
        }
      />
    </UnfinishedContext>
  )
}

async function loadDeliveries(db: Statements) {
  const { pending, doneToday } = await listDeliveries(db)
  const orderIds = [...pending, ...doneToday].map(({ orderId }) => orderId)
  // Runs after the deliveries are read because it needs their order ids. Without the feature no
  // query is made, and each row ends up with a null note number, the same as an order that has no
  // note.
  const notes = hasFeature('suratJalan') ? await deliveryNoteNumbers(db, orderIds) : null
  const listed = (row: DeliveryRow): ListedDelivery => ({
    ...row,
    id: row.orderId,
    noteNumber: notes?.get(row.orderId) ?? null,
  })
  return { pending: pending.map(listed), doneToday: doneToday.map(listed) }
}

function Couriers({ rows }: { rows: readonly DeliveryRow[] }) {
  const t = useTermT()
  const couriers = summarizeByCourier(rows)
  // Hides the summary when no delivery has a courier, and also when there are no rows, as every()
  // is true for an empty list. With one named courier and some unassigned deliveries, both groups
  // are shown.
  if (couriers.every(({ courier }) => courier === null)) return null
  return (
    <Card title={t('agen.courierSummaryTitle')}>
      <Grid min={280} max={3} gap={8}>
        {couriers.map(({ courier, amount, ...counts }) => (
          <RecordRow
            key={courier ?? ''}
            plain
            title={courier ?? t('agen.courierUnassigned')}
            subtitle={t('agen.courierSummaryRow', { ...counts, amount: formatRupiah(amount) })}
          />
        ))}
      </Grid>
    </Card>
  )
}

/**
 * Not allowed to shrink, so the finished deliveries keep their full height when the page runs
 * short of room.
 */
const DONE: Style = { gap: 12, paddingTop: 12, flexShrink: 0 }
