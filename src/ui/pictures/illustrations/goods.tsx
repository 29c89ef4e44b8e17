/*
 * Draws ten pictures about goods and their sale, each as a bare fragment of SVG shapes, so
 * whatever renders one must set it inside an svg element. The elements are built once, when the
 * module loads, and take no props. Later shapes paint over earlier ones, so the order within a
 * fragment decides what hides what. GOODS hands them on under their own names to the table in
 * later.tsx.
 */
import {
  Bar,
  CARD,
  CheckBadge,
  CONFETTI,
  FG,
  GRAY,
  INK,
  LINE,
  LIT,
  OUTLINED,
  SHADED,
  SOFT,
  stroked,
  TINT,
} from './parts'

/**
 * The box front comes last and hides the feet of what stands inside: the bottle reaches down to y
 * 96, but the front begins at 84. The flaps are drawn twice because TINT is only 35 per cent
 * opaque; the CARD layer gives it an even ground.
 */
const products = (
  <>
    <path d="M56 84L66 68h68l10 16Z" fill={GRAY} />
    <rect x="84" y="34" width="12" height="10" rx="3" fill={INK} />
    <path d="M85 43h10v7c0 4 7 6 7 14v32H78V64c0-8 7-10 7-14Z" fill={FG} />
    <path d="M83 64v22" {...stroked('#fff', 3.5)} opacity="0.3" />
    <circle cx="118" cy="74" r="15" fill={CARD} />
    <circle cx="118" cy="74" r="15" fill={FG} fillOpacity="0.6" />
    <path d="M118 59c0-5 3-8 7-8" {...stroked(INK, 3)} />
    <path d="M109 71a10 10 0 0 1 6-6" {...stroked('#fff', 3)} opacity="0.4" />
    <path d="M56 84L66 68 46 58 33 74ZM144 84L134 68l20-10 13 16Z" fill={CARD} />
    <path d="M56 84L66 68 46 58 33 74ZM144 84L134 68l20-10 13 16Z" {...TINT} />
    <path d="M56 84h88v44a6 6 0 0 1-6 6H62a6 6 0 0 1-6-6Z" {...OUTLINED} />
    <Bar x={67} y={110} width={28} />
    <Bar x={67} y={120} width={18} />
  </>
)

/**
 * The rim must follow the handle and the mesh: it spans y 78 to 92 and so covers the handle's ends
 * at 86 and the upper ends of the upright wires.
 */
const cart = (
  <>
    <path d="M66 86C66 34 134 34 134 86" {...stroked(FG, 8)} />
    <path d="M52 88h96l-8.5 40a8 8 0 0 1-7.8 6H68.3a8 8 0 0 1-7.8-6Z" {...OUTLINED} />
    <path d="M78 98l4 30M100 98v30M122 98l-4 30M58 106h84M62 119h76" {...stroked(LINE, 3)} />
    <rect x="44" y="78" width="112" height="14" rx="7" fill={FG} />
    <path d="M53 83h56" {...stroked('#fff', 3)} opacity="0.3" />
  </>
)

/**
 * The body's outline appears twice, first as a fill and then as a stroke, with the liquid between
 * them, so the stroke covers the liquid's edge. The three waves are 22, 23 and 23 wide and run
 * from wall to wall, x 66 to 134.
 */
const container = (
  <>
    <path d="M134 74h6a10 10 0 0 1 10 10v14a10 10 0 0 1-10 10h-6" {...stroked(FG, 7)} />
    <path
      d="M90 48h20v6c0 6 24 6 24 20v46a14 14 0 0 1-14 14H80a14 14 0 0 1-14-14V74c0-14 24-14 24-20Z"
      fill={CARD}
    />
    <path
      d="M66 92c8-6 15-6 22 0s15 6 23 0 15-6 23 0v28a14 14 0 0 1-14 14H80a14 14 0 0 1-14-14Z"
      fill={FG}
      fillOpacity="0.4"
    />
    <path
      d="M90 48h20v6c0 6 24 6 24 20v46a14 14 0 0 1-14 14H80a14 14 0 0 1-14-14V74c0-14 24-14 24-20Z"
      {...stroked(FG, 4)}
    />
    <path d="M77 78v34" {...stroked(GRAY, 5)} />
    <rect x="90" y="42" width="20" height="10" fill={FG} />
    <rect x="85" y="31" width="30" height="13" rx="4" fill={INK} />
  </>
)

/**
 * The fork ends at 141,120, the centre of the front wheel, and is drawn first so that the wheel
 * covers its foot. Moving that wheel means changing both the fork and the list of x values.
 */
const delivery = (
  <>
    <path d="M128 84L141 120" {...stroked(FG, 7)} />
    {[62, 141].map((x) => (
      <g key={x}>
        <circle cx={x} cy="120" r="14" fill={INK} />
        <circle cx={x} cy="120" r="5.5" fill={CARD} />
      </g>
    ))}
    <path d="M100 114h22c8 0 11-5 9-13L122 62" {...stroked(FG, 10)} />
    <path d="M40 116c0-18 10-29 27-29h25c8 0 11 5 12 12l3 20H81c-1-11-9-18-19-18s-17 6-19 15Z" fill={FG} />
    <path d="M112 58c6-4 11-4 16 0" {...stroked(INK, 6)} />
    <rect x="80" y="80" width="26" height="9" rx="4.5" fill={INK} />
    <path d="M36 50a6 6 0 0 1 6-6h30a6 6 0 0 1 6 6v32a6 6 0 0 1-6 6H42a6 6 0 0 1-6-6Z" fill={CARD} />
    <path d="M36 50a6 6 0 0 1 6-6h30a6 6 0 0 1 6 6v32a6 6 0 0 1-6 6H42a6 6 0 0 1-6-6Z" {...TINT} />
    <path d="M52 44h10v44H52Z" fill={FG} />
  </>
)

