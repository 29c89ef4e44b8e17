import { useId } from 'react'
import { classNameOf } from '../layout/class-name'
import { type PressableProps, PressableScale } from './pressable-scale'

interface DescribedPressableProps extends Omit<PressableProps, 'aria-label'> {
  /** Its short name, made of words that it shows. Without one, all that it shows is its name. */
  label: string | undefined
}

/**
 * A tile or a row that shows more than its name. A screen reader says the name and then what it shows:
 * an `aria-label` on the button would keep the price, the stock or the state from being heard.
 */
export function DescribedPressable({ label, children, ...rest }: DescribedPressableProps) {
  const id = useId()
  if (label === undefined) return <PressableScale {...rest}>{children}</PressableScale>
  return (
    <PressableScale {...rest} aria-describedby={id}>
      <span role="img" aria-label={label} className={classNameOf(OUT_OF_FLOW)} />
      <span id={id} aria-hidden="true" className={classNameOf(WITHOUT_BOX)}>
        {children}
      </span>
    </PressableScale>
  )
}

const OUT_OF_FLOW = { position: 'absolute' } as const
// A picture inside takes its corners from the button.
const WITHOUT_BOX = { display: 'contents', borderRadius: 'inherit' } as const
