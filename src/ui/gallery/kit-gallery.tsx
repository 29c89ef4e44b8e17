import { Activity, type ComponentType, useEffect, useState } from 'react'
import { useAppStore } from '../../core/shop/app-store'
import { NavigationContext, type Page, PageContext } from '../../platform/navigation/page'
import { COLOR_PALETTES } from '../../theme/colors/palettes'
import { POS_THEME_IDS } from '../../theme/looks'
import type { Style } from '../../theme/style'
import { Box, Row } from '../layout/box'
import { LeaveQuestion } from '../overlays/leave-question'
import { usePageTheme } from '../page/use-page-theme'
import { useScrollKeys } from '../page/use-scroll-keys'
import { CardSamples } from './card-samples'
import { ChoiceSamples } from './choice-samples'
import { ControlSamples } from './control-samples'
import { DrawingSamples } from './drawing-samples'
import { FieldSamples } from './field-samples'
import { ListSamples } from './list-samples'
import { LookSamples } from './look-samples'
import { OverlaySamples } from './overlay-samples'
import { PageSamples } from './page-samples'
import { PatternSamples } from './pattern-samples'
import { RecordSamples } from './record-samples'
import { TextSamples } from './text-samples'

/**
 * Every piece of the kit in every state, for the people who build with it. The address chooses too:
 * `?part=fields&posTheme=compact&colorMode=dark&locale=en&size=150`. `more` are the pieces of higher floors.
 */
export function KitGallery({ more }: { more: readonly (readonly [name: string, samples: ComponentType])[] }) {
  usePageTheme()
  useScrollKeys()
  // Read from the URL once, on the first render. After that the state leads and the URL follows,
  // and unknown parameters are kept.
  const [address, setAddress] = useState(() => Object.fromEntries(new URLSearchParams(location.search)))
  // replaceState swaps the current history entry, so trying out ten looks does not put ten steps
  // behind the back button.
  useEffect(() => {
    history.replaceState(null, '', `?${new URLSearchParams(address)}`)
    // The picked values are spread last so that they win over the stored settings. A name without
    // a choice is absent from pick, so the store keeps the value it had.
    useAppStore.setState(({ settings }) => ({
      settings: { ...settings, shopName: 'Warung Bu Sri', ...pick(address) },
      currentUser: { id: 'owner', name: 'Sri', role: 'OWNER' },
    }))
    // Set on the root element, so sizes in rem scale with it: 150 gives 150%. The empty string
    // removes the inline size again.
    document.documentElement.style.fontSize = address.size ? `${address.size}%` : ''
  }, [address])
  const parts = [...PARTS, ...more]
  // An unknown or absent name falls back to the first part. The built-in parts come first in the
  // list, so they win over an entry of the same name in more.
  const part = parts.find(([name]) => name === address.part) ?? PARTS[0]
  // Needs a capital letter, or JSX would take it for an HTML tag.
  const Samples = part[1]

  return (
    <NavigationContext value={NOWHERE}>
      <PageContext value={SAMPLE_PAGE}>
        <Box style={FRAME}>
          <Row style={CONTROLS}>
            {Object.entries({ part: parts.map(([name]) => name), ...CHOICES }).map(([name, values]) => (
              <select
                key={name}
                aria-label={name}
                value={address[name] ?? ''}
                onChange={(event) => setAddress({ ...address, [name]: event.target.value })}
              >
                <option value="">{name}</option>
                {values.map((value) => (
                  <option key={value}>{value}</option>
                ))}
              </select>
            ))}
          </Row>
          <Box style={SAMPLES}>
            <Activity mode={address.covered ? 'hidden' : 'visible'}>
              <Samples />
            </Activity>
          </Box>
        </Box>
        <LeaveQuestion />
      </PageContext>
    </NavigationContext>
  )
}

/**
 * The first name is the default part. The const assertion keeps each entry a pair, so part[1] is
 * typed as a component and not as a string.
 */
const PARTS = [
  ['look', LookSamples],
  ['text', TextSamples],
  ['controls', ControlSamples],
  ['fields', FieldSamples],
  ['choices', ChoiceSamples],
  ['cards', CardSamples],
  ['records', RecordSamples],
  ['lists', ListSamples],
  ['overlays', OverlaySamples],
  ['pages', PageSamples],
  ['patterns', PatternSamples],
  ['drawings', DrawingSamples],
] as const

/**
 * Keys double as query parameters and as select labels. Any non-empty covered value puts the
 * samples in a hidden Activity, which keeps their state but cleans up their effects until they are
 * shown again.
 */
const CHOICES: Record<string, readonly string[]> = {
  posTheme: POS_THEME_IDS,
  colorPalette: COLOR_PALETTES,
  colorMode: ['light', 'dark'],
  locale: ['id', 'en'],
  size: ['100', '125', '150'],
  covered: ['yes'],
}

/**
 * Leaves out empty choices, since a blank option stores an empty string that would otherwise
 * overwrite the setting. The names here must match the setting names, because the result is spread
 * into settings.
 */
const pick = (address: Record<string, string>) =>
  Object.fromEntries(
    ['posTheme', 'colorPalette', 'colorMode', 'locale'].flatMap((name) =>
      address[name] ? [[name, address[name]]] : [],
    ),
  )

/**
 * Navigation calls from samples do nothing, so a press cannot leave the gallery. As a module
 * constant it also keeps one identity, so context readers are not rendered again for it.
 */
const NOWHERE = {
  push: () => {},
  replace: () => {},
  back: () => {},
  leave: () => {},
  closeCovered: () => {},
  dismissAll: () => {},
}
/**
 * Says there is a page below, so that parts which depend on that have a page to go back to.
 */
const SAMPLE_PAGE: Page = {
  key: 'sample',
  name: 'products',
  path: '/products',
  params: {},
  hasPageBelow: true,
  settled: true,
}

const FRAME: Style = { height: '100%' }
const CONTROLS: Style = { gap: 4, padding: 4, flexWrap: 'wrap', flexShrink: 0, fontSize: 11 }
/**
 * With minHeight 0 this box can shrink below its content and scroll by itself, while the controls
 * above it keep their place.
 */
const SAMPLES: Style = { flex: 1, minHeight: 0, overflowY: 'auto', padding: 16, gap: 24 }
