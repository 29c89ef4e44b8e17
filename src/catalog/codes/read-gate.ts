/** For so many milliseconds a code that stays in front of the camera counts once. */
const SAME_CODE_WINDOW = 1500

/** Lets the camera's reads through one at a time. Those that come meanwhile are dropped: the next frame brings them again. */
export function createReadGate() {
  let last: { code: string; at: number } | null = null
  let isBusy = false
  return {
    async pass(code: string, now: number, handle: () => Promise<void>): Promise<void> {
      if (isBusy || (last?.code === code && now - last.at < SAME_CODE_WINDOW)) return
      isBusy = true
      last = { code, at: now }
      try {
        await handle()
      } finally {
        isBusy = false
      }
    },
    forget() {
      last = null
    },
  }
}
