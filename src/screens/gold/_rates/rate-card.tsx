/*
 * Draws the card of one kadar, with the selling rate to type and, in `TYPED` mode, the buyback
 * rate too. The texts belong to the parent: each change sends back a whole `TypedRates` with the
 * other field kept. The buyback amount worked out from the selling rate is only shown and never
 * written into the typed texts.
 */
import { formatRupiah, parseRupiah } from '../../../core/format/money'
import type { GoldKadar } from '../../../editions/emas/rates/kadar-store'
import { buybackRateFor } from '../../../editions/emas/sale/gold-buyback'
import type { GoldSettings } from '../../../editions/emas/sale/gold-settings'
import { useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { MoneyField } from '../../../ui/fields/money-field'
import { Box } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'

/** Digits. */
export interface TypedRates {
  sell: string
  buyback: string
}

interface RateCardProps {
  kadar: GoldKadar
  settings: GoldSettings
  previousRate: number | undefined
  typed: TypedRates
  onChange: (typed: TypedRates) => void
}

export function RateCard({ kadar, settings, previousRate, typed, onChange }: RateCardProps) {
  const t = useT()
  const title = `${kadar.name} · ${kadar.purity}`
  const sellRate = parseRupiah(typed.sell)
  // The kadar's own percentage goes before the shop's. Only null or undefined falls back, so a 0
  // stands.
  const percent = kadar.buybackPercent ?? settings.buybackPercent
  // A selling rate that parses to null or 0 gives no amount: in `TYPED` mode the hint then says
  // optional, otherwise the caption is left out.
  const amount = sellRate ? formatRupiah(buybackRateFor(sellRate, { mode: 'PERCENT', percent })) : null
  return (
    <Box role="group" aria-label={title} style={FILLING}>
      <Card title={title} style={FILLING}>
        <MoneyField
          label={t('emas.sellRate')}
          {...(previousRate && { hint: t('emas.prevRate', { amount: formatRupiah(previousRate) }) })}
          value={typed.sell}
          onChangeValue={(sell) => onChange({ ...typed, sell })}
        />
        {settings.buybackMode === 'TYPED' ? (
          <MoneyField
            label={t('emas.buybackRate')}
            hint={amount ? t('emas.buybackAuto', { amount }) : t('common.optional')}
            value={typed.buyback}
            onChangeValue={(buyback) => onChange({ ...typed, buyback })}
          />
        ) : (
          amount && (
            <AppText variant="caption" tone="secondary">
              {t('emas.buybackIs', { amount, percent })}
            </AppText>
          )
        )}
      </Card>
    </Box>
  )
}

const FILLING = { flexGrow: 1 }
