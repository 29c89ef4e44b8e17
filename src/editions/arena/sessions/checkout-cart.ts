/*
 * Turns a session, its time charge and its snack bill into the cart that settles it. Time comes
 * first in locked lines, snacks follow, and serviceLink ties the cart to the session and its
 * deposit. Because line keys are new in each cart, identities gives lines a name that can be
 * compared between carts.
 */
import { addCustomItem } from '../../../cashier/cart/cart'
import { type Cart, type CartLine, EMPTY_CART } from '../../../cashier/cart/cart-types'
import type { PlaySession } from '../arena-types'
import { altWindowText, rateText } from '../billing/play-texts'
import type { ChargeLine, Stint, TimeCharge } from '../billing/time-charge'
import { durationText } from '../sale/play-duration'

type Played = Pick<
  PlaySession,
  'id' | 'stationName' | 'customerId' | 'customerName' | 'packageName' | 'deposit' | 'depositMethod'
> & { segments: readonly Stint[] }

/** The cart that settles a session: its time in locked lines, then its snacks. */
export function checkoutCart(session: Played, charge: TimeCharge, bill: Cart, newKey: () => string): Cart {
  const { id, stationName, customerId, customerName, deposit, depositMethod } = session
  const items = charge.lines.map((line) => itemOf(line, session, charge))
  // A sale needs a line, also where nothing was played.
  if (items.length === 0) items.push({ name: `Sewa ${stationName}`, price: 0, note: '' })
  // Each item goes through addCustomItem on an empty cart of its own, which yields a complete cart
  // line that cannot meet another item's line. The note and the lock are added afterwards.
  const time = items.flatMap(({ name, price, note }) =>
    addCustomItem(EMPTY_CART, { name, price, qty: 1, cost: 0 }, newKey()).lines.map((line) => ({
      ...line,
      note,
      locked: true,
    })),
  )
  // Snack lines lose their sentQty and get new keys. A deposit is passed on only when it is above
  // zero; otherwise the method is null too.
  return {
    ...EMPTY_CART,
    customerId,
    customerName,
    lines: [...time, ...bill.lines.map(({ sentQty: _sent, ...line }) => ({ ...line, key: newKey() }))],
    serviceLink: {
      kind: 'PLAY',
      id,
      label: stationName,
      queueNo: null,
      ...(deposit > 0 ? { deposit, depositMethod } : { depositMethod: null }),
    },
  }
}

/** What a line stays known by when its key, its quantity or its minutes change. Equal lines are numbered. */
export function identities(lines: readonly CartLine[]): string[] {
  const seen = new Map<string, number>()
  return lines.map((line) => {
    // A time line is known by its name and rate, without the minutes: '1 jam × Rp 12.000/jam' and
    // '2 jam × Rp 12.000/jam' both leave 'Rp 12.000/jam'. A second equal line gets #1 after #0.
    const kind = line.locked ? `T|${line.name}|${line.note.split(' × ')[1] ?? ''}` : snackKind(line)
    const count = seen.get(kind) ?? 0
    seen.set(kind, count + 1)
    return `${kind}#${count}`
  })
}

/**
 * Without a product id, name and price stand in for it. Addons are sorted, so the order of
 * choosing them makes no difference.
 */
function snackKind({ productId, name, pricing, variantId, unitId, container, addons }: CartLine): string {
  const goods = productId ? `p:${productId}` : `m:${name}:${pricing.price}`
  const extras = addons.map(({ id, qty = 1 }) => `${id}x${qty}`).sort()
  return ['S', goods, variantId, unitId, container?.mode, extras.join(',')].join('|')
}

function itemOf(line: ChargeLine, { packageName, segments }: Played, { packageMinutes }: TimeCharge) {
  const { stationName, amount: price } = line
  if (line.kind === 'PACKAGE') return { name: `${packageName ?? 'Paket'} · ${stationName}`, price, note: '' }
  // The window text comes from the last stint on this station, as the charge line itself carries
  // only the rate.
  const stint = segments.findLast((segment) => segment.stationName === stationName)
  const window = line.alt && stint ? altWindowText(stint.rule) : null
  return {
    name: `${packageMinutes > 0 ? 'Tambahan' : 'Sewa'} ${stationName}`,
    price,
    note: `${durationText(line.minutes)} × ${rateText(line.rate, window)}`,
  }
}
