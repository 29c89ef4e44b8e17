/*
 * Plays through holding, releasing and forgetting typed input, and watches whether leaving happens
 * at once or opens a question.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { forgetUnsaved, holdUnsaved, leaveLayer, leaveQuestion, releaseUnsaved } from './unsaved'

const form = {}
const isAsking = () => leaveQuestion.getState().open !== null

// The held forms live in the module, so each test has to begin by forgetting them; that closes an
// open question too.
beforeEach(() => forgetUnsaved(() => false))

test('a page is asked about for what is typed on it, not in a dialog or on another page', () => {
  const leave = vi.fn()
  holdUnsaved(form, { page: 'form', layer: 'sheet' })
  holdUnsaved({}, { page: 'draft', layer: null })
  for (const page of ['form', 'draft']) leaveLayer(page, leave)
  expect([leave.mock.calls.length, isAsking()]).toEqual([2, false])
  leaveLayer('sheet', leave)
  expect([leave.mock.calls.length, isAsking()]).toEqual([2, true])
})

test('a question ends with its reason: saved it leaves, on a page that is gone it does not', async () => {
  const leave = vi.fn()
  holdUnsaved(form, { page: 'form', layer: 'form' })
  leaveLayer('form', leave)
  forgetUnsaved(() => false)
  releaseUnsaved(form)
  // A release decides in a microtask, so the result can only be seen after this.
  await Promise.resolve()
  expect([leave.mock.calls.length, isAsking()]).toEqual([0, false])

  holdUnsaved(form, { page: 'form', layer: 'form' })
  leaveLayer('form', leave)
  releaseUnsaved(form)
  // It begins to be saved.
  holdUnsaved(form, { page: 'form', layer: null })
  // Held again before the microtask ran: the layer is now null, yet the form itself still keeps
  // the question open.
  await Promise.resolve()
  expect([leave.mock.calls.length, isAsking()]).toEqual([0, true])
  releaseUnsaved(form)
  await Promise.resolve()
  expect([leave.mock.calls.length, isAsking()]).toEqual([1, false])
})
