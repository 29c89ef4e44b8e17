import { create } from 'zustand'
import { type Action, can } from '../access/permissions'
import { type AppUser, countCashiers, getOwner } from '../access/user-store'
import type { ShopDatabase } from '../database/database'
import { applyFeatureSettings } from '../edition/features'
import {
  DEFAULT_SETTINGS,
  loadSettings,
  type SettingsPatch,
  type ShopSettings,
  saveSettings,
} from './settings-store'

export interface AppState {
  /** Whether the shop has been loaded; nothing is drawn before. */
  hydrated: boolean
  settings: ShopSettings
  owner: AppUser | null
  /** Who unlocked the app; nobody while it is locked. */
  currentUser: AppUser | null
  /** Whether there are cashiers beside the owner. */
  hasStaff: boolean
  locked: boolean

  /** Loads the shop, and locks the app. */
  hydrate(db: ShopDatabase): Promise<void>
  /** Saves first: after a failure the held settings are as they were. */
  updateSettings(db: ShopDatabase, patch: SettingsPatch): Promise<void>
  /** Takes over the owner and the settings that set-up has already written. */
  finishOnboarding(owner: AppUser, patch: SettingsPatch): void
  setOwner(owner: AppUser): void
  setHasStaff(hasStaff: boolean): void
  unlock(user: AppUser): void
  lock(): void
}

export const useAppStore = create<AppState>()((set, get) => ({
  hydrated: false,
  settings: DEFAULT_SETTINGS,
  owner: null,
  currentUser: null,
  hasStaff: false,
  locked: true,

  async hydrate(db) {
    const [settings, owner, cashiers] = await Promise.all([loadSettings(db), getOwner(db), countCashiers(db)])
    applyFeatureSettings(settings)
    set({ settings, owner, hasStaff: cashiers > 0, locked: true, currentUser: null, hydrated: true })
  },
  async updateSettings(db, patch) {
    await saveSettings(db, patch)
    holdSettings(patch)
  },
  finishOnboarding(owner, patch) {
    set({ settings: merge(get().settings, patch), owner, currentUser: owner, locked: false })
  },
  setOwner: (owner) =>
    set(({ currentUser }) => ({ owner, currentUser: currentUser?.id === owner.id ? owner : currentUser })),
  setHasStaff: (hasStaff) => set({ hasStaff }),
  unlock: (currentUser) => set({ currentUser, locked: false }),
  lock: () => set({ currentUser: null, locked: true }),
}))

/** Takes over settings whose rows have been written elsewhere. */
export function holdSettings(patch: SettingsPatch): void {
  useAppStore.setState(({ settings }) => ({ settings: merge(settings, patch) }))
}

/** Whether the current user may do something; follows every lock and unlock. */
export function useCan(action: Action): boolean {
  return useAppStore((state) => can(state.currentUser?.role, action))
}

/** In whose name a record is written; null while the app is locked. */
export function useUserId(): string | null {
  return useAppStore((state) => state.currentUser?.id ?? null)
}

export function useIsSetupDone(): boolean {
  return useAppStore(isSetupDone)
}

export function isSetupDone({ settings, owner }: AppState): boolean {
  return settings.setupCompletedAt !== null && owner !== null
}

/** The features follow before anyone is told of the new settings. */
function merge(settings: ShopSettings, patch: SettingsPatch): ShopSettings {
  const given = Object.fromEntries(Object.entries(patch).filter(([, value]) => value !== undefined))
  const merged = { ...settings, ...given }
  applyFeatureSettings(merged)
  return merged
}
