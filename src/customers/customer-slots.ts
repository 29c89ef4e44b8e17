import type { Section } from '../ui/layout/sections'

/** What editions add to the page of a saved customer. */
export interface CustomerSlots {
  /** What the customer holds or owns: containers, vehicles. */
  sections?: readonly Section<{ customerId: string }>[]
}
