/*
 * Shows who holds containers, with the sums above the list and the closed loans below it, all
 * taken from one load. A holder's card opens one of two sheets, and the sheet reports back through
 * finish, which reloads the page, puts up a notice and closes it. One tap guard serves the cards
 * and the depot button, so that the tail of a double tap on a sheet starts nothing new.
 */
import { useState } from 'react'
import { formatQty } from '../catalog/products/quantities'
import type { Statements } from '../core/database/database'
import { useFocusLoad } from '../core/database/use-focus-load'
import { formatReceiptDate } from '../core/format/clock'
import { formatRupiah } from '../core/format/money'
import { useNavigate } from '../core/routes/navigate'
import {
  type ClosedLoan,
  closedLoans,
  containerSummary,
  listHolders,
} from '../editions/trade/containers/container-loan-store'
import type { ContainerHolder } from '../editions/trade/containers/container-loans'
import { useLocale, useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { SectionTitle } from '../ui/cards/section-title'
import { Button } from '../ui/controls/button'
import { useTapGuard } from '../ui/controls/use-tap-guard'
import { MessageLine, Notice } from '../ui/feedback/notice'
import { Box } from '../ui/layout/box'
import { Grid } from '../ui/layout/grid'
import { RecordRow } from '../ui/lists/record-row'
import { ListPage } from '../ui/page/list-page'
import { HolderCard } from './_containers/holder-card'
import { LostSheet } from './_containers/lost-sheet'
import { ReturnSheet } from './_containers/return-sheet'

/** Who holds the shop's containers, and the deposits that the shop holds for them. */
export function ContainersScreen() {
  const t = useT()
  const locale = useLocale()
  const { push } = useNavigate()
  const containers = useFocusLoad(loadContainers)
  // A sheet is gone before a double tap on its button ends: the second half must not wipe the notice.
  const taps = useTapGuard()
  // One value stands for both sheets, so they can never be open together. It keeps the holder as
  // it was when the sheet opened, and a reload beneath does not swap it.
  const [sheet, setSheet] = useState<{ kind: 'return' | 'lost'; holder: ContainerHolder } | null>(null)
  const [notice, setNotice] = useState<string | null>(null)

  // The guard comes first, so a tap that is ignored leaves the notice of the last sheet standing.
  // A real one clears it, since it told of earlier work.
  function open(kind: 'return' | 'lost', holder: ContainerHolder) {
    if (taps.isSecondTap()) return
    setNotice(null)
    setSheet({ kind, holder })
  }
  // A stray second tap here would leave the page before its notice could be read.
  function openDepot() {
    if (!taps.isSecondTap()) push('depot')
  }
  const close = () => setSheet(null)
  // The order matters. The reload comes first, so the list and the sums are up to date when the
  // sheet goes. The guard is told before the sheet closes and uncovers the buttons beneath. The
  // notice and the closing are set together, so they appear in one step. If the reload rejects,
  // the sheet stays open and no notice is set.
  async function finish(text: string) {
    await containers.reload()
    taps.noteMove()
    setNotice(text)
    close()
  }

  // Each sheet is mounted just while it is open, so every opening starts with fresh state. The
  // history is left out altogether when no loan has been closed, which keeps its title from
  // standing over nothing.
  return (
    <>
      <ListPage
        load={containers}
        skeleton={[112, 112]}
        above={({ summary }) => (
          <Notice
            tone="teal"
            icon="cube-outline"
            title={t('agen.summaryHeld', { count: summary.held })}
            text={[
              t('agen.summaryDeposit', { amount: formatRupiah(summary.deposit) }),
              t('agen.summaryEmpties', { count: formatQty(summary.empties, locale) }),
            ].join('\n')}
          />
        )}
        rowsOf={({ holders }) => holders}
        maxColumns={4}
        renderRow={(holder) => (
          <HolderCard
            holder={holder}
            onReturn={() => open('return', holder)}
            onLost={() => open('lost', holder)}
          />
        )}
        empty={{ art: 'container', title: t('agen.empty'), body: t('agen.emptyBody') }}
        below={({ closed }) => closed.length > 0 && <History loans={closed} />}
        footer={
          <>
            {/* It says how much to hand back, so it stays in sight wherever the list is scrolled to. */}
            <MessageLine message={notice !== null && { tone: 'success', text: notice }} />
            <Button label={t('agen.toDepot')} variant="secondary" onPress={openDepot} />
          </>
        }
      />
      {sheet?.kind === 'return' && <ReturnSheet holder={sheet.holder} onClose={close} onDone={finish} />}
      {sheet?.kind === 'lost' && <LostSheet holder={sheet.holder} onClose={close} onDone={finish} />}
    </>
  )
}

/**
 * The three reads start together, and a rejection of one fails the whole load, so the page never
 * shows holders beside missing sums.
 */
async function loadContainers(db: Statements) {
  const [holders, summary, closed] = await Promise.all([
    listHolders(db),
    containerSummary(db),
    closedLoans(db),
  ])
  // Each holder takes the customer's id as its own, to give the rows of the list an id. That tells
  // them apart as long as a customer appears once in the list.
  return { holders: holders.map((holder) => ({ ...holder, id: holder.customerId })), summary, closed }
}

/**
 * The parts of a subtitle depend on how the loan ended. With 5 out, 3 returned and 2 lost, it has
 * the date, the refund and the forfeit. With 5 returned and none lost, the last part is false
 * instead of a text about 0 containers.
 */
function History({ loans }: { loans: readonly ClosedLoan[] }) {
  const t = useT()
  return (
    <Box style={HISTORY}>
      <SectionTitle title={t('agen.history')} />
      <Grid min={320} max={4} gap={8}>
        {loans.map(
          ({ id, customerName, name, qtyOut, qtyReturned, lostQty, refunded, forfeited, closedAt }) => (
            <RecordRow
              key={id}
              title={`${customerName} · ${name} ×${qtyOut}`}
              subtitle={[
                formatReceiptDate(closedAt),
                qtyReturned > 0 &&
                  t('agen.historyReturned', { count: qtyReturned, amount: formatRupiah(refunded) }),
                lostQty > 0 && t('agen.historyLost', { count: lostQty, amount: formatRupiah(forfeited) }),
              ]}
            />
          ),
        )}
      </Grid>
    </Box>
  )
}

/**
 * With flexShrink at 0 the history keeps its full height in a column that is too short for it.
 */
const HISTORY: Style = { gap: 12, paddingTop: 12, flexShrink: 0 }
