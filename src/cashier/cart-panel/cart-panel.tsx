/*
 * Shows the cart with its lines, options and totals above the buttons that hold and pay. The cart
 * comes from its store, and the figures are derived from it on every render, then handed to the
 * cards, the totals and the buttons alike. The order options and the edition's sections share one
 * `controls` object, through which they see the cart, open a row or hold the order. Rows with
 * typed entries register through a context, and both holding and paying are passed to
 * `typed.enterBefore` as callbacks instead of being started directly.
 */
import { Fragment, useEffect, useRef, useState } from 'react'
import { formatQty } from '../../catalog/products/quantities'
import { useFocusLoad } from '../../core/database/use-focus-load'
import { useAppStore } from '../../core/shop/app-store'
import { taxConfigFrom } from '../../core/shop/settings-store'
import { useLocale, useTermT } from '../../i18n/use-t'
import { tick } from '../../platform/haptics'
import type { Style } from '../../theme/style'
import { makeStyles } from '../../theme/tokens'
import { useCardStyles } from '../../ui/cards/card'
import { Divider } from '../../ui/cards/divider'
import { TextLink } from '../../ui/controls/text-link'
import { EmptyState } from '../../ui/feedback/empty-state'
import { Notice } from '../../ui/feedback/notice'
import { Box, Row } from '../../ui/layout/box'
import { CONTENT_MAX_WIDTH } from '../../ui/layout/layout'
import { Sections } from '../../ui/layout/sections'
import { FadeIn } from '../../ui/motion/entrances'
import { staggerDelay } from '../../ui/motion/motion'
import { Icon } from '../../ui/pictures/icon'
import { AppText } from '../../ui/text/app-text'
import { ErrorText } from '../../ui/text/error-text'
import { cartTotals, itemCount } from '../cart/cart-figures'
import { useCartStore } from '../cart/cart-store'
import type { Cart } from '../cart/cart-types'
import { refreshCart } from '../cart/refresh-cart'
import type { CartHold, CartSlots, PanelControls } from './cart-slots'
import { HoldAndPay } from './hold-and-pay'
import { LineRow } from './line-row'
import { OrderOptions } from './order-options'
import { OrderTotals } from './order-totals'
import { TypedEntriesContext, useTypedEntries } from './typed-entries'
import { UndoRemoval } from './undo-removal'

interface CartPanelProps extends Pick<PanelControls, 'embedded' | 'onTablesChanged'> {
  slots: CartSlots
  hold: CartHold
  /** What paying the cart in cash would add to its total. */
  roundingOf: (cart: Cart, total: number) => number
  onPay: () => void
}

