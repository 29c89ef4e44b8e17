import type * as Bridge from '../../../e2e/rig/bridge'
import { CASHIER_PIN, OWNER_PIN } from '../../../e2e/rig/steps'
import type { Role } from '../../../src/core/access/permissions'
import { ROUTE_RULES, type RouteRule } from '../../../src/core/routes/route-table'
import { createRandom, pick, type Random } from '../../../src/core/support/random'
import { pathOf } from '../../../src/platform/navigation/paths'
import { aimAt, goBack, pause, pressEnter, standInForSystem, tap, type, typePin } from './hand'
import { type Control, type Field, faultsIn, isField, labelOf, look, type Sight } from './sight'
import { chooseControl, chooseStart, errandFrom, kindOf, type Memory, nameOf } from './taste'
import { nastyValue, sensibleValue, someFile } from './values'

/** This folder is bundled by itself and runs in the page; it reaches the app only through the bridge. */

export interface Briefing {
  role: Role
  memory: Memory
  failureTexts: string[]
}

export interface Step {
  /** Where it was and what it did. */
  told: string
  route: string
  hasWritten: boolean
  faults: string[]
  /** It wants a reload, or cannot go on without one. */
  needsRestart: boolean
}

/** In milliseconds; a machine that is merely busy must never reach it. */
const PATIENCE = 40_000
const TRIES_TO_LEAVE = 30
/** Behind the PIN of these pages the shop is erased, and the monkey would have nothing left to play with. */
const ERASING = /^(settings\/|backup|restore|more)/

const OWN_PATHS = Object.entries<RouteRule>(ROUTE_RULES)
  .filter(([, rule]) => rule.anyOf)
  .map(([name]) => pathOf(name, name.includes('[id]') ? { id: 'new' } : {}))

/** Runs errands: each begins at some page, goes on for a while, and ends by going Back to the tabs. */
export class Monkey {
  private random: Random = createRandom(0)
  private errand = errandFrom('/', this.random, 0)
  private pressed: string | undefined
  private wantsReload = false
  private recorded: string | null

  constructor(
    private readonly app: typeof Bridge,
    readonly briefing: Briefing,
  ) {
    this.recorded = app.recordedError()
    standInForSystem(() => someFile(this.random))
  }

  /** With a path, it only opens that page. */
  async step(seed: number, path?: string): Promise<Step> {
    this.random = createRandom(seed)
    this.pressed = undefined
    const [changes, before] = [await this.countChanges(), look()]
    const told = `${before.place}: ${path ? this.visit(path) : await this.move(before)}`
    const step = { told, route: before.route, hasWritten: false, faults: [], needsRestart: true }
    if (this.wantsReload) return step
    if (!(await this.settles())) return { ...step, faults: ['The page stays busy'] }
    if (this.errand.left < -TRIES_TO_LEAVE) return { ...step, faults: ['No way out'] }

    const [hasWritten, after] = [(await this.countChanges()) > changes, look()]
    const leadingOn = ({ controls }: Sight) => controls.filter((control) => control.standsOut).length
    if (this.pressed && (hasWritten || leadingOn(after) > leadingOn(before))) {
      this.briefing.memory.fruitful[this.pressed] = true
    }
    const hasStayed = after.place === before.place && !/^(cart|payment)/.test(after.route)
    this.errand.idle = hasStayed ? this.errand.idle + 1 : 0
    if (this.errand.idle > 9) this.errand.left = Math.min(this.errand.left, 0)
    const faults = faultsIn(after, this.briefing.failureTexts)
    if (this.app.recordedError() !== this.recorded) faults.push(`Recorded: ${this.app.recordedError()}`)
    this.recorded = this.app.recordedError()
    return { told, route: after.route, hasWritten, faults, needsRestart: false }
  }

  private async move(sight: Sight): Promise<string> {
    const { errand } = this
    if (sight.route === 'lock') return this.unlock(sight)
    // No shop's build has this page, and it would start another edition.
    if (sight.route === 'settings/dev-edition') return this.back()
    // What is half done is worth a few steps more.
    const isPaying = /^(cart|payment)/.test(sight.route)
    const staysOn =
      errand.isKeen && errand.left === 1 && sight.depth > 0 && this.chance(isPaying ? 0.95 : 0.8)
    if (!staysOn) errand.left--
    if (sight.depth === 0 && errand.start !== '/' && this.chance(0.7)) return this.beginErrand()
    if (sight.route === 'sale/[id]') errand.left = Math.min(errand.left, 2)
    if (errand.left <= 0) {
      if (sight.depth === 0) return this.beginErrand()
      if (errand.left > -6 || errand.left % 2 === 0) return this.back()
    }
    if (this.chance(errand.isKeen ? 0.01 : 0.06)) return this.interrupt()
    if (sight.pinKeys.length > 0 && !ERASING.test(sight.route) && this.chance(0.9)) {
      await typePin(sight.pinKeys, OWNER_PIN)
      return "the owner's PIN"
    }
    const wanting = sight.controls.flatMap(({ element }) =>
      isField(element) && this.wantsValue(element) ? [element] : [],
    )
    const typed = this.chance(errand.isKeen ? 0.85 : 0.25) && (await this.fill(wanting))
    if (typed) return typed
    if (sight.controls.length === 0) return this.back()
    const tiles = sight.controls.filter(({ element }) => element.closest('[data-row]'))
    if (sight.place === 'index' && tiles.length > 0 && errand.toSell-- > 0) {
      return this.use(sight, pick(this.random, tiles))
    }
    return this.use(sight, chooseControl(this.random, sight, this.briefing.memory, errand))
  }

