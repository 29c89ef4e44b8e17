/*
 * Shows a finished sale with its result, the print and receipt buttons and a way to the next sale.
 * `SaleDoneScreen` gets the order from the database, or from `justSold` until the load has data,
 * and hands it to `SaleDone`. That component loads the points separately and may start one
 * automatic print on arrival. Meanwhile a scanned code that matches something to sell leads to the
 * till and is passed on to it.
 */
import { useEffect, useRef, useState } from 'react'
import { findScanTarget } from '../../catalog/codes/scan-lookup'
import { unknownCode } from '../../catalog/codes/scan-note'
import { openDialog } from '../../catalog/codes/scan-note-plate'
import { codeTaker, passCodeOn, useScannedCodes } from '../../catalog/codes/scanned-codes'
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useNavigate, useRouteParams } from '../../core/routes/navigate'
import { useAppStore } from '../../core/shop/app-store'
import { membershipFrom } from '../../customers/membership/membership-rules'
import { useTermT } from '../../i18n/use-t'
import { success } from '../../platform/haptics'
import { PrintButton } from '../../print/printer/print-button'
import { usePrint } from '../../print/receipt/use-print'
import { getSoldOrder, type SoldOrder } from '../../sales/orders/order-detail'
import { justSold } from '../../sales/payment/just-sold'
import type { SaleDoneSlots } from '../../sales/payment/sale-done-slots'
import { getSalePoints, type PointsOfSale } from '../../sales/payment/sale-points-store'
import type { Style } from '../../theme/style'
import { Button } from '../../ui/controls/button'
import { Loaded } from '../../ui/feedback/loaded'
import { Box } from '../../ui/layout/box'
import { Sections } from '../../ui/layout/sections'
import { Screen } from '../../ui/page/screen'
import { BrandScreen } from '../frame/brand-screen'
import { useSlots } from '../frame/slots'
import { SaleResult } from './_id/sale-result'

/** Follows every sale: what is left to do at the counter, the receipt, and the way to the next one. */
export function SaleDoneScreen() {
  const { id = '' } = useRouteParams('sale/[id]')
  const slots = useSlots('saleDone')
  const sale = useFocusLoad(getSoldOrder, id)
  // Called before any of the returns below, so scanning works while the order loads or after it
  // failed, and the hooks keep their order.
  useNextSaleByScan()
  // Only `undefined` falls back to `justSold`. A `null` from the load is an answer in itself and
  // must not be covered by the remembered sale.
  const order = sale.data === undefined ? justSold(id) : sale.data
  if (order) return <SaleDone order={order} slots={slots} />
  // A blank page stands here while loading. After that, `Loaded` shows what became of the load,
  // and its child draws nothing because an existing order has already returned above.
  if (sale.loading) return <Screen />
  return (
    <Loaded load={sale} frame={(standIn) => <Screen footer={<NextSale />}>{standIn}</Screen>}>
      {() => null}
    </Loaded>
  )
}

function SaleDone({ order, slots }: { order: SoldOrder; slots: SaleDoneSlots }) {
  const t = useTermT()
  const navigate = useNavigate()
  const { id: orderId, customerId, pointsEarned, grandTotal } = order
  // The selector returns a plain boolean, so a change to other settings does not redraw the page
  // through this line.
  const hasMembers = useAppStore(({ settings }) => membershipFrom(settings).enabled)
  // Apart from the sale: should they fail, only their block is missing.
  const points = useFocusLoad(loadPoints, { customerId, pointsEarned, grandTotal }, hasMembers)
  const job = usePrint(orderId, order.number)
  // Holds the promise of the automatic print for the action slots, and stays `null` when none was
  // started.
  const [autoPrint, setAutoPrint] = useState<Promise<void> | null>(null)

  // The effect runs again whenever the page is uncovered.
  const hasArrived = useRef(false)
  // `job.print` is a dependency, so a new function identity also runs this effect again. The ref
  // lets only the first run through, which keeps one sale from printing twice.
  useEffect(() => {
    if (hasArrived.current) return
    // Set before anything else happens, so a later run stops at the check above even while the
    // print is still going.
    hasArrived.current = true
    success()
    // Reads the settings once without subscribing, so turning on automatic printing later does not
    // print this sale.
    const { settings } = useAppStore.getState()
    if (settings.autoPrint === 1 && settings.printerAddress) setAutoPrint(job.print())
  }, [job.print])

  return (
    <BrandScreen
      band={0.4}
      minBand={300}
      footer={
        <Box style={BUTTONS}>
          <Sections of={slots.actions} props={{ orderId, autoPrint }} />
          <PrintButton job={job} label={t('receipt.print')} variant="secondary" />
          <Sections of={slots.papers} props={{ order }} />
          <Button
            label={t('receipt.view')}
            variant="ghost"
            onPress={() => navigate.push('receipt/[id]', { id: orderId })}
          />
          <NextSale />
        </Box>
      }
    >
      <SaleResult order={order} points={points.data ?? null} />
    </BrandScreen>
  )
}

function NextSale() {
  const t = useTermT()
  const navigate = useNavigate()
  // Pushes `index`, the same route that a scan opens.
  return <Button label={t('sale.new')} onPress={() => navigate.push('index')} />
}

/** The next customer's first good leads to his sale, as the button does. */
function useNextSaleByScan() {
  const t = useTermT()
  const db = useDatabase()
  const navigate = useNavigate()
  useScannedCodes(
    async (code) => {
      // An open dialog keeps the page where it is: the handler answers false before any lookup.
      if (openDialog()) return false
      // Remembers who takes codes now, because the lookup below is awaited and the taker may
      // change in that time.
      const here = codeTaker()
      // The change stays in sight for a code that sells nothing.
      if (!(await findScanTarget(db, code))) return unknownCode(t, code)
      // The button may have led to the next sale meanwhile, or the app has locked.
      const next = codeTaker()
      // With another taker in place the page no longer navigates. The code goes to that taker only
      // if it is a till; with no taker, or one that is not a till, the answer is false.
      if (next !== here) return next?.isTill === true && next.take(code)
      // The code is passed on before the push, and the answer is kept to be returned after it.
      const answer = passCodeOn(code)
      navigate.push('index')
      return answer
    },
    { isTill: true },
  )
}

/**
 * Without members the result is `null` and the database is not asked, so no points block appears.
 */
const loadPoints = async (db: Statements, sale: PointsOfSale, hasMembers: boolean) =>
  hasMembers ? getSalePoints(db, sale) : null

/**
 * The width limit of 420 equals that of the column in `SaleResult`, which keeps buttons and blocks
 * aligned.
 */
const BUTTONS: Style = { width: '100%', maxWidth: 420, marginInline: 'auto', gap: 8 }
