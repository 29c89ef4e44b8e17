/*
 * Shows a tenancy with its tenant, deposit and bills, and offers the actions that apply while it
 * is running. The contract and the vacant rooms are loaded together and handed to the cards and
 * panels below. Changing the rent or the room happens in a panel on this page, and checking out on
 * a page of its own. An ended contract keeps its cards and bills but loses the buttons and panels.
 */
import type { Statements } from '../../../core/database/database'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useNavigate, useRecordId } from '../../../core/routes/navigate'
import { BillRow } from '../../../editions/kos/bills/bill-row'
import { loadTenancy } from '../../../editions/kos/contracts/load-tenancy'
import { listVacantRooms } from '../../../editions/kos/rooms/room-store'
import { usePanels } from '../../../editions/kos/use-panels'
import { useT } from '../../../i18n/use-t'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Button } from '../../../ui/controls/button'
import { ButtonRow } from '../../../ui/controls/button-row'
import { LoadedPage } from '../../../ui/page/loaded-page'
import { Screen } from '../../../ui/page/screen'
import { DepositCard, TenantCard } from './_contract/contract-cards'
import { MovePanel, PricePanel } from './_contract/contract-panels'

/**
 * Only one of these can be open, since the panels share a single `open` value; opening one takes
 * the place of the other.
 */
type Panel = 'price' | 'move'

/** One tenancy with its deposit and its bills; while it runs, the way to another rent, another room or out. */
export function KosContractScreen() {
  const t = useT()
  const navigate = useNavigate()
  const tenancy = useFocusLoad(loadContractPage, useRecordId())
  const panels = usePanels<Panel>()
  const { open, toggle } = panels
  // Spread into both panels, which thereby get the same way to refresh the page and to fold
  // themselves up. The reload covers the vacant rooms too, so after a move the room list is as
  // current as the contract.
  const owner = { reload: tenancy.reload, onClose: panels.close }

  // The `status` test stands twice, around the panels and again around the check-out button,
  // because the bills are listed between them. A further status that should allow changes has to
  // be added in both places.
  return (
    <LoadedPage load={tenancy} skeleton={[140, 84]} notFound={t('kos.notFound')}>
      {({ contract, bills, now, vacantRooms }) => (
        <Screen scroll edges={['bottom']}>
          <TenantCard contract={contract} now={now} />
          <DepositCard contract={contract} bills={bills} now={now} />
          {contract.status === 'ACTIVE' && (
            <>
              <ButtonRow>
                <Button label={t('kos.contract.changePrice')} variant="secondary" onPress={toggle('price')} />
                <Button label={t('kos.contract.move')} variant="secondary" onPress={toggle('move')} />
              </ButtonRow>
              {panels.frame(
                <>
                  {open === 'price' && <PricePanel contract={contract} now={now} {...owner} />}
                  {open === 'move' && (
                    <MovePanel contract={contract} now={now} rooms={vacantRooms} {...owner} />
                  )}
                </>,
              )}
            </>
          )}
          <SectionTitle
            title={t('kos.contract.bills')}
            body={bills.length === 0 ? t('kos.contract.noBills') : undefined}
          />
          {bills.map((bill) => (
            <BillRow key={bill.id} bill={bill} now={now} showTenant={false} />
          ))}
          {contract.status === 'ACTIVE' && (
            <Button
              label={t('kos.checkout.title')}
              icon="log-out-outline"
              variant="danger"
              onPress={() => navigate.push('kos/checkout/[id]', { id: contract.id })}
            />
          )}
        </Screen>
      )}
    </LoadedPage>
  )
}

async function loadContractPage(db: Statements, id: string | null) {
  // Neither read needs the other's result, so they start together. The rooms are fetched even when
  // no panel is open, which lets the move panel show its choices at once, without a loading state
  // of its own.
  const [tenancy, vacantRooms] = await Promise.all([loadTenancy(db, id), listVacantRooms(db)])
  // A missing tenancy is passed on as it is, so that the page shows its notFound text rather than
  // an object holding nothing but rooms.
  return tenancy && { ...tenancy, vacantRooms }
}
