import { useAppStore } from '../shop/app-store'

let locks = 0
useAppStore.subscribe(({ locked }, before) => {
  if (locked && !before.locked) locks++
})

/**
 * What one user has asked for must not reach the next. Hand it the work that comes before something leaves
 * the app: once the app has been locked meanwhile, it ends in an `AbortError`, which actions pass over.
 */
export async function untilLock<Result>(work: Promise<Result>): Promise<Result> {
  const before = locks
  const result = await work
  if (locks !== before) throw new DOMException('The app has been locked since', 'AbortError')
  return result
}
