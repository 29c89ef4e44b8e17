/*
 * Shows the open rentals as a list, with the deposits held and the rentals that are due above it
 * and the recent losses below. One load delivers both lists and the moment they were read, and all
 * the cards judge time by that moment. Closing a no-show writes to the database and then reloads
 * the board, so the lists, the deposit sum and the due section change together. The due section is
 * derived from the open list and is not loaded on its own, which is why a due rental appears both
 * there and in the full list.
 */
import { useState } from 'react'
import type { Statements } from '../core/database/database'
import { useDatabase } from '../core/database/database-context'
import { useEveryFocusLoad } from '../core/database/use-focus-load'
import { formatRupiah } from '../core/format/money'
import { joinPresent } from '../core/format/words'
import { useNavigate } from '../core/routes/navigate'
import { useAppStore, useUserId } from '../core/shop/app-store'
import { keptAmount, refundFor, ruleOf } from '../editions/booking/deposits/deposit-rules'
import { RemindButton } from '../editions/rental/reminders/remind-button'
import { depositText } from '../editions/rental/rentals/deposit-text'
import { dueList } from '../editions/rental/rentals/due-list'
import { RentalError, type RentalRecord, rentalTitle } from '../editions/rental/rentals/rental-record'
import { expireRental, listLostRentals, listOpenRentals } from '../editions/rental/rentals/rental-store'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { makeStyles } from '../theme/tokens'
import { SectionTitle } from '../ui/cards/section-title'
import { Button } from '../ui/controls/button'
import { Box, Row } from '../ui/layout/box'
import { Grid } from '../ui/layout/grid'
import { AnimatedNumber } from '../ui/motion/animated-number'
import { ConfirmDialog } from '../ui/overlays/confirm-dialog'
import { ListPage } from '../ui/page/list-page'
import { Icon } from '../ui/pictures/icon'
import { AppText } from '../ui/text/app-text'
import { LostRentalCard, RentalCard } from './_rentals/rental-cards'

/** The board of a rental shop: what needs attention today, all that is open, and what was lost lately. */
export function RentalsScreen() {
  const t = useT()
  const { push } = useNavigate()
  const board = useEveryFocusLoad(loadBoard)
  // Falls back to 0 only while there is no data, when there are no cards to judge by it.
  const now = board.data?.now ?? 0
  // The list's rows are the open rentals alone, so a board with losses but nothing open has no
  // rows. This flag keeps the empty state from showing above the losses in that case.
  const hasLosses = Boolean(board.data?.lost.length)
  return (
    <ListPage
      load={board}
      rowsOf={({ open }) => open}
      above={({ open, lost }) =>
        open.length + lost.length > 0 && (
          <>
            <HeldDeposits amount={open.reduce((sum, { deposit }) => sum + deposit, 0)} />
            <DueRentals open={open} now={now} onClosed={board.reload} />
            {open.length > 0 && <SectionTitle title={t('rental.openTitle')} />}
          </>
        )
      }
      renderRow={(rental) => <RentalCard rental={rental} now={now} />}
      below={({ lost }) =>
        hasLosses && (
          <Box style={LOSSES}>
            <SectionTitle title={t('rental.lostSection')} />
            <Grid max={3}>
              {lost.map((rental) => (
                <LostRentalCard key={rental.id} rental={rental} />
              ))}
            </Grid>
          </Box>
        )
      }
      empty={
        !hasLosses && {
          art: 'rental',
          icon: 'calendar-outline',
          title: t('rental.empty'),
          body: t('rental.emptyBody'),
        }
      }
      footer={<Button label={t('rental.new')} icon="add" onPress={() => push('rental/new', {})} />}
    />
  )
}

/**
 * The two queries do not depend on each other and run together; if either fails, the whole load
 * fails. The time is taken once both are in, and it stays the same across renders until the next
 * load.
 */
async function loadBoard(db: Statements) {
  const [open, lost] = await Promise.all([listOpenRentals(db), listLostRentals(db)])
  return { open, lost, now: Date.now() }
}

