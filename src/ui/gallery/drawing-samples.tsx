/*
 * Lays out illustrations, brand marks and icons in wrapping rows, drawn from the same key lists
 * and tables that the pictures modules export. A key added to one of those lists therefore appears
 * here without an edit. Illustrations carry their key as a caption and icons carry it as a
 * tooltip, which gives the name to use in code. The resolved colour scheme matters to the edition
 * logos alone, as their image is chosen here.
 */
import { EDITION_IDS } from '../../core/edition/editions'
import type { Style } from '../../theme/style'
import { useResolvedScheme } from '../../theme/tokens'
import { Box, Row } from '../layout/box'
import { ART_KEYS } from '../pictures/art-keys'
import { BrandBadge, EDITION_LOGOS, TokovaLogo } from '../pictures/brand-logos'
import { Icon, isIconName } from '../pictures/icon'
import { GLYPHS } from '../pictures/icon-glyphs'
import { Illustration } from '../pictures/illustration'
import { LINE_ICONS } from '../pictures/line-icons'
import { ShopLogo } from '../pictures/shop-logo'
import { AppText } from '../text/app-text'
import { Sample } from './sample'

/**
 * The set keeps one entry for a name found in both tables, with the line icons first. The
 * isIconName filter also narrows the plain strings from Object.keys to the type that Icon takes.
 */
const ICONS = [...new Set([...Object.keys(LINE_ICONS), ...Object.keys(GLYPHS)])].filter(isIconName)

/** Every picture on one sheet, to see whether one hand drew them. */
export function DrawingSamples() {
  // Picks the "white" image of an edition logo on a dark scheme and the "light" one otherwise.
  const isDark = useResolvedScheme() === 'dark'
  return (
    <>
      <Sample title="Illustrations">
        <Row style={SHEET}>
          {ART_KEYS.map((art) => (
            <Box key={art} style={CELL}>
              <Illustration art={art} />
              <AppText variant="caption">{art}</AppText>
            </Box>
          ))}
          <Illustration art="error" tone="orange" />
        </Row>
      </Sample>
      <Sample title="Brand">
        <Row style={SHEET}>
          <TokovaLogo variant="mark" height={24} />
          <TokovaLogo variant="mark" height={48} />
          <BrandBadge />
          <ShopLogo textColor="#ffffff" tint="#6b7280" />
          {EDITION_IDS.map((id) => (
            <img key={id} height={28} alt={id} src={EDITION_LOGOS[id][isDark ? 'white' : 'light']} />
          ))}
        </Row>
      </Sample>
      <Sample title="Icons">
        <Row style={SHEET}>
          {ICONS.map((name) => (
            <span key={name} title={name}>
              <Icon name={name} />
            </span>
          ))}
        </Row>
      </Sample>
    </>
  )
}

const SHEET: Style = { flexWrap: 'wrap', gap: 16 }
const CELL: Style = { alignItems: 'center', gap: 4 }
