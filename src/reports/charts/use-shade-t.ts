import { useMemo } from 'react'
import { type Translator, wordingKey } from '../../i18n/translate'
import { useT } from '../../i18n/use-t'
import { useResolvedScheme } from '../../theme/tokens'

/** For a text that calls a colour darker: on a dark page, what there is more of is brighter. */
export function useShadeT(): Translator {
  const t = useT()
  const scheme = useResolvedScheme()
  return useMemo(() => (key, params) => t(wordingKey(key, scheme), params), [t, scheme])
}
