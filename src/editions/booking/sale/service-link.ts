export type ServiceKind = 'QUEUE' | 'APPOINTMENT' | 'WORK_ORDER' | 'SESSION' | 'PLAY'

/** Ties a cart to the service record that its sale settles. */
export interface ServiceLink {
  kind: ServiceKind
  id: string
  /** How the cart and the messages name the record. */
  label: string
  /** Set for a queue ticket only. */
  queueNo: number | null
  /** Rupiah held on the record; the sale is refused when the record no longer holds the same. */
  deposit?: number
  depositMethod?: 'CASH' | 'TRANSFER' | null
}
