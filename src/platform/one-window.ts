const LOCK = 'tokova-pocko-shop'
const CHANNEL = 'tokova-pocko-window'
/** A window that has not let go after this time is frozen; the lock is then taken from it. */
const PATIENCE = 4000

/** Closes the shop in this window; called once, when another window takes over. */
type StepBack = () => Promise<void>

/** Makes this the one live window; false while another one is. */
export function claimWindow(stepBack: StepBack): Promise<boolean> {
  return hold({ ifAvailable: true }, stepBack)
}

/** Asks the live window to step back and takes its place. */
export async function takeOver(stepBack: StepBack): Promise<void> {
  const channel = new BroadcastChannel(CHANNEL)
  channel.postMessage('step-back')
  channel.close()
  await hold({ signal: AbortSignal.timeout(PATIENCE) }, stepBack).catch(() => hold({ steal: true }, stepBack))
}

function hold(options: LockOptions, stepBack: StepBack): Promise<boolean> {
  return new Promise((resolve, reject) => {
    let giveUp: (() => void) | undefined
    navigator.locks
      .request(LOCK, options, (lock) => {
        resolve(lock !== null)
        if (!lock) return undefined
        return new Promise<void>((release) => {
          giveUp = listenForOthers(stepBack, release)
        })
      })
      .catch((error: unknown) => {
        // Either the lock never came, or it was taken from this window while it slept.
        if (giveUp) giveUp()
        else reject(error)
      })
  })
}

function listenForOthers(stepBack: StepBack, release: () => void): () => void {
  const channel = new BroadcastChannel(CHANNEL)
  let isLeaving = false
  const giveUp = () => {
    // A window that hung for a while finds both at once: that it was asked, and that its lock is gone.
    if (isLeaving) return
    isLeaving = true
    channel.close()
    void stepBack().finally(release)
  }
  channel.onmessage = giveUp
  return giveUp
}
