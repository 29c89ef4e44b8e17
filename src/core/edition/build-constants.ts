declare global {
  interface ImportMetaEnv {
    readonly VITE_EDITION?: string
    readonly VITE_APP_VERSION?: string
    readonly VITE_SUPPORT_WHATSAPP?: string
    readonly VITE_UPDATE_URL?: string
    readonly VITE_EDITION_SWITCHER?: string
  }
}

// The tools that make the manifest read the editions too, outside of any build.
const build: Partial<ImportMetaEnv> = import.meta.env ?? {}

/** The edition id as the build names it; `EDITION` is the checked one. */
export const BUILD_EDITION = build.VITE_EDITION

export const APP_VERSION = build.VITE_APP_VERSION || '1.0.0'

/** The WhatsApp number of our support, country code first. Empty hides every report button. */
export const SUPPORT_WHATSAPP = build.VITE_SUPPORT_WHATSAPP ?? ''

/** The folder of the update feed. Empty stands for the one at the app's own address. */
export const UPDATE_URL = build.VITE_UPDATE_URL ?? ''

/** Lets a developer run the app as another edition; off in what people install. */
export const EDITION_SWITCHER = ['1', 'true'].includes(build.VITE_EDITION_SWITCHER ?? '')
