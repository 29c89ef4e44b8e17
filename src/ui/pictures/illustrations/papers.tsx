/*
 * Draws the pictures that have to do with paper and money, as fixed SVG fragments made when the
 * module loads. Most of them start from Paper or a sheet of their own, lay Bars on it as print,
 * and end with a badge or another object that overlaps the sheet. PAPERS passes them to the table
 * in later.tsx, where the property name is the key.
 */
import {
  Badge,
  Bar,
  CARD,
  CheckBadge,
  CONFETTI,
  FG,
  GRAY,
  INK,
  LINE,
  OUTLINED,
  Paper,
  SOFT,
  stroked,
  TINT,
} from './parts'

/**
 * The row index picks the width of each item, so the list of widths goes with the list of y
 * values; a fourth row would fall back to 28. Prices and the total both end at x 124, as 112 + 12
 * and 102 + 22.
 */
const receipt = (
  <>
    <Paper x={64} y={32} width={72} height={102} torn />
    <Bar x={76} y={44} width={34} height={8} fill={FG} />
    {[62, 73, 84].map((y, row) => (
      <g key={y}>
        <Bar x={76} y={y} width={[28, 22, 30][row] ?? 28} />
        <Bar x={112} y={y} width={12} />
      </g>
    ))}
    <path d="M77 99h46" {...stroked(LINE, 2.5)} strokeDasharray="3 6" />
    <Bar x={76} y={108} width={20} height={9} fillOpacity={0.35} fill={FG} />
    <Bar x={102} y={108} width={22} height={9} fill={FG} />
  </>
)

/**
 * The columns are 15 wide, begin every 20 units and share a foot at y 119. Each height includes
 * its rounded top of 5: the first is 17 + 5 = 22 high, the last 44 + 5 = 49.
 */
const reports = (
  <>
    <Paper x={46} y={40} width={108} height={94} />
    <Bar x={58} y={51} width={36} height={7} />
    <path d="M58 121h84" {...stroked(LINE, 3)} />
    <path
      d="M62 119v-17a5 5 0 0 1 5-5h5a5 5 0 0 1 5 5v17ZM82 119V93a5 5 0 0 1 5-5h5a5 5 0 0 1 5 5v26ZM102 119v-20a5 5 0 0 1 5-5h5a5 5 0 0 1 5 5v20Z"
      {...TINT}
    />
    <path d="M122 119V75a5 5 0 0 1 5-5h5a5 5 0 0 1 5 5v44Z" fill={FG} />
  </>
)

/**
 * The coloured head repeats the sheet's upper corners of radius 8, so it must change along with
 * Paper. The cells start at x 63, 89 and 115, and the last ends at 137, which leaves 11 units on
 * either side. Only the middle one, at 89,93, is marked.
 */
const calendar = (
  <>
    <Paper x={52} y={42} width={96} height={92} />
    <path d="M52 66V50a8 8 0 0 1 8-8h80a8 8 0 0 1 8 8v16Z" fill={FG} />
    <path d="M60 47h40" {...stroked('#fff', 3)} opacity="0.3" />
    <path d="M76 36v13M124 36v13" {...stroked(INK, 6)} />
    {[0, 1, 2].flatMap((row) =>
      [0, 1, 2].map((column) => (
        <rect
          key={`${row}${column}`}
          x={63 + column * 26}
          y={75 + row * 18}
          width="22"
          height="13"
          rx="4"
          fill={row === 1 && column === 1 ? FG : GRAY}
          fillOpacity={row === 1 && column === 1 ? 0.6 : 1}
        />
      )),
    )}
  </>
)

/**
 * The two notches lie opposite each other, from x 118 to 130, and the outline is centred on
 * 100,90, the point about which queue turns it.
 */
const TICKET =
  'M54 64h64a6 6 0 0 0 12 0h16a8 8 0 0 1 8 8v36a8 8 0 0 1-8 8h-16a6 6 0 0 0-12 0H54a8 8 0 0 1-8-8V72a8 8 0 0 1 8-8Z'

/**
 * The rotation applies before the translation, so the shifts follow the canvas and not the tilted
 * ticket. The dashed line at x 124 runs through the middle of both notches.
 */
const queue = (
  <>
    <g transform="translate(2 -8) rotate(7 100 90)">
      <path d={TICKET} fill={CARD} />
      <path d={TICKET} {...TINT} />
    </g>
    <g transform="translate(-2 10) rotate(-6 100 90)">
      <path d={TICKET} {...OUTLINED} />
      <path d="M124 74v34" {...stroked(LINE, 2.5)} strokeDasharray="3 6" />
      <Bar x={57} y={74} width={32} height={12} fill={FG} />
      <Bar x={57} y={93} width={52} />
      <Bar x={57} y={103} width={36} />
      <circle cx="140" cy="90" r="6" {...TINT} />
    </g>
  </>
)

