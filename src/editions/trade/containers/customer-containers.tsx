/*
 * Shows a card with the containers that one customer has on loan: a line per product, the total
 * with its deposit, and a button to the containers page. The holding is loaded through
 * `useFocusLoad` for the given customer, and the card is left out when there is no holder.
 */
import type { Statements } from '../../../core/database/database'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { formatRupiah } from '../../../core/format/money'
import { useNavigate } from '../../../core/routes/navigate'
import { useT } from '../../../i18n/use-t'
import { Card } from '../../../ui/cards/card'
import { Button } from '../../../ui/controls/button'
import { Loaded } from '../../../ui/feedback/loaded'
import { Notice } from '../../../ui/feedback/notice'
import { AppText } from '../../../ui/text/app-text'
import { customerContainers } from './container-loan-store'

/** On the page of a customer, while they hold any. */
export function CustomerContainers({ customerId }: { customerId: string }) {
  const t = useT()
  const { push } = useNavigate()
  const holding = useFocusLoad(loadHolding, customerId)
  return (
    <Loaded load={holding} skeleton={[]}>
      {({ holder }) =>
        holder && (
          <Card title={t('agen.customerHolds')}>
            {holder.items.map(({ productId, name, held, deposit }) => (
              <AppText key={productId}>
                {t('agen.customerHoldsLine', { name, count: held, amount: formatRupiah(deposit) })}
              </AppText>
            ))}
            <Notice
              tone="teal"
              icon="cube-outline"
              text={t('agen.customerHoldsTotal', {
                count: holder.held,
                amount: formatRupiah(holder.deposit),
              })}
            />
            <Button label={t('agen.openContainers')} variant="secondary" onPress={() => push('containers')} />
          </Card>
        )
      }
    </Loaded>
  )
}

/**
 * The answer is wrapped in an object, so what is loaded is an object even for a customer without
 * containers, and the render has just `holder` to test. Standing outside the component, this stays
 * the same function on each render.
 */
async function loadHolding(db: Statements, customerId: string) {
  return { holder: await customerContainers(db, customerId) }
}
