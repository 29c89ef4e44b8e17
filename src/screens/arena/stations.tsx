/*
 * Lists the stations and packages and holds the billing rule card below them. One load fetches
 * both lists; a tap on a row opens its form by id, and the add buttons open the same forms with
 * 'new' in place of an id. The billing card takes no part in that load: it reads and saves its
 * rule by itself.
 */
import type { Statements } from '../../core/database/database'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import type { ArenaStation } from '../../editions/arena/arena-types'
import { ratesCaption } from '../../editions/arena/billing/play-texts'
import { durationText } from '../../editions/arena/sale/play-duration'
import { listPackages } from '../../editions/arena/stations/package-store'
import { listStations } from '../../editions/arena/stations/station-store'
import { useT } from '../../i18n/use-t'
import { SectionTitle } from '../../ui/cards/section-title'
import { Button } from '../../ui/controls/button'
import { ListRow, ListSection } from '../../ui/lists/list-rows'
import { LoadedPage } from '../../ui/page/loaded-page'
import { Screen } from '../../ui/page/screen'
import { BillingRuleCard } from './_stations/billing-rule-card'

/** The owner's page: stations with their rates, packages, and how time is rounded. */
export function StationsScreen() {
  const t = useT()
  const { push } = useNavigate()
  // Loads on focus, so a station or package changed in its form shows up here on the way back.
  const catalogue = useFocusLoad(loadStationsAndPackages)
  // The route has one form for adding and changing. The add button passes 'new' here, so no record
  // may use that word as its id.
  const openStation = (id: string) => push('arena/station/[id]', { id })
  const openPackage = (id: string) => push('arena/package/[id]', { id })
  return (
    <LoadedPage load={catalogue} skeleton={[200, 120]}>
      {({ stations, packages }) => (
        <Screen scroll edges={['bottom']}>
          {stations.length > 0 && (
            <ListSection title={t('arena.stationsTitle')}>
              {stations.map((station) => (
                <StationRow key={station.id} station={station} onPress={() => openStation(station.id)} />
              ))}
            </ListSection>
          )}
          <Button
            label={t('arena.addStation')}
            variant="secondary"
            icon="add"
            onPress={() => openStation('new')}
          />
          {packages.length > 0 ? (
            <ListSection title={t('arena.packagesTitle')}>
              {packages.map(({ id, name, minutes, price, group }) => (
                <ListRow
                  key={id}
                  icon="timer-outline"
                  title={name}
                  subtitle={[
                    durationText(minutes),
                    formatRupiah(price),
                    group || t('arena.allStations'),
                  ].join(' · ')}
                  onPress={() => openPackage(id)}
                />
              ))}
            </ListSection>
          ) : (
            <SectionTitle title={t('arena.packagesTitle')} body={t('arena.noPackages')} />
          )}
          <Button
            label={t('arena.addPackage')}
            variant="secondary"
            icon="add"
            onPress={() => openPackage('new')}
          />
          <BillingRuleCard />
        </Screen>
      )}
    </LoadedPage>
  )
}

/**
 * Shows a broken station by icon, tone and an added word, so the state does not hang on colour
 * alone. The rates stay visible in both states.
 */
function StationRow({ station, onPress }: { station: ArenaStation; onPress: () => void }) {
  const t = useT()
  // An empty group drops the separator too: a name of A in group B reads "A · B", and without a
  // group just "A".
  const { name, group } = station
  const isBroken = station.status === 'BROKEN'
  // Built once, since the subtitle uses it alone or with the broken label after it.
  const rates = ratesCaption(t, station)
  return (
    <ListRow
      icon={isBroken ? 'construct-outline' : 'game-controller-outline'}
      tone={isBroken ? 'danger' : 'default'}
      title={group ? `${name} · ${group}` : name}
      subtitle={isBroken ? `${rates} · ${t('arena.state.BROKEN')}` : rates}
      onPress={onPress}
    />
  )
}

async function loadStationsAndPackages(db: Statements) {
  // The packages are read after the stations, one query at a time. If either fails the whole load
  // fails, so the page does not show one list without the other.
  return { stations: await listStations(db), packages: await listPackages(db) }
}
