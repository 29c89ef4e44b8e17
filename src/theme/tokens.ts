import { useCallback, useSyncExternalStore } from 'react'
import { createStore } from 'zustand/vanilla'
import { useAppStore } from '../core/shop/app-store'
import { schemeFor } from './colors/compose-colors'
import type { Scheme, ThemeColors } from './colors/theme-colors'
import { type ToneName, type TonePair, toneColors } from './colors/tones'
import { type DesignTokens, tokensOf } from './design-tokens'
import { fontStyleOf } from './fonts'
import type { PosTheme } from './look'
import type { Style } from './style'
import { systemScheme, watchSystemScheme } from './system-scheme'

export const useResolvedScheme = (): Scheme => useRunningTheme(({ scheme }) => scheme)
export const useTheme = (): ThemeColors => useRunningTheme(({ tokens }) => tokens.c)
export const useTokens = (): DesignTokens => useRunningTheme(({ tokens }) => tokens)
export const usePosTheme = (): PosTheme => useRunningTheme(({ tokens }) => tokens.look)

export function useTones(): (tone: ToneName) => TonePair {
  const scheme = useResolvedScheme()
  return useCallback((tone: ToneName) => toneColors(tone, scheme), [scheme])
}

/** The font of text inputs, which do not take it from the text around them. */
export function useInputFont(weight: number | string = '500'): Style {
  return fontStyleOf(usePosTheme().font.family, weight)
}

/**
 * Declares the styles of a module, once, as it loads. The hook it gives answers with the sheet of
 * the running theme, which is made when the theme is first used and kept.
 */
export function makeStyles<Sheet extends Record<string, Style>>(
  factory: (tokens: DesignTokens) => Sheet & OnlyKnown<Sheet>,
): () => { readonly [Name in keyof Sheet]: Style } {
  const sheets = new WeakMap<DesignTokens, Sheet>()
  // biome-ignore lint/correctness/noComponentHookFactories: called once per module, never while drawing
  return function useStyles() {
    const tokens = useTokens()
    let sheet = sheets.get(tokens)
    if (!sheet) {
      sheet = factory(tokens)
      sheets.set(tokens, sheet)
    }
    return sheet
  }
}

// What a function returns is not checked for unknown names by itself: a misspelt property would pass.
type OnlyKnown<Sheet> = { [Name in keyof Sheet]: Known<Sheet[Name]> }
type Known<Given> = {
  [Name in keyof Given]: Name extends `:${string}`
    ? Known<Given[Name]>
    : Name extends keyof Style
      ? unknown
      : never
}

interface RunningTheme {
  scheme: Scheme
  tokens: DesignTokens
}

// Every text and box follows the theme, so it is worked out once per change and not by each of them.
const theme = createStore<RunningTheme>(runningTheme)
useAppStore.subscribe(followSettings)
watchSystemScheme(followSettings)

function useRunningTheme<Part>(pick: (theme: RunningTheme) => Part): Part {
  const current = () => pick(theme.getState())
  return useSyncExternalStore(theme.subscribe, current, current)
}

function followSettings() {
  const next = runningTheme()
  if (next.tokens !== theme.getState().tokens) theme.setState(next)
}

function runningTheme(): RunningTheme {
  const { settings } = useAppStore.getState()
  const system = systemScheme()
  return {
    scheme: schemeFor(settings.posTheme, settings.colorMode, system),
    tokens: tokensOf(settings, system),
  }
}
