import { wholeRupiah } from '../../core/format/money'
import { formatQty, parseQty, roundQty } from '../products/quantities'
import type { ProductUnit, UnitChoice } from './option-types'

/** Base-unit names that a building-materials shop needs besides the general ones. */
export const BUILDING_UNITS: readonly string[] = [
  'batang',
  'sak',
  'lembar',
  'meter',
  'm2',
  'm3',
  'kaleng',
  'pail',
  'roll',
  'ikat',
  'pickup',
]

/** The kilos in one of a unit; null for a unit that is no weight. */
export function kilosIn(unit: string): number | null {
  return KILOS.get(unit.trim().toLowerCase()) ?? null
}

export function toBaseQty(qty: number, factor = 1): number {
  return roundQty(qty * factor)
}

export function fromBaseQty(qty: number, factor = 1): number {
  return factor > 0 ? roundQty(qty / factor) : 0
}

/** The quantity that a sale takes: a unit sold whole is never less than one. */
export function unitQty(qty: number, allowDecimal: boolean): number {
  if (!(qty > 0)) return 0
  return allowDecimal ? roundQty(qty) : Math.max(Math.round(qty), 1)
}

export function parseUnitQty(text: string, allowDecimal: boolean): number | null {
  const qty = parseQty(text)
  return qty === null ? null : unitQty(qty, allowDecimal)
}

export function unitCostFor(baseCost: number | null, factor: number): number | null {
  return baseCost === null ? null : Math.round(baseCost * factor)
}

export function suggestedUnitPrice(basePrice: number, factor: number): number {
  return wholeRupiah(basePrice * factor)
}

/** The base unit first, then the others from small to large. */
export function unitChoices(
  product: { unit: string; price: number },
  units: readonly ProductUnit[],
): [UnitChoice, ...UnitChoice[]] {
  const base = { id: null, name: product.unit, factor: 1, price: product.price, allowDecimal: true }
  const others = [...units].sort((a, b) => a.factor - b.factor)
  return [
    base,
    ...others.map(({ id, name, factor, price, allowDecimal }) => ({ id, name, factor, price, allowDecimal })),
  ]
}

export function defaultUnitId(units: readonly ProductUnit[]): string | null {
  return units.find((unit) => unit.isDefault)?.id ?? null
}

/** "1 sak = 40 kg" */
export function factorLabel(
  unit: { name: string; factor: number },
  baseUnit: string,
  locale: string = 'id',
): string {
  return `1 ${unit.name} = ${formatQty(unit.factor, locale)} ${baseUnit}`
}

/** "2 sak + 25 kg": whole units from large to small, then what is left. */
export function describeInUnits(
  qty: number,
  baseUnit: string,
  units: readonly { name: string; factor: number }[],
  locale: string = 'id',
): string {
  const pieces: string[] = []
  let rest = Math.abs(roundQty(qty))
  const larger = units.filter((unit) => unit.factor > 1).sort((a, b) => b.factor - a.factor)
  for (const { name, factor } of larger) {
    const count = wholeUnits(rest, factor)
    if (count === 0) continue
    pieces.push(`${count} ${name}`)
    rest = roundQty(rest - count * factor)
  }
  if (rest > 0 || pieces.length === 0) pieces.push(`${formatQty(rest, locale)} ${baseUnit}`)
  return (roundQty(qty) < 0 ? '-' : '') + pieces.join(' + ')
}

const KILOS = new Map([
  ['g', 0.001],
  ['gr', 0.001],
  ['gram', 0.001],
  ['ons', 0.1],
  ['kg', 1],
  ['kilo', 1],
  ['kwintal', 100],
  ['kuintal', 100],
  ['ton', 1000],
])

/** A sack of 40 is full at 40, not at 39.99: rounding may only help where a factor has more decimals. */
function wholeUnits(qty: number, factor: number): number {
  const count = Math.floor(roundQty(qty / factor) + 1e-9)
  return roundQty(count * factor) > qty ? count - 1 : count
}
