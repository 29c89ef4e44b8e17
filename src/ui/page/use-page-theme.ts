import { useLayoutEffect } from 'react'
import { useLocale } from '../../i18n/use-t'
import { setPageColor } from '../../platform/status-bar'
import { useResolvedScheme, useTheme } from '../../theme/tokens'

/** Hands theme and language to what lies outside of the components: page, focus ring, system bar, scroll bars. */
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

  // A screen reader takes its voice from it, and the browser its offer to translate.
  const locale = useLocale()
  useLayoutEffect(() => {
    document.documentElement.lang = locale
  }, [locale])
}
