/*
 * Offers three actions on the bill in hand and runs them. A tap saves the bill, reads the other
 * bills and the free tables, and then opens the sheet; what the sheet returns is carried out on
 * the saved id. All of this goes through one `useAction` under the cart lock, so opening and
 * finishing share one busy flag and one error. Paying a part differs from the other two: it
 * changes nothing in the database here, but puts the split in the cart store and goes to the
 * payment screen.
 */
import { useState } from 'react'
import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import { useDatabase } from '../../../core/database/database-context'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { tick } from '../../../platform/haptics'
import { SALE_REFUSALS } from '../../../sales/checkout/sale-error'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { PressableScale } from '../../../ui/controls/pressable-scale'
import { useAction } from '../../../ui/controls/use-action'
import { Row } from '../../../ui/layout/box'
import { Icon } from '../../../ui/pictures/icon'
import { AppText } from '../../../ui/text/app-text'
import { ErrorText } from '../../../ui/text/error-text'
import type { BillSplit } from '../bills/split-bill'
import { otherOpenBills } from '../bills/table-bill-store'
import type { OpenTableBill } from '../bills/table-strip'
import { TABLE_BILL_REFUSALS } from '../sale/table-bill-error'
import { listDiningTables } from '../tables/dining-table-store'
import { freeTableNames, pickerTables } from '../tables/dining-tables'
import { MergeSheet } from './merge-sheet'
import { SplitSheet } from './split-sheet'
import { mergeIntoBill, moveBill, saveBill } from './table-switching'
import { TransferSheet } from './transfer-sheet'

/**
 * Each name is used three times: as the sheet to open, as the key and as the end of the text key,
 * such as `tb.merge`. A new action therefore needs its text and a sheet with the same name below.
 */
const ACTIONS = [
  { name: 'transfer', icon: 'swap-horizontal-outline' },
  { name: 'merge', icon: 'git-merge-outline' },
  { name: 'split', icon: 'cut-outline' },
] as const

type SheetName = (typeof ACTIONS)[number]['name']

/** The bill as it was stored for a sheet, and what stands around it. */
interface SavedBill {
  /**
   * Empty until the first save. A save gives the bill a new id, so this one is replaced whenever a
   * sheet opens.
   */
  orderId: string
  others: OpenTableBill[]
  freeNames: string[]
}

/** Moves, merges or splits the bill. Each saves it first, so that it works on what is stored. */
export function TableActions({ onChanged }: { onChanged: () => void }) {
  const t = useT()
  const db = useDatabase()
  const styles = useStyles()
  const navigate = useNavigate()
  const cart = useCartStore((store) => store.cart)
  // One sheet at a time; null means none, and then the error shows under the buttons instead.
  const [sheet, setSheet] = useState<SheetName | null>(null)
  const [{ orderId, others, freeNames }, setSaved] = useState<SavedBill>({
    orderId: '',
    others: [],
    freeNames: [],
  })
  // `onChanged` runs after failures too: the bill may have been saved under its new id before a
  // later step failed.
  const { run, busy, error, clearError } = useAction(
    (task: () => Promise<void>) => withCartLock(() => task().finally(onChanged)),
    { refusals: REFUSALS },
  )

  const open = (name: SheetName) =>
    run(async () => {
      tick()
      // Must come first. The new id is needed to leave this bill out of the others, and the old
      // one may no longer exist once it is replaced.
      const savedId = await saveBill(db)
      const bills = await otherOpenBills(db, savedId)
      const tables = pickerTables(await listDiningTables(db, { activeOnly: true }), bills, null)
      // The sheet opens once everything for it has been read. If a step before this throws,
      // `sheet` stays null and no sheet shows outdated tables.
      setSaved({ orderId: savedId, others: bills, freeNames: freeTableNames(tables) })
      setSheet(name)
    })
  // Closes the sheet after success; a refused task leaves it open with its error, so that another
  // table or bill can be chosen.
  const finish = (task: () => Promise<void>) => void run(() => task().then(() => setSheet(null)))
  const payPart = ({ part, rest }: BillSplit) =>
    finish(async () => {
      // Read when the task runs, not at render. If a split is already under way, a second tap
      // starts no other over it, and the sheet just closes.
      const { split, startSplit } = useCartStore.getState()
      if (split) return
      // The store gets all that is needed to go on or back: the part to pay, the id of the stored
      // bill, what is left of it and the cart as it was. It is set before the payment screen
      // opens.
      startSplit(part, { heldOrderId: orderId, rest, original: cart })
      navigate.push('payment')
    })
  // The frame that the three sheets share. They get the same `busy` and `error`, and differ in
  // `visible`.
  const frameOf = (name: SheetName) => ({
    visible: sheet === name,
    label: cart.tableLabel ?? '',
    busy,
    error,
    // The error has to go along with the sheet, or it would turn up again under the buttons.
    onClose: () => {
      setSheet(null)
      clearError()
    },
  })

  return (
    <>
      <Row style={BUTTONS}>
        {ACTIONS.map(({ name, icon }) => (
          <PressableScale
            key={name}
            aria-disabled={busy}
            onPress={() => void open(name)}
            style={styles.button}
          >
            <Icon name={icon} size={22} />
            <AppText variant="caption" style={LABEL}>
              {t(`tb.${name}`)}
            </AppText>
          </PressableScale>
        ))}
      </Row>
      {sheet === null && <ErrorText text={error} />}
      <TransferSheet
        {...frameOf('transfer')}
        freeNames={freeNames}
        onMove={(text) => finish(() => moveBill(db, orderId, text))}
      />
      <MergeSheet
        {...frameOf('merge')}
        bills={others}
        onMerge={(sourceId) => finish(() => mergeIntoBill(db, orderId, sourceId))}
      />
      <SplitSheet {...frameOf('split')} key={orderId} cart={cart} onPay={payPart} />
    </>
  )
}

/**
 * Covers both kinds of refusal: those of the table bills and those of a sale, which saving the
 * bill can raise as well. The keys given here word the sale refusals for a table.
 */
const REFUSALS = [
  TABLE_BILL_REFUSALS,
  SALE_REFUSALS.with({
    'table-taken': 'tb.err.taken',
    'held-gone': 'tb.err.notFound',
    'invalid-amount': 'common.error',
  }),
]

/**
 * Stretched, so that the buttons stay equally high when one caption wraps.
 */
const BUTTONS: Style = { gap: 8, alignItems: 'stretch' }
/**
 * Takes its color from the button around it.
 */
const LABEL: Style = { color: 'inherit', fontWeight: '600', textAlign: 'center' }

const useStyles = makeStyles(({ c, r }) => ({
  button: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 64,
    padding: '8px 4px',
    borderRadius: r.md,
    color: c.text,
    backgroundColor: c.surfaceHigh,
  },
}))
