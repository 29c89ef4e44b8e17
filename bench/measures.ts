export { measureHandle } from './measure-handle'
export { measureShop } from './measure-shop'
export { growBackupShop, openBackupShop } from './backup-steps'
