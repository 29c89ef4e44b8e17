/*
 * Shows what the manifest of a chosen backup says, its shop, date and counts, and below that
 * whatever the caller passes in for unlocking it. It only displays; nothing is restored from here.
 */
import type { ReactNode } from 'react'
import type { BackupMeta } from '../../backup/format/manifest'
import { useIsSetupDone } from '../../core/shop/app-store'
import { useDates } from '../../i18n/use-dates'
import { useT } from '../../i18n/use-t'
import { Card } from '../../ui/cards/card'
import { KeyValueRow } from '../../ui/cards/key-value-row'
import { SectionTitle } from '../../ui/cards/section-title'
import { Notice } from '../../ui/feedback/notice'
import { AppText } from '../../ui/text/app-text'

interface BackupPreviewProps {
  name: string
  manifest: BackupMeta
  /** The way to unlock it. */
  children: ReactNode
}

/** What a file tells of itself before it is unlocked. */
export function BackupPreview({ name, manifest, children }: BackupPreviewProps) {
  const t = useT()
  const dates = useDates()
  // The warning that data will be replaced appears only where a shop is already set up.
  const isSetupDone = useIsSetupDone()
  // An empty shop name or a missing date is shown as a dash, so both rows keep their place.
  return (
    <Card>
      <AppText variant="caption" tone="muted" numberOfLines={2}>
        {name}
      </AppText>
      <SectionTitle title={t('restore.preview')} />
      <KeyValueRow label={t('restore.shop')} value={manifest.shopName || '—'} />
      <KeyValueRow
        label={t('restore.date')}
        value={manifest.createdAt ? dates.longDateTime(manifest.createdAt) : '—'}
      />
      <AppText tone="secondary">{t('restore.counts', manifest.counts)}</AppText>
      {isSetupDone && <Notice tone="danger" text={t('restore.replaceWarning')} />}
      {children}
    </Card>
  )
}
