import { deviceName } from '../../platform/device-name'
import { APP_VERSION, SUPPORT_WHATSAPP } from '../edition/build-constants'
import { editionName } from '../edition/editions'
import { twoDigits } from '../format/dates'
import { utf8Decode, utf8Encode } from '../format/text-encoding'
import { desktop } from './desktop-host'
import { type ErrorRecord, lastError, lastScreen } from './last-error'

/** A WhatsApp link to our support with everything filled in but the problem; null without a number. */
export function supportUrl({ shop, topic }: { shop: string; topic?: string }): string | null {
  const record = lastError()
  return supportLink(SUPPORT_WHATSAPP, {
    shop,
    edition: editionName(),
    version: APP_VERSION,
    device: deviceSummary(),
    topic,
    screen: lastScreen() ?? undefined,
    error: record ? describeRecord(record) : undefined,
  })
}

interface SupportInfo {
  shop: string
  edition: string
  version: string
  device?: string
  topic?: string
  screen?: string
  error?: string
}

/** Our support reads Indonesian, whatever language the shop uses. */
export function supportLink(number: string, info: SupportInfo): string | null {
  const digits = number.replace(/[^0-9]/g, '')
  if (!digits) return null
  const message = [
    'Halo, saya butuh bantuan Tokova Pocko.',
    `Toko: ${info.shop}`,
    `Edisi: ${info.edition} · versi ${info.version}`,
    info.device && `Perangkat: ${info.device}`,
    info.topic && `Topik: ${info.topic}`,
    info.screen && `Halaman terakhir: ${info.screen}`,
    info.error && `Error terakhir: ${info.error}`,
    'Masalah saya: ',
  ]
  const text = message.filter(Boolean).join('\n')
  return `https://wa.me/${digits}?text=${encodeURIComponent(withoutHalves(text))}`
}

function deviceSummary(): string {
  return desktop ? `Aplikasi komputer (${desktop.platform})` : deviceName()
}

function describeRecord({ message, screen, at }: ErrorRecord): string {
  const time = new Date(at)
  const [day, month, hours, minutes] = [
    time.getDate(),
    time.getMonth() + 1,
    time.getHours(),
    time.getMinutes(),
  ].map(twoDigits)
  return `${message} (${day}/${month} ${hours}:${minutes}${screen ? `, di ${screen}` : ''})`
}

/** An error text may have been cut inside an emoji, and half an emoji cannot stand in a link. */
function withoutHalves(text: string): string {
  return utf8Decode(utf8Encode(text))
}
