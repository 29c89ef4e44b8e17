/**
 * Something that a rule of the shop does not allow, as opposed to something that broke. Each subject has
 * a class of its own with a `name`, and beside it the texts of its reasons (`refusalTexts`).
 */
export abstract class Refusal<Reason extends string = string> extends Error {
  constructor(
    readonly reason: Reason,
    options?: ErrorOptions,
  ) {
    super(reason, options)
  }
}
