/** How long something took and how long its reference did, in milliseconds, and the one by the other. */
export interface Comparison {
  ours: number
  reference: number
  ratio: number
}

type Work = () => Promise<unknown>

/** Runs both in turns, many times over, so that whatever else the machine does slows both alike. */
export async function compare(rounds: number, ours: Work, reference: Work): Promise<Comparison> {
  // The first rounds fill caches and compile.
  for (let round = 0; round < Math.min(5, rounds); round++) {
    await ours()
    await reference()
  }
  const pairs: [number, number][] = []
  for (let round = 0; round < rounds; round++) {
    const first = await timeOf(round % 2 ? reference : ours)
    const second = await timeOf(round % 2 ? ours : reference)
    pairs.push(round % 2 ? [second, first] : [first, second])
  }
  return summarise(pairs)
}

export function summarise(pairs: readonly (readonly [ours: number, reference: number])[]): Comparison {
  return {
    ours: median(pairs.map(([ours]) => ours)),
    reference: median(pairs.map(([, reference]) => reference)),
    ratio: median(pairs.map(([ours, reference]) => ours / reference)),
  }
}

export function median(values: readonly number[]): number {
  const sorted = values.toSorted((a, b) => a - b)
  return sorted[Math.floor(sorted.length / 2)] ?? Number.NaN
}

async function timeOf(work: Work): Promise<number> {
  const start = performance.now()
  await work()
  return performance.now() - start
}
