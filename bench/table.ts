/*
 * Turns measurements into rows of finished text with a numeric ratio, then prints them as one
 * aligned table.
 */
import type { Comparison } from './compare'

export interface Row {
  name: string
  ours: string
  reference: string
  ratio: number
  /** What the reference is. */
  against: string
  /** The highest ratio that the shop should ever see. */
  goal?: number
}

/**
 * The ratio is taken over as it comes, not worked out again from the rounded texts.
 */
export function timeRow(name: string, comparison: Comparison, against: string, goal?: number): Row {
  const { ours, reference, ratio } = comparison
  return { name, ours: milliseconds(ours), reference: milliseconds(reference), ratio, against, goal }
}

/**
 * Both sizes must already be in kB: 150 against a budget of 200 gives 0.75, within the goal of 1.
 */
export function sizeRow(name: string, size: number, budget: number): Row {
  const kilobytes = (value: number) => `${value.toFixed(0)} kB`
  const ratio = size / budget
  return { name, ours: kilobytes(size), reference: kilobytes(budget), ratio, against: 'the budget', goal: 1 }
}

export function printTable(rows: readonly Row[]): void {
  const cells = rows.map(({ name, ours, reference, ratio, against, goal }) => [
    name,
    ours,
    reference,
    ratio.toFixed(2),
    goal === undefined ? '' : `≤ ${goal}`,
    against,
  ])
  const table = [['', 'ours', 'reference', 'ratio', 'goal', 'measured against'], ...cells]
  // The headings count too, so a column is never narrower than its title.
  const widths = table[0]?.map((_, column) => Math.max(...table.map((row) => row[column]?.length ?? 0))) ?? []
  // The four middle columns align right, the outer two left.
  const lines = table.map((row) =>
    row
      .map((cell, column) =>
        column > 0 && column < 5 ? cell.padStart(widths[column] ?? 0) : cell.padEnd(widths[column] ?? 0),
      )
      .join('  ')
      .trimEnd(),
  )
  process.stdout.write(`\n${lines.join('\n')}\n`)
}

/**
 * 9.5 becomes "9.50 ms", 16.7 becomes "17 ms".
 */
const milliseconds = (value: number) => `${value.toFixed(value < 10 ? 2 : 0)} ms`
