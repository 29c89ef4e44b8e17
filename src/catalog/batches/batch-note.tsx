import { colorStyle } from '../../ui/layout/color-style'
import { useTonePair } from '../../ui/layout/tone'
import { AppText } from '../../ui/text/app-text'

/** What the shop has noted on a batch, such as a discount. */
export function BatchNote({ note }: { note: string }) {
  return (
    <AppText variant="caption" style={colorStyle(useTonePair('warning').fg)}>
      {note}
    </AppText>
  )
}
