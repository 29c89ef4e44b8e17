/*
 * Asks how a returnable product leaves the shop and how many, then hands both to the caller in one
 * call. Mode and quantity are the only state, and the amounts are worked out from them on each
 * render, so price, total and deposit always belong to the same choice.
 */
import { useState } from 'react'
import type { Product } from '../../catalog/products/product-types'
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import type { ContainerMode } from '../../editions/trade/sale/container-types'
import { useT } from '../../i18n/use-t'
import { RadioRows } from '../../ui/controls/choice-rows'
import { Stepper } from '../../ui/controls/stepper'
import { Sheet } from '../../ui/overlays/sheet'
import { gateGrosir, unitPriceFor } from '../pricing/pricing'
import { AddRow, UnitPrice } from './add-row'

interface ContainerSheetProps {
  product: Product
  /**
   * Without a customer the NEW choice carries a warning, but the add button does not check for
   * one; onConfirm gets the mode as it is.
   */
  hasCustomer: boolean
  onClose: () => void
  /** The caller adds the line and closes the sheet. */
  onConfirm: (result: { mode: ContainerMode; qty: number }) => void
}

/** Whether a returnable product goes out against an empty or is lent for a deposit, and how many. */
export function ContainerSheet({ product, hasCustomer, onClose, onConfirm }: ContainerSheetProps) {
  const t = useT()
  const [mode, setMode] = useState<ContainerMode>('SWAP')
  const [qty, setQty] = useState(1)
  // A product without a container counts as deposit 0, which keeps the deposit out of the button's
  // label in NEW mode too.
  const deposit = product.container?.deposit ?? 0
  // The quantity goes in because the price of one may depend on how many are taken.
  const unitPrice = unitPriceFor(gateGrosir(product, hasFeature('grosir')), qty)
  // Goods only, as the label names the deposit apart. Three pieces at 20,000 with a deposit of
  // 5,000 show 60,000 and 15,000.
  const total = formatRupiah(unitPrice * qty)

  return (
    <Sheet
      visible
      onClose={onClose}
      title={product.name}
      subtitle={<UnitPrice price={unitPrice} />}
      footer={
        <AddRow
          label={
            mode === 'NEW' && deposit > 0
              ? t('agen.sheetAddDeposit', { total, deposit: formatRupiah(deposit * qty) })
              : t('agen.sheetAdd', { total })
          }
          wide={deposit > 0}
          onAdd={() => onConfirm({ mode, qty })}
          stepper={
            <Stepper
              value={String(qty)}
              lessLabel={t('agen.less')}
              moreLabel={t('common.add')}
              canLess={qty > 1}
              onLess={() => setQty(qty - 1)}
              onMore={() => setQty(qty + 1)}
            />
          }
        />
      }
    >
      <RadioRows<ContainerMode>
        label={product.name}
        value={mode}
        onChange={setMode}
        options={[
          { value: 'SWAP', label: t('agen.sheetSwap'), body: t('agen.sheetSwapBody') },
          {
            value: 'NEW',
            label: t('agen.sheetNew'),
            body: t('agen.sheetNewBody', { amount: formatRupiah(deposit) }),
            warning: hasCustomer ? undefined : t('agen.sheetNewNeedsCustomer'),
          },
        ]}
      />
    </Sheet>
  )
}
