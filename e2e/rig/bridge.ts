import { type SplitPayment, useCartStore } from '../../src/cashier/cart/cart-store'
import type { Cart } from '../../src/cashier/cart/cart-types'
import type { Role } from '../../src/core/access/permissions'
import { addCashier, listCashiers } from '../../src/core/access/user-store'
import type { ShopDatabase, Statements } from '../../src/core/database/database'
import type { FeatureMap } from '../../src/core/edition/editions'
import { hasFeature } from '../../src/core/edition/features'
import { isReachable } from '../../src/core/routes/route-guards'
import { ROUTE_RULES, type RouteName, type RouteRule } from '../../src/core/routes/route-table'
import { useAppStore } from '../../src/core/shop/app-store'
import { completeOnboarding } from '../../src/core/shop/complete-onboarding'
import { type SettingsPatch, saveSettings } from '../../src/core/shop/settings-store'
import { shopState } from '../../src/core/shop/start-up'
import { lastError } from '../../src/core/support/last-error'
import { applyDemoSet } from '../../src/demo/apply-demo-set'
import { loadDemoSet } from '../../src/demo/demo-sets'
import type { EditionPlug } from '../../src/editions/edition-plug'
import type { Navigator } from '../../src/platform/navigation/navigator'
import { pathOf } from '../../src/platform/navigation/paths'
import { topOf } from '../../src/platform/navigation/stack'
import { setSerialLink } from '../../src/platform/serial/current-serial-link'
import type { SerialLink } from '../../src/platform/serial/serial-link'
import { isAvailable, reportsOf, visibleReports } from '../../src/reports/report-registry'
import { appNavigator } from '../../src/screens/frame/app-navigator'
import { loadSlots } from '../../src/screens/frame/slots'
import { CASHIER_PIN, OWNER_PIN } from './steps'

/** This file runs in the page, beside the app and on the app's own modules; `Shop` is its other end. */

declare global {
  interface Window {
    /** Reaches the test's printer. */
    callPrinter<Name extends keyof SerialLink>(name: Name, values: unknown[]): ReturnType<SerialLink[Name]>
  }
}

export async function database(): Promise<ShopDatabase> {
  for (;;) {
    const state = shopState.getState()
    if (state.kind === 'failed') throw state.error
    if (state.kind === 'open' && appNavigator) return state.db
    await nextFrame()
  }
}

/** Writes what the first pages would have asked for. */
export async function setUp(settings: SettingsPatch, hasCashier: boolean): Promise<void> {
  const db = await database()
  await completeOnboarding(db, {
    shopName: 'Warung Bu Rina',
    shopPhone: '',
    shopAddress: '',
    ownerName: 'Rina',
    pin: OWNER_PIN,
    recoveryCode: 'ABCD-EFGH',
  })
  await saveSettings(db, settings)
  if (hasCashier) {
    await addCashier(db, { name: 'Budi', pin: CASHIER_PIN, commissionRate: 0, commissionBasis: 'SALES' })
  }
}

/** In the owner's name. The shop stays locked, so that no page loads before the records are there. */
export async function loadDemoData(): Promise<void> {
  const [db, set] = await Promise.all([database(), loadDemoSet()])
  if (!set) throw new Error('This edition has no demo set')
  await useAppStore.getState().hydrate(db)
  await applyDemoSet(db, set, useAppStore.getState().owner?.id ?? null, {})
}

/** Reads the shop as a start does, and unlocks it. */
export async function enter(role: Role): Promise<void> {
  const db = await database()
  connectPrinter()
  await useAppStore.getState().hydrate(db)
  const { owner, unlock } = useAppStore.getState()
  const user = role === 'OWNER' ? owner : (await listCashiers(db))[0]
  if (!user) throw new Error(`The shop has no ${role}`)
  unlock({ id: user.id, name: user.name, role })
}

export function lock(): void {
  useAppStore.getState().lock()
}

export async function changeSettings(patch: SettingsPatch): Promise<void> {
  await useAppStore.getState().updateSettings(await database(), patch)
}

export function loadCart(cart: Cart, heldOrderId: string | null): void {
  useCartStore.getState().load(cart, heldOrderId)
}

export function startSplit(part: Cart, split: SplitPayment): void {
  useCartStore.getState().startSplit(part, split)
}

export function open(path: string): void {
  const { navigation, place } = navigator()
  navigation.dismissAll()
  navigation.push(path)
  if (topOf(place.getState()).path !== path) throw new Error(`${path} is no page that this user can reach`)
}