/** Where the cashier looks the cart over before taking the money. It fills the height of its parent. */
export function CartPanel({ embedded, slots, roundingOf, onPay, onTablesChanged, ...props }: CartPanelProps) {
  const t = useTermT()
  const locale = useLocale()
  const styles = useStyles()
  const { card } = useCardStyles()
  // Each field has its own selector. One that built an object of all three would return a new
  // object every time and so look changed at every update of the store.
  const cart = useCartStore((store) => store.cart)
  const heldOrderId = useCartStore((store) => store.heldOrderId)
  const hasParked = useCartStore((store) => store.hasParked)
  const settings = useAppStore((store) => store.settings)
  // One name for all option rows, the edition's and the panel's own, so opening one closes the
  // other. Null means that none is open.
  const [openSection, setOpenSection] = useState<string | null>(null)
  const typed = useTypedEntries()
  // Only `start` is replaced. Since `controls` and the footer both get this object, a hold started
  // from a section takes the same way through the typed entries as one from the button.
  const hold: CartHold = {
    ...props.hold,
    start: (goOn) => typed.enterBefore(() => props.hold.start(goOn)),
  }
  // The cash rounding is not part of `grandTotal`: it is asked from `roundingOf` and goes to
  // `OrderTotals` alone, while the buttons get the plain total.
  const totals = cartTotals(cart, taxConfigFrom(settings))
  const { lines, serviceLink } = cart
  const lastLine = useNewLineInSight(lines.length)
  // Run for its effect; the result is not read here.
  useFocusLoad(refreshCart)
  const controls = { cart, heldOrderId, embedded, openSection, setOpenSection, hold, onTablesChanged }
  const isEmpty = lines.length === 0
  // A table keeps its bill while its dishes are swapped: whose it is, and how to close it, stays in sight.
  const isAtTable = cart.tableLabel !== null
  // Built once for two places, of which at most one is drawn: the card under the totals' cards, or
  // the short view of a table without lines. The places differ in the tree, so going from one to
  // the other mounts the rows anew, and only what is held up here, such as `openSection`,
  // survives.
  const options = (
    <TypedEntriesContext value={typed.register}>
      <Sections of={slots.options} props={controls} />
      <OrderOptions {...controls} />
    </TypedEntriesContext>
  )
  // Docked, the head stands above the scrolling part and stays when the cart is empty. On a page
  // of its own it scrolls with the lines and goes when they go.
  const head = <Head embedded={embedded} count={itemCount(cart)} />

  return (
    <Box as="section" aria-label={t('cart.title')} style={FILLING}>
      {embedded && head}
      <Box style={[FILLING, UNDER_UNDO]}>
        <Box style={[FILLING, SCROLLING]}>
          {isEmpty && (
            <Box style={EMPTY}>
              <EmptyState
                art="cart"
                icon="cart-outline"
                title={t('cart.empty')}
                body={t('cart.emptyBody')}
                compact={isAtTable}
              />
            </Box>
          )}
          {isEmpty && isAtTable && (
            <Box style={[COLUMN, CONTENT]}>
              <Box style={[card, ROWS]}>{options}</Box>
            </Box>
          )}
          {!isEmpty && (
            <Box style={[COLUMN, CONTENT]}>
              {!embedded && head}
              {serviceLink && (
                <Notice
                  tone="accent"
                  icon="link-outline"
                  text={t(`booking.link.${serviceLink.kind}`, { label: serviceLink.label })}
                />
              )}
              {hasParked && <Notice text={t('cart.parked')} />}
              <FadeIn style={[card, ROWS]}>
                {lines.map((line, index) => (
                  <Fragment key={line.key}>
                    {index > 0 && <Divider />}
                    <LineRow
                      line={line}
                      locale={locale}
                      index={index}
                      captions={slots.lineCaptions}
                      onRemove={removeLine}
                    />
                  </Fragment>
                ))}
                <Box ref={lastLine} />
              </FadeIn>
              <Sections of={slots.cards} props={{ cart, grandTotal: totals.grandTotal }} />
              <FadeIn delay={staggerDelay(1)} style={[card, ROWS]}>
                {options}
              </FadeIn>
              <FadeIn delay={staggerDelay(2)} style={card}>
                <OrderTotals
                  cart={cart}
                  totals={totals}
                  rounding={roundingOf(cart, totals.grandTotal)}
                  preview
                />
              </FadeIn>
            </Box>
          )}
        </Box>
        <UndoRemoval />
      </Box>
      {!isEmpty && (
        <Box data-gives-way style={styles.footer}>
          <Box style={[COLUMN, BUTTONS]}>
            <ErrorText text={typed.error ?? hold.error} />
            <Sections of={slots.actions} props={{ ...controls, grandTotal: totals.grandTotal }} />
            <HoldAndPay
              tableLabel={cart.tableLabel}
              grandTotal={totals.grandTotal}
              hold={hold}
              onPay={() => typed.enterBefore(onPay)}
            />
          </Box>
        </Box>
      )}
    </Box>
  )
}

/**
 * The count and the link that clears the cart come and go together: with a count of 0 there is
 * nothing to clear, and a docked head keeps just its title.
 */
