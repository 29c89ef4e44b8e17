/** Distances between things, in pixels. */
export const Spacing = { xxs: 2, xs: 4, sm: 8, md: 12, lg: 16, xl: 24, xxl: 32, xxxl: 48 } as const

/** Corners of the few shapes that do not follow the look. */
export const Radius = { xs: 6, sm: 10, md: 14, lg: 20, xl: 28, pill: 999 } as const

/** Text sizes before the look scales them. */
export const FontSize = { caption: 13, body: 16, label: 15, heading: 20, title: 26, display: 32 } as const

/** Durations and delays in milliseconds. */
export const Motion = {
  fast: 120,
  base: 220,
  slow: 380,
  stagger: 45,
  /** Items beyond this index wait no longer than this one. */
  staggerMax: 10,
  spring: { damping: 16, stiffness: 320, mass: 0.6 },
  springSoft: { damping: 14, stiffness: 220, mass: 0.7 },
} as const

/** The side of a comfortable touch target. */
export const TOUCH = 48