/**
 * The address of every page that the user can reach; one that takes an id comes with an unknown one and as new.
 * Left out is what a shop with any of the `others` sets of features has too.
 */
export async function reachablePaths(others: FeatureMap[] = []): Promise<string[]> {
  const rules: [string, RouteRule][] = Object.entries(ROUTE_RULES)
  const paths = rules.flatMap(([name, { needs = [], anyOf }]) => {
    if (others.some((features) => !anyOf || anyOf.some((feature) => features[feature]))) return []
    const names = name.includes('[id]') ? ['id', ...needs] : needs
    return ['unknown', 'new']
      .map((value) => Object.fromEntries(names.map((param) => [param, value])))
      .filter((params) => isRoute(name) && isReachable(name, useAppStore.getState(), params))
      .map((params) => pathOf(name, params))
  })
  return [...new Set(paths), ...(await reportPaths(others))]
}

/** The address of every report that the user's hub lists. */
export async function reportPaths(others: FeatureMap[] = []): Promise<string[]> {
  const plugs = import.meta.glob<EditionPlug>('../../src/editions/*/plug.ts', { eager: true, import: 'plug' })
  const reports = reportsOf(await loadSlots(Object.values(plugs), 'reports'))
  return visibleReports(hasFeature, reports)
    .filter(
      (report) => !others.some((features) => isAvailable(report, (feature) => features[feature] === true)),
    )
    .filter(({ id }) => isReachable('report/[id]', useAppStore.getState(), { id }))
    .map(({ id }) => pathOf('report/[id]', { id }))
}

/** Lays a page over the present one, as a button in its header would. */
export function push(path: string): void {
  navigator().navigation.push(path)
}

export function recordedError(): string | null {
  return lastError()?.message ?? null
}

/** Opens a transaction that stays open until the test ends it. */
export async function begin() {
  const db = await database()
  return new Promise<{ tx: Statements; end(keep: boolean): Promise<void> }>((resolve, reject) => {
    const ended = db.exclusiveTransaction(
      (tx) =>
        new Promise((commit, rollBack) =>
          resolve({
            tx,
            end(keep) {
              if (keep) commit()
              else rollBack(new Error('The task of the test failed'))
              return ended
            },
          }),
        ),
    )
    ended.catch(reject)
  })
}

/** Ends once nothing is busy, and for some frames no worker has been asked and nothing new was drawn. */
export async function settle(): Promise<void> {
  const db = await database()
  let events = 0
  const observer = new MutationObserver(() => events++)
  observer.observe(document.body, { childList: true, subtree: true })
  const { postMessage } = Worker.prototype
  Worker.prototype.postMessage = function (...message: unknown[]) {
    events++
    Reflect.apply(postMessage, this, message)
  }
  for (let quiet = 0; quiet < 2; ) {
    // Its answer comes after those to all that was asked before.
    const answered = db.getFirst('SELECT 1')
    events = 0
    await Promise.all([answered, document.fonts.ready])
    await nextFrame()
    quiet = events > 0 || isBusy() ? 0 : quiet + 1
  }
  Worker.prototype.postMessage = postMessage
  observer.disconnect()
}

function isBusy(): boolean {
  const dialog = [...document.querySelectorAll('dialog:modal')].at(-1)
  // A button that has opened a question stays busy until that is answered.
  const asks = (element: Element) =>
    element.matches('button') && dialog?.querySelector('button') && !dialog.contains(element)
  return [...document.querySelectorAll('[aria-busy=true], #splash')].some(
    (element) => element.checkVisibility() && !asks(element),
  )
}

function connectPrinter() {
  const call =
    <Name extends keyof SerialLink>(name: Name) =>
    (...values: unknown[]) =>
      window.callPrinter(name, values)
  setSerialLink({
    requestPermission: call('requestPermission'),
    isBluetoothOn: call('isBluetoothOn'),
    switchBluetoothOn: call('switchBluetoothOn'),
    listBonded: call('listBonded'),
    listConnected: call('listConnected'),
    open: call('open'),
    write: call('write'),
    close: call('close'),
  })
}

function navigator(): Navigator {
  if (!appNavigator) throw new Error('The app has not started')
  return appNavigator
}

const isRoute = (name: string): name is RouteName => name in ROUTE_RULES
const nextFrame = () => new Promise(requestAnimationFrame)
