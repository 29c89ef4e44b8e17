import { createContext, type RefObject, use, useInsertionEffect, useState } from 'react'
import { PageContext } from '../../platform/navigation/page'
import { holdUnsaved, leaveLayer, releaseUnsaved } from '../../platform/navigation/unsaved'
import { InDialog } from '../overlays/in-dialog'

/** True inside a page whose draft is there again when it is opened anew. */
export const OutlastsPage = createContext(false)

interface UnsavedOptions {
  /** What outlasts the caller, whose row may have scrolled away, until it is emptied. */
  kept?: RefObject<unknown> | undefined
  outlastsPage?: boolean | undefined
  sheet?: string | null | undefined
}

/**
 * For what puts another form in the place of one on the caller's page, such as a tap on the next record: asks first
 * where something typed would be lost.
 */
export function useLeaveForm(): (leave: () => void) => void {
  const page = use(PageContext)?.key ?? ''
  return (leave) => leaveLayer(page, leave)
}

/**
 * While something typed would be lost, Back, Escape and the closing of the window ask before the page or the dialog
 * around the caller is left. Every `useForm` does so by itself.
 */
export function useUnsaved(isUnsaved: boolean, { kept, outlastsPage, sheet }: UnsavedOptions = {}): void {
  const page = use(PageContext)?.key ?? ''
  const dialog = use(InDialog)
  // A dialog begins anew at each opening, whatever its page keeps.
  const ofPage = use(OutlastsPage) ? null : page
  const layer = outlastsPage ? null : (sheet ?? (dialog || ofPage))
  const holds = isUnsaved && sheet !== null
  const [own] = useState(() => ({}))
  // A covered page keeps what was typed though its other effects end.
  useInsertionEffect(() => {
    const form = kept ?? own
    if (!holds) return releaseUnsaved(form)
    holdUnsaved(form, { page, layer })
    return () => {
      if (!kept?.current) releaseUnsaved(form)
    }
  }, [holds, kept, own, page, layer])
}
