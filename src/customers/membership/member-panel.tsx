/*
 * Shows where one customer stands in the shop's loyalty scheme and offers the changes to it.
 * loadMember reads the tiers, the summary and the point entries, and MemberPanel passes that one
 * result to the card, the tier choice, the message button and the folds. These draw from what they
 * are given and keep no copy of it, so a write is followed by member.reload: TierChoice awaits it
 * after storing a tier, PointAdjustment after storing points.
 */
import { useState } from 'react'
import type { Statements } from '../../core/database/database'
import { useDatabase } from '../../core/database/database-context'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah, formatWhole } from '../../core/format/money'
import { withComma } from '../../core/format/numbers'
import { useNavigate } from '../../core/routes/navigate'
import { useAppStore, useCan } from '../../core/shop/app-store'
import { useT } from '../../i18n/use-t'
import type { Style } from '../../theme/style'
import { makeStyles, useTheme } from '../../theme/tokens'
import { Fold } from '../../ui/cards/fold'
import { HeroCard } from '../../ui/cards/hero-card'
import { Button } from '../../ui/controls/button'
import { ChipGroup } from '../../ui/controls/chips'
import { useAction } from '../../ui/controls/use-action'
import { Loaded } from '../../ui/feedback/loaded'
import { Field } from '../../ui/fields/field'
import { AnimatedBar } from '../../ui/motion/animated-bar'
import { AppText } from '../../ui/text/app-text'
import type { CustomerRef } from '../customer-store'
import { WhatsAppButton } from '../whatsapp-button'
import type { MembershipTier } from './loyalty-rules'
import { TierChip } from './member-badges'
import { tierProgress } from './membership-rules'
import { getMemberSummary, type MemberSummary } from './membership-store'
import { pointsMessage } from './membership-texts'
import { PointAdjustment, PointHistory } from './point-folds'
import { listLedger } from './point-ledger-store'
import { listTiers, setCustomerTier } from './tier-store'

/** A customer's points and tier, with all that can be done about them. */
export function MemberPanel({ customer }: { customer: CustomerRef }) {
  const t = useT()
  const member = useFocusLoad(loadMember, customer.id)
  // Kept here and not in the fold, because an adjustment further down has to open the history too.
  const [showsHistory, setShowsHistory] = useState(false)
  return (
    <Loaded load={member} skeleton={[160]}>
      {({ tiers, summary, entries }) => (
        <>
          <MemberCard summary={summary} />
          <TierChoice tiers={tiers} summary={summary} onChanged={member.reload} />
          <PointsMessageButton customer={customer} summary={summary} />
          <Fold
            title={`${t('member.history')} (${entries.length})`}
            isOpen={showsHistory}
            onToggle={setShowsHistory}
          >
            <PointHistory entries={entries} />
          </Fold>
          <PointAdjustment
            customerId={customer.id}
            onAdjusted={() => {
              // Unfolds the history, where the entry just written shows up once the reload is
              // through.
              setShowsHistory(true)
              // Handed back because PointAdjustment awaits it: its action then lasts as long as
              // the reload.
              return member.reload()
            }}
          />
        </>
      )}
    </Loaded>
  )
}

async function loadMember(db: Statements, customerId: string) {
  // Goes first, since the summary needs the tiers; without them getMemberSummary would list them a
  // second time.
  const tiers = await listTiers(db)
  const [summary, entries] = await Promise.all([
    getMemberSummary(db, customerId, tiers),
    listLedger(db, customerId),
  ])
  return { tiers, summary, entries }
}

