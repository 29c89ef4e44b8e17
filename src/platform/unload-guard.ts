/** While it is on, the browser asks before it closes or reloads the page. */
export function guardUnload(isOn: boolean): void {
  if (typeof window === 'undefined') return
  if (isOn) window.addEventListener('beforeunload', ask)
  else window.removeEventListener('beforeunload', ask)
}

const ask = (event: Event) => event.preventDefault()
