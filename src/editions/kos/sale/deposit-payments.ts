/** On every payment that is taken from a tenant's deposit. */
export const DEPOSIT_NOTE = 'Jaminan'
