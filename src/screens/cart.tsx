import { OpenAddSheet } from '../cashier/tab/open-add-sheet'
import { useAdding } from '../cashier/tab/use-adding'
import { useScannedCodes } from '../catalog/codes/scanned-codes'
import { CheckoutPanel } from '../sales/checkout/checkout-panel'
import { Screen } from '../ui/page/screen'
import { useSlots } from './frame/slots'

/** The cart as a page of its own. */
export function CartScreen() {
  const slots = useSlots('cart')
  const { sellers = [] } = useSlots('cashier')
  // There are no tiles to tap here, but one more good may be scanned.
  const adding = useAdding({ sellers, pieceIds: NO_PIECES })
  useScannedCodes(adding.camera.onScan, { isTill: true })
  return (
    <Screen defer fullWidth padded={false}>
      <CheckoutPanel slots={slots} />
      {adding.sheet && (
        <OpenAddSheet key={adding.sheetNumber} sheet={adding.sheet} onClose={adding.closeSheet} />
      )}
    </Screen>
  )
}

const NO_PIECES: ReadonlySet<string> = new Set()
