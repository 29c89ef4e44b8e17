/*
 * Lists the movements of one account in a card, in the order in which they are handed in. Each row
 * gets its title from `describe`, its time and its signed amount, and can be pressed only when the
 * movement belongs to a transaction.
 */
import { signedRupiah } from '../../../../core/format/money'
import { joinPresent } from '../../../../core/format/words'
import { useNavigate } from '../../../../core/routes/navigate'
import { typeLabel } from '../../../../editions/konter/konter-looks'
import type { KonterMovement } from '../../../../editions/konter/ledger/movement-store'
import type { Translator } from '../../../../i18n/translate'
import { useDates } from '../../../../i18n/use-dates'
import { useT } from '../../../../i18n/use-t'
import { Card } from '../../../../ui/cards/card'
import { RecordRow } from '../../../../ui/lists/record-row'
import { AppText } from '../../../../ui/text/app-text'

/** What moved an account's balance; a transaction leads to its slip. */
export function MovementList({ movements }: { movements: readonly KonterMovement[] }) {
  const t = useT()
  const dates = useDates()
  const navigate = useNavigate()
  return (
    <Card title={t('konter.mutations')} divided>
      {movements.length === 0 && <AppText tone="muted">{t('konter.noMutations')}</AppText>}
      {movements.map((movement) => {
        // `txnId` decides whether the row leads anywhere: without it `onPress` stays undefined. A
        // negative amount is coloured as danger, and zero counts with the positive ones.
        const { id, txnId, amount, createdAt } = movement
        return (
          <RecordRow
            key={id}
            plain
            title={describe(movement, t)}
            wholeTitle
            subtitle={dates.dayMonthTime(createdAt)}
            amount={signedRupiah(amount)}
            amountTone={amount < 0 ? 'danger' : 'success'}
            onPress={txnId ? () => navigate.push('konter/[id]', { id: txnId }) : undefined}
          />
        )
      })}
    </Card>
  )
}

/**
 * Top-ups and adjustments are named by their own type and note. Other movements are named by their
 * transaction, with the void wording in front for a VOID; parts that do not apply are false or
 * null and are left to joinPresent.
 */
function describe({ type, txnType, txnNumber, note }: KonterMovement, t: Translator): string {
  const parts =
    type === 'TOPUP' || type === 'ADJUST'
      ? [t(`konter.move.${type}`), note]
      : [type === 'VOID' && t('konter.void'), txnType && `${typeLabel(t, txnType)} ${txnNumber}`]
  return joinPresent(parts)
}
