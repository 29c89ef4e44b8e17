import { useSyncExternalStore } from 'react'
import type { Scheme } from './colors/theme-colors'

/** What the operating system asks for; it may change while the app runs. */
export function useSystemScheme(): Scheme {
  return useSyncExternalStore(watchSystemScheme, systemScheme, () => 'light')
}

export function systemScheme(): Scheme {
  return darkQuery?.matches ? 'dark' : 'light'
}

export function watchSystemScheme(onChange: () => void): () => void {
  darkQuery?.addEventListener('change', onChange)
  return () => darkQuery?.removeEventListener('change', onChange)
}

const darkQuery = typeof matchMedia === 'function' ? matchMedia('(prefers-color-scheme: dark)') : undefined
