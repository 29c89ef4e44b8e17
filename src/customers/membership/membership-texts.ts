/*
 * Words a customer's points for lists and for a message: signedPoints gives one figure its sign,
 * pointsMessage writes the whole greeting in Indonesian.
 */
import { formatRupiah } from '../../core/format/money'

/** "+25" or "-25" */
export function signedPoints(points: number): string {
  return points > 0 ? `+${points}` : String(points)
}

export function pointsMessage(member: {
  customerName: string
  shopName: string
  points: number
  pointValue: number
  tierName: string | null
  discountPercent: number
}): string {
  const { customerName, shopName, points, pointValue, tierName, discountPercent } = member
  // Decides both the worth and the hint at redeeming, so a balance of 0 or below gets neither.
  const canRedeem = pointValue > 0 && points > 0
  const discount = discountPercent > 0 ? ` (diskon ${discountPercent}% otomatis di kasir)` : ''
  const worth = canRedeem ? ` (senilai ${formatRupiah(points * pointValue)})` : ''
  const lines = [
    `Halo ${customerName}, terima kasih sudah jadi pelanggan ${shopName}.`,
    tierName && `Tingkat Anda: ${tierName}${discount}.`,
    `Poin Anda saat ini: ${points} poin${worth}.`,
    canRedeem && 'Poin bisa ditukar jadi potongan harga saat belanja berikutnya.',
    'Sampai jumpa lagi 🙏',
  ]
  // Drops the null or false that a left-out line has become.
  return lines.filter(Boolean).join('\n')
}
