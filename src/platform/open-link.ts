/** Opens an address outside the app. Only a press may do so; a blocked window is no failure of ours. */
export function openLink(url: string): void {
  window.open(url, '_blank', 'noopener,noreferrer')
}
