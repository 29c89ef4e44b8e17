/*
 * Loads one transaction by the id in the route and shows its slip with the facts behind it. The
 * slip is rendered once per draw, and the preview, the share buttons and the chat message all use
 * that one rendering, while printing goes by the transaction's id through a job of its own.
 * Voiding is handed the load's own reload, so the page is drawn again from the stored record and
 * not from a state changed here.
 */
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah, signedRupiah } from '../../core/format/money'
import { useRouteParams } from '../../core/routes/navigate'
import { useAppStore, useCan } from '../../core/shop/app-store'
import { openChat } from '../../customers/open-chat'
import { typeLabel } from '../../editions/konter/konter-looks'
import { getKonterTxn, type KonterTxn } from '../../editions/konter/ledger/txn-store'
import { printKonterSlip, renderKonterSlip } from '../../editions/konter/slip/konter-slip'
import { useDates } from '../../i18n/use-dates'
import { useT } from '../../i18n/use-t'
import { PaperPreview, SharePaperButtons } from '../../print/paper/paper-page'
import { PrintButton } from '../../print/printer/print-button'
import { usePrintJob } from '../../print/printer/use-print-job'
import type { Style } from '../../theme/style'
import { Card } from '../../ui/cards/card'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { Button } from '../../ui/controls/button'
import { Notice } from '../../ui/feedback/notice'
import { StatusChip } from '../../ui/feedback/status-chip'
import { Box } from '../../ui/layout/box'
import { bringIntoView } from '../../ui/layout/bring-into-view'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { VoidTxnButton } from './_id/void-txn-button'

/** The slip of one transaction: to print, to send, or to void. */
export function KonterTxnScreen() {
  const t = useT()
  // Only the exact value '1' counts as fresh; without the parameter, the page opens with no word
  // of a transaction just saved.
  const { id = '', fresh } = useRouteParams('konter/[id]')
  const txn = useFocusLoad(getKonterTxn, id)
  return (
    <LoadedPage load={txn} skeleton={[]} notFound={t('konter.notFound')}>
      {(loaded) => <SlipPage txn={loaded} isFresh={fresh === '1'} reload={txn.reload} />}
    </LoadedPage>
  )
}

/**
 * Everything that depends on the status follows from the loaded record. A void transaction shows
 * its notice and loses both the void button and the saved chip, even if the route still says it is
 * fresh. The slip can be printed, shared and sent in either state.
 */
function SlipPage({
  txn,
  isFresh,
  reload,
}: {
  txn: KonterTxn
  isFresh: boolean
  reload: () => Promise<void>
}) {
  const t = useT()
  const dates = useDates()
  const slip = renderKonterSlip(
    txn,
    useAppStore((state) => state.settings),
  )
  // The job is given the id and not the slip rendered above, so printKonterSlip works from the
  // database and settings passed to it when the job runs.
  const job = usePrintJob((db, settings) => printKonterSlip(db, txn.id, settings), {
    name: t('konter.slip'),
    of: txn.number,
  })
  // One object is spread into both the preview and the share buttons, so what is shared cannot
  // differ from what is seen.
  const paper = { paper: slip, title: t('konter.slip') }
  const isVoid = txn.status === 'VOID'
  // In the last condition below, useCan stands before the check for a void. The other way round,
  // the hook would be skipped once the transaction is voided, and React would find one hook fewer
  // than on the draw before.
  return (
    <Screen
      scroll
      edges={['bottom']}
      footer={
        <>
          <PrintButton job={job} label={t('konter.print')} />

          <Button
            label={t('konter.whatsapp')}
            variant="secondary"
            icon="logo-whatsapp"
            onPress={() => openChat(txn.customerPhone, slip.text)}
          />
        </>
      }
    >
      {isFresh && !isVoid && (
        <StatusChip tone="success" icon="checkmark-circle" label={t('konter.saved')} style={CENTERED} />
      )}
      {isVoid && (
        <Box ref={bringIntoView}>
          <Notice
            tone="danger"
            icon="close-circle-outline"
            text={t('konter.voidedAt', {
              time: dates.dateTime(txn.voidedAt ?? txn.createdAt),
              reason: txn.voidReason ?? '-',
            })}
          />
        </Box>
      )}
      <PaperPreview {...paper} />
      <SharePaperButtons {...paper} fileName={`bukti-${txn.number}`} />
      <Facts txn={txn} />
      {useCan('void') && !isVoid && <VoidTxnButton id={txn.id} reload={reload} />}
    </Screen>
  )
}

/**
 * Both deltas are shown with their sign, as they are changes and not balances. The income needs
 * the right to view costs; that hook comes first in its condition, so it runs on every draw.
 * Phone, note and user name get a row only if they hold text.
 */
function Facts({ txn }: { txn: KonterTxn }) {
  const t = useT()
  return (
    <Card>
      <KeyValueRow label={t('konter.typeLabel')} value={typeLabel(t, txn.type)} />
      <KeyValueRow label={t('konter.account')} value={txn.accountName} />
      <KeyValueRow label={t('konter.drawer')} value={signedRupiah(txn.cashDelta)} />
      <KeyValueRow label={t('konter.saldoAccount')} value={signedRupiah(txn.saldoDelta)} />
      {useCan('viewCost') && <KeyValueRow label={t('konter.income')} value={formatRupiah(txn.profit)} />}
      {txn.customerPhone && <KeyValueRow label={t('konter.customerPhone')} value={txn.customerPhone} />}
      {txn.note && <KeyValueRow label={t('konter.note')} value={txn.note} />}
      {txn.userName && <KeyValueRow label={t('konter.by')} value={txn.userName} />}
    </Card>
  )
}

const CENTERED: Style = { alignSelf: 'center' }
