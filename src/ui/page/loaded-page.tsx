import { type ReactNode, useEffect } from 'react'
import { useNavigate } from '../../core/routes/navigate'
import { Loaded, type LoadedProps } from '../feedback/loaded'
import { Screen } from './screen'

interface LoadedPageProps<Data> extends Omit<LoadedProps<Data>, 'frame' | 'keepEarlier'> {
  /** Goes back by itself when there is no such record. */
  closesWhenGone?: boolean
}

/** `Loaded` for a whole page: its content is the `Screen` or the `FormPage`. */
export function LoadedPage<Data>({ closesWhenGone = false, ...props }: LoadedPageProps<Data>) {
  return (
    <>
      <Loaded {...props} frame={asPage} />
      {closesWhenGone && props.load.data === null && <GoBack />}
    </>
  )
}

function GoBack() {
  const { back } = useNavigate()
  useEffect(() => back(), [back])
  return null
}

const asPage = (standIn: ReactNode) => <Screen edges={['bottom']}>{standIn}</Screen>
