import { useState } from 'react'
import type { Statements } from '../../../core/database/database'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useToday } from '../../../core/format/use-today'
import { useRouteParams } from '../../../core/routes/navigate'
import { getRental } from '../../../editions/rental/rentals/rental-store'
import { useT } from '../../../i18n/use-t'
import { EmptyState } from '../../../ui/feedback/empty-state'
import { LoadedPage } from '../../../ui/page/loaded-page'
import { Screen } from '../../../ui/page/screen'
import { useSaleAtHand } from '../../frame/sale-at-hand'
import { ReturnForm } from './_id/return-form'

/** Settles a rental that has come back. */
export function RentalReturnScreen() {
  const t = useT()
  const { id = '' } = useRouteParams('rental/return/[id]')
  const page = useFocusLoad(loadReturn, id)
  useSaleAtHand()
  const today = useToday()
  // Looking the item over must not make it late, and what is stored is what was shown. A page that was left open
  // since yesterday is another matter.
  const [returnedAt, setReturnedAt] = useState(() => Date.now())
  if (returnedAt < today) setReturnedAt(Date.now())
  return (
    <LoadedPage load={page} skeleton={[110, 180]}>
      {({ rental }) => {
        if (rental?.status === 'PICKED_UP')
          return <ReturnForm rental={rental} returnedAt={returnedAt} onOvertaken={page.reload} />
        return (
          <Screen edges={['bottom']}>
            <EmptyState
              art="clock"
              title={t(rental?.status === 'RESERVED' ? 'rental.notPickedUp' : 'rental.closed')}
            />
          </Screen>
        )
      }}
    </LoadedPage>
  )
}

const loadReturn = async (db: Statements, id: string) => ({ rental: await getRental(db, id) })
