import type { KeyboardEvent } from 'react'

/** For the element around a radio group: an arrow key moves on and chooses, as everywhere else. */
export function chooseByArrows(event: KeyboardEvent<HTMLElement>) {
  const step = STEPS[event.key]
  if (!step) return
  const radios = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="radio"]:not(:disabled)')]
  const current = radios.findIndex((radio) => radio.matches(':focus'))
  if (current < 0) return
  event.preventDefault()
  const next = radios[(current + step + radios.length) % radios.length]
  next?.focus()
  next?.click()
}

const STEPS: Partial<Record<string, number>> = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 }
