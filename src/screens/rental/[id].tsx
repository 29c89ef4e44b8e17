/*
 * Shows one rental and is the single place through which its writes pass. The loader hands out the
 * rental together with the moment it was read, and the facts and actions both judge lateness by
 * that moment. The actions and the extension form give their writes to `change`, which runs them,
 * reloads the page and closes the form.
 */
import { useState } from 'react'
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useRouteParams } from '../../core/routes/navigate'
import { RentalError } from '../../editions/rental/rentals/rental-record'
import { getRental } from '../../editions/rental/rentals/rental-store'
import { useT } from '../../i18n/use-t'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { ErrorText } from '../../ui/text/error-text'
import { RentalActions } from './_id/rental-actions'
import { RentalExtend } from './_id/rental-extend'
import { RentalFacts } from './_id/rental-facts'

/** One rental with all that its status allows. Whatever follows the clock is as of the last load. */
export function RentalDetailScreen() {
  const t = useT()
  const { id = '' } = useRouteParams('rental/[id]')
  const page = useFocusLoad(loadRental, id)
  const [isExtending, setExtending] = useState(false)
  // Set when a write was refused because the rental had changed; it lasts until the next write
  // begins.
  const [wasOvertaken, setOvertaken] = useState(false)

  /** A rental that was changed elsewhere is shown as it is now, with a word why. */
  const change = async (write: () => Promise<unknown>) => {
    setOvertaken(false)
    await write().catch((error: unknown) => {
      // Only a RentalError without availability is absorbed here. One that carries availability,
      // or any other error, goes on to the caller and skips the reload and the closing below, so
      // the extension form stays open with what was typed.
      if (!(error instanceof RentalError) || error.availability) throw error
      setOvertaken(true)
    })
    // Reached after a refused write too, as the page is then known to be out of date.
    await page.reload()
    setExtending(false)
  }

  return (
    <LoadedPage load={page} skeleton={[110, 180]} notFound={t('rental.notFound')}>
      {({ rental, now }) => {
        // An overtaken rental keeps its footer even when canceled or expired, as the message
        // explaining the change stands there.
        const hasActions = rental.status !== 'CANCELED' && rental.status !== 'EXPIRED'
        const footer = (hasActions || wasOvertaken) && (
          <>
            <ErrorText text={wasOvertaken ? t('rental.error.changed') : null} />
            <RentalActions
              rental={rental}
              now={now}
              change={change}
              onExtend={isExtending ? null : () => setExtending(true)}
            />
          </>
        )
        return (
          <Screen scroll edges={['bottom']} footer={footer}>
            <RentalFacts rental={rental} now={now} />
            {isExtending && rental.status === 'PICKED_UP' && (
              <RentalExtend rental={rental} change={change} onCancel={() => setExtending(false)} />
            )}
          </Screen>
        )
      }}
    </LoadedPage>
  )
}

async function loadRental(db: Statements, id: string) {
  const rental = await getRental(db, id)
  // A rental that was not found is passed on as it came, without a time, so the page can say so.
  return rental && { rental, now: Date.now() }
}
