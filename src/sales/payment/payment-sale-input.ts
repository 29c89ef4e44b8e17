import type { SplitPayment } from '../../cashier/cart/cart-store'
import type { Cart } from '../../cashier/cart/cart-types'
import { hasFeature } from '../../core/edition/features'
import { type ShopSettings, type TaxConfig, taxConfigFrom } from '../../core/shop/settings-store'
import { resolveCreditMode } from '../../customers/kasbon/credit-rules'
import { membershipFrom } from '../../customers/membership/membership-rules'
import { serviceSaleInput } from '../../editions/booking/sale/service-sale-input'
import { goldSaleInput } from '../../editions/emas/sale/gold-sale-input'
import { agenSaleInput } from '../../editions/trade/sale/trade-sale-input'
import { SaleError } from '../checkout/sale-error'
import type { AfterSave, SaleInput, SaleInputExtras } from '../checkout/sale-input'
import { rewriteHeldWithin } from '../held/held-order-store'
import type { PaymentFigures } from './payment-figures'
import { asRoundingStep } from './tendering'

interface Payment {
  figures: PaymentFigures
  settings: ShopSettings
  userId: string | null
  heldOrderId: string | null
  /** When only a part of a table's bill is paid. */
  split: SplitPayment | null
  delivery: { address: string } | null
  tempoDays: number | null
}

/** The sale that a payment makes, with the steps of the editions in their order. */
export function paymentSaleInput(payment: Payment): SaleInput {
  const { figures, settings, userId, heldOrderId, split, delivery, tempoDays } = payment
  const { paidCart: cart, parts, divided, saleMethod, remaining } = figures
  if (remaining !== 0) throw new SaleError('split-invalid')
  const isSplit = parts !== null && parts.filter(({ amount }) => amount > 0).length > 1
  const tax = taxConfigFrom(settings)
  const extras = [
    serviceSaleInput(cart),
    agenSaleInput({ cart, method: saleMethod, depositParts: divided?.ofDeposit, delivery, userId }),
    goldSaleInput(cart, userId),
    split ? { afterSave: keepRestOpen(split.heldOrderId, split.rest, tax) } : {},
  ].reduce(mergeSaleInputs)

  return {
    cart,
    tax,
    method: saleMethod,
    roundingStep: asRoundingStep(settings.cashRounding),
    // All of it by one method after all: an ordinary sale.
    split: isSplit ? divided?.ofSale : null,
    cashReceived: figures.cashTyped || null,
    userId,
    heldOrderId,
    membership: membershipFrom(settings),
    kasbon: {
      dueDays: (hasFeature('suratJalan') ? tempoDays : null) ?? settings.kasbonDueDays,
      creditMode: resolveCreditMode(settings.creditLimitMode),
    },
    ...extras,
  }
}

/** Writes the unpaid rest back to the table's bill, inside the sale of the paid part. */
function keepRestOpen(heldOrderId: string, rest: Cart, tax: TaxConfig): AfterSave {
  return (tx) => rewriteHeldWithin(tx, heldOrderId, rest, tax)
}

/** Later fields win, also with null; of the steps both run, the first one first. */
export function mergeSaleInputs(first: SaleInputExtras, second: SaleInputExtras): SaleInputExtras {
  const steps = [first.afterSave, second.afterSave].filter((step) => step !== undefined)
  const { afterSave: _first, ...fields } = first
  const { afterSave: _second, ...laterFields } = second
  return { ...fields, ...laterFields, ...(steps.length > 0 && { afterSave: inTurn(steps) }) }
}

function inTurn(steps: readonly AfterSave[]): AfterSave {
  return async (tx, sale) => {
    for (const step of steps) await step(tx, sale)
  }
}