function MemberCard({ summary: { balance, lifetimeSpend, tier, next } }: { summary: MemberSummary }) {
  const t = useT()
  const styles = useStyles()
  const { onHero } = useTheme()
  // A balance is a sum of signed entries, so the floor of 0 keeps a negative one from getting a
  // worth. At 100 rupiah a point, 120 points are worth 12,000 and -20 points 0, which leaves out
  // the caption.
  const worth = useAppStore(({ settings }) => settings.pointValue) * Math.max(balance, 0)
  // Null when there is neither a next tier nor a current one, as in a shop without tiers; the line
  // below the bar is then left out.
  const standing = next
    ? t('member.toNext', { amount: formatRupiah(next.remaining), tier: next.tier.name })
    : tier && t('member.topTier')
  // The bar measures from the current tier's threshold, not from 0: a spend of 1,250,000 between
  // 500,000 and 2,000,000 fills half of it.
  return (
    <HeroCard
      label={`${t('member.title')} · ${t('member.points')}`}
      value={formatWhole(balance)}
      caption={worth > 0 ? t('member.worth', { value: formatRupiah(worth) }) : undefined}
      trailing={tier && <TierChip name={tier.name} color={tier.color} />}
      figures={[{ label: t('member.spend'), value: formatRupiah(lifetimeSpend) }]}
    >
      {next && (
        <AnimatedBar
          label={next.tier.name}
          value={tierProgress(lifetimeSpend, tier, next.tier)}
          height={10}
          color={onHero}
          trackColor={`color-mix(in srgb, ${onHero} 24%, transparent)`}
          style={BAR}
        />
      )}
      {standing && (
        <AppText variant="caption" style={styles.note}>
          {standing}
        </AppText>
      )}
      {tier && tier.discountPercent > 0 && (
        <AppText variant="caption" style={styles.note}>
          {t('member.discountNote', { percent: withComma(tier.discountPercent) })}
        </AppText>
      )}
    </HeroCard>
  )
}

interface TierChoiceProps {
  tiers: readonly MembershipTier[]
  summary: MemberSummary
  onChanged: () => Promise<void>
}

/**
 * Shows chips when there are tiers, a button to the page for them when there are none and the user
 * may edit the catalog, and otherwise the bare field.
 */
function TierChoice({ tiers, summary: { customerId, assignedTierId }, onChanged }: TierChoiceProps) {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const canCreate = useCan('editCatalog')
  const choose = useAction(async (tierId: string) => {
    // The automatic chip carries no tier id and is passed on as null; effectiveTier then finds no
    // assigned tier and goes by the spend.
    await setCustomerTier(db, customerId, tierId || null)
    // The marked chip follows the loaded summary, not the tap, so the new choice shows after this.
    await onChanged()
  })
  return (
    <Field label={t('member.type')} error={choose.error}>
      {tiers.length > 0 && (
        <>
          <ChipGroup
            scroll
            bleed={16}
            options={[
              { value: '', label: t('member.typeAuto') },
              ...tiers.map(({ id, name }) => ({ value: id, label: name })),
            ]}
            value={assignedTierId ?? ''}
            onChange={choose.run}
          />
          <AppText variant="caption" tone="secondary">
            {t(assignedTierId ? 'member.typeAssignedNote' : 'member.typeAutoNote')}
          </AppText>
        </>
      )}
      {tiers.length === 0 && canCreate && (
        <Button
          label={t('member.typeCreate')}
          variant="secondary"
          onPress={() => navigate.push('membership-types')}
        />
      )}
    </Field>
  )
}

function PointsMessageButton({ customer, summary }: { customer: CustomerRef; summary: MemberSummary }) {
  const t = useT()
  const { shopName, pointValue } = useAppStore(({ settings }) => settings)
  // Without a tier the name is null and the percent 0, and pointsMessage then drops its line about
  // the tier.
  const message = pointsMessage({
    customerName: customer.name.trim(),
    shopName,
    points: summary.balance,
    pointValue,
    tierName: summary.tier?.name ?? null,
    discountPercent: summary.tier?.discountPercent ?? 0,
  })
  return <WhatsAppButton label={t('member.whatsapp')} phone={customer.phone} message={message} />
}

const BAR: Style = { marginBlock: '8px 4px' }

const useStyles = makeStyles(({ c }) => ({ note: { color: c.onHeroMuted } }))
