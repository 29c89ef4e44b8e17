import { useLayoutEffect } from 'react'
import { setPageColor } from '../../platform/status-bar'
import { useResolvedScheme, useTheme } from '../../theme/tokens'

/** Hands the running theme to what lies outside of the components: page, focus ring, system bar, scroll bars. */
export function usePageTheme() {
  const { background, text, accent } = useTheme()
  const scheme = useResolvedScheme()
  useLayoutEffect(() => {
    setPageColor(background)
    const { style } = document.documentElement
    style.setProperty('--page-background', background)
    style.setProperty('--focus', accent)
    style.colorScheme = scheme
    style.backgroundColor = background
    style.color = text
  }, [background, text, accent, scheme])
}
