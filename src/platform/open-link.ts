import { hasFreshTap } from './files/second-tap'

/** Opens an address outside the app. Only a press may do so; a blocked window is no failure of ours. */
export function openLink(url: string): void {
  window.open(url, '_blank', 'noopener,noreferrer')
}

/** For a chat that opens after a write or a load: asks for a second tap if need be. False when declined. */
export async function openWhatsAppLink(url: string): Promise<boolean> {
  const isWanted = await hasFreshTap({ kind: 'chat' })
  if (isWanted) openLink(url)
  return isWanted
}
