import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { toTimeText } from '../../core/format/clock'
import { MINUTE } from '../../core/format/day'
import { formatRupiah } from '../../core/format/money'
import { useNavigate, useRouteParams } from '../../core/routes/navigate'
import { useUserId } from '../../core/shop/app-store'
import { ARENA_REFUSALS } from '../../editions/arena/arena-error'
import type { ArenaPackage, ArenaStation, PlaySession } from '../../editions/arena/arena-types'
import { ratesCaption, stepText } from '../../editions/arena/billing/play-texts'
import { useBillingRule } from '../../editions/arena/billing/use-billing-rule'
import { durationText } from '../../editions/arena/sale/play-duration'
import { startSession } from '../../editions/arena/sessions/play-store'
import { type PlayerDraft, PlayerFields, playerOf } from '../../editions/arena/sessions/player-fields'
import { getSession } from '../../editions/arena/sessions/session-store'
import { listPackages } from '../../editions/arena/stations/package-store'
import { packagesFor } from '../../editions/arena/stations/station-rules'
import { listFreeStations } from '../../editions/arena/stations/station-store'
import { useT } from '../../i18n/use-t'
import { useNow } from '../../platform/use-now'
import { ChipGroup } from '../../ui/controls/chips'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Notice } from '../../ui/feedback/notice'
import { Field } from '../../ui/fields/field'
import type { Form } from '../../ui/fields/use-form'
import { FormPage } from '../../ui/page/form-page'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'

/** Begins play on a free station, for a walk-in or for a reservation. Nothing is paid here. */
export function StartScreen() {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const { stationId, reservationId = null } = useRouteParams('arena/start')
  const userId = useUserId()
  const rule = useBillingRule()
  const offer = useFocusLoad(loadOffer, reservationId)

  return (
    <LoadedPage load={offer} skeleton={[48, 120]}>
      {(loaded) => {
        const { stations, reservation } = loaded
        const first = stations.find(({ id }) => id === stationId) ?? stations[0]
        if (!first) {
          return (
            <Screen edges={['bottom']}>
              <EmptyState art="clock" title={t('arena.noFree')} />
            </Screen>
          )
        }
        return (
          <FormPage<StartDraft>
            start={{
              stationId: first.id,
              packageId: '',
              customer: null,
              name: reservation?.customerName ?? '',
            }}
            saveLabel={t('arena.startButton')}
            refusals={[ARENA_REFUSALS]}
            onSave={async (draft) => {
              const id = await startSession(db, {
                stationId: draft.stationId,
                pkg: choiceOf(loaded, draft).pkg,
                ...playerOf(draft),
                reservationId: reservation?.status === 'RESERVED' ? reservation.id : null,
                rule,
                userId,
              })
              navigate.replace('arena/[id]', { id })
            }}
          >
            {(form) => <StartFields form={form} offer={loaded} />}
          </FormPage>
        )
      }}
    </LoadedPage>
  )
}

interface StartDraft extends PlayerDraft {
  stationId: string
  /** Empty for open play. */
  packageId: string
}

interface Offer {
  /** The free ones. */
  stations: ArenaStation[]
  packages: ArenaPackage[]
  reservation: PlaySession | null
}

function StartFields({ form, offer }: { form: Form<StartDraft>; offer: Offer }) {
  const t = useT()
  const { step } = useBillingRule()
  const { station, offered, pkg } = choiceOf(offer, form.draft)
  const now = useNow(pkg ? MINUTE : null)
  return (
    <>
      {offer.reservation && <ReservationNote reservation={offer.reservation} />}
      <Field label={t('arena.station')}>
        <ChipGroup
          options={offer.stations.map(({ id, name }) => ({ value: id, label: name }))}
          {...form.choice('stationId')}
        />
        {station && (
          <AppText variant="caption" tone="secondary">
            {ratesCaption(t, station)}
          </AppText>
        )}
      </Field>
      <Field label={t('arena.mode')}>
        <ChipGroup
          options={[
            { value: '', label: t('arena.open') },
            ...offered.map(({ id, name, price }) => ({
              value: id,
              label: `${name} · ${formatRupiah(price)}`,
            })),
          ]}
          {...form.choice('packageId')}
          value={pkg?.id ?? ''}
        />
        <AppText variant="caption" tone="secondary">
          {pkg
            ? t('arena.packageHint', {
                duration: durationText(pkg.minutes),
                time: toTimeText(now + pkg.minutes * MINUTE),
              })
            : t('arena.openHint', { step: stepText(t, step) })}
        </AppText>
      </Field>
      <PlayerFields
        customer={form.choice('customer')}
        name={form.text('name')}
        nameHint={t('common.optional')}
      />
    </>
  )
}

function ReservationNote({ reservation: { customerName, deposit } }: { reservation: PlaySession }) {
  const t = useT()
  const whose = t('arena.fromReservation', { name: customerName ?? t('arena.walkIn') })
  const text = deposit > 0 ? `${whose} · ${t('arena.dp', { amount: formatRupiah(deposit) })}` : whose
  return <Notice tone="accent" icon="calendar-outline" text={text} />
}

/** A package that the chosen station does not offer counts as open play. */
function choiceOf({ stations, packages }: Offer, draft: StartDraft) {
  const station = stations.find(({ id }) => id === draft.stationId)
  const offered = station ? packagesFor(packages, station) : []
  return { station, offered, pkg: offered.find(({ id }) => id === draft.packageId) ?? null }
}

async function loadOffer(db: Statements, reservationId: string | null): Promise<Offer> {
  const [stations, packages, reservation] = await Promise.all([
    listFreeStations(db),
    listPackages(db),
    reservationId ? getSession(db, reservationId) : null,
  ])
  return { stations, packages, reservation }
}
