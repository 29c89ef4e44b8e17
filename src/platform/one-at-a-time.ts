/** Gives a queue: each task starts when those handed in before it have ended, well or badly. */
export function oneAtATime(): <T>(task: () => Promise<T>) => Promise<T> {
  let last: Promise<void> = Promise.resolve()
  return (task) => {
    const result = last.then(task)
    // It must not keep the result alive, which may be a whole file.
    last = result.then(forget, forget)
    return result
  }
}

const forget = () => undefined
