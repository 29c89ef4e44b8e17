import { Refusal } from '../../core/support/refusal'
import { refusalTexts } from '../../i18n/refusal-texts'
import { type Action, type ActionOptions, useAction } from './use-action'

/**
 * The action of a task that shares something. A task that gives false has failed and shows `failureText`;
 * a sheet that the user closes shows nothing, and `run` gives false.
 */
export function useShare<Args extends readonly unknown[]>(
  task: (...args: Args) => Promise<unknown>,
  { refusals = [], failureText = 'common.error' }: ActionOptions = {},
): Action<Args> {
  return useAction(
    async (...args: Args) => {
      if ((await task(...args)) === false) throw new ShareError('not-shared')
    },
    { refusals: [...refusals, refusalTexts(ShareError, { 'not-shared': failureText })], failureText },
  )
}

class ShareError extends Refusal<'not-shared'> {
  override name = 'ShareError'
}
