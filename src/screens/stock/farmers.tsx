/*
 * Lists what is owed to each farmer under a total, and takes payments in a form that opens inside
 * a farmer's card. The open key, the method and the typed digits live in the screen and not in the
 * cards, so one form at most is open. A payment is written first, then reported, and then the list
 * is loaded again. The card closes only when its debt was paid in full.
 */
import { useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import { FarmerCard, FarmerPaymentForm } from '../../editions/trade/purchases/farmer-card'
import { type FarmerDebt, farmerKey } from '../../editions/trade/purchases/farmers'
import { type FarmerMethod, listFarmerDebts, payFarmer } from '../../editions/trade/purchases/purchase-store'
import { useT } from '../../i18n/use-t'
import { sumOf } from '../../reports/frame/row-sums'
import { HeroCard } from '../../ui/cards/hero-card'
import { Button } from '../../ui/controls/button'
import { useTapGuard } from '../../ui/controls/use-tap-guard'
import { MessageLine } from '../../ui/feedback/notice'
import { useLeaveForm, useUnsaved } from '../../ui/fields/use-unsaved'
import { ListPage } from '../../ui/page/list-page'

/** What the shop still owes, farmer by farmer. */
export function FarmerDebtsScreen() {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const userId = useUserId()
  const debts = useFocusLoad(listFarmerDebts)
  // A farmer who is paid off leaves the list: the rest of a double tap must not wipe the message.
  const taps = useTapGuard()
  const [openKey, setOpenKey] = useState<string | null>(null)
  const [method, setMethod] = useState<FarmerMethod>('CASH')
  const [digits, setDigits] = useState('')
  const [message, setMessage] = useState<string | null>(null)
  useUnsaved(digits !== '')
  const leaveForm = useLeaveForm()

  // The change is handed to leaveForm, so typed digits stay until that runs it. The chosen method
  // is not reset and carries over to the next farmer.
  function toggle(key: string) {
    if (taps.isSecondTap()) return
    leaveForm(() => {
      setMessage(null)
      setDigits('')
      // A tap on the open card closes it.
      setOpenKey(key === openKey ? null : key)
    })
  }

  // If payFarmer applies 50,000 of 60,000, the other 10,000 comes back as unapplied and the
  // message names both. If it throws, the digits and the open form stay.
  async function pay({ supplier, owed }: FarmerDebt, amount: number) {
    setMessage(null)
    const { applied, unapplied } = await payFarmer(db, { supplier, amount, method, userId })
    const amounts = { applied: formatRupiah(applied), extra: formatRupiah(unapplied) }
    setMessage(t(unapplied > 0 ? 'farm.paidOver' : 'farm.paid', amounts))
    // Cleared before the reload, so the amount just paid does not stand in the form while the list
    // loads.
    setDigits('')
    await debts.reload()
    // Compares with the debt as it stood when paying. After a part payment the form stays open.
    if (applied < owed) return
    // Reads the key as it is now: another card opened during the reload stays open.
    setOpenKey((key) => (key === farmerKey(supplier) ? null : key))
    taps.noteMove()
  }

  // The row id and openKey both come from farmerKey; they must stay the same key, or no card would
  // open.
  return (
    <ListPage
      load={debts}
      rowsOf={(list) => list.map((debt) => ({ ...debt, id: farmerKey(debt.supplier) }))}
      maxColumns={1}
      skeleton={[72, 72]}
      above={(list) =>
        list.length > 0 && <HeroCard label={t('farm.debtsTotal')} value={formatRupiah(sumOf(list, 'owed'))} />
      }
      renderRow={(debt) => (
        <FarmerCard debt={debt} onToggle={() => toggle(debt.id)}>
          {debt.id === openKey && (
            <FarmerPaymentForm
              debt={debt}
              method={method}
              onMethod={setMethod}
              digits={digits}
              onDigits={setDigits}
              onPay={(amount) => pay(debt, amount)}
            />
          )}
        </FarmerCard>
      )}
      empty={{ art: 'saved', title: t('farm.debtsEmptyTitle'), body: t('farm.debtsEmptyBody') }}
      footer={
        <>
          <MessageLine message={message !== null && { tone: 'success', text: message }} />
          <Button
            label={t('farm.newPurchase')}
            variant="secondary"
            onPress={() => navigate.push('stock/purchase')}
          />
        </>
      }
    />
  )
}
