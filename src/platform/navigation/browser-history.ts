interface Mark {
  run: string
  depth: number
}

/** What the browser's Back and Forward should look like. */
interface Wanted {
  depth: number
  path: string
}

/**
 * Keeps the browser's history like the stack of pages: one step back for every page that Back can
 * close. History cannot be rewritten, so the stack decides, and the history is moved after it.
 */
export function followWithHistory(wanted: () => Wanted, onBack: (steps: number) => void) {
  const run = crypto.randomUUID()
  // What this run wrote at each depth; a step forward is only good for what still stands there.
  const written: string[] = []
  let depth = 0
  let arrival: (() => void) | undefined
  let work = Promise.resolve()

  function write(how: 'pushState' | 'replaceState', at: number, path: string) {
    depth = at
    written.length = at
    written[at] = path
    history[how]({ run, depth } satisfies Mark, '', path)
  }

  function travel(steps: number): Promise<void> {
    return new Promise((resolve) => {
      // Where the browser has nothing to travel to, no event comes.
      const timer = setTimeout(() => arrival?.(), 1000)
      arrival = () => {
        clearTimeout(timer)
        arrival = undefined
        resolve()
      }
      history.go(steps)
    })
  }

  async function align() {
    for (let rounds = 0; rounds < 50; rounds++) {
      const target = wanted()
      if (depth > target.depth) await travel(target.depth - depth)
      else if (depth < target.depth) {
        const next = written[depth + 1]
        if (next !== undefined && written.length > target.depth && written[target.depth] === target.path) {
          await travel(target.depth - depth)
        } else write('pushState', depth + 1, target.path)
      } else {
        if (written[depth] !== target.path) write('replaceState', depth, target.path)
        return
      }
    }
  }

  function onPopState(event: PopStateEvent) {
    const mark = markOf(event.state)
    const before = depth
    // An entry of an earlier run, before a reload, stands for nothing any more.
    depth = mark?.run === run ? mark.depth : 0
    if (mark?.run !== run) written.length = 0
    if (arrival) arrival()
    else if (depth < before) onBack(before - depth)
    follow()
  }

  function follow() {
    work = work.then(align)
  }

  return {
    /** Takes over the history; steps that an earlier run left behind are walked back first. */
    async start() {
      const left = markOf(history.state)?.depth ?? 0
      window.addEventListener('popstate', onPopState)
      if (left > 0) await travel(-left)
      write('replaceState', 0, wanted().path)
      follow()
    },
    follow,
  }
}

function markOf(state: unknown): Mark | null {
  if (typeof state !== 'object' || state === null) return null
  const { run, depth } = state as Partial<Mark>
  return typeof run === 'string' && typeof depth === 'number' ? { run, depth } : null
}
