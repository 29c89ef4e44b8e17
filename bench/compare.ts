/** How long one run of something took and how long its reference did, in milliseconds, and the one by the other. */
export interface Comparison {
  ours: number
  reference: number
  ratio: number
}

type Work = () => Promise<unknown>

interface Options {
  rounds?: number
  /** Runs in a row that are timed together: the browser's clock is too coarse for a short one. */
  times?: number
}

/** Runs both in turns, many times over, so that whatever else the machine does slows both alike. */
export async function compare(
  ours: Work,
  reference: Work,
  { rounds = 60, times = 1 }: Options = {},
): Promise<Comparison> {
  const timeOfOne = async (work: Work) => {
    const all = await timeOf(async () => {
      for (let time = 0; time < times; time++) await work()
    })
    return all / times
  }
  // The first rounds fill caches and compile.
  for (let round = 0; round < 5; round++) {
    await timeOfOne(ours)
    await timeOfOne(reference)
  }
  const pairs: [number, number][] = []
  for (let round = 0; round < rounds; round++) {
    const first = await timeOfOne(round % 2 ? reference : ours)
    const second = await timeOfOne(round % 2 ? ours : reference)
    pairs.push(round % 2 ? [second, first] : [first, second])
  }
  return summarise(pairs)
}

/** In milliseconds. */
export async function timeOf(work: Work): Promise<number> {
  const start = performance.now()
  await work()
  return performance.now() - start
}

export function summarise(pairs: readonly (readonly [ours: number, reference: number])[]): Comparison {
  return {
    ours: median(pairs.map(([ours]) => ours)),
    reference: median(pairs.map(([, reference]) => reference)),
    ratio: median(pairs.map(([ours, reference]) => ours / reference)),
  }
}

export const against = (ours: number, reference: number): Comparison => ({
  ours,
  reference,
  ratio: ours / reference,
})

export function median(values: readonly number[]): number {
  const sorted = values.toSorted((a, b) => a - b)
  return sorted[Math.floor(sorted.length / 2)] ?? Number.NaN
}
