import type { Section } from '../ui/layout/sections'

/** What editions add to the page of a saved customer. */
export interface CustomerSlots {
  /** What the customer holds or owns, under the member panel: containers, vehicles. Each loads by itself. */
  sections?: readonly Section<{ customerId: string }>[]
}
