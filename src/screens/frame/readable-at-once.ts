/**
 * Notes the value on the promise, where `use` looks for it. Else React suspends once even for a promise that
 * was fulfilled long ago, and then keeps the placeholder for 300 ms.
 */
export function readableAtOnce<Value>(promise: Promise<Value>): Promise<Value> {
  promise.then(
    (value) => void Object.assign(promise, { status: 'fulfilled', value }),
    () => {
      // Whoever reads the promise is told.
    },
  )
  return promise
}
