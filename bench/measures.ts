export { growBackupShop, openBackupShop } from './backup-steps'
export { measureHandle } from './measure-handle'
export { measureShop } from './measure-shop'
