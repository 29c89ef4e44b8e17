/*
 * Lists the buybacks that listBuybacks returns, one row each, with a button below that starts a
 * new one. The screen only wires the load to the list; each row formats its own record and opens
 * the slip page by the record's id.
 */
import { useFocusLoad } from '../../core/database/use-focus-load'
import { formatRupiah } from '../../core/format/money'
import { useNavigate } from '../../core/routes/navigate'
import { type GoldBuyback, listBuybacks } from '../../editions/emas/buybacks/buyback-record-store'
import { formatGrams } from '../../editions/emas/sale/gold-weights'
import { useDates } from '../../i18n/use-dates'
import { useLocale, useT } from '../../i18n/use-t'
import { Button } from '../../ui/controls/button'
import { StatusChip } from '../../ui/feedback/status-chip'
import { RecordRow } from '../../ui/lists/record-row'
import { ListPage } from '../../ui/page/list-page'

/** The gold that the shop bought lately, trade-ins included. */
export function BuybacksScreen() {
  const t = useT()
  const navigate = useNavigate()
  const buybacks = useFocusLoad(listBuybacks)
  return (
    <ListPage
      load={buybacks}
      skeleton={[72]}
      maxColumns={2}
      renderRow={(buyback) => <BuybackRow buyback={buyback} />}
      empty={{
        art: 'receipt',
        icon: 'receipt-outline',
        title: t('emas.buybacksTitle'),
        body: t('emas.buybacksEmpty'),
      }}
      footer={
        <Button label={t('emas.buybackNew')} icon="add" onPress={() => navigate.push('gold/buyback-new')} />
      }
    />
  )
}

/**
 * The row works from the record alone and loads nothing itself. Tapping it passes on just the id,
 * so the slip page reads the record again for itself.
 */
function BuybackRow({ buyback }: { buyback: GoldBuyback }) {
  const t = useT()
  const locale = useLocale()
  const dates = useDates()
  const navigate = useNavigate()
  // `method` becomes part of a translation key further down, so a new method value needs its own
  // `emas.method.…` text.
  const { id, number, description, method } = buyback
  // Each flag tests for one value and treats whatever else comes as the other case: a source that
  // is not 'OWN' is labelled outside gold, and a disposition that is not 'MELT' gets the
  // second-hand chip. A third value in either field would be shown wrongly without any error, so
  // extend these tests along with the type.
  const [isOwn, isMelted] = [buyback.source === 'OWN', buyback.disposition === 'MELT']
  return (
    <RecordRow
      title={description}
      amount={formatRupiah(buyback.total)}
      subtitle={[
        number,
        dates.dayMonth(buyback.createdAt),
        buyback.kadarName,
        formatGrams(buyback.weightMg, locale),
        buyback.customerName,
      ]}
      chips={
        <>
          <StatusChip
            label={t(isOwn ? 'emas.sourceOwn' : 'emas.sourceOutside')}
            tone={isOwn ? 'teal' : 'neutral'}
          />
          <StatusChip label={t(`emas.method.${method}`)} tone={method === 'TRADE' ? 'violet' : 'info'} />
          <StatusChip
            label={t(isMelted ? 'emas.dispMelt' : 'emas.dispSecond')}
            tone={isMelted ? 'warning' : 'success'}
          />
        </>
      }
      label={`${number} ${description}`}
      onPress={() => navigate.push('gold/buyback/[id]', { id })}
    />
  )
}
