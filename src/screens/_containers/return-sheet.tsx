/*
 * Draws the sheet on which a customer's empties are taken back. One state holds the chosen product
 * and count; the open loans of that product are loaded beside it. From both, `planReturn` works
 * out at each render whether saving is allowed and what the refund notice says. Saving sends the
 * same choice to `returnEmpties`, and the sums that come back are worded by `returnNotice` and
 * passed to `onDone`.
 */
import { useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { joinPresent } from '../../core/format/words'
import {
  CONTAINER_REFUSALS,
  openLoans,
  returnEmpties,
} from '../../editions/trade/containers/container-loan-store'
import type { ContainerHolder } from '../../editions/trade/containers/container-loans'
import { CountStepper } from '../../editions/trade/containers/count-stepper'
import { type LoanReturn, planReturn } from '../../editions/trade/sale/loan-returns'
import type { Translator } from '../../i18n/translate'
import { useT } from '../../i18n/use-t'
import { normalizeParts, partAmount } from '../../sales/payment/tendering'
import { Button } from '../../ui/controls/button'
import { ButtonRow } from '../../ui/controls/button-row'
import { useAction } from '../../ui/controls/use-action'
import { Loaded } from '../../ui/feedback/loaded'
import { Notice } from '../../ui/feedback/notice'
import { Sheet } from '../../ui/overlays/sheet'
import { HeldItems } from './held-items'

interface ReturnSheetProps {
  holder: ContainerHolder
  onClose: () => void
  /** Told what to hand back, in words. */
  onDone: (notice: string) => Promise<void>
}

/** Takes empties back, and shows beforehand how much of the deposit that frees. */
export function ReturnSheet({ holder: { customerId, name, items }, onClose, onDone }: ReturnSheetProps) {
  const t = useT()
  const db = useDatabase()
  // Product and count are kept together because they change together: choosing another product
  // sets the count back to 1, so a count of 5 from one product does not carry over to one of which
  // 2 are held.
  const [{ productId, qty }, setChoice] = useState({ productId: items[0]?.productId ?? '', qty: 1 })
  const loans = useFocusLoad(openLoans, customerId, productId)
  const save = useAction(
    async () => onDone(returnNotice(t, name, await returnEmpties(db, { customerId, productId, qty }))),
    { refusals: [CONTAINER_REFUSALS] },
  )

  return (
    <Sheet
      visible
      onClose={onClose}
      title={`${t('agen.returnEmpty')} · ${name}`}
      footer={
        <ButtonRow>
          <Button label={t('common.cancel')} variant="secondary" disabled={save.busy} onPress={onClose} />
          <Button
            label={t('agen.returnSave')}
            disabled={!planReturn(loans.data ?? [], qty).ok}
            action={save}
          />
        </ButtonRow>
      }
    >
      <HeldItems
        label={t('agen.returnEmpty')}
        items={items}
        value={productId}
        onChange={(chosen) => setChoice({ productId: chosen, qty: 1 })}
      />
      <CountStepper
        label={t('agen.returnQty')}
        value={qty}
        max={items.find((item) => item.productId === productId)?.held ?? 1}
        onChange={(count) => setChoice({ productId, qty: count })}
      />
      <Loaded load={loans} skeleton={[46]}>
        {(open) => {
          // Planned from the loaded loans, so the preview follows the stepper without another
          // load. A plan refused as 'invalid' still shows the refund line, worked out from no
          // parts; another refusal shows how many are held.
          const plan = planReturn(open, qty)
          return plan.ok || plan.reason === 'invalid' ? (
            <Notice
              tone="teal"
              icon="wallet-outline"
              text={t('agen.returnRefund', { amount: refundText(t, plan.ok ? plan.parts : []) })}
            />
          ) : (
            <Notice tone="danger" text={t('agen.tooMany', { count: plan.held })} />
          )
        }}
      </Loaded>
    </Sheet>
  )
}

/** What did not come as cash is not taken out of the drawer. */
function refundText(t: Translator, loans: readonly LoanReturn[]): string {
  // The ways of all loans in the plan go into one list, so the text covers the return as a whole.
  // `every` is true for an empty list, so a plan without parts prints the plain cash sum instead
  // of an empty text.
  const ways = normalizeParts(loans.flatMap((loan) => loan.ways))
  if (ways.every(({ method }) => method === 'CASH')) return formatRupiah(partAmount(ways, 'CASH'))
  return joinPresent(ways.map(({ method, amount }) => `${t(`payment.${method}`)} ${formatRupiah(amount)}`))
}

/**
 * `refund` is the whole sum and `otherRefund` the share of it that is not cash. With 50000 and
 * 20000 neither test below holds, so the mixed text names 30000 in cash and 20000 otherwise. The
 * test for 0 must come first: when both are 0 they are also equal, and the text for other ways
 * would be chosen.
 */
function returnNotice(
  t: Translator,
  name: string,
  { refund, otherRefund }: { refund: number; otherRefund: number },
) {
  const amount = formatRupiah(refund)
  if (otherRefund === 0) return t('agen.returnDone', { amount, name })
  if (otherRefund === refund) return t('agen.returnDoneOther', { amount, name })
  return t('agen.returnDoneMixed', {
    cash: formatRupiah(refund - otherRefund),
    other: formatRupiah(otherRefund),
    name,
  })
}