/**
 * The amount is the sum of the deposits of open rentals only: 50,000 and 100,000 show as 150,000.
 * With nothing open but some losses, the strip still shows, with 0.
 */
function HeldDeposits({ amount }: { amount: number }) {
  const t = useT()
  return (
    <Row style={useStyles().strip}>
      <Icon name="lock-closed-outline" size={20} />
      <AnimatedNumber
        variant="label"
        value={amount}
        format={(value) => t('rental.heldDeposit', { amount: formatRupiah(value) })}
      />
    </Row>
  )
}

interface DueRentalsProps {
  open: readonly RentalRecord[]
  now: number
  /**
   * Must reload the board; the due list changes only when a new open list comes in.
   */
  onClosed: () => Promise<void>
}

/**
 * Each due rental gets one action: a no-show can be cancelled, and any other due kind gets a
 * reminder button. The dialog sits outside the grid and works on the rental held in state, so a
 * single dialog serves all cards.
 */
function DueRentals({ open, now, onClosed }: DueRentalsProps) {
  const t = useT()
  const db = useDatabase()
  // The same rule feeds the refund on the button, the dialog's message and the write, so the
  // cashier is told the terms that are then applied.
  const rule = ruleOf(useAppStore((state) => state.settings))
  const userId = useUserId()
  // Holds the whole record, since the dialog needs its title, customer and deposit; null means the
  // dialog is closed.
  const [noShow, setNoShow] = useState<RentalRecord | null>(null)
  const due = dueList(open, now)

  // A RentalError counts as done, because the rental is no longer in the state that was shown, and
  // the reload brings the list up to date. Any other error leaves the function before the reload,
  // so the dialog stays open and the cancellation can be tried again.
  const closeNoShow = async (id: string) => {
    await expireRental(db, id, { rule, userId }).catch((error: unknown) => {
      // Closed or picked up elsewhere, as the list is about to show.
      if (!(error instanceof RentalError)) throw error
    })
    // Reloading before the dialog closes keeps the cashier from seeing the old card, with its
    // cancel button, for a moment.
    await onClosed()
    setNoShow(null)
  }
  // Shows what the customer gets back, whereas the dialog's message is given the amount the shop
  // keeps. Both start from keptAmount with the same rule and so agree.
  const refundText = (deposit: number) => formatRupiah(refundFor(deposit, keptAmount(deposit, rule)))

  return (
    <>
      <SectionTitle title={t('rental.dueTitle')} />
      {due.length === 0 && <AppText tone="secondary">{t('rental.dueNone')}</AppText>}
      {due.length > 0 && (
        <Grid max={3}>
          {due.map((rental) => (
            <RentalCard key={rental.id} rental={rental} now={now}>
              {rental.due === 'noshow' ? (
                <Button
                  label={t('rental.cancelNoShow', { amount: refundText(rental.deposit) })}
                  variant="secondary"
                  onPress={() => setNoShow(rental)}
                />
              ) : (
                <RemindButton rental={rental} />
              )}
            </RentalCard>
          ))}
        </Grid>
      )}
      {noShow && (
        <ConfirmDialog
          visible
          destructive
          title={joinPresent([t('rental.expire'), rentalTitle(noShow), noShow.customerName])}
          message={depositText(t, 'RENTAL_EXPIRED', noShow, keptAmount(noShow.deposit, rule))}
          confirmLabel={t('rental.expire')}
          onConfirm={() => closeNoShow(noShow.id)}
          onCancel={() => setNoShow(null)}
        />
      )}
    </>
  )
}

/**
 * Without flexShrink 0, a flex column short of height could squeeze this block.
 */
const LOSSES: Style = { gap: 12, marginTop: 12, flexShrink: 0 }

const useStyles = makeStyles(({ c, r }) => ({
  strip: {
    gap: 12,
    padding: '12px 16px',
    borderRadius: r.md,
    backgroundColor: c.accentSoft,
    color: c.accent,
  },
}))