const coupons = (
  <g transform="rotate(-12 100 90)">
    <path d="M62 90C46 92 34 80 40 64" {...stroked(INK, 3.5)} />
    <path
      d="M74 58h66a9 9 0 0 1 9 9v46a9 9 0 0 1-9 9H74a9 9 0 0 1-6.7-3L46 95.5a8 8 0 0 1 0-11L67.3 61a9 9 0 0 1 6.7-3Z"
      fill={FG}
    />
    <path d="M76 64h56" {...stroked('#fff', 3)} opacity="0.3" />
    <circle cx="62" cy="90" r="5.5" fill={SOFT} />
    <circle cx="94" cy="78" r="7" fill={CARD} />
    <circle cx="120" cy="102" r="7" fill={CARD} />
    <path d="M121 74L93 106" {...stroked(CARD, 6)} />
  </g>
)

const expenses = (
  <>
    <g transform="rotate(-7 90 70)">
      <rect x="58" y="48" width="72" height="44" rx="6" {...OUTLINED} />
      <circle cx="94" cy="66" r="9" {...stroked(LINE, 2.5)} />
    </g>
    <circle cx="144" cy="54" r="14" fill={SOFT} stroke={FG} strokeWidth="4.5" />
    <circle cx="144" cy="54" r="6" {...stroked(FG, 2.5)} />
    <rect x="46" y="74" width="102" height="60" rx="11" fill={FG} />
    <path d="M57 81h62" {...stroked('#fff', 3)} opacity="0.3" />
    <path d="M154 94h-24a10 10 0 0 0 0 20h24a3 3 0 0 0 3-3V97a3 3 0 0 0-3-3Z" {...OUTLINED} />
    <circle cx="132" cy="104" r="4" fill={FG} />
  </>
)

/**
 * The coins are stacked from the bottom up, each a little to one side, and the lowest stands at y
 * 134, level with the tips of the torn edge.
 */
const paid = (
  <>
    {CONFETTI}
    <Paper x={66} y={30} width={70} height={104} torn />
    <Bar x={78} y={43} width={30} height={8} fill={FG} />
    <Bar x={78} y={61} width={46} />
    <Bar x={78} y={73} width={38} />
    <Bar x={78} y={85} width={44} />
    <rect x="38" y="123" width="42" height="11" rx="5.5" fill={CARD} />
    <rect x="38" y="123" width="42" height="11" rx="5.5" fill={FG} fillOpacity="0.55" />
    <rect x="42" y="112" width="42" height="11" rx="5.5" fill={FG} />
    <rect x="39.5" y="102" width="39" height="9" rx="4.5" fill={SOFT} stroke={FG} strokeWidth="3" />
    <CheckBadge x={134} y={108} radius={20} />
  </>
)

/**
 * Badge moves its children to its own centre, so the arrow is drawn around 0,0. Unlike the tick in
 * CheckBadge it does not scale with the radius, and another size needs another path.
 */
const refunded = (
  <>
    <circle cx="52" cy="30" r="3" fill={FG} opacity="0.3" />
    <circle cx="28" cy="100" r="4" fill={FG} opacity="0.25" />
    <Paper x={62} y={32} width={72} height={102} torn />
    <Bar x={74} y={45} width={32} height={8} fill={FG} />
    <Bar x={74} y={64} width={46} />
    <Bar x={74} y={76} width={34} />
    <Badge x={134} y={106} radius={20}>
      <path d="M-8 5a9 9 0 1 0 1-11M-8-12v7h7" {...stroked(CARD, 4.5)} />
    </Badge>
  </>
)

/**
 * Paper has no cut corner, hence the separate outline. The fold closes along the line from 110,34
 * to 134,58, which is the sheet's own cut.
 */
const imported = (
  <>
    {CONFETTI}
    <path d="M68 34h42l24 24v68a8 8 0 0 1-8 8H68a8 8 0 0 1-8-8V42a8 8 0 0 1 8-8Z" {...OUTLINED} />
    <path d="M110 34v16a8 8 0 0 0 8 8h16Z" fill={SOFT} stroke={LINE} strokeWidth="2.5" />
    <Bar x={72} y={72} width={48} />
    <Bar x={72} y={85} width={40} />
    <Bar x={72} y={98} width={30} />
    <CheckBadge x={134} y={112} radius={19} />
  </>
)

/**
 * The clip is centred on x 98, the middle of the sheet (58 + 80 / 2), and straddles its upper
 * edge.
 */
const saved = (
  <>
    {CONFETTI}
    <Paper x={58} y={40} width={80} height={94} />
    <path
      d="M84 34h5a9 9 0 0 1 18 0h5a4 4 0 0 1 4 4v10a4 4 0 0 1-4 4H84a4 4 0 0 1-4-4V38a4 4 0 0 1 4-4Z"
      fill={FG}
    />
    <circle cx="98" cy="36" r="3" fill={CARD} />
    <Bar x={71} y={68} width={52} />
    <Bar x={71} y={82} width={42} />
    <Bar x={71} y={96} width={32} />
    <CheckBadge x={136} y={112} radius={18} />
  </>
)

export const PAPERS = {
  receipt,
  reports,
  calendar,
  queue,
  coupons,
  expenses,
  paid,
  refunded,
  imported,
  saved,
}
