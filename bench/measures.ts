export { growBackupShop, openBackupShop } from './backup-steps'
export { measureHandle } from './measure-handle'
export { measureImport } from './measure-import'
export { measureShop } from './measure-shop'
