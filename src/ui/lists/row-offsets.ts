/** Where the rows of a long list begin, from the heights known so far and an estimate for the others. */
export class RowOffsets {
  readonly #gap: number
  readonly #heights = new Map<number, number>()
  #estimate: number
  #isGuessed = true
  // The place of each row counted so far; a new height moves those behind it.
  #tops = [0]

  constructor(estimate: number, gap: number) {
    this.#estimate = estimate
    this.#gap = gap
  }

  heightOf(row: number): number {
    return this.#heights.get(row) ?? this.#estimate
  }

  topOf(row: number): number {
    for (let next = this.#tops.length; next <= row; next += 1) {
      this.#tops.push((this.#tops[next - 1] ?? 0) + this.heightOf(next - 1) + this.#gap)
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
      const growth = height - this.heightOf(row)
      this.#heights.set(row, height)
      const tops = this.#tops
      for (let next = row + 1; next < tops.length; next += 1) tops[next] = (tops[next] ?? 0) + growth
    }
    return news.length > 0
  }

  /** For another number of columns, in which every row is a different one. */
  reset() {
    this.#heights.clear()
    this.#tops = [0]
  }
}
