import type { ReactNode } from 'react'
import { Loaded, type LoadedProps } from '../feedback/loaded'
import { Screen } from './screen'

/** `Loaded` for a whole page: its content is the `Screen` or the `FormPage`. */
export function LoadedPage<Data>(props: Omit<LoadedProps<Data>, 'frame' | 'keepEarlier'>) {
  return <Loaded {...props} frame={asPage} />
}

const asPage = (standIn: ReactNode) => <Screen edges={['bottom']}>{standIn}</Screen>
