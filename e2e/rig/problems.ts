import type { BrowserContext } from '@playwright/test'
import { mergeTexts } from '../../src/i18n/dictionaries'

const SEEN = 'seen on screen: '
const BARE = 'A text changed beside others: '
// The rig puts its scripts into every frame, also the one that lays out a PDF and runs none.
const OWN_SCRIPT_IN_SANDBOX = /^Console error: Blocked script execution .* frame is sandboxed/
// Every start may ask the update feed, and the browser itself logs a request that fails.
const FEED_OUT_OF_REACH = /Failed to load resource.*\/updates\/[\w-]+\.json/

/** What went wrong in the pages of a test: errors, and keys that were shown in place of their texts. */
export class Problems {
  private readonly found = new Set<string>()
  private readonly allowed = [OWN_SCRIPT_IN_SANDBOX, FEED_OUT_OF_REACH]

  /** For a failure that the test brings about on purpose. */
  allow(pattern: RegExp): void {
    this.allowed.push(pattern)
  }

  list(): string[] {
    return [...this.found].filter((problem) => !this.allowed.some((pattern) => pattern.test(problem)))
  }

  async watch(context: BrowserContext): Promise<void> {
    context.on('weberror', (event) => this.found.add(`Page error: ${event.error().stack || event.error()}`))
    context.on('console', (message) => {
      const text = message.text()
      if (message.type() === 'error') this.found.add(`Console error: ${text} (${message.location().url})`)
      const word = text.startsWith(SEEN) && text.slice(SEEN.length)
      if (word && isKey(word)) this.found.add(`Bare text key: ${word}`)
      if (text.startsWith(BARE)) this.found.add(text)
    })
    await context.addInitScript(reportDottedWords, SEEN)
    await context.addInitScript(reportBareTexts, BARE)
  }
}

const groupOf = (key: string) => key.slice(0, key.indexOf('.'))
const GROUPS = new Set(Object.keys(mergeTexts('id')).map(groupOf))
const FILE_OR_HOST = /\.(csv|pdf|zip|png|jpe?g|json|db|txt|com|id)$/

/** A key that is shown is in no dictionary, as a rule; it only begins like those that are. */
const isKey = (word: string) => GROUPS.has(groupOf(word)) && !FILE_OR_HOST.test(word)

/** Runs in the page, before its own scripts. */
function reportDottedWords(prefix: string) {
  const attributes = ['aria-label', 'placeholder', 'title', 'alt']
  const { debug } = console
  const check = (text: string | null) => {
    for (const word of text?.match(/(?<![\w./@-])[a-z]\w*(\.\w+)+/g) ?? []) debug(prefix + word)
  }
  const checkOwn = (node: Node) => {
    if (node instanceof Text) check(node.data)
    if (node instanceof Element) for (const name of attributes) check(node.getAttribute(name))
  }
  const checkAll = (node: Node) => {
    if (node instanceof HTMLStyleElement || node.parentNode instanceof HTMLStyleElement) return
    checkOwn(node)
    node.childNodes.forEach(checkAll)
  }
  new MutationObserver((changes) => {
    for (const { type, target, addedNodes } of changes) {
      if (type === 'childList') addedNodes.forEach(checkAll)
      else checkOwn(target)
    }
  }).observe(document, { subtree: true, childList: true, characterData: true, attributeFilter: attributes })
}

/**
 * Where a translator has put another node in place of a text, React goes on changing the old one. Only a text
 * that has its element to itself is safe.
 */
function reportBareTexts(prefix: string) {
  const { debug } = console
  new MutationObserver((changes) => {
    for (const { target, addedNodes, removedNodes } of changes) {
      const parent = target instanceof Text ? target.parentElement : target
      if (!(parent instanceof Element) || !parent.closest('#root') || parent.childNodes.length < 2) continue
      for (const node of [target, ...addedNodes, ...removedNodes])
        if (node instanceof Text && node.data.trim()) debug(prefix + node.data)
    }
  }).observe(document, { subtree: true, childList: true, characterData: true })
}