const delivered = (
  <>
    {CONFETTI}
    <path d="M52 78L66 62h68l14 16Z" fill={FG} fillOpacity="0.55" />
    <path d="M52 78L66 62 48 46 32 62ZM148 78L134 62l18-16 16 16Z" fill={CARD} />
    <path d="M52 78L66 62 48 46 32 62ZM148 78L134 62l18-16 16 16Z" {...TINT} />
    <path d="M52 78h96v50a6 6 0 0 1-6 6H58a6 6 0 0 1-6-6Z" {...OUTLINED} />
    <path d="M100 79v54" {...stroked(LINE, 3)} />
    <Bar x={62} y={114} width={26} height={9} fill={FG} />
    <CheckBadge x={144} y={112} radius={18} />
  </>
)

/**
 * The handle's feet, at x 82 and 118, end behind the bag; the two eyelets are centred on the same
 * x values and must move with them.
 */
const ready = (
  <>
    {CONFETTI}
    <path d="M82 74V58a18 18 0 0 1 36 0v16" {...stroked(INK, 6)} />
    <path d="M64 64h72l7 62a8 8 0 0 1-8 8H65a8 8 0 0 1-8-8Z" fill={FG} />
    <path d="M128 64h8l7 62a8 8 0 0 1-8 8h-6Z" {...SHADED} />
    <circle cx="82" cy="75" r="3.5" fill={CARD} />
    <circle cx="118" cy="75" r="3.5" fill={CARD} />
    <path d="M82 105l12 12 25-26" {...stroked(CARD, 9)} />
  </>
)

const table = (
  <>
    <rect x="36" y="122" width="128" height="12" rx="6" fill={FG} />
    <path d="M44 126h70" {...stroked('#fff', 2.5)} opacity="0.3" />
    <circle cx="100" cy="80" r="35" {...OUTLINED} />
    <circle cx="100" cy="80" r="25" {...stroked(LINE, 2.5)} />
    <circle cx="100" cy="80" r="13" {...TINT} />
    <path d="M50 70v44M42 48v14a8 8 0 0 0 16 0V48M50 48v16" {...stroked(INK, 5)} />
    <path d="M150 114V48c9 6 11 20 9 34h-9" fill={INK} stroke={INK} strokeWidth="5" />
  </>
)

/**
 * The tinted front repeats the tray's lower corners exactly, and its dip from x 78 to 122 is
 * centred on 100. A change to the tray's foot has to be made in both paths.
 */
const empty = (
  <>
    <circle cx="100" cy="46" r="5" fill={FG} opacity="0.5" />
    <circle cx="80" cy="58" r="4" fill={GRAY} />
    <circle cx="120" cy="58" r="4" fill={GRAY} />
    <path
      d="M66 72h68a6 6 0 0 1 5.5 3.5L152 102v24a8 8 0 0 1-8 8H56a8 8 0 0 1-8-8v-24L60.5 75.5A6 6 0 0 1 66 72Z"
      {...OUTLINED}
    />
    <path d="M48 102h30c5 0 4 13 12 13h20c8 0 7-13 12-13h30v24a8 8 0 0 1-8 8H56a8 8 0 0 1-8-8Z" {...TINT} />
  </>
)

/**
 * The cord goes first: the key covers its upper end and the label its lower one, so it shows only
 * between the two.
 */
const rental = (
  <>
    <path d="M70 74c-4 14 4 22 16 26" {...stroked(INK, 3)} />
    <KeyShape />
    <rect x="82" y="94" width="60" height="38" rx="7" {...OUTLINED} />
    <circle cx="91" cy="103" r="3" fill={INK} />
    <Bar x={100} y={107} width={32} />
    <Bar x={100} y={118} width={20} />
  </>
)

const returned = (
  <>
    {CONFETTI}
    <KeyShape />
    <rect x="58" y="90" width="84" height="44" rx="8" {...OUTLINED} />
    <Bar x={70} y={104} width={42} />
    <Bar x={70} y={116} width={28} />
    <CheckBadge x={142} y={114} radius={16} />
  </>
)

export const GOODS = { products, cart, container, delivery, delivered, ready, table, empty, rental, returned }

/**
 * Shared by rental and returned, which are built above it while the module loads. That works
 * because a function declaration is hoisted; as a const arrow function it would throw there.
 */
function KeyShape() {
  return (
    <>
      <path
        d="M88 57h62a4 4 0 0 1 4 4v16a3 3 0 0 1-3 3h-6a3 3 0 0 1-3-3v-6h-8v4a3 3 0 0 1-3 3h-5a3 3 0 0 1-3-3v-4H88Z"
        fill={FG}
      />
      <circle cx="70" cy="62" r="22" fill={FG} />
      <path d="M56 58a15 15 0 0 1 9-10" {...stroked('#fff', 3)} opacity="0.35" />
      <circle cx="66" cy="62" r="8" fill={SOFT} />
      <path d="M94 61h54" {...LIT} stroke="#fff" strokeWidth="2.5" opacity="0.3" />
    </>
  )
}
