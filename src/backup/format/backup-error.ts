import { Refusal } from '../../core/support/refusal'

/** Why a file cannot be opened. Its texts are in `restore-refusals.ts`: the worker has no use for them. */
export class BackupError extends Refusal<'format' | 'version' | 'edition' | 'wrong-password'> {
  override name = 'BackupError'
}
