import { createStore } from 'zustand/vanilla'

/** What is finished and waits to leave the app. */
export interface Offer {
  kind: 'share' | 'save' | 'chat'
  name?: string
}

interface WaitingOffer extends Offer {
  answer: (isTaken: boolean) => void
}

/** The offer that waits for a tap; the frame of the app shows it. */
export const waitingOffer = createStore<WaitingOffer | null>(() => null)

/**
 * The browser opens its sheets, dialogs and windows only shortly after a tap. Where the work has taken
 * longer, this waits for a second one. False when the user declines.
 */
export async function hasFreshTap(offer: Offer): Promise<boolean> {
  if (navigator.userActivation?.isActive !== false) return true
  waitingOffer.getState()?.answer(false)
  return new Promise((resolve) => {
    const answer = (isTaken: boolean) => {
      waitingOffer.setState(null, true)
      resolve(isTaken)
    }
    waitingOffer.setState({ ...offer, answer }, true)
  })
}
