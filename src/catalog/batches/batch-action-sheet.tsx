/*
 * Shows a dialog for one batch, or for a product's stock without a batch, and leads from a menu to
 * the form of the chosen action. The sheet keeps the last target for the fade, Actions holds the
 * current step, and Menu changes that step or leaves for another page. The forms get the target
 * and two ways out: onDone with the line to show, and onBack. Nothing is written or reloaded here:
 * the caller clears the target after either callback.
 */
import { useState } from 'react'
import { hasFeature } from '../../core/edition/features'
import { joinPresent } from '../../core/format/words'
import { useNavigate } from '../../core/routes/navigate'
import { useCan } from '../../core/shop/app-store'
import { useLocale, useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { Box } from '../../ui/layout/box'
import { CardDialog } from '../../ui/overlays/card-dialog'
import { formatQty } from '../products/quantities'
import { labelParams } from '../stock/label-params'
import type { OutReason } from '../stock/stock-types'
import { BatchNote } from './batch-note'
import { CountStep, NoteStep, OutStep } from './batch-steps'
import type { BatchActionTarget } from './batch-types'
import { edLabel } from './expiry-buckets'

interface BatchActionSheetProps {
  /**
   * The dialog is open as long as this is not null.
   */
  target: BatchActionTarget | null
  /** Opens at the take-out, with this reason, in place of the menu. */
  startOut?: OutReason | undefined
  /**
   * Asks for the button that leads to the product's stock page; it is still drawn only for users
   * who may edit the catalogue.
   */
  showOpenStock?: boolean
  onClose: () => void
  /** With the line that tells what was done; the caller clears the target and reloads. */
  onDone: (text: string) => void
}

/** Everything that can be done with one batch. */
export function BatchActionSheet({ target, ...props }: BatchActionSheetProps) {
  // It stays in sight while the dialog fades.
  const [shown, setShown] = useState(target)
  // Setting state while rendering makes React render again at once with the new target. A null
  // target is skipped, so the title and the content of the last batch remain; the comparison ends
  // the repetition.
  if (target && target !== shown) setShown(target)
  return (
    <CardDialog visible={target !== null} onClose={props.onClose} label={shown?.name ?? ''}>
      {shown && <Actions {...props} target={shown} />}
    </CardDialog>
  )
}

type ActionsProps = BatchActionSheetProps & { target: BatchActionTarget }
/** A reason stands for the take-out. */
type Step = 'menu' | 'count' | 'note' | OutReason

function Actions(props: ActionsProps) {
  const { target, startOut, onClose, onDone } = props
  const { batchId, batchNo, expiryAt, unit } = target
  const t = useT()
  const qty = formatQty(target.qty, useLocale())
  // The starting step is read on the first render alone: a later change of startOut does not move
  // a form that is already open.
  const [step, setStep] = useState<Step>(startOut ?? 'menu')
  // With startOut the menu was never shown, so going back closes the sheet instead.
  const shared = { target, onDone, onBack: startOut ? onClose : () => setStep('menu') }
  const title = [
    target.name,
    batchNo && t('obat.batchNo', { no: batchNo }),
    expiryAt !== null && edLabel(expiryAt),
  ]
  // Counting and noting need a batch id and draw nothing when it is null. Once the three named
  // steps are ruled out, the type of step is narrowed to a reason, which goes to OutStep as it is:
  // 'DAMAGED' is both the step and the reason.
  return (
    <>
      <SectionTitle
        title={joinPresent(title)}
        body={batchId === null ? t('obat.fefoAuto') : t('obat.left', { qty, unit })}
      />
      {target.note && <BatchNote note={target.note} />}
      {step === 'menu' && <Menu {...props} onChoose={setStep} />}
      {step === 'count' && batchId && <CountStep {...shared} batchId={batchId} />}
      {step === 'note' && batchId && <NoteStep {...shared} batchId={batchId} />}
      {step !== 'menu' && step !== 'count' && step !== 'note' && <OutStep {...shared} reason={step} />}
    </>
  )
}

function Menu({
  target,
  showOpenStock,
  onClose,
  onChoose,
}: ActionsProps & { onChoose: (step: Step) => void }) {
  const t = useT()
  const { push } = useNavigate()
  // The pages of labels and stock are closed to a cashier.
  const mayEdit = useCan('editCatalog')
  return (
    <Box style={BUTTONS}>
      {MENU.map(({ step, label, icon }) => (
        <Button
          key={step}
          label={t(label)}
          icon={icon}
          variant={step === 'EXPIRED' ? 'danger' : 'secondary'}
          onPress={() => onChoose(step)}
        />
      ))}
      {mayEdit && hasFeature('labels') && target.expiryAt !== null && (
        <Button
          label={t('obat.act.label')}
          icon="barcode-outline"
          variant="secondary"
          onPress={() => {
            // The target is cleared before the move, so the sheet does not stay open on the page
            // that is left.
            onClose()
            push('labels/[id]', labelParams(target))
          }}
        />
      )}
      {mayEdit && showOpenStock && (
        <Button
          label={t('obat.act.openStock')}
          variant="ghost"
          onPress={() => {
            onClose()
            push('stock/[id]', { id: target.productId, variantId: target.variantId ?? undefined })
          }}
        />
      )}
      <Button label={t('common.cancel')} variant="ghost" onPress={onClose} />
    </Box>
  )
}

/**
 * The order here is the order of the buttons. The steps must keep their literal types, hence "as
 * const": a step other than 'count' or 'note' is taken as the reason of a take-out.
 */
const MENU = [
  { step: 'EXPIRED', label: 'obat.act.writeOff', icon: 'trash-outline' },
  { step: 'SUPPLIER_RETURN', label: 'obat.act.return', icon: 'return-down-back-outline' },
  { step: 'note', label: 'obat.act.discount', icon: 'pricetag-outline' },
  { step: 'count', label: 'obat.act.count', icon: 'clipboard-outline' },
  { step: 'DAMAGED', label: 'obat.act.out', icon: 'remove-circle-outline' },
] as const

const BUTTONS: Style = { gap: 8 }
