/*
 * Tests the gate between the camera and the handling of a code, with times passed in as numbers,
 * so no test has to wait. One test covers the repeat window, the other the lock during a running
 * handler.
 */
import { expect, test } from 'vitest'
import { createReadGate } from './read-gate'

test('a code held before the camera counts every 1500 ms from its accepted read, another one at once', async () => {
  const gate = createReadGate()
  const accepted: string[] = []
  // The window starts at the last accepted read: 1000 and 1499 are too near to 0, and 1500 is just
  // far enough. From there 2999 is 1499 later and falls out. B differs from the last code and
  // passes at the same moment.
  for (const read of ['A 0', 'A 1000', 'A 1499', 'A 1500', 'A 2999', 'B 2999', 'A 3000']) {
    const [code = '', at] = read.split(' ')
    await gate.pass(code, Number(at), async () => void accepted.push(read))
  }
  expect(accepted).toEqual(['A 0', 'A 1500', 'B 2999', 'A 3000'])
})

test('a read during the handling of another is dropped, and a failure frees the way', async () => {
  const gate = createReadGate()
  const accepted: string[] = []
  // Not awaited on purpose: the gate has to be busy still when B arrives in the next line.
  const failing = gate.pass('A', 0, () => Promise.reject(new Error('no answer')))
  void gate.pass('B', 1, async () => void accepted.push('during'))
  await expect(failing).rejects.toThrow()
  // The failure ends the lock but not the window. A was noted at 0 before its handler ran, so its
  // repeat at 2 is dropped, while B passes.
  await gate.pass('A', 2, async () => void accepted.push('the failed one again'))
  await gate.pass('B', 3, async () => void accepted.push('after'))
  expect(accepted).toEqual(['after'])
})
