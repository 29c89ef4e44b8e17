declare global {
  interface Navigator {
    /** Chromium only. */
    userAgentData?: {
      platform: string
      getHighEntropyValues(hints: string[]): Promise<{ platformVersion?: string; model?: string }>
    }
  }
}

let name = 'Android'

/** The system with its release, and the model where it is known: "Android 14 · SM-A155F". */
export function deviceName(): string {
  return name
}

// Asked for at once: a support link must be ready within the press that opens it.
void learnName()

async function learnName() {
  const data = 'navigator' in globalThis ? navigator.userAgentData : undefined
  if (!data) return
  name = data.platform || name
  const { platformVersion, model } = await data
    .getHighEntropyValues(['platformVersion', 'model'])
    .catch(() => ({ platformVersion: undefined, model: undefined }))
  const release = platformVersion?.replace(/(\.0)+$/, '')
  name = [[name, release].filter(Boolean).join(' '), model].filter(Boolean).join(' · ')
}
