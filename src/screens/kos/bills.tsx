/*
 * Lists the bills in two tabs, unpaid and paid, under a summary of what is owed. Loading first
 * generates the bills that are due and only then reads the lists, so opening the page can write to
 * the database. The button in the footer generates further ahead, up to the month's horizon, and
 * then reloads through the same path.
 */
import { useState } from 'react'
import type { ShopDatabase } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { generateDueBills } from '../../editions/kos/billing/bill-generation-store'
import { billState } from '../../editions/kos/billing/bill-state'
import { monthHorizon } from '../../editions/kos/billing/calendar'
import { BillRow } from '../../editions/kos/bills/bill-row'
import { listPaidBills, listUnpaidBills } from '../../editions/kos/bills/bill-store'
import type { KosBill } from '../../editions/kos/bills/bill-types'
import { useT } from '../../i18n/use-t'
import { sumOf } from '../../reports/frame/row-sums'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { MessageLine, Notice } from '../../ui/feedback/notice'
import { ListPage } from '../../ui/page/list-page'

/** What the tenants still owe, and what they have paid. */
export function KosBillsScreen() {
  const t = useT()
  const db = useDatabase()
  const bills = useFocusLoad(loadBills)
  // The values double as the keys of the loaded data, as `data[tab]` picks the rows. Switching
  // tabs therefore needs no new load, but a renamed key must change in both places.
  const [tab, setTab] = useState<'unpaid' | 'paid'>('unpaid')
  // Null means the button hasn't finished a run yet and no message is shown. Zero is a real result
  // and gets its own "none new" text, so a plain truth test would not do.
  const [made, setMade] = useState<number | null>(null)

  // One `now` serves both the generation and its horizon, so the two can't fall on either side of
  // midnight. The reload comes last, because the lists on screen were read before the new bills
  // existed.
  async function makeMonth() {
    const now = Date.now()
    setMade(await generateDueBills(db, now, monthHorizon(now)))
    await bills.reload()
  }

  return (
    <ListPage
      load={bills}
      rowsOf={(data) => data[tab]}
      skeleton={[72, 240]}
      maxColumns={2}
      above={({ unpaid, now }) => (
        <>
          <OwedSummary unpaid={unpaid} now={now} />
          <ChipGroup
            options={[
              { value: 'unpaid', label: t('kos.bills.tabUnpaid') },
              { value: 'paid', label: t('kos.bills.tabPaid') },
            ]}
            value={tab}
            onChange={setTab}
          />
        </>
      )}
      renderRow={(bill) => bills.data && <BillRow bill={bill} now={bills.data.now} />}
      empty={{
        art: 'done',
        icon: 'checkmark-done-outline',
        title: t(tab === 'unpaid' ? 'kos.bills.allPaid' : 'kos.bills.nonePaid'),
        compact: true,
      }}
      footer={
        <>
          <MessageLine
            message={
              made !== null && {
                tone: 'success',
                text: made > 0 ? t('kos.bills.created', { count: made }) : t('kos.bills.noneNew'),
              }
            }
          />
          <Button label={t('kos.bills.makeMonth')} icon="add" variant="secondary" onPress={makeMonth} />
        </>
      }
    />
  )
}

async function loadBills(db: ShopDatabase) {
  const now = Date.now()
  // This must finish before the lists are read, or bills made just now would be missing from them.
  // The two reads don't depend on each other and can run side by side.
  await generateDueBills(db, now)
  const [unpaid, paid] = await Promise.all([listUnpaidBills(db), listPaidBills(db)])
  return { unpaid, paid, now }
}

function OwedSummary({ unpaid, now }: { unpaid: readonly KosBill[]; now: number }) {
  const t = useT()
  // Each state is worked out once and used for both the sum and the late count. Three bills with
  // 500,000, 300,000 and 200,000 remaining, one of them late, give 1,000,000 owed on 3 bills and
  // the red notice with a count of 1. With none late, or an empty list, the calm notice is shown.
  const states = unpaid.map((bill) => billState(bill, now))
  const owed = t('kos.bills.owed', { amount: formatRupiah(sumOf(states, 'remaining')), count: unpaid.length })
  const count = states.filter(({ late }) => late).length
  return count > 0 ? (
    <Notice tone="danger" icon="alarm-outline" title={owed} text={t('kos.bills.lateCount', { count })} />
  ) : (
    <Notice tone="teal" icon="receipt-outline" text={owed} />
  )
}
