/*
 * Checks when a form has something to save, and when its draft is a single tap away from what is
 * stored. The first table runs its steps in order, each taking the state that the one before it
 * left, and asks `isChanged` at the end. The second hands `isOneTap` a finished state with its
 * draft and taps.
 */
import { expect, test } from 'vitest'
import { followUntouched } from '../../core/database/same-value'
import { afterRead, afterSave, type FormState, isChanged, isOneTap } from './form-state'

const customer = (name: string, phone = '1') => ({ name, phone })
type Customer = ReturnType<typeof customer>

/**
 * Leaves `stored` and `taps` as they are, so only the comparison with `stored` can show a change.
 */
const type = (draft: Customer) => (state: FormState<Customer>) => ({ ...state, draft })
/**
 * Makes the saved draft the only stored one: once B is saved over A, typing A again is a change.
 */
const save = (state: FormState<Customer>) => afterSave(state, state.draft)
const read = (record: Customer) => (state: FormState<Customer>) => afterRead(state, record, followUntouched)

test.each([
  {
    what: 'the old value typed again after a save',
    steps: [type(customer('B')), save, type(customer('A'))],
    is: true,
  },
  {
    what: 'the same before the record was read again, after a draw',
    steps: [type(customer('B')), save, read(customer('A')), type(customer('A'))],
    is: true,
  },
  {
    what: 'a text that was tidied by its save',
    steps: [type(customer('B ')), save, read(customer('B'))],
    is: false,
  },
  {
    what: 'the saved value typed again after another page has changed it',
    steps: [
      type(customer('B', '2')),
      save,
      read(customer('B', '2')),
      read(customer('B', '3')),
      type(customer('B', '2')),
    ],
    is: true,
  },
  { what: 'a record that another page has changed', steps: [read(customer('A', '2'))], is: false },
])('$what leaves something to save: $is', ({ steps, is }) => {
  const start = customer('A')
  let state: FormState<Customer> = { draft: start, start, stored: [start], taps: [] }
  for (const step of steps) state = step(state)
  expect(isChanged(state)).toBe(is)
})

// Each tap is tried alone on the stored name A with phone 1: for two chips that gives B with 1 and
// A with 2, and neither is the draft, B with 2.
test.each([
  { what: 'a chip', draft: customer('B'), taps: [{ name: 'B' }], is: true },
  {
    what: 'the one that is left of two',
    draft: customer('B'),
    taps: [{ name: 'B' }, { phone: '1' }],
    is: true,
  },
  { what: 'a chip with two fields', draft: customer('B', '2'), taps: [{ name: 'B', phone: '2' }], is: true },
  { what: 'two chips', draft: customer('B', '2'), taps: [{ name: 'B' }, { phone: '2' }], is: false },
  { what: 'a chip and a text', draft: customer('B', '2'), taps: [{ name: 'B' }], is: false },
  {
    what: 'a text and a chip that keeps it',
    draft: customer('B', '2'),
    taps: [(draft: Customer) => ({ ...draft, name: 'B' })],
    is: false,
  },
  { what: 'a text typed over a chip', draft: customer('Budi'), taps: [{ name: 'B' }], is: false },
])('$what is one tap: $is', ({ draft, taps, is }) => {
  const start = customer('A')
  expect(isOneTap({ draft, start, stored: [start], taps })).toBe(is)
})
