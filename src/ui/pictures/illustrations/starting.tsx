/*
 * Draws the pictures for an error and a welcome, both built from parts alone. Importing one of the
 * larger sets here would draw it into the first script as well.
 */
import { CARD, CONFETTI, FG, GRAY, LINE, OUTLINED, SHADED, Struck, stroked, TINT } from './parts'

// These two are part of the first script; all other pictures are loaded when one is first needed.

export const error = (
  <Struck>
    <path d="M54 76a65 65 0 0 1 92 0" {...stroked(FG, 10)} />
    <path d="M70 93a42 42 0 0 1 60 0" {...stroked(FG, 10)} />
    <path d="M86 109a20 20 0 0 1 28 0" {...stroked(FG, 10)} />
    <circle cx="100" cy="126" r="7" fill={FG} />
  </Struck>
)

/**
 * Seven scallops, each 14.86 wide, fill the awning's lower edge from x 152 back to 48. The last
 * one ends at an absolute point, which takes up the rounding. The three pale stripes end in the
 * second, fourth and sixth scallop, so both paths must change together.
 */
export const welcome = (
  <>
    {CONFETTI}
    <path d="M56 70h88v58a6 6 0 0 1-6 6H62a6 6 0 0 1-6-6Z" {...OUTLINED} />
    <rect x="64" y="94" width="19" height="22" rx="4" fill={GRAY} />
    <rect x="117" y="94" width="19" height="22" rx="4" fill={GRAY} />
    <path d="M66 106l8-9M119 106l8-9" {...stroked(CARD, 2.5)} />
    <path d="M90 134v-36a4 4 0 0 1 4-4h12a4 4 0 0 1 4 4v36Z" {...TINT} />
    <circle cx="105" cy="115" r="2.2" fill={CARD} />
    <path d="M56 82h88v6H56Z" {...SHADED} />
    <path
      d="M65.6 40h68.8a6 6 0 0 1 5.6 4L152 72a7.43 7.43 0 0 1-14.86 0a7.43 7.43 0 0 1-14.86 0a7.43 7.43 0 0 1-14.86 0a7.43 7.43 0 0 1-14.86 0a7.43 7.43 0 0 1-14.86 0a7.43 7.43 0 0 1-14.86 0A7.43 7.43 0 0 1 48 72L60 44A6 6 0 0 1 65.6 40Z"
      fill={FG}
    />
    <path
      d="M72.5 40h11L77.71 72a7.43 7.43 0 0 1-14.86 0ZM94.5 40h11L107.43 72a7.43 7.43 0 0 1-14.86 0ZM116.5 40h11L137.14 72a7.43 7.43 0 0 1-14.86 0Z"
      fill={CARD}
      fillOpacity="0.55"
    />
    <path d="M64 45h72" {...stroked('#fff', 3)} opacity="0.3" />
    <path d="M46 134h108" {...stroked(LINE, 3)} />
  </>
)