function Head({ embedded, count }: { embedded: boolean; count: number }) {
  const t = useTermT()
  const locale = useLocale()
  const styles = useStyles()
  return (
    <Row style={embedded ? styles.dockedHead : HEAD}>
      {embedded && (
        <>
          <Icon name="cart-outline" size={22} />
          <AppText as="h2" variant="heading" numberOfLines={1}>
            {t('cart.title')}
          </AppText>
        </>
      )}
      {count > 0 && (
        <>
          <AppText tone={embedded ? 'muted' : 'secondary'} numberOfLines={1} style={COUNT}>
            {t('cashier.cartItems', { count: formatQty(count, locale) })}
          </AppText>
          <TextLink label={t('cart.clearAll')} tone="danger" onPress={clearAll} />
        </>
      )}
    </Row>
  )
}

/** Beside the products, the cashier checks each new line as it comes: give the result to the end of the lines. */
function useNewLineInSight(count: number) {
  const end = useRef<HTMLDivElement>(null)
  // Starts at the current count, so the lines that are there at mount cause no scrolling.
  const before = useRef(count)
  useEffect(() => {
    // Only growth by exactly one scrolls. From 3 to 4 lines the end comes into sight; a removal,
    // or a jump from 0 to 5, leaves the position alone. A higher quantity on an existing line does
    // not change the count and so does not scroll either.
    if (count === before.current + 1) end.current?.scrollIntoView({ block: 'nearest' })
    // Noted after every change, scrolled or not: after a jump from 3 to 5, the sixth line has to
    // be compared with 5.
    before.current = count
  }, [count])
  return end
}

/**
 * Kept outside the component, so that `onRemove` is the same function on every render; `getState`
 * reaches the store at the moment of the tap.
 */
function removeLine(key: string) {
  tick()
  useCartStore.getState().removeLineWithUndo(key)
}

function clearAll() {
  tick()
  useCartStore.getState().clearWithUndo()
}

/**
 * A flex child does not shrink below its content by default. `minHeight: 0` lifts that, so a long
 * cart scrolls inside its box and does not push the footer out.
 */
const FILLING: Style = { flex: 1, minHeight: 0 }
/**
 * Makes this box the reference for anything positioned inside it. `UndoRemoval` is a sibling of
 * the scrolling box, so it does not scroll away with the lines.
 */
const UNDER_UNDO: Style = { position: 'relative' }
const SCROLLING: Style = {
  overflowY: 'auto',
  overscrollBehavior: 'contain',
  scrollPaddingBlock: 12,
  // Else a screen of low density paints the whole page again for every new line.
  willChange: 'scroll-position',
}
const COLUMN: Style = { width: '100%', maxWidth: CONTENT_MAX_WIDTH, marginInline: 'auto', flexShrink: 0 }
const CONTENT: Style = { gap: 12, padding: '4px 16px 16px' }
/**
 * Automatic margins centre the empty state in the free height and fall to 0 when there is none, so
 * its top stays within reach of scrolling.
 */
const EMPTY: Style = { marginBlock: 'auto', padding: 16, flexShrink: 0 }
/**
 * Unlike `hidden`, `clip` makes no scroll container, so `scrollIntoView` moves the panel's
 * scrolling box and not the card.
 */
const ROWS: Style = { padding: 0, overflow: 'clip' }
/**
 * Takes 8 off the gap of 12 in `CONTENT`, which leaves 4 between the head and what follows.
 */
const HEAD: Style = { gap: 8, marginBottom: -8 }
const COUNT: Style = { flex: 1 }
const BUTTONS: Style = { gap: 8, padding: '12px 16px' }

const useStyles = makeStyles(({ c }) => ({
  dockedHead: { gap: 8, minHeight: 60, paddingInline: 16, flexShrink: 0, color: c.text },
  footer: { flexShrink: 0, borderTopWidth: 1, borderTopColor: c.cardBorder },
}))