  private visit(path: string) {
    this.app.open(path)
    return `open ${path}`
  }

  private async beginErrand() {
    const { memory } = this.briefing
    const paths = (await this.app.reachablePaths()).filter(
      (path) => !/unknown|dev-edition|=new|^\/(cart|payment)$/.test(path),
    )
    const starts = paths.filter((path) => !path.endsWith('/new') || !RECORD_ONLY.test(path))
    const path = chooseStart(this.random, starts, memory, (path) => OWN_PATHS.includes(path))
    memory.tries[path] = (memory.tries[path] ?? 0) + 1
    this.errand = errandFrom(path, this.random)
    this.app.push(path)
    return `open ${path}`
  }

  private async use(sight: Sight, control: Control) {
    const { element, label } = control
    const [name, { tries }] = [nameOf(sight, control), this.briefing.memory]
    tries[name] = (tries[name] ?? 0) + 1
    this.errand.used.push(name)
    if (isField(element)) {
      const text = await this.enter(element, 0.3 + this.errand.nastiness)
      if (this.chance(0.7)) return text
      pressEnter(element)
      return `${text}, Enter`
    }
    // A switch or a choice that saves itself leads nowhere.
    if (!element.matches('[role], [aria-pressed]')) this.pressed = kindOf(sight, control)
    const point = aimAt(element)
    const isLong = !this.errand.isKeen && this.chance(0.06)
    tap(point, 1, isLong ? 'contextmenu' : 'click')
    if (isLong) return `hold "${label}"`
    if (this.chance(0.85)) return `tap "${label}"`
    const gap = pick(this.random, [0, 0, 30, 120])
    await pause(gap)
    if (this.chance(0.25)) return `tap "${label}", after ${gap} ms ${await this.interrupt()}`
    tap(point, 2)
    return `tap "${label}" twice in ${gap} ms`
  }

  private wantsValue(field: Field) {
    if (field.type === 'search') return false
    if (field.ariaInvalid) return this.chance(0.7)
    return field.value === '' && !this.errand.filled.has(field)
  }

  /** Goes through a form as a hurried person does: some fields stay empty, and a wrong one may be emptied. */
  private async fill(fields: readonly Field[]) {
    const told = []
    for (const field of fields.slice(0, 12)) {
      const isOptional = /opsional|optional/i.test(labelOf(field))
      if (field.ariaInvalid && field.value && this.chance(0.3)) {
        await type(field, '')
        told.push(`empty "${labelOf(field)}"`)
      } else if (field.ariaInvalid || this.chance(isOptional ? 0.4 : 0.85))
        told.push(await this.enter(field, field.ariaInvalid ? 0.04 : this.errand.nastiness))
    }
    for (const field of fields) this.errand.filled.add(field)
    return told.join(', ')
  }

  private async enter(field: Field, nastiness: number) {
    const text = (this.chance(nastiness) ? nastyValue : sensibleValue)(field, this.random)
    await type(field, text)
    return `type ${JSON.stringify(text.slice(0, 32))} into "${labelOf(field)}"`
  }

  private async interrupt() {
    // On the way home, a lock or a reload would hide that there is none.
    if (this.errand.left <= 0 || this.chance(0.75)) return this.back()
    if (this.chance(0.75)) {
      this.app.lock()
      return 'lock'
    }
    this.wantsReload = true
    return 'reload'
  }

  private async back() {
    await goBack()
    return 'Back'
  }

  private async unlock({ pinKeys }: Sight) {
    const { role } = this.briefing
    // Too many wrong ones, or a PIN that the monkey has changed itself, would keep it out for good.
    if (pinKeys.length === 0) {
      this.wantsReload = true
      return 'reload'
    }
    const pin = this.chance(0.15) ? '135790' : role === 'OWNER' ? OWNER_PIN : CASHIER_PIN
    await typePin(pinKeys, pin)
    return `PIN ${pin}`
  }

  private async settles(): Promise<boolean> {
    let timer: ReturnType<typeof setTimeout> | undefined
    const late = new Promise<boolean>((resolve) => {
      timer = setTimeout(resolve, PATIENCE, false)
    })
    return Promise.race([this.app.settle().then(() => true), late]).finally(() => clearTimeout(timer))
  }

  private async countChanges() {
    const db = await this.app.database()
    return (await db.getFirst<{ count: number }>('SELECT total_changes() AS count'))?.count ?? 0
  }

  private chance(probability: number) {
    return this.random() < probability
  }
}

/** Pages that show a record and have no empty form: they are reached by pressing. */
const RECORD_ONLY =
  /^\/(sale|receipt|refund|transaction|stock|labels|delivery-note|surat-jalan|arena|(gold\/buyback|rental\/return|kos\/(bill|checkout|contract)))\/new$/
