import type { ComponentType } from 'react'

interface PageHelpProps {
  /** Drawn on a header band. */
  onHero?: boolean
}

let Help: ComponentType<PageHelpProps> | null = null

/** The help pages stand above the kit, so they bring the button for the headers themselves. */
export function registerPageHelp(button: ComponentType<PageHelpProps>) {
  Help = button
}

/** The help button of the current page, where it has help. */
export function PageHelpSlot(props: PageHelpProps) {
  return Help && <Help {...props} />
}
