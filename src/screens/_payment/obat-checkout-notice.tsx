import type { ExpiryCheck } from '../../catalog/batches/expiry-check'
import { needsPrescriptionNote } from '../../catalog/products/drug-classes'
import { formatQty } from '../../catalog/products/quantities'
import { useLocale, useT } from '../../i18n/use-t'
import { useIsTightPhone } from '../../sales/payment/low-phone'
import { FoldingNotice, Notice } from '../../ui/feedback/notice'

interface ObatCheckoutNoticeProps {
  check: ExpiryCheck
  /** The shop sells nothing that has expired. */
  isBlocked: boolean
}

/** What a pharmacy should know before it hands the goods over. */
export function ObatCheckoutNotice({ check: { expired, classes }, isBlocked }: ObatCheckoutNoticeProps) {
  const t = useT()
  const locale = useLocale()
  const Reminder = useIsTightPhone() ? FoldingNotice : Notice
  // Why the sale cannot be finished is never folded away.
  const Expired = isBlocked ? Notice : Reminder
  const goods = expired.map(({ name, qty }) => `${name} (${formatQty(qty, locale)})`).join(', ')
  return (
    <>
      {goods && (
        <Expired
          icon="hourglass-outline"
          tone={isBlocked ? 'danger' : 'warning'}
          title={t(isBlocked ? 'obat.expiredBlockTitle' : 'obat.expiredWarnTitle')}
          text={`${goods}\n${t(isBlocked ? 'obat.expiredBlockBody' : 'obat.expiredWarnBody')}`}
        />
      )}
      {needsPrescriptionNote(classes) && <Reminder title={t('obat.kerasTitle')} text={t('obat.kerasBody')} />}
    </>
  )
}
