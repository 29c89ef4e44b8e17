const RealDate = Date

/** Sets the time that stores and fixtures see in the test's own process; it runs on from there. */
export function setFixtureClock(time: number): void {
  const ahead = time - RealDate.now()
  const now = () => {
    // Playwright runs in this process too, and reckons the page's clock from the real time.
    const caller = new Error().stack
      ?.split('\n')
      .find((line) => /\d\)?$/.test(line) && !line.includes('fixture-clock'))
    return RealDate.now() + (caller && !/node_modules|node:/.test(caller) ? ahead : 0)
  }
  globalThis.Date = new Proxy(RealDate, {
    construct: (target, values) => Reflect.construct(target, values.length > 0 ? values : [now()]),
    get: (target, name) => (name === 'now' ? now : Reflect.get(target, name)),
  })
}

export function resetFixtureClock(): void {
  globalThis.Date = RealDate
}
