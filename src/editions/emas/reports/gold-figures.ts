/*
 * Turns the rows of the gold queries into the figures that the reports show. Each summary merges
 * its rows into one item per kadar, purest first, and takes its totals from those items, so that a
 * total matches the lines above it. Sales and buybacks are grouped by the kadar's name, stock by
 * its id. Weights are in milligrams throughout, and nothing here touches the database.
 */
import { mergeRows, roundSum, sumOf } from '../../../reports/frame/row-sums'
import { MG_PER_GRAM, valueOfWeight } from '../sale/gold-pricing'
import type { GoldCondition, GoldTradeIn } from '../sale/gold-types'

interface OfKadar {
  kadar: string
  purity: number
}

export type SoldRow = OfKadar & Record<'pieces' | 'weightMg' | 'revenue', number>

/** The discount is what was bargained off the fee, with the piece's share of that of the whole sale. */
export type MakingRow = OfKadar & Record<'pieces' | 'making' | 'discount' | 'stone' | 'rounding', number>

/**
 * One kadar can come in several rows, one for each pairing of source and disposition.
 */
export type BuybackRow = OfKadar &
  Pick<GoldTradeIn, 'source' | 'disposition'> &
  Record<'pieces' | 'weightMg' | 'amount' | 'deduction' | 'cash', number>

export type MeltRow = OfKadar & { kadarId: string | null; weightMg: number }

/**
 * Weight and tag value are those of all the pieces in the row together, not of one.
 */
export type StockRow = MeltRow & { condition: GoldCondition; pieces: number; tagValue: number }

export function summarizeSold(rows: readonly SoldRow[]) {
  const { items, total } = perKadar(rows, ['pieces', 'weightMg', 'revenue'])
  const [weightMg, revenue] = [total('weightMg'), total('revenue')]
  // An average weighted by grams: 3000 mg sold for 2,700,000 gives 900,000 per gram. Without any
  // weight it is 0 instead of a division by zero.
  const perGram = weightMg > 0 ? Math.round((revenue * MG_PER_GRAM) / weightMg) : 0
  return { items, pieces: total('pieces'), weightMg, revenue, perGram }
}

export function summarizeMaking(rows: readonly MakingRow[]) {
  const sums = perKadar(rows, ['pieces', 'making', 'discount', 'stone', 'rounding'])
  // The discount is rounded once per kadar, after its rows are merged, and net is worked out from
  // the rounded figure. A making fee of 100,000 with 60,000 off and no rounding leaves 40,000. The
  // stone price is carried along but is no part of net.
  const items = sums.items.map((row) => {
    const discount = roundSum(row.discount)
    return { ...row, discount, net: row.making - discount + row.rounding }
  })
  return {
    items,
    pieces: sumOf(items, 'pieces'),
    making: sumOf(items, 'making'),
    discount: sumOf(items, 'discount'),
    stone: sumOf(items, 'stone'),
    net: sumOf(items, 'net'),
  }
}

/** Gold to melt counts beside its source, not in its place. */
export function summarizeBuybacks(rows: readonly BuybackRow[]) {
  // Source and disposition become weights of their own before the merge, because one kadar can mix
  // them. Own and outside add up to the weight, while melt overlaps both.
  const { items, total } = perKadar(
    rows.map(({ source, disposition, ...row }) => ({
      ...row,
      ownMg: source === 'OWN' ? row.weightMg : 0,
      outsideMg: source === 'OWN' ? 0 : row.weightMg,
      meltMg: disposition === 'MELT' ? row.weightMg : 0,
    })),
    ['pieces', 'weightMg', 'amount', 'deduction', 'cash', 'ownMg', 'outsideMg', 'meltMg'],
  )
  return {
    items,
    pieces: total('pieces'),
    weightMg: total('weightMg'),
    amount: total('amount'),
    deduction: total('deduction'),
    cash: total('cash'),
  }
}

/** Values the gold of each kadar at today's sell rate; without one it counts 0. */
export function summarizeStock(
  stock: readonly StockRow[],
  melt: readonly MeltRow[],
  rates: ReadonlyMap<string, number>,
) {
  // Gives each row all the fields that are summed below. Melt rows bring no pieces or tag value,
  // so they add weight but leave those two at 0.
  const none = { pieces: 0, tagValue: 0, newMg: 0, secondMg: 0, meltMg: 0 }
  const rows = [
    ...stock.map(({ condition, ...row }) => ({
      ...none,
      ...row,
      ...(condition === 'SECOND' ? { secondMg: row.weightMg } : { newMg: row.weightMg }),
    })),
    ...melt.map((row) => ({ ...none, ...row, meltMg: row.weightMg })),
  ].map((row) => ({ ...row, key: row.kadarId ?? row.kadar, rate: rates.get(row.kadarId ?? '') ?? 0 }))
  // Merging by id keeps a kadar in one item even if its melt rows carry an older name; the name
  // serves only where there is no id. The value is worked out after the merge, from the whole
  // weight.
  const items = mergeRows(rows, ({ key }) => key, [
    'pieces',
    'tagValue',
    'weightMg',
    'newMg',
    'secondMg',
    'meltMg',
  ])
    .map((item) => ({ ...item, value: valueOfWeight(item.weightMg, item.rate) }))
    .sort(purestFirst)
  // One item without a rate is enough to set missingRate, as its gold is then missing from value.
  return {
    items,
    pieces: sumOf(items, 'pieces'),
    weightMg: sumOf(items, 'weightMg'),
    meltMg: sumOf(items, 'meltMg'),
    value: sumOf(items, 'value'),
    tagValue: sumOf(items, 'tagValue'),
    missingRate: items.some(({ rate }) => rate === 0),
  }
}

/** A weight in a file. As a number, so that no spreadsheet reads 5.250 grams as thousands. */
export const gramsCell = (mg: number) => mg / MG_PER_GRAM

/** Sold and bought gold goes by the name that its kadar had then. */
function perKadar<Row extends OfKadar & Record<Field, number>, Field extends string>(
  rows: readonly Row[],
  fields: readonly Field[],
) {
  // Sorts a copy, so the caller's rows keep their order.
  const items = mergeRows(rows.toSorted(purestFirst), ({ kadar }) => kadar, fields)
  return { items, total: (field: Field) => sumOf<Field>(items, field) }
}

/**
 * A kadar of unknown purity, stored as 0, comes last.
 */
const purestFirst = (a: OfKadar, b: OfKadar) => b.purity - a.purity
