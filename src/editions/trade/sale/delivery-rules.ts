import { addCustomItem } from '../../../cashier/cart/cart'
import type { Cart } from '../../../cashier/cart/cart-types'
import { parseRupiah } from '../../../core/format/money'
import { parseNames, shortText, tidyText } from '../../../core/format/words'
import { greeting } from '../../../customers/whatsapp'

/** The fee's line in the cart. Reports look for it by this name, the same in both languages. */
export const DELIVERY_FEE_NAME = 'Ongkos antar'

export const DELIVERY_SLOTS = ['08:00-11:00', '11:00-14:00', '14:00-17:00', '17:00-20:00'] as const

export const COURIER_MAX = 40
export const SLOT_MAX = 30
export const DELIVERY_NOTE_MAX = 200
export const FAIL_REASON_MAX = 120
const MAX_COURIERS = 20

interface DeliveryRequest {
  address: string
  /** Rupiah; 0 when the delivery is free. */
  fee: number
}

export interface DeliveryErrors {
  address?: 'required'
  fee?: 'invalid'
}

/** A null value means that nothing is delivered. */
export function validateDelivery(form: {
  on: boolean
  address: string
  fee: string
}): { ok: true; value: DeliveryRequest | null } | { ok: false; errors: DeliveryErrors } {
  if (!form.on) return { ok: true, value: null }
  const address = cleanAddress(form.address)
  const fee = form.fee.trim() ? parseRupiah(form.fee) : 0
  if (address && fee !== null) return { ok: true, value: { address, fee } }
  return {
    ok: false,
    errors: { ...(!address && { address: 'required' }), ...(fee === null && { fee: 'invalid' }) },
  }
}

/** The cart with the fee as a line of its own; give it a cart that has none yet. */
export function withDeliveryFee(cart: Cart, fee: number, key = 'delivery-fee'): Cart {
  const price = Math.round(fee)
  if (!Number.isFinite(price) || price <= 0) return cart
  return addCustomItem(cart, { name: DELIVERY_FEE_NAME, price, qty: 1, cost: 0 }, key)
}

export function prefillAddress(typed: string, customerAddress: string | null): string {
  return typed.trim() ? typed : (customerAddress ?? '')
}

export function cleanAddress(text: string): string {
  return tidyText(text)
}

export function cleanDeliveryText(text: string, max = DELIVERY_NOTE_MAX): string | null {
  return shortText(text, max)
}

export type DeliveryState = 'PENDING' | 'FAILED' | 'DELIVERED'

export function deliveryState(status: string | null, failedAt: number | null): DeliveryState {
  if (status === 'DELIVERED') return 'DELIVERED'
  return failedAt === null ? 'PENDING' : 'FAILED'
}

export const canRetry = (state: DeliveryState): boolean => state === 'FAILED'

export const canEditDelivery = (state: DeliveryState): boolean => state !== 'DELIVERED'

/** The couriers of the settings, each once and as first written. */
export function parseCourierNames(text: string): string[] {
  return parseNames(text, { longest: COURIER_MAX, most: MAX_COURIERS })
}

export function courierNamesText(names: readonly string[]): string {
  return names.join('\n')
}

interface CourierSummary {
  /** Null for deliveries that nobody was given. */
  courier: string | null
  pending: number
  failed: number
  delivered: number
  amount: number
}

/** One entry per courier in order of appearance, the deliveries without one last. */
export function summarizeByCourier(
  rows: readonly { courier: string | null; state: DeliveryState; total: number }[],
): CourierSummary[] {
  const groups = new Map<string | null, CourierSummary>()
  for (const row of rows) {
    const courier = row.courier?.trim() || null
    const group = groups.get(courier) ?? { courier, pending: 0, failed: 0, delivered: 0, amount: 0 }
    if (row.state === 'DELIVERED') group.delivered++
    else if (row.state === 'FAILED') group.failed++
    else group.pending++
    group.amount += row.total
    groups.set(courier, group)
  }
  return [...groups.values()].sort((a, b) => Number(a.courier === null) - Number(b.courier === null))
}

export function deliveryMessage(delivery: {
  customerName: string | null
  shopName: string
  number: string
  address: string
  /** The formatted total. */
  totalText: string
  state: DeliveryState
}): string {
  const shop = delivery.shopName.trim()
  const isFailed = delivery.state === 'FAILED'
  return [
    greeting(delivery.customerName),
    ` pesanan Anda ${delivery.number}`,
    shop && ` dari ${shop}`,
    ` ${DELIVERY_NEWS[delivery.state]} ke ${delivery.address}. Total ${delivery.totalText}.`,
    isFailed && ' Kapan bisa kami antar lagi?',
    ' Terima kasih 🙏',
  ]
    .filter(Boolean)
    .join('')
}

const DELIVERY_NEWS: Record<DeliveryState, string> = {
  PENDING: 'sedang kami antar',
  FAILED: 'belum berhasil kami antar',
  DELIVERED: 'sudah kami antar',
}
