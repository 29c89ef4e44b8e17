import { useEffectEvent, useLayoutEffect } from 'react'
import { usePage } from '../../platform/navigation/page'
import { type HeaderButton, usePageHeaderStore } from './page-header-store'

interface OwnHeader {
  /** In the place of the route's title, which stands there while this is missing. */
  title?: string | undefined
  /** The round button at the right end. */
  button?: HeaderButton | false | undefined
}

/** Lets a stacked page set its title and the button in its header. Call it once on a page. */
export function usePageHeader({ title, button }: OwnHeader) {
  const { key } = usePage()
  const { icon, label, onPress } = button || {}
  const press = useEffectEvent(() => onPress?.())
  useLayoutEffect(() => {
    const { setOwn } = usePageHeaderStore.getState()
    setOwn(key, { title, button: icon && label ? { icon, label, onPress: () => press() } : undefined })
    return () => setOwn(key, null)
  }, [key, title, icon, label])
}
