/*
 * Lets a user set the billing step, the minimum and the warning time, and writes them back as one
 * setting. The stored rule fills a draft in which the minutes stay text while they are typed.
 * minutesOf turns that text into numbers on render, for the field errors and the save button, and
 * again on save, so both judge the draft by the same limits.
 */
import { useDatabase } from '../../../core/database/database-context'
import { useAppStore } from '../../../core/shop/app-store'
import {
  BILL_STEPS,
  MOST_MIN_MINUTES,
  MOST_WARN_MINUTES,
  parseRuleMinutes,
  serializeBillingRule,
} from '../../../editions/arena/billing/billing-rule'
import { stepText } from '../../../editions/arena/billing/play-texts'
import { useBillingRule } from '../../../editions/arena/billing/use-billing-rule'
import { useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { SectionTitle } from '../../../ui/cards/section-title'
import { Button } from '../../../ui/controls/button'
import { ChipGroup } from '../../../ui/controls/chips'
import { QuantityField } from '../../../ui/fields/quantity-field'
import { useForm } from '../../../ui/fields/use-form'

/** A new step or minimum holds for the sessions that start afterwards; the warning holds at once. */
export function BillingRuleCard() {
  const t = useT()
  const db = useDatabase()
  const stored = useBillingRule()
  const updateSettings = useAppStore((state) => state.updateSettings)
  const { form, save, isSaved } = useForm<RuleDraft>({
    start: { step: stored.step, minimum: String(stored.minMinutes), warn: String(stored.warnMinutes) },
    onSave: async (draft) => {
      const { minMinutes, warnMinutes } = minutesOf(draft)
      // Null means text that parseRuleMinutes refused. The button is already disabled then; the
      // return also narrows both values to numbers for the serializer.
      if (minMinutes === null || warnMinutes === null) return
      // The three values share the one arenaBilling setting, so a save writes the whole rule even
      // when a single field changed.
      await updateSettings(db, {
        arenaBilling: serializeBillingRule({ step: draft.step, minMinutes, warnMinutes }),
      })
    },
  })
  const typed = minutesOf(form.draft)
  const errorOf = (minutes: number | null) => (minutes === null ? t('arena.minutesInvalid') : null)
  return (
    <Card>
      <SectionTitle title={t('arena.ruleTitle')} body={t('arena.ruleBody')} />
      <ChipGroup
        label={t('arena.ruleTitle')}
        options={BILL_STEPS.map((value) => ({ value, label: stepText(t, value) }))}
        {...form.choice('step')}
      />
      <QuantityField
        whole
        label={t('arena.minLabel')}
        hint={t('arena.minHint')}
        {...form.text('minimum')}
        error={errorOf(typed.minMinutes)}
      />
      <QuantityField
        whole
        label={t('arena.warnLabel')}
        hint={t('arena.warnHint')}
        {...form.text('warn')}
        error={errorOf(typed.warnMinutes)}
      />
      <Button
        label={t(isSaved ? 'common.saved' : 'common.save')}
        {...(isSaved && { icon: 'checkmark' })}
        disabled={typed.minMinutes === null || typed.warnMinutes === null}
        action={save}
      />
    </Card>
  )
}

/**
 * Minutes are strings so that a field can hold empty or half-typed input, which a number could
 * not.
 */
interface RuleDraft {
  step: number
  minimum: string
  warn: string
}

/**
 * The minimum and the warning have separate upper limits. Null marks the one that fails, so each
 * field shows its own error.
 */
function minutesOf({ minimum, warn }: RuleDraft) {
  return {
    minMinutes: parseRuleMinutes(minimum, MOST_MIN_MINUTES),
    warnMinutes: parseRuleMinutes(warn, MOST_WARN_MINUTES),
  }
}
