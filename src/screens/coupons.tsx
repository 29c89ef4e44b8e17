/*
 * Loads the coupons with the moment of loading, draws a card for each and reloads once a card's
 * switch has been written. The cards and the add button lead to the same form page, with "new" in
 * the place of the id for a coupon yet to be made.
 */
import type { Statements } from '../core/database/database'
import { useDatabase } from '../core/database/database-context'
import { useFocusLoad } from '../core/database/use-focus-load'
import { useNavigate } from '../core/routes/navigate'
import { CouponCard } from '../customers/coupons/coupon-card'
import { listCoupons, setCouponActive } from '../customers/coupons/coupon-store'
import { useT } from '../i18n/use-t'
import { ListPage } from '../ui/page/list-page'

/** The coupons of the shop, the newest first. */
export function CouponsScreen() {
  const t = useT()
  const db = useDatabase()
  const navigate = useNavigate()
  const coupons = useFocusLoad(loadCoupons)
  const open = (id: string) => navigate.push('coupon/[id]', { id })

  return (
    <ListPage
      load={coupons}
      skeleton={[96, 96, 96]}
      renderRow={(coupon) => (
        <CouponCard
          coupon={coupon}
          now={coupon.loadedAt}
          onPress={() => open(coupon.id)}
          onToggle={async (isActive) => {
            // The reload waits for the write, or it could read the old state back.
            await setCouponActive(db, coupon.id, isActive)
            await coupons.reload()
          }}
        />
      )}
      empty={{ art: 'coupons', title: t('coupon.emptyTitle'), body: t('coupon.emptyBody') }}
      add={{ label: t('coupon.add'), onPress: () => open('new') }}
    />
  )
}

async function loadCoupons(db: Statements) {
  const coupons = await listCoupons(db)
  // Taken once per load, so that the cards are all judged by the same moment.
  const loadedAt = Date.now()
  return coupons.map((coupon) => ({ ...coupon, loadedAt }))
}
