import type { PosTheme } from '../look'
import type { LOOK_DEFINITIONS } from '../look-table'
import { neutrals } from './neutrals'

/** The looks that bring colours of their own, by scheme. */
export const LOOK_COLORS: { [Id in keyof typeof LOOK_DEFINITIONS]?: PosTheme['colors'] } = {
  modern: {
    light: neutrals('#15171c #0a0b0e #555b66 #868c97 #f2f3f5 #ffffff #f7f8f9 #e7e9ec #dfe2e6 #eaecef'),
    dark: neutrals('#f3f4f6 #ffffff #a4a9b2 #7a808a #0b0c0e #17191d #111215 #24272c #2c3036 #23262b'),
  },
  storefront: {
    light: neutrals('#111111 #000000 #555555 #888888 #f7f7f7 #ffffff #f7f7f7 #f0f0f0 #e8e8e8 #f0f0f0'),
  },
  natural: {
    light: neutrals('#3b3a36 #2a2925 #57544d #857f72 #f3eee6 #fbf8f3 #ede6da #e4dccf #ddd4c5 #e9e2d6'),
    dark: neutrals('#f1ece3 #faf6ee #c9c2b4 #968f81 #1a1814 #25221c #201d18 #322e26 #3f3a30 #37322a'),
  },
  market: {
    light: neutrals('#212121 #000000 #424242 #757575 #f1f2f4 #ffffff #f5f5f5 #e0e0e0 #d9dadd #ececee'),
  },
  boutique: {
    light: neutrals('#1c1917 #0c0a09 #44403c #78716c #faf8f5 #ffffff #f3efea #e2dcd5 #d6d0c8 #ece7e0'),
    dark: neutrals('#f5f1ea #ffffff #d1cbc1 #9a948a #12100e #1c1917 #171412 #2a2622 #3a3530 #2f2b27'),
  },
  tiles: {
    light: neutrals('- - - - #f4f4f5 - #f4f4f5 #e4e4e7 - -'),
    dark: neutrals('- - - - #09090b #18181b #111113 #27272a - -'),
  },
  receipt: {
    light: neutrals('#1a1a1a #000000 #5c574e #857f74 #edebe6 #fffdf7 #f7f4ec #e4e0d6 #1a1a1a #b8b2a5'),
    dark: neutrals('#f2efe8 #ffffff #bdb7ab #8f897e #151412 #1f1d1a #1a1917 #2a2824 #f2efe8 #5a554c'),
  },
  contrast: {
    light: neutrals('#000000 #000000 #1f1f1f #333333 #ffffff #ffffff #ffffff #e6e6e6 #000000 #000000'),
    dark: neutrals('#ffffff #ffffff #ececec #d0d0d0 #000000 #000000 #0a0a0a #262626 #ffffff #ffffff'),
  },
  neo: {
    light: neutrals('#111111 - - - - - - - #111111 #111111'),
    dark: neutrals('- - - - - - - - #f2f2f2 #f2f2f2'),
  },
  mono: {
    light: {
      ...neutrals('#111111 #000000 #444444 #777777 #ffffff #ffffff #f6f6f6 #e8e8e8 #111111 #cfcfcf'),
      accent: '#111111',
      accentStrong: '#000000',
      accentSoft: '#ececec',
      onAccent: '#ffffff',
    },
    dark: {
      ...neutrals('#f5f5f5 #ffffff #bdbdbd #8a8a8a #000000 #0d0d0d #080808 #222222 #f5f5f5 #3a3a3a'),
      accent: '#fafafa',
      accentStrong: '#ffffff',
      accentSoft: '#2a2a2a',
      onAccent: '#111111',
    },
  },
  aurora: {
    light: neutrals('- - - - - #ffffffd9 - - - #ffffff'),
  },
  kaca: {
    light: neutrals('- - - - - #ffffffcc - - - #ffffff'),
  },
  kertas: {
    light: neutrals('#2b2418 #1a150b #5f5640 #8a7f66 #faf6ee #fffdf8 #f3ede0 #e8e0cf #cfc5ae #ded5c0'),
  },
  minimal: {
    light: neutrals('- - - - #ffffff #ffffff #f6f7f8 #eceef0 - #eceef0'),
  },
  warung: {
    light: neutrals('#2e2412 #1c1507 #5e4f30 #8b7a56 #fbf3e4 #fffaf0 #f5ead4 #ebdcbd #c9b48a #d9c8a2'),
  },
  retro: {
    light: neutrals('#2b2418 #14100a #554a31 #80724f #efe6d2 #f8f1e0 #e6dbc2 #d9cba9 #2b2418 #5d5238'),
  },
  pantai: {
    light: neutrals('- - - - #f7f1e3 #fffdf7 #f0e8d4 - - #efe6d0'),
  },
  cupertino: {
    light: neutrals('#000000 #000000 #55555a #85858b #f2f2f7 #ffffff #f9f9fb #e5e5ea #d1d1d6 #e5e5ea'),
    dark: neutrals('#ffffff #ffffff #aeaeb2 #8e8e93 #000000 #1c1c1e #0a0a0a #2c2c2e #38383a #2c2c2e'),
  },
  material: {
    light: neutrals('- - - - #fbf8fd #ffffff #f3eff4 #e7e0ec #cac4d0 #e7e0ec'),
  },
  editorial: {
    light: neutrals('#1a1a1a #000000 - - #ffffff #ffffff #f7f6f4 #ecebe8 #d9d7d2 #e6e4df'),
  },
  teknik: {
    light: neutrals('#12161c #05080c - - #eef0f3 #ffffff #f5f6f8 #e2e5ea #c9cfd8 #dde1e7'),
    dark: neutrals('- - - - #0d0f12 #171a1f #101216 #252a31 #363c46 #262b33'),
  },
  solarized: {
    light: neutrals('#073642 #002b36 #4f656c #74888e #fdf6e3 #fffbf0 #f6efdb #eee8d5 #d6cfb8 #e6dfca'),
    dark: neutrals('#eee8d5 #fdf6e3 #93a1a1 #6f8589 #002b36 #073642 #00232c #0f4655 #2a5865 #124350'),
  },
  midnight: {
    dark: neutrals('#e8edf7 #f5f8ff #9fb0cc #6f82a3 #0a1020 #121a2e #0e1526 #1a2440 #2a3656 #222d4a'),
  },
  onyx: {
    dark: neutrals('#f4f4f5 #ffffff #a1a1aa #71717a #09090b #18181b #111113 #27272a #3f3f46 #27272a'),
  },
  noir: {
    dark: neutrals('#f5f2ea #ffffff #d9d5cc #a3a09a #0b0b0c #151517 #101012 #222226 #34343a #2a2a2d'),
  },
  kopi: {
    dark: neutrals('#f3eadf #fff8ee #c2b19c #8f7f6b #16100b #221a13 #1b140e #322619 #4a392a #33271b'),
  },
  hutan: {
    dark: neutrals('#e6f0e8 #f4fff6 #9ab8a0 #6c8a74 #08140d #102117 #0c1a11 #183223 #2a4a36 #1f3a2a'),
  },
  laut: {
    dark: neutrals('#e3f1f2 #f2ffff #93b7bb #628287 #061214 #0e2023 #0a1a1c #173438 #254a4f #1a3a3e'),
  },
  nord: {
    dark: neutrals('#eceff4 #ffffff #d0d7e4 #9aa5b8 #2e3440 #3b4252 #343b49 #434c5e #4c566a #434c5e'),
  },
  dracula: {
    dark: neutrals('#f8f8f2 #ffffff #c9cbe0 #8f93b3 #1e1f29 #282a36 #232530 #343746 #44475a #383a4a'),
  },
  gruvbox: {
    dark: neutrals('#ebdbb2 #fbf1c7 #d5c4a1 #a89984 #1d2021 #282828 #232526 #3c3836 #504945 #3c3836'),
  },
  rosepine: {
    dark: neutrals('#e0def4 #ffffff #c4bfe0 #908caa #191724 #26233a #1f1d2e #2a273f #403d52 #2f2c44'),
  },
}
