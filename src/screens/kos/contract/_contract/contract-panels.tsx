/*
 * Holds the two forms that change a running tenancy: a new rent from a given date, and a move to
 * another room with or without a new rent. Each keeps its input as text in an `ActionPanel` draft.
 * That draft is turned into numbers twice through the same function, once to decide whether saving
 * is allowed and once to save, so the two steps judge the input by the same rule.
 */
import { useDatabase } from '../../../../core/database/database-context'
import { parseIsoDate, toIsoDate } from '../../../../core/format/dates'
import { formatRupiah, parseRupiah } from '../../../../core/format/money'
import { ActionPanel, type PanelOwner } from '../../../../editions/kos/action-panel'
import { nextAnchorAfter } from '../../../../editions/kos/billing/calendar'
import { rateFor } from '../../../../editions/kos/billing/periods'
import type { Tenancy } from '../../../../editions/kos/contracts/load-tenancy'
import { changeRate, moveRoom } from '../../../../editions/kos/contracts/tenancy-store'
import type { KosRoom } from '../../../../editions/kos/rooms/room-store'
import { useT } from '../../../../i18n/use-t'
import { ChipGroup } from '../../../../ui/controls/chips'
import { SwitchRow } from '../../../../ui/controls/switch-row'
import { Notice } from '../../../../ui/feedback/notice'
import { DateField } from '../../../../ui/fields/date-field'
import { MoneyField } from '../../../../ui/fields/money-field'

type PanelProps = PanelOwner & Omit<Tenancy, 'bills'>

interface PriceDraft {
  amount: string
  from: string
}

/**
 * `contract` and `now` are taken out of the props first; what is left belongs to the panel's owner
 * and goes to `ActionPanel` unchanged.
 */
export function PricePanel({ contract, now, ...owner }: PanelProps) {
  const t = useT()
  const db = useDatabase()
  return (
    <ActionPanel
      {...owner}
      start={priceDraft({ contract, now })}
      saveLabel={t('common.save')}
      isReady={(draft) => priceOf(draft) !== null}
      onSave={(draft) => {
        const price = priceOf(draft)
        // `priceOf` gives an object or null, so this test stops only an unreadable draft. A price
        // of 0 is inside an object and would still be passed on.
        return price && changeRate(db, { contractId: contract.id, ...price })
      }}
    >
      {(form) => <PriceFields draft={form.draft} onChange={form.set} />}
    </ActionPanel>
  )
}

/**
 * Picking a room also writes that room's monthly price into the draft, even while the present rent
 * is being kept. The fields are hidden then, but show that price as soon as the switch is turned
 * off.
 */
export function MovePanel({ contract, now, rooms, ...owner }: PanelProps & { rooms: readonly KosRoom[] }) {
  const t = useT()
  const db = useDatabase()
  const roomOf = (roomId: string) => rooms.find(({ id }) => id === roomId)
  // Keeping the rent yields a null amount starting `now` and ignores the hidden price fields, so a
  // bad date left in them can't block the move. Otherwise the draft has to parse, and null means
  // it isn't ready.
  const termsOf = (draft: PriceDraft & { keepsPrice: boolean }) =>
    draft.keepsPrice ? { amount: null, from: now } : priceOf(draft)
  const [first] = rooms
  // The draft below starts on the first room's id, so an empty list has to leave here. The hooks
  // are above this return because React needs them called in the same order on each render.
  if (!first) return <Notice icon="key-outline" text={t('kos.checkin.noRooms')} />
  return (
    <ActionPanel
      {...owner}
      start={{ ...priceDraft({ contract, now }), roomId: first.id, keepsPrice: true }}
      saveLabel={t('kos.contract.moveConfirm')}
      isReady={(draft) => roomOf(draft.roomId) !== undefined && termsOf(draft) !== null}
      onSave={(draft) => {
        const terms = termsOf(draft)
        return terms && moveRoom(db, { contractId: contract.id, roomId: draft.roomId, ...terms })
      }}
    >
      {(form) => (
        <>
          <ChipGroup
            options={rooms.map(({ id, name }) => ({ value: id, label: name }))}
            value={form.draft.roomId}
            onChange={(roomId) => form.set({ roomId, amount: String(roomOf(roomId)?.monthlyPrice ?? '') })}
          />
          <SwitchRow
            label={t('kos.contract.keepPrice')}
            body={t('kos.contract.keepPriceBody', { amount: formatRupiah(rateFor(contract.rates, now)) })}
            {...form.choice('keepsPrice')}
          />
          {!form.draft.keepsPrice && <PriceFields draft={form.draft} onChange={form.set} />}
        </>
      )}
    </ActionPanel>
  )
}

function PriceFields({
  draft,
  onChange,
}: {
  draft: PriceDraft
  /**
   * Receives just the field that changed, which lets both panels share these inputs although the
   * move draft has more fields.
   */
  onChange: (change: Partial<PriceDraft>) => void
}) {
  const t = useT()
  return (
    <>
      <MoneyField
        label={t('kos.contract.newPrice')}
        value={draft.amount}
        onChangeValue={(amount) => onChange({ amount })}
      />
      <DateField
        label={t('kos.contract.from')}
        hint={t('kos.contract.fromHint')}
        value={draft.from}
        onChangeText={(from) => onChange({ from })}
        error={!parseIsoDate(draft.from) && t('kos.dateInvalid')}
      />
    </>
  )
}

/** The present rent, from the next bill on. */
const priceDraft = ({ contract, now }: Omit<Tenancy, 'bills'>): PriceDraft => ({
  amount: String(rateFor(contract.rates, now)),
  from: toIsoDate(new Date(nextAnchorAfter(now, contract.billingDay))),
})

/**
 * Both parts must be readable, or the whole draft counts as null. The amount is compared with null
 * rather than tested for truth, so 0 is kept as a number; the date becomes milliseconds, as `now`
 * is.
 */
function priceOf(draft: PriceDraft): { amount: number; from: number } | null {
  const amount = parseRupiah(draft.amount)
  const from = parseIsoDate(draft.from)
  return amount === null || !from ? null : { amount, from: from.getTime() }
}
