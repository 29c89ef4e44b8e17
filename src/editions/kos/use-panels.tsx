import { type ReactNode, useState } from 'react'
import { Box } from '../../ui/layout/box'
import { showAfterTap } from '../../ui/layout/bring-into-view'
import { UnfinishedContext, useUnfinishedBeside } from '../../ui/page/unfinished'

/** The panels of a page, of which one is open at most. What is typed in it is lost only to a second press. */
export function usePanels<Panel extends string>() {
  const [open, setOpen] = useState<Panel | null>(null)
  const typed = useUnfinishedBeside()
  const notice = typed.notice(typed.isAny)
  /** For a button that goes on without what is typed. */
  const leaving = (goOn: () => void | Promise<void>) => () =>
    typed.mayLeaveUnsaved(typed.isAny) ? goOn() : undefined
  return {
    open,
    leaving,
    toggle: (panel: Panel) => leaving(() => setOpen(open === panel ? null : panel)),
    close: () => setOpen(null),
    /** Stands around the open panel. */
    frame: (panel: ReactNode) => (
      <>
        <UnfinishedContext value={typed.tell}>{panel}</UnfinishedContext>
        {notice && <Box ref={showAfterTap}>{notice}</Box>}
      </>
    ),
  }
}
