/*
 * Draws the pictures for people, tools and finished tasks, again as fixed SVG fragments in which
 * later shapes cover earlier ones. Success is shown with a CheckBadge or a large tick, and the
 * camera is crossed out by Struck. TOOLS is spread last into the table in later.tsx, so a name
 * also used in another set would take its drawing from here.
 */
import {
  Bar,
  CARD,
  CheckBadge,
  CONFETTI,
  FG,
  INK,
  LINE,
  OUTLINED,
  SHADED,
  Struck,
  stroked,
  TINT,
} from './parts'

/**
 * Shared so that the cloud keeps its shape when backup gives way to backupDone.
 */
const CLOUD = 'M70 126a26 26 0 0 1-3-51.8 36 36 0 0 1 69.5-5.6A29 29 0 0 1 132 126Z'

/**
 * The figure at the back gets a CARD layer under its tint and is drawn first, so the one in front
 * overlaps it.
 */
const customers = (
  <>
    <circle cx="126" cy="70" r="15" fill={CARD} />
    <circle cx="126" cy="70" r="15" {...TINT} />
    <path d="M98 134v-16a24 24 0 0 1 24-24h8a24 24 0 0 1 24 24v10a6 6 0 0 1-6 6Z" fill={CARD} />
    <path d="M98 134v-16a24 24 0 0 1 24-24h8a24 24 0 0 1 24 24v10a6 6 0 0 1-6 6Z" {...TINT} />
    <path d="M44 128v-8a30 30 0 0 1 30-30h16a30 30 0 0 1 30 30v8a6 6 0 0 1-6 6H50a6 6 0 0 1-6-6Z" fill={FG} />
    <path d="M52 118a22 22 0 0 1 12-18" {...stroked('#fff', 3.5)} opacity="0.3" />
    <circle cx="82" cy="66" r="22" {...OUTLINED} />
    <path d="M60 64a22 22 0 0 1 44 0c-10 0-16-3-20-9-4 6-12 9-24 9Z" fill={INK} />
    <path d="M75 74a9 9 0 0 0 14 0" {...stroked(INK, 3)} />
  </>
)

const search = (
  <>
    <path d="M118 102l24 25" {...stroked(FG, 14)} />
    <circle cx="92" cy="76" r="36" fill={CARD} stroke={FG} strokeWidth="9" />
    <path d="M68 70a26 26 0 0 1 16-18" {...stroked(LINE, 4)} />
    <Bar x={76} y={74} width={34} height={7} />
    <Bar x={76} y={87} width={22} height={7} />
  </>
)

const backup = (
  <>
    <path d={CLOUD} fill={FG} />
    <path d="M72 66a26 26 0 0 1 17-16" {...stroked('#fff', 4)} opacity="0.3" />
    <path d="M100 112V80M86 92l14-14 14 14" {...stroked(CARD, 8)} />
  </>
)

const backupDone = (
  <>
    {CONFETTI}
    <path d={CLOUD} fill={FG} />
    <path d="M72 66a26 26 0 0 1 17-16" {...stroked('#fff', 4)} opacity="0.3" />
    <CheckBadge x={101} y={94} radius={17} />
  </>
)

/**
 * The shackle ends at y 84, six units below the top of the body, which is drawn over it and hides
 * the ends.
 */
const lock = (
  <>
    <path d="M78 84V64a22 22 0 0 1 44 0v20" {...stroked(INK, 9)} />
    <rect x="60" y="78" width="80" height="56" rx="12" fill={FG} />
    <path d="M72 86h44" {...stroked('#fff', 3.5)} opacity="0.3" />
    <circle cx="100" cy="102" r="7.5" fill={CARD} />
    <path d="M100 104v13" {...stroked(CARD, 6)} />
  </>
)

/**
 * The bells and feet come before the dial, which covers their inner parts. All four marks lie 22
 * to 26 units from the centre at 100,88, where the last circle hides the joint of the hands.
 */
const clock = (
  <>
    <path d="M74 120l-8 12M126 120l8 12" {...stroked(INK, 6)} />
    <path d="M56 66a18 18 0 0 1 30-20ZM144 66a18 18 0 0 0-30-20Z" fill={CARD} />
    <path d="M56 66a18 18 0 0 1 30-20ZM144 66a18 18 0 0 0-30-20Z" {...TINT} />
    <circle cx="100" cy="88" r="38" fill={CARD} stroke={FG} strokeWidth="9" />
    <path d="M100 62v4M100 110v4M74 88h4M122 88h4" {...stroked(LINE, 4)} />
    <path d="M100 88V69" {...stroked(INK, 5)} />
    <path d="M100 88l13 8" {...stroked(FG, 5)} />
    <circle cx="100" cy="88" r="5" fill={FG} />
  </>
)

const done = (
  <>
    <circle cx="100" cy="82" r="50" {...stroked(FG, 3)} opacity="0.3" />
    <circle cx="100" cy="82" r="40" fill={FG} />
    <path d="M71 72a31 31 0 0 1 19-20" {...stroked('#fff', 4)} opacity="0.3" />
    <path d="M82 83l13 13 25-27" {...stroked(CARD, 11)} />
  </>
)

/**
 * The post of the display runs from y 56 to 70, but the screen and the body cover its ends,
 * leaving 58 to 66 in view.
 */
const shiftClosed = (
  <>
    {CONFETTI}
    <path d="M108 56v14" {...stroked(INK, 6)} />
    <rect x="80" y="34" width="56" height="24" rx="6" {...OUTLINED} />
    <Bar x={90} y={42} width={28} height={8} fill={FG} fillOpacity={0.35} />
    <path d="M66 66h68a8 8 0 0 1 7.8 6.2L149 106H51l7.2-33.8A8 8 0 0 1 66 66Z" fill={FG} />
    <path d="M70 79h10M92 79h10" {...stroked(CARD, 8)} opacity="0.55" />
    <path d="M51 106h98l-1-6H52Z" {...SHADED} />
    <rect x="46" y="106" width="108" height="28" rx="6" {...OUTLINED} />
    <Bar x={82} y={117} width={36} />
    <CheckBadge x={148} y={98} radius={17} />
  </>
)

/**
 * Struck cuts its gap and draws its bar at fixed places on the canvas, so the camera has to be
 * drawn around the middle and not moved by a transform outside.
 */
const camera = (
  <Struck>
    <path d="M78 62l5-11a6 6 0 0 1 5.5-3.5h23A6 6 0 0 1 117 51l5 11Z" fill={CARD} />
    <path d="M78 62l5-11a6 6 0 0 1 5.5-3.5h23A6 6 0 0 1 117 51l5 11Z" fill={FG} fillOpacity="0.55" />
    <rect x="50" y="62" width="100" height="72" rx="13" fill={FG} />
    <path d="M58 68h40" {...stroked('#fff', 3.5)} opacity="0.3" />
    <circle cx="100" cy="97" r="27" fill={CARD} />
    <circle cx="100" cy="97" r="18" fill={INK} />
    <circle cx="93" cy="90" r="4.5" fill={CARD} />
    <circle cx="138" cy="76" r="4.5" fill={CARD} />
  </Struck>
)

export const TOOLS = { customers, search, backup, backupDone, lock, clock, done, shiftClosed, camera }
