/*
 * Lists the routes for settings, backup, help, the lock and onboarding, each with a loader that
 * imports its screen on demand. Most entries name a fixed text key as title, but the booking
 * settings pass a function that picks the key from the features in use. The lock and onboarding
 * pages have just a transition and a loader.
 */
import { hasFeature } from '../../../core/edition/features'
import type { TextKey } from '../../../i18n/dictionaries'
import type { Routes } from '../../frame/route'

/**
 * The table may refer to `bookingSettingsTitle` before its declaration because function
 * declarations are hoisted. A `const` arrow function in its place would throw when this module is
 * loaded.
 */
export const routes = {
  more: {
    area: 'settings',
    icon: 'apps-outline',
    isWide: true,
    load: async () => (await import('../../(tabs)/more')).MoreScreen,
  },
  about: {
    title: 'about.title',
    area: 'settings',
    icon: 'information-circle-outline',
    load: async () => (await import('../../about')).AboutScreen,
  },
  backup: {
    title: 'backup.title',
    area: 'settings',
    icon: 'cloud-upload-outline',
    load: async () => (await import('../../backup')).BackupScreen,
  },
  help: {
    title: 'guide.title',
    area: 'settings',
    icon: 'help-circle-outline',
    isWide: true,
    load: async () => (await import('../../help')).HelpScreen,
  },
  lock: {
    transition: 'fade',
    // Like onboarding, the lock page fades in and names no title, area or icon.
    load: async () => (await import('../../lock')).LockScreen,
  },
  onboarding: {
    transition: 'fade',
    load: async () => (await import('../../onboarding')).OnboardingScreen,
  },
  'recover-pin': {
    title: 'recover.title',
    area: 'settings',
    icon: 'lock-closed-outline',
    load: async () => (await import('../../recover-pin')).RecoverPinScreen,
  },
  restore: {
    title: 'restore.title',
    area: 'settings',
    icon: 'cloud-download-outline',
    load: async () => (await import('../../restore')).RestoreScreen,
  },
  'settings/appearance': {
    title: 'appearance.title',
    area: 'settings',
    icon: 'color-palette-outline',
    load: async () => (await import('../../settings/appearance')).AppearanceScreen,
  },
  'settings/booking': {
    title: bookingSettingsTitle,
    area: 'booking',
    icon: 'calendar-outline',
    // The title is the function itself, not its result, so no feature is checked while the table
    // is built. Writing `bookingSettingsTitle()` here would fix the choice at import time. The
    // area is `booking`, although the path starts with `settings/`.
    load: async () => (await import('../../settings/booking')).BookingSettingsScreen,
  },
  'settings/dev-edition': {
    fixedTitle: 'Dev: edition',
    area: 'settings',
    icon: 'code',
    // `fixedTitle` holds the words themselves instead of a text key, so this title is not looked
    // up in the dictionaries.
    load: async () => (await import('../../settings/dev-edition')).DevEditionScreen,
  },
  'settings/index': {
    title: 'settings.title',
    area: 'settings',
    icon: 'settings-outline',
    isWide: true,
    load: async () => (await import('../../settings/index')).SettingsScreen,
  },
  'settings/preferences': {
    title: 'preferences.title',
    area: 'settings',
    icon: 'options-outline',
    load: async () => (await import('../../settings/preferences')).PreferencesScreen,
  },
  'settings/printer': {
    title: 'printer.title',
    area: 'settings',
    icon: 'print-outline',
    load: async () => (await import('../../settings/printer')).PrinterSettingsScreen,
  },
  'settings/receipt': {
    title: 'rl.title',
    area: 'settings',
    icon: 'receipt-outline',
    isWide: true,
    load: async () => (await import('../../settings/receipt')).ReceiptLayoutScreen,
  },
  'settings/security': {
    title: 'security.title',
    area: 'settings',
    icon: 'shield-checkmark-outline',
    load: async () => (await import('../../settings/security')).SecurityScreen,
  },
  'settings/shop': {
    title: 'shop.title',
    area: 'settings',
    icon: 'storefront-outline',
    load: async () => (await import('../../settings/shop')).ShopSettingsScreen,
  },
  'settings/staff': {
    title: 'staff.title',
    area: 'settings',
    icon: 'people-outline',
    load: async () => (await import('../../settings/staff')).StaffScreen,
  },
  'settings/updates': {
    title: 'polish.updates.title',
    area: 'settings',
    icon: 'cloud-download-outline',
    load: async () => (await import('../../settings/updates')).UpdatesScreen,
  },
} satisfies Routes

/**
 * Picks the text key for the booking settings by feature, and the first match wins. The return
 * type `TextKey` makes the compiler reject a key that the dictionaries lack.
 */
function bookingSettingsTitle(): TextKey {
  // `staffName` is tested first, so an edition with both `staffName` and `rentals` gets
  // `booking.settingsTitle`.
  if (hasFeature('staffName')) return 'booking.settingsTitle'
  // With `rentals` alone the result is `rental.settingsTitle`; with neither feature it falls back
  // to `agen.settingsTitle`, so a key is returned in every case.
  return hasFeature('rentals') ? 'rental.settingsTitle' : 'agen.settingsTitle'
}
