const listeners = new Set<() => void>()

/**
 * Notes the value on the promise, where `use` looks for it. Else React suspends once even for a promise that
 * was fulfilled long ago, and then keeps the placeholder for 300 ms.
 */
export function readableAtOnce<Value>(promise: Promise<Value>): Promise<Value> {
  promise.then(
    (value) => {
      Object.assign(promise, { status: 'fulfilled', value })
      for (const listener of listeners) listener()
    },
    () => {
      // Whoever reads the promise is told.
    },
  )
  return promise
}

/** Calls the listener whenever such a promise is fulfilled; gives the way to stop. */
export function onArrival(listener: () => void): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}
