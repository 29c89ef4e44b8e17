/*
 * Runs the cash drawer's shift from opening to close. Each load reads the open shift, if there is
 * one, and the closed ones; the page then shows either that shift with its figures or the form to
 * open a new one. Opening, moving cash and closing each end in a reload, so the page follows the
 * database. A close also leaves a card with its figures and starts a backup in the background.
 */
import { useState } from 'react'
import { runAutoBackupIfDue } from '../backup/auto-backup'
import { shareBackupDue } from '../backup/backup-schedule'
import type { Statements } from '../core/database/database'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { formatRupiah } from '../core/format/money'
import { holdSettings, useAppStore } from '../core/shop/app-store'
import { useDates } from '../i18n/use-dates'
import { useT } from '../i18n/use-t'
import { isShiftStale, type ShiftFigures } from '../sales/shifts/drawer-reconciliation'
import {
  type DrawerMovementType,
  getOpenShift,
  listClosedShifts,
  listMovements,
  shiftFigures,
} from '../sales/shifts/shift-store'
import { HeroCard } from '../ui/cards/hero-card'
import { Button } from '../ui/controls/button'
import { ButtonRow } from '../ui/controls/button-row'
import { Notice } from '../ui/feedback/notice'
import { LoadedPage } from '../ui/page/loaded-page'
import { Screen } from '../ui/page/screen'
import { ClosedCard } from './_shift/closed-card'
import { CloseForm, MovementForm, OpenForm } from './_shift/shift-forms'
import { FigureLines, MovementLines, ShiftHistory } from './_shift/shift-lines'

/** The cash drawer: opened with its float, watched, counted and closed. */
export function ShiftScreen() {
  const db = useDatabase()
  const drawer = useFocusLoad(loadDrawer)
  const [closed, setClosed] = useState<{ figures: ShiftFigures; openedAt: number } | null>(null)
  // The close whose backup was written while none has left the device for a week.
  const [nudgedClose, setNudgedClose] = useState<ShiftFigures | null>(null)

  // Without a backup written there is no time to note and no reason to nudge.
  async function backUp(figures: ShiftFigures) {
    if (!(await runAutoBackupIfDue(db, 0, true))) return
    holdSettings({ lastAutoBackupAt: Date.now() })
    // The backup just written counts under lastAutoBackupAt, while the nudge goes by lastBackupAt,
    // so the one doesn't silence the other. The figures are kept as the mark of this close: a
    // backup that ends after a later close doesn't match that card and adds no nudge to it.
    if (shareBackupDue(useAppStore.getState().settings.lastBackupAt, Date.now())) setNudgedClose(figures)
  }

  // The opening time is passed along because the reload takes the open shift off the page. The
  // card is set before the reload, and the backup isn't awaited, so the close form is done without
  // waiting for it.
  async function onClosed(figures: ShiftFigures, openedAt: number) {
    setClosed({ figures, openedAt })
    await drawer.reload()
    void backUp(figures)
  }

  // The card of the last close goes once a new shift has begun. The reload's promise is returned
  // so that the form can wait for it.
  function onOpened() {
    setClosed(null)
    return drawer.reload()
  }

  return (
    <LoadedPage load={drawer} skeleton={[128, 200]}>
      {({ open, history }) => (
        // Opening and closing each begin at the top of the page.
        <Screen key={open?.shift.id} scroll edges={['bottom']}>
          {closed && <ClosedCard {...closed} hasNudge={nudgedClose === closed.figures} />}
          {open ? (
            <OpenShift {...open} onMoved={drawer.reload} onClosed={onClosed} />
          ) : (
            <OpenForm onOpened={onOpened} />
          )}
          <ShiftHistory shifts={history} />
        </Screen>
      )}
    </LoadedPage>
  )
}

async function loadDrawer(db: Statements) {
  const [open, history] = await Promise.all([loadOpenShift(db), listClosedShifts(db)])
  return { open, history }
}

/**
 * Null when no shift is open. The figures and movements need the shift's id, so they are read
 * after it, side by side. Staleness is worked out at load time and stays as it is until the next
 * load.
 */
async function loadOpenShift(db: Statements) {
  const shift = await getOpenShift(db)
  if (!shift) return null
  const [figures, movements] = await Promise.all([shiftFigures(db, shift.id), listMovements(db, shift.id)])
  return { shift, figures, movements, isStale: isShiftStale(shift.openedAt, Date.now()) }
}

/**
 * Taken from what the loader returns, less its null, so a field added there reaches the component
 * without being listed again here.
 */
type OpenShiftProps = NonNullable<Awaited<ReturnType<typeof loadOpenShift>>> & {
  onMoved: () => Promise<void>
  onClosed: (figures: ShiftFigures, openedAt: number) => Promise<void>
}

function OpenShift({ shift, figures, movements, isStale, onMoved, onClosed }: OpenShiftProps) {
  const t = useT()
  const dates = useDates()
  // One form at a time: null shows the buttons, and any other value hides them all. A shift
  // therefore can't be closed while a pay-in is half typed.
  const [form, setForm] = useState<DrawerMovementType | 'CLOSE' | null>(null)
  const leaveForm = () => setForm(null)
  return (
    <>
      {isStale && <Notice tone="warning" text={t('shift.staleNotice')} />}
      <HeroCard
        label={t('shift.expected')}
        value={formatRupiah(figures.expectedCash)}
        caption={t('shift.openedAt', { time: dates.dayMonthTime(shift.openedAt) })}
      />
      <FigureLines figures={figures} />
      {form === null && (
        <ButtonRow>
          <Button label={t('shift.addPayIn')} variant="secondary" onPress={() => setForm('PAY_IN')} />
          <Button label={t('shift.addPayOut')} variant="secondary" onPress={() => setForm('PAY_OUT')} />
        </ButtonRow>
      )}
      {(form === 'PAY_IN' || form === 'PAY_OUT') && (
        <MovementForm type={form} onMoved={onMoved} onLeave={leaveForm} />
      )}
      <MovementLines movements={movements} />
      {form === 'CLOSE' && (
        <CloseForm
          figures={figures}
          onClosed={(counted) => onClosed(counted, shift.openedAt)}
          onLeave={leaveForm}
        />
      )}
      {form === null && <Button label={t('shift.close')} variant="danger" onPress={() => setForm('CLOSE')} />}
    </>
  )
}
