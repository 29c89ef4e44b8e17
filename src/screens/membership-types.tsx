/*
 * Lists the membership tiers with the number of customers in each, and lets them be added, edited
 * and deleted on one page. While memberships are switched off, only a hint with a way to the rules
 * is shown, and nothing is loaded. Tiers and counts are loaded together; writes to tiers go
 * through `changeTiers`, after which the page reloads to show the result. One form below the list
 * serves both new and existing tiers, and is started afresh by a change of its key.
 */
import { useState } from 'react'
import type { Statements } from '../core/database/database'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { formatRupiah } from '../core/format/money'
import { withComma } from '../core/format/numbers'
import { useNavigate } from '../core/routes/navigate'
import { useAppStore } from '../core/shop/app-store'
import type { MembershipTier } from '../customers/membership/loyalty-rules'
import { TierChip } from '../customers/membership/member-badges'
import { membershipFrom, SAMPLE_TIERS, tierColorOf } from '../customers/membership/membership-rules'
import { tierCounts } from '../customers/membership/membership-store'
import { changeTiers, createTier, deleteTierWithin, listTiers } from '../customers/membership/tier-store'
import { useT } from '../i18n/use-t'
import type { Style } from '../theme/style'
import { Card } from '../ui/cards/card'
import { STRIPED, Stripe } from '../ui/cards/stripe'
import { Button } from '../ui/controls/button'
import { ButtonRow } from '../ui/controls/button-row'
import { EmptyState } from '../ui/feedback/empty-state'
import { useLeaveForm } from '../ui/fields/use-unsaved'
import { Box } from '../ui/layout/box'
import { Grid } from '../ui/layout/grid'
import { CONTENT_MAX_WIDTH } from '../ui/layout/layout'
import { DeleteButton } from '../ui/overlays/delete-button'
import { LoadedPage } from '../ui/page/loaded-page'
import { Screen } from '../ui/page/screen'
import { AppText } from '../ui/text/app-text'
import { TierForm } from './_membership-types/tier-form'

/** The tiers that members can be in, and the discount of each. */
export function MembershipTypesScreen() {
  const t = useT()
  const navigate = useNavigate()
  // The selector works out the membership rules from the settings but hands on only whether they
  // are on. `Tiers` is a component of its own, so its load and form state begin only when it is
  // shown.
  const isOn = useAppStore(({ settings }) => membershipFrom(settings).enabled)
  const openRules = () => navigate.push('settings/membership')
  if (isOn) return <Tiers onOpenRules={openRules} />
  return (
    <Screen edges={['bottom']}>
      <EmptyState
        art="coupons"
        title={t('mt.off')}
        body={t('mt.offBody')}
        action={<Button label={t('mt.offAction')} variant="secondary" onPress={openRules} />}
      />
    </Screen>
  )
}

function Tiers({ onOpenRules }: { onOpenRules: () => void }) {
  const t = useT()
  const db = useDatabase()
  const load = useFocusLoad(loadTiers)
  // Each round is a form of its own, which starts from its tier or empty.
  const [form, setForm] = useState<{ tier: MembershipTier | null; round: number }>({ tier: null, round: 0 })
  // Edit on a card goes through `leaveForm`, which is handed the change of tier as a callback.
  // Closing the form and deleting its tier call `edit` directly.
  const leaveForm = useLeaveForm()
  // The round is the form's key, so raising it makes React drop the old form with what was typed.
  // Editing the same tier twice goes from round 0 to 1 to 2, and the form starts anew both times;
  // with the tier's id as key, the second time would change nothing.
  const edit = (tier: MembershipTier | null) => setForm(({ round }) => ({ tier, round: round + 1 }))

  // Offered only while there are no tiers. The samples are created one after another within a
  // single `changeTiers` call, and `grade: 0` stands after the spread so that it replaces any
  // grade a sample brings.
  async function addSamples() {
    await changeTiers(db, async (tx) => {
      for (const sample of SAMPLE_TIERS) await createTier(tx, { ...sample, grade: 0 })
    })
    await load.reload()
  }

  async function remove(id: string) {
    await changeTiers(db, (tx) => deleteTierWithin(tx, id))
    // A form that still held the deleted tier would go on editing something that is gone, so it
    // becomes an empty one. A form with another tier, or a new one, keeps what was typed.
    if (form.tier?.id === id) edit(null)
    await load.reload()
  }

  return (
    <LoadedPage load={load}>
      {({ tiers, counts }) => (
        <Screen scroll edges={['bottom']}>
          <Box style={COLUMN}>
            <AppText tone="secondary">{t('ms.tiersBody')}</AppText>
            <Button label={t('mt.pointsRules')} variant="ghost" onPress={onOpenRules} />
            {tiers.length === 0 && (
              <Button label={t('ms.sampleTiers')} variant="secondary" onPress={addSamples} />
            )}
          </Box>
          {tiers.length > 0 && (
            <Grid min={380} gap={16}>
              {tiers.map((tier) => (
                <TierCard
                  key={tier.id}
                  tier={tier}
                  count={counts.get(tier.id) ?? 0}
                  onEdit={() => leaveForm(() => edit(tier))}
                  onDelete={() => remove(tier.id)}
                />
              ))}
            </Grid>
          )}
          <Box style={COLUMN}>
            <TierForm key={form.round} tier={form.tier} onSaved={load.reload} onClose={() => edit(null)} />
          </Box>
        </Screen>
      )}
    </LoadedPage>
  )
}

/**
 * Both reads must succeed: if either fails, the whole load fails, so the page never shows tiers
 * with missing counts. A tier that has no entry in `counts` is shown with 0 customers.
 */
async function loadTiers(db: Statements) {
  const [tiers, counts] = await Promise.all([listTiers(db), tierCounts(db)])
  return { tiers, counts }
}

interface TierCardProps {
  tier: MembershipTier
  /** Of its customers. */
  count: number
  onEdit: () => void
  /**
   * The promise settles after the delete and the reload, so that whoever awaits it also waits for
   * the fresh list.
   */
  onDelete: () => Promise<void>
}

function TierCard({
  tier: { name, color, minSpend, discountPercent },
  count,
  onEdit,
  onDelete,
}: TierCardProps) {
  const t = useT()
  // Both texts get the same terms. With a `minSpend` of 0 the 'ms.tierRowManual' text is chosen,
  // since there is no amount to reach; with 500000 it is 'ms.tierRow'.
  const terms = { spend: formatRupiah(minSpend), discount: withComma(discountPercent) }
  return (
    <Card style={STRIPED}>
      <Stripe tone={tierColorOf(color)} />
      <Box style={TEXTS}>
        <TierChip name={name} color={color} />
        <AppText variant="caption" tone="secondary">
          {t(minSpend > 0 ? 'ms.tierRow' : 'ms.tierRowManual', terms)}
        </AppText>
        <AppText variant="caption" tone="muted">
          {t('mt.customers', { count })}
        </AppText>
      </Box>
      <ButtonRow>
        <Button label={t('common.edit')} variant="secondary" accessibilityHint={name} onPress={onEdit} />
        <DeleteButton
          label={t('common.delete')}
          message={t('ms.deleteConfirm', { name })}
          onDelete={onDelete}
        />
      </ButtonRow>
    </Card>
  )
}

const COLUMN: Style = { maxWidth: CONTENT_MAX_WIDTH, gap: 8 }
const TEXTS: Style = { flex: 1, gap: 4 }
