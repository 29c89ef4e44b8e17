/*
 * Draws the clock of a play session, its charge so far and the breakdown behind it. One time value
 * per render feeds chargeOf, which gives the total, the played time and the lines, and
 * remainingMs, which gives the countdown, so clock and money agree. useSessionNow supplies that
 * time and asks for a tick each second only while the session is running. It is exported so that
 * others can count by the same clock.
 */
import type { ReactNode } from 'react'
import { formatReceiptDate, toTimeText } from '../../../core/format/clock'
import { formatRupiah } from '../../../core/format/money'
import { ON_STATION, type PlaySegment, type PlaySession } from '../../../editions/arena/arena-types'
import { clockLabel, clockText } from '../../../editions/arena/billing/play-texts'
import {
  type ChargeLine,
  chargeOf,
  remainingMs,
  timeAlert,
} from '../../../editions/arena/billing/time-charge'
import { useBillingRule } from '../../../editions/arena/billing/use-billing-rule'
import { durationText } from '../../../editions/arena/sale/play-duration'
import { useT } from '../../../i18n/use-t'
import { useNow } from '../../../platform/use-now'
import type { Style } from '../../../theme/style'
import { makeStyles } from '../../../theme/tokens'
import { Card } from '../../../ui/cards/card'
import { Divider } from '../../../ui/cards/divider'
import { HeroCard } from '../../../ui/cards/hero-card'
import { KeyValueRow } from '../../../ui/cards/key-value-row'
import { StatusChip } from '../../../ui/feedback/status-chip'
import { Row } from '../../../ui/layout/box'
import { AppText } from '../../../ui/text/app-text'
import { timeOrDash } from './session-view'

/** The clock and the time charge, which follow each second. What stands between them is not drawn again. */
export function SessionClock({ session, children }: { session: PlaySession; children: ReactNode }) {
  const t = useT()
  const { stationName, status, segments, packageName, packageMinutes } = session
  const now = useSessionNow(session)
  const charge = chargeOf(session, now)
  // Off the station there is no countdown, and null makes the clock show the played time instead.
  // The fallback below tests for null and not for truth, so a countdown that stands at 0 is still
  // shown as 0.
  const remaining = ON_STATION.includes(status) ? remainingMs(segments, packageMinutes, now) : null
  const alert = timeAlert(remaining, useBillingRule().warnMinutes)
  const styles = useStyles()
  // Paused comes first: a paused session that is past its time has the warning tone here, while
  // the chip beside the charge still says that the time is over.
  const tone = status === 'PAUSED' ? 'warning' : alert === 'over' ? 'danger' : 'info'
  return (
    <>
      <HeroCard
        label={stationName}
        trailing={<StatusChip solid label={t(`arena.status.${status}`)} tone={tone} />}
        value={clockText(remaining ?? charge.playedMs)}
        caption={`${t(clockLabel(remaining))} · ${packageName ?? t('arena.open')}`}
        style={DIGITS}
      >
        {/* Spoken when it changes; the seconds would never let a screen reader finish. */}
        <Row aria-live="polite" style={CHARGE}>
          <AppText variant="heading" style={styles.onHero}>
            {formatRupiah(charge.total)}
          </AppText>
          {alert && (
            <StatusChip
              solid
              icon="alarm-outline"
              label={t(alert === 'over' ? 'arena.alertOver' : 'arena.alertSoon')}
              tone={alert === 'over' ? 'danger' : 'warning'}
            />
          )}
        </Row>
      </HeroCard>
      {children}
      <TimeCard session={session} lines={charge.lines} />
    </>
  )
}

/** Only a running session has an open stint, so no other needs the time. */
export function useSessionNow({ status }: PlaySession): number {
  return useNow(status === 'RUNNING' ? 1000 : null)
}

function TimeCard({ session, lines }: { session: PlaySession; lines: readonly ChargeLine[] }) {
  const t = useT()
  const { segments, packageName, endedAt, customerName, deposit } = session

  // A package line is named after the package and its minutes and has no caption, as no hourly
  // rate applies to it. The other lines name the station and the time played, with the rate in the
  // caption and a remark when it is the alternative one.
  function textsOf({ kind, stationName, minutes, rate, alt }: ChargeLine) {
    if (kind === 'PACKAGE')
      return { label: `${packageName ?? t('arena.package')} (${durationText(minutes)})` }
    const perHour = `× ${formatRupiah(rate)}/${t('arena.hour')}`
    return {
      label: `${stationName} · ${durationText(minutes)}`,
      caption: alt ? `${perHour} (${t('arena.altRate')})` : perHour,
    }
  }
  // A stint without an end is still going on, so it closes with the word for now. The station is
  // named in each stint because a session can move between stations.
  const stintText = (stint: PlaySegment) =>
    `${stint.stationName} ${toTimeText(stint.startedAt)}–${stint.endedAt === null ? t('arena.nowShort') : toTimeText(stint.endedAt)}`

  // The key leaves out minutes and amount, which grow as the clock runs and would make React build
  // the row anew. It relies on no two lines sharing kind, station, rate and alt. Stints are listed
  // from two upwards, since the rows for start and end already tell the story of a single one.
  return (
    <Card title={t('arena.timeCharge')}>
      {lines.map((line) => (
        <KeyValueRow
          key={[line.kind, line.stationName, line.rate, line.alt].join()}
          {...textsOf(line)}
          value={formatRupiah(line.amount)}
        />
      ))}
      {lines.length === 0 && <AppText tone="secondary">{t('arena.nothingYet')}</AppText>}
      <Divider />
      <KeyValueRow label={t('arena.started')} value={timeOrDash(session.startedAt)} />
      {endedAt !== null && <KeyValueRow label={t('arena.ended')} value={formatReceiptDate(endedAt)} />}
      {segments.length > 1 && (
        <AppText variant="caption" tone="secondary">
          {segments.map(stintText).join(' · ')}
        </AppText>
      )}
      {customerName && <KeyValueRow label={t('arena.customer')} value={customerName} />}
      {deposit > 0 && <KeyValueRow label={t('arena.dpLabel')} value={formatRupiah(deposit)} />}
    </Card>
  )
}

/**
 * Digits of equal width keep the clock from shifting sideways as the seconds change.
 */
const DIGITS: Style = { fontVariantNumeric: 'tabular-nums' }
const CHARGE: Style = { flexWrap: 'wrap', justifyContent: 'space-between', gap: 8, paddingTop: 8 }

const useStyles = makeStyles(({ c }) => ({ onHero: { color: c.onHero } }))
