/*
 * Lists a customer's point entries and takes corrections by hand. PointAdjustment keeps its form
 * in one draft: change edits it and wipes the last outcome, apply writes it through adjustPoints
 * and then marks it done. That mark shows the success line and turns further taps into nothing
 * until an edit clears it. The list is not updated here; onAdjusted lets the owner load it again.
 */
import { useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { parseCount } from '../../core/format/numbers'
import { useUserId } from '../../core/shop/app-store'
import { useDates } from '../../i18n/use-dates'
import { useT } from '../../i18n/use-t'
import { Fold } from '../../ui/cards/fold'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { useAction } from '../../ui/controls/use-action'
import { MessageLine } from '../../ui/feedback/notice'
import { QuantityField } from '../../ui/fields/quantity-field'
import { TextField } from '../../ui/fields/text-field'
import { RecordRow } from '../../ui/lists/record-row'
import { useUnfinished } from '../../ui/page/unfinished'
import { AppText } from '../../ui/text/app-text'
import { signedPoints } from './membership-texts'
import { adjustPoints, POINTS_REFUSALS, type PointsEntry } from './point-ledger-store'

/** How a customer's points came and went. */
export function PointHistory({ entries }: { entries: readonly PointsEntry[] }) {
  const t = useT()
  const dates = useDates()
  if (entries.length === 0) return <AppText tone="secondary">{t('member.noHistory')}</AppText>
  return entries.map(({ id, type, points, orderNumber, note, createdAt }) => (
    <RecordRow
      key={id}
      plain
      title={t(`member.type.${type}`)}
      // A sale's entries carry its number as their note too.
      subtitle={[...new Set([orderNumber, note, dates.dayMonthTime(createdAt)])]}
      amount={signedPoints(points)}
      amountTone={points > 0 ? 'success' : 'danger'}
    />
  ))
}

interface PointAdjustmentProps {
  customerId: string
  /**
   * Awaited after the write, as part of the action.
   */
  onAdjusted: () => Promise<void>
}

/** Adds or takes points by hand. */
export function PointAdjustment({ customerId, onAdjusted }: PointAdjustmentProps) {
  const t = useT()
  const db = useDatabase()
  const userId = useUserId()
  const [isOpen, setOpen] = useState(false)
  const [draft, setDraft] = useState({ direction: 'add', points: '', note: '', isDone: false })
  // An open form with points typed counts as unfinished; a note alone does not.
  useUnfinished(isOpen && draft.points !== '' && t('member.adjOpen'))
  const apply = useAction(
    async () => {
      // The second tap of a double one finds the field emptied, and must not call that a mistake.
      if (draft.isDone) return
      // Input that parseCount turns down becomes 0, left for adjustPoints to refuse; 25 with
      // 'remove' chosen becomes -25.
      const points = (parseCount(draft.points, 1, 9_999_999) ?? 0) * (draft.direction === 'add' ? 1 : -1)
      await adjustPoints(db, { customerId, points, note: draft.note, userId })
      // Comes after the write, so that a refusal keeps what was typed, and before the reload, so
      // that the form is already emptied while that runs. The direction stays.
      setDraft({ ...draft, points: '', note: '', isDone: true })
      await onAdjusted()
    },
    { refusals: [POINTS_REFUSALS] },
  )
  // Each edit takes back the error and the done mark, which makes the next tap on apply count
  // again.
  const change = (fields: Partial<typeof draft>) => {
    apply.clearError()
    setDraft({ ...draft, ...fields, isDone: false })
  }

  return (
    <Fold
      title={t('member.adjust')}
      isOpen={isOpen}
      onToggle={(open) => {
        setOpen(open)
        // Changes no field: it clears the last outcome when the fold opens or closes, while typed
        // text stays.
        change({})
      }}
    >
      <ChipGroup<string>
        label={t('member.adjust')}
        options={[
          { value: 'add', label: t('member.adjAdd') },
          { value: 'remove', label: t('member.adjRemove') },
        ]}
        value={draft.direction}
        onChange={(direction) => change({ direction })}
      />
      <QuantityField
        digits={7}
        label={t('member.adjPoints')}
        value={draft.points}
        onChangeText={(points) => change({ points })}
      />
      <TextField
        label={t('member.adjNote')}
        hint={t('common.optional')}
        value={draft.note}
        onChangeText={(note) => change({ note })}
      />
      <Button label={t('member.adjApply')} action={apply} />
      <MessageLine message={draft.isDone && { tone: 'success', text: t('member.adjDone') }} />
    </Fold>
  )
}
