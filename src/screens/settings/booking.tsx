import { useState } from 'react'
import { useDatabase } from '../../core/database/database-context'
import { resolveBookingMode, type StrandedRecords, strandedRecords } from '../../core/edition/booking-mode'
import { hasFeature } from '../../core/edition/features'
import { formatRupiah } from '../../core/format/money'
import { useAppStore } from '../../core/shop/app-store'
import type { Translator } from '../../i18n/translate'
import { useTermT } from '../../i18n/use-t'
import { ConfirmDialog } from '../../ui/overlays/confirm-dialog'
import { FormPage } from '../../ui/page/form-page'
import { type BookingDraft, bookingDraftOf, bookingSettingsOf, wrongNumbers } from './_booking/booking-draft'
import { BookingFields } from './_booking/booking-fields'
import { countOpenRecords } from './_booking/open-records-store'

/** The working rules of the trades that serve, rent out or deliver; each sees its own sections. */
export function BookingSettingsScreen() {
  const t = useTermT()
  const db = useDatabase()
  const settings = useAppStore((state) => state.settings)
  const updateSettings = useAppStore((state) => state.updateSettings)
  const [question, setQuestion] = useState<{
    stranded: StrandedRecords
    resolve(agrees: boolean): void
  } | null>(null)
  const answer = (agrees: boolean) => {
    question?.resolve(agrees)
    setQuestion(null)
  }

  const mayLeaveMode = async ({ bookingMode }: BookingDraft) => {
    if (!hasFeature('services')) return true
    const stranded = strandedRecords(
      resolveBookingMode(settings.bookingMode),
      bookingMode,
      await countOpenRecords(db),
    )
    return !stranded || new Promise<boolean>((resolve) => setQuestion({ stranded, resolve }))
  }

  return (
    <>
      <FormPage
        staysOpen
        start={bookingDraftOf(settings)}
        check={(draft) => Object.fromEntries(wrongNumbers(draft).map(({ name, text }) => [name, t(text)]))}
        onSave={async (draft, refuse) =>
          (await mayLeaveMode(draft)) ? updateSettings(db, bookingSettingsOf(draft)) : refuse({})
        }
      >
        {(form) => <BookingFields form={form} />}
      </FormPage>
      <ConfirmDialog
        visible={question !== null}
        title={t('booking.leave.title')}
        message={question ? strandedText(question.stranded, t) : ''}
        confirmLabel={t('booking.leave.confirm')}
        onConfirm={() => answer(true)}
        onCancel={() => answer(false)}
      />
    </>
  )
}

function strandedText(stranded: StrandedRecords, t: Translator): string {
  const lines = (['queue', 'appointments', 'sessions', 'workOrders'] as const)
    .filter((kind) => stranded[kind] > 0)
    .map((kind) => t(`booking.leave.${kind}`, { count: stranded[kind] }))
  if (stranded.depositHeld > 0)
    lines.push(t('booking.leave.deposit', { amount: formatRupiah(stranded.depositHeld) }))
  return [...lines, '', t('booking.leave.body')].join('\n')
}
