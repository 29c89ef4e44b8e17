import { createStore } from 'zustand/vanilla'
import { guardUnload } from '../unload-guard'

/** Where something stands that is typed and not saved. */
interface Spot {
  page: string
  /** What is asked about when it is left: the page or one of its dialogs; null asks only before the window closes. */
  layer: string | null
}

interface LeaveQuestion {
  layer: string
  leave: () => void
}

const unsaved = new Map<object, Spot>()

/** Asked, on whatever page, before something typed is dropped. */
export const leaveQuestion = createStore<{ open: LeaveQuestion | null }>(() => ({ open: null }))

/** Until `releaseUnsaved` is called for the same `form`, or its page is gone. */
export function holdUnsaved(form: object, spot: Spot): void {
  unsaved.set(form, spot)
  guardUnload('unsaved', true)
}

export function releaseUnsaved(form: object): void {
  unsaved.delete(form)
  guardUnload('unsaved', unsaved.size > 0)
  // Not within the draw that may have called this.
  queueMicrotask(() => {
    const { open } = leaveQuestion.getState()
    // While it is being saved, that may still be refused.
    if (!open || isUnsaved(open.layer) || unsaved.has(form)) return
    // Back came between: now nothing is lost.
    leaveQuestion.setState({ open: null })
    open.leave()
  })
}

/** Leaves the page or the dialog at once, or after a yes where something typed would be lost. */
export function leaveLayer(layer: string, leave: () => void): void {
  if (isUnsaved(layer)) leaveQuestion.setState({ open: { layer, leave } })
  else leave()
}

/** Forgets what was typed on pages that are gone, such as after the lock. */
export function forgetUnsaved(isOpen: (page: string) => boolean): void {
  for (const [form, { page }] of unsaved) if (!isOpen(page)) unsaved.delete(form)
  guardUnload('unsaved', unsaved.size > 0)
  const { open } = leaveQuestion.getState()
  if (open && !isUnsaved(open.layer)) leaveQuestion.setState({ open: null })
}

const isUnsaved = (layer: string) => [...unsaved.values()].some((spot) => spot.layer === layer)
