const reasons = new Set<string>()

/** While any reason holds, the browser asks before it closes or reloads the page. */
export function guardUnload(reason: string, holds: boolean): void {
  if (typeof window === 'undefined') return
  if (holds) reasons.add(reason)
  else reasons.delete(reason)
  if (reasons.size > 0) window.addEventListener('beforeunload', ask)
  else window.removeEventListener('beforeunload', ask)
}

const ask = (event: Event) => event.preventDefault()
