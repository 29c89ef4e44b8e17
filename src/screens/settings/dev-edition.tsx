import { useState } from 'react'
import { deleteAutoBackups } from '../../backup/backup-folder'
import { useDatabase } from '../../core/database/database-context'
import { clearShopData, eraseLocalData } from '../../core/database/wipe'
import { EDITION_SWITCHER } from '../../core/edition/build-constants'
import { writeDevEdition } from '../../core/edition/dev-edition'
import { EDITION, EDITION_IDS, EDITIONS, type EditionId } from '../../core/edition/editions'
import { ListRow, ListSection } from '../../ui/lists/list-rows'
import { ConfirmDialog } from '../../ui/overlays/confirm-dialog'
import { Screen } from '../../ui/page/screen'
import { AppText } from '../../ui/text/app-text'

type Clearing = 'clear' | 'erase'

// Only developers read this page, so it has no translations.
const QUESTIONS: Readonly<Record<Clearing, { title: string; message: string; confirmLabel: string }>> = {
  clear: {
    title: 'Clear shop data?',
    message:
      'Products, sales, customers, tables, sessions and the rest are deleted. The owner PIN and shop settings stay. The app restarts. This cannot be undone.',
    confirmLabel: 'Clear data',
  },
  erase: {
    title: 'Erase everything?',
    message:
      'Every shop, product, sale and setting on this phone is deleted and the app restarts at onboarding. This cannot be undone.',
    confirmLabel: 'Erase everything',
  },
}

/** Runs the app as another edition, or with an empty shop. */
export function DevEditionScreen() {
  const db = useDatabase()
  const [clearing, setClearing] = useState<Clearing>('clear')
  const [isAsking, setIsAsking] = useState(false)
  if (!EDITION_SWITCHER) return null

  const ask = (kind: Clearing) => {
    setClearing(kind)
    setIsAsking(true)
  }
  async function wipe() {
    await (clearing === 'erase' ? eraseLocalData(db) : clearShopData(db))
    // They are locked with a code that is gone now.
    if (clearing === 'erase') await deleteAutoBackups()
    location.reload()
  }
  return (
    <Screen scroll edges={['bottom']}>
      <AppText variant="caption" tone="muted">
        Dev builds only. Picking an edition reloads the app as that edition; your data stays.
      </AppText>
      <ListSection title="Edition">
        {EDITION_IDS.map((id) => (
          <ListRow
            key={id}
            icon={id === EDITION ? 'radio-button-on' : 'radio-button-off'}
            title={EDITIONS[id].appName.replace('Tokova Pocko ', '')}
            badge={id === EDITION ? 'Active' : undefined}
            onPress={id === EDITION ? undefined : () => runAs(id)}
          />
        ))}
      </ListSection>
      <ListSection>
        <ListRow icon="refresh-outline" title="Back to the build's edition" onPress={() => runAs(null)} />
      </ListSection>
      <ListSection>
        <ListRow
          icon="trash-outline"
          tone="danger"
          title="Clear data (keep PIN & shop)"
          onPress={() => ask('clear')}
        />
        <ListRow
          icon="nuclear-outline"
          tone="danger"
          title="Erase everything (onboarding again)"
          onPress={() => ask('erase')}
        />
      </ListSection>
      <AppText variant="caption" tone="muted">
        Clearing deletes products, sales, tables, sessions and the rest but keeps the owner PIN and the shop
        settings, so there is no onboarding again. Erase everything drops every table, like a fresh install.
      </AppText>
      <ConfirmDialog
        visible={isAsking}
        destructive
        {...QUESTIONS[clearing]}
        onConfirm={wipe}
        onCancel={() => setIsAsking(false)}
      />
    </Screen>
  )
}

function runAs(edition: EditionId | null) {
  writeDevEdition(edition)
  location.reload()
}
