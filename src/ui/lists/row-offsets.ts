/** Where the rows of a long list begin, from the heights known so far and an estimate for the others. */
export class RowOffsets {
  readonly #gap: number
  readonly #heights = new Map<number, number>()
  #estimate: number
  #isGuessed = true
  // The place of each row counted so far; a new height makes those behind it unknown again.
  #tops = [0]

  constructor(estimate: number, gap: number) {
    this.#estimate = estimate
    this.#gap = gap
  }

  topOf(row: number): number {
    for (let next = this.#tops.length; next <= row; next += 1) {
      const above = this.#heights.get(next - 1) ?? this.#estimate
      this.#tops.push((this.#tops[next - 1] ?? 0) + above + this.#gap)
    }
    return this.#tops[row] ?? 0
  }

  /** The row at a distance from the top of the first one, within the rows that there are. */
  rowAt(distance: number, rowCount: number): number {
    let low = 0
    let high = Math.max(0, rowCount - 1)
    while (low < high) {
      const middle = Math.ceil((low + high) / 2)
      if (this.topOf(middle) <= distance) low = middle
      else high = middle - 1
    }
    return low
  }

  /** Takes over measured heights; true when one of them was news. */
  measure(rows: readonly (readonly [row: number, height: number])[]): boolean {
    const news = rows.filter(([row, height]) => this.#heights.get(row) !== height)
    // The first rows seen speak for the rest. Later ones must not, or the whole list would move each time.
    if (this.#isGuessed && news.length > 0) {
      this.#isGuessed = false
      this.#estimate = news.reduce((sum, [, height]) => sum + height, 0) / news.length
      this.#tops = [0]
    }
    for (const [row, height] of news) {
      this.#heights.set(row, height)
      if (this.#tops.length > row + 1) this.#tops.length = row + 1
    }
    return news.length > 0
  }

  /** For another number of columns, in which every row is a different one. */
  reset() {
    this.#heights.clear()
    this.#tops = [0]
  }
}
