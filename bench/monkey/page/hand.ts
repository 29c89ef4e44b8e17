import type { Field } from './sight'

export const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/** Scrolls to it and gives its middle, where a finger lands on whatever lies on top. */
export function aimAt(element: HTMLElement): DOMPoint {
  element.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' })
  const { x, y, width, height } = element.getBoundingClientRect()
  return new DOMPoint(x + width / 2, y + height / 2)
}

/** `count` is 2 for the second half of a double tap. */
export function tap({ x, y }: DOMPoint, count = 1, ending: 'click' | 'contextmenu' = 'click'): void {
  const target = document.elementFromPoint(x, y)
  if (!target || target.closest(':disabled')) return
  // The mouse is the one pointer that is always there to be captured.
  const how = { bubbles: true, cancelable: true, clientX: x, clientY: y, detail: count, pointerId: 1 }
  target.dispatchEvent(new PointerEvent('pointerdown', how))
  if (target.dispatchEvent(new MouseEvent('mousedown', how))) {
    target.closest<HTMLElement>('button, input, textarea, [tabindex]')?.focus({ preventScroll: true })
  }
  target.dispatchEvent(new PointerEvent('pointerup', how))
  target.dispatchEvent(new PointerEvent(ending, how))
}

/** Puts the text in place of what the field holds, as pasting does. */
export async function type(field: Field, text: string): Promise<void> {
  field.focus()
  await Promise.resolve()
  field.select()
  document.execCommand(text ? 'insertText' : 'delete', false, text)
  await Promise.resolve()
}

export function pressEnter(field: Field): void {
  const key = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true })
  if (field.dispatchEvent(key) && field instanceof HTMLInputElement) field.form?.requestSubmit()
}

export async function typePin(keys: readonly HTMLElement[], pin: string): Promise<void> {
  for (const digit of pin) {
    const key = keys.find((element) => element.textContent === digit)
    if (key) tap(aimAt(key))
    await Promise.resolve()
  }
}

/** The system's Back, short of leaving the app. */
export async function goBack(): Promise<void> {
  if (!history.state?.depth) return
  const arrived = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }))
  history.back()
  await Promise.race([arrived, pause(1000)])
}

/** Nothing leaves the page or waits for the system; a file picker answers with `nextFile`. */
export function standInForSystem(nextFile: () => File | null): void {
  window.open = () => null
  HTMLInputElement.prototype.showPicker = () => {}
  HTMLInputElement.prototype.click = function () {
    if (this.type !== 'file') return HTMLElement.prototype.click.call(this)
    const [file, picked] = [nextFile(), new DataTransfer()]
    if (file) picked.items.add(file)
    this.files = picked.files
    setTimeout(() => this.dispatchEvent(new Event(file ? 'change' : 'cancel', { bubbles: true })))
  }
}
